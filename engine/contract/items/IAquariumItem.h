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

// Anything placed in a tank. Ends with its scene object.
class IAquariumItem {
public:
    virtual ~IAquariumItem();

    virtual platform::SceneObject& sceneObject() const = 0;
    virtual IAquarium* aquarium() const = 0; // or none
    virtual void SetAquarium(IAquarium* aquarium) = 0;

    virtual bool isLoaded() const = 0;
    virtual bool LoadFailed() const = 0;
    // Takes place and tank as soon as it has loaded, then hands in the ticket.
    virtual void AddLoadFinishedData(LoadTicket ticket, std::optional<platform::Vector3> position,
                                     std::optional<platform::Quaternion> rotation, IAquarium* aquarium) = 0;

    virtual std::span<platform::Collider* const> colliders() const = 0;
    virtual void HideColliders(bool hide) = 0; // they stop nothing any more
    virtual platform::RigidBody* myRigidBody() const = 0;

    virtual void HideGfx(bool hide) = 0;
    // Leaves the picture of that mirror out when it wouldn't be seen there; none: comes back.
    virtual void CullGfx(const platform::Renderer* mirror) = 0;
    virtual void SetPaused(bool paused) = 0;
};

} // namespace Shoalcore
