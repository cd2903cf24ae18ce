#pragma once

#include "engine/contract/tank/PendingLoads.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Quaternion.h"

#include <optional>
#include <span>

namespace platform {
class Collider;
class Renderer;
class RigidBody;
class SceneObject;
} // namespace platform

namespace Shoalcore {

class IAquarium;

// A decoration, lamp, ground, rock wall or water surface in a tank or habitat. It is destroyed with its scene object.
class IAquariumItem {
public:
    virtual ~IAquariumItem();

    virtual platform::SceneObject& sceneObject() const = 0;
    virtual IAquarium* aquarium() const = 0; // may be null
    virtual void SetAquarium(IAquarium* aquarium) = 0;

    virtual bool isLoaded() const = 0;
    virtual bool LoadFailed() const = 0;
    // Once the item has loaded, moves it to the given pose and tank and calls ticket.Done(). Empty parameters change
    // nothing.
    virtual void AddLoadFinishedData(LoadTicket ticket, std::optional<platform::Vector3> position,
                                     std::optional<platform::Quaternion> rotation, IAquarium* aquarium) = 0;

    virtual std::span<platform::Collider* const> colliders() const = 0;
    virtual void HideColliders(bool hide) = 0; // hidden colliders stop nothing
    virtual platform::RigidBody* myRigidBody() const = 0;

    virtual void HideGfx(bool hide) = 0;
    // Hides the item if this mirror doesn't show it. Null shows the item again. So far, items ignore the call.
    virtual void CullGfx(const platform::Renderer* mirror) = 0;
    virtual void SetPaused(bool paused) = 0;
};

} // namespace Shoalcore
