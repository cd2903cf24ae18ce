#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
struct PhysicsMaterial;
class RigidBody;
} // namespace platform

namespace Shoalcore {

// Nothing uses it so far: the rays of fish feel by queries.
// A thin rod that stands for one stiff fin ray and stays where it is put.
class FishFinSpineCollider : public platform::Component {
public:
    // In the world, from the ray's root along its direction.
    static FishFinSpineCollider& Create(platform::SceneObject& parent, platform::Vector3 position,
                                        platform::Vector3 direction, float length,
                                        const platform::PhysicsMaterial* material);

    platform::Vector3 rootPosition, dirVector;

    void OnPhysicsStep() override;

private:
    platform::RigidBody* body_ = nullptr;
};

} // namespace Shoalcore
