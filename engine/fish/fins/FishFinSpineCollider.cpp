/*
 * Builds a light rod without gravity as a child object and holds it by its root in the physics
 * simulation. The stored root position and direction are the goal, to which OnPhysicsStep returns
 * the body in every step; changing these two fields moves the rod.
 */
#include "engine/fish/fins/FishFinSpineCollider.h"

#include "engine/base/EngineLayers.h"
#include "engine/maths/ShcHelper.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

FishFinSpineCollider& FishFinSpineCollider::Create(SceneObject& parent, Vector3 position, Vector3 direction,
                                                   float length, const PhysicsMaterial* material) {
    SceneObject& object = platform::Create("FinSpineCollider", &parent.Transform());
    object.SetLayer(EngineLayers::Now().fishPhyLayer);
    object.Transform().SetPose(position, LookRotation(direction));
    auto& ray = object.Add<FishFinSpineCollider>();
    ray.rootPosition = position;
    ray.dirVector = direction;
    ray.body_ = &object.Add<RigidBody>([](RigidBody& body) {
        body.SetGravity(false);
        body.SetMass(0.001f);
    });
    object.Add<CapsuleCollider>([&](CapsuleCollider& rod) {
        rod.SetAlong(CapsuleAxis::Z);
        // Half the length puts one end near the root: with a length of 4 the centre is at z = 2,
        // and LookRotation turns z towards `direction`.
        rod.SetCenter({0, 0, length / 2});
        rod.SetHeight(length);
        rod.SetRadius(0.1f);
        rod.SetMaterial(material);
    });
    return ray;
}

void FishFinSpineCollider::OnPhysicsStep() {
    // The direction is corrected by spin, not by setting the rotation, so contacts can still
    // deflect the rod. Zeroing the velocity keeps pushes from adding up.
    body_->SetSpin(ShcHelper::ComputeTorque(LookRotation(dirVector), body_->Rotation(), Clock::StepSeconds()));
    body_->SetVelocity({});
    body_->SetPosition(rootPosition);
}

} // namespace Shoalcore
