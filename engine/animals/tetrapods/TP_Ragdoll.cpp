#include "engine/animals/tetrapods/TP_Ragdoll.h"

#include "engine/animals/tetrapods/TP_Brain.h"
#include "engine/base/EngineLayers.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/World.h"

#include <cmath>

namespace TetrapodEngine {

using namespace platform;

void TP_Ragdoll::RecalcAfterSizeChange(float sizeInCm, float relativeSize) {
    sizeBasedSpeedMultiplier_ = std::pow(relativeSize, 0.75f);
    const float grams = sizeInCm * sizeInCm * sizeInCm * 0.01f;
    std::vector<float> masses;
    for (int i = 0; i < count(); ++i)
        masses.push_back(2 * grams * (1 - static_cast<float>(i) / static_cast<float>(count())));
    Resize(sizeInCm, masses);
}

float TP_Ragdoll::GetTurnDirection(Vector3 target) const {
    const Quaternion head = body(0).Rotation();
    return Angle(head.Forward(), target) * Dot(Cross(head.Forward(), target), head.Up());
}

void TP_Ragdoll::Swim(const TP_Brain& brain) {
    if (!Moves()) return;
    const Vector3 target = brain.targetVector();
    TurnWay(target);
    if (brain.stay()) return Sink();

    const float amount = brain.swimPowerRelative() * maxSpeedInCmSec * Clock::StepSeconds() * sizeBasedSpeedMultiplier_;
    const Vector3 way = Slerp(lastTargetVector(), body(0).Rotation().Forward(), 0.5f);
    const Vector3 pull = Reach(body(0).Position() + way * amount, 0);
    for (int i = 0; i < count(); ++i) body(i).Push(pull * (i == 0 ? 20.0f : 1.0f));

    // A shell comes along as a whole: its wearer turns more slowly.
    const float force = hasShell() ? swimLookAtForce / 2 : swimLookAtForce;
    TurnHead(force);
    for (int i = stiffFrom(); i < count(); ++i) TurnBody(i, lastTargetRotation(), force * 0.25f);
    AlignSpine();
}

// Down to the ground, the faster the higher it floats.
void TP_Ragdoll::Sink() {
    PhysicsWorld& physics = PhysicsOf(body(0).Owner());
    const uint32_t ground = Shoalcore::EngineLayers::Now().fishDecoCollisionNoPlantsLayers;
    for (int i = 0; i < count(); ++i) {
        const auto hit = physics.Raycast({body(i).CenterOfMass(), -AxisY}, 100, ground, Triggers::Ignore);
        body(i).Push(-AxisY * (Clamp(hit ? hit->Distance : 100.0f, 9.0f, 50.0f) * sizeBasedSpeedMultiplier_));
    }
}

} // namespace TetrapodEngine
