#include "engine/animals/swimmers/Wandering.h"

#include "platform/maths/Random.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

void Wandering::SetNextWanderAngleTime() { nextWanderAngleChangeSec_ = World::Now().Chance().Float(0.5f, 1); }

void Wandering::Wander(float seconds) {
    nextWanderAngleChangeSec_ -= seconds;
    if (nextWanderAngleChangeSec_ <= 0) {
        Random& chance = World::Now().Chance();
        wanderAngleXZ_ += chance.Float(-habits_.turn, habits_.turn);
        const float low = Min(-MostSlope - wanderAngleY_, 0.0f),
                    high = Max(MostSlope - wanderAngleY_, 0.0f) * habits_.climb;
        wanderAngleY_ += chance.Float(Max(low, -0.125f), Min(high, 0.125f));
        SetNextWanderAngleTime();
    }
    const Vector3 way =
        targetVector + Vector3(std::cos(wanderAngleXZ_), std::sin(wanderAngleY_), std::sin(wanderAngleXZ_)) * 2;
    if (way.Length() >= 0.01f) targetVector = way.Normalized();
}

bool Wandering::Avoid(const RigidBody& head, float distance, uint32_t layers) {
    const Ray ahead{head.CenterOfMass(), targetVector.Normalized()};
    const auto hit = PhysicsOf(head.Owner()).Raycast(ahead, distance, layers, Triggers::Ignore);
    if (!hit) return false;
    Vector3 way = Slerp(hit->Normal, targetVector, Dot(hit->Normal, targetVector) < -0.99f ? 0.1f : 0.5f);
    way.y *= way.y > 0 ? 0.5f * habits_.climbAround : 0.5f;
    targetVector = way.Normalized();
    return true;
}

void Wandering::RefreshWanderAngle() {
    wanderAngleXZ_ = std::atan2(targetVector.z, targetVector.x);
    wanderAngleY_ = Clamp(std::asin(Clamp(targetVector.y, -1.0f, 1.0f)), -MostSlope, MostSlope);
    SetNextWanderAngleTime();
}

} // namespace Shoalcore
