#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
struct PhysicsMaterial;
class RigidBody;
} // namespace platform

namespace Shoalcore {

// A thin rod as the collider of a stiff fin ray; it stays at `rootPosition`. Only a test uses FishFinSpineCollider so
// far.
class FishFinSpineCollider : public platform::Component {
public:
    // Position and direction are in world space.
    static FishFinSpineCollider& Create(platform::SceneObject& parent, platform::Vector3 position,
                                        platform::Vector3 direction, float length,
                                        const platform::PhysicsMaterial* material);

    platform::Vector3 rootPosition, dirVector;

    void OnPhysicsStep() override;

private:
    platform::RigidBody* body_ = nullptr;
};

} // namespace Shoalcore
