#include "engine/animals/tetrapods/TP_Ragdoll.h"

#include "engine/animals/tetrapods/TP_Brain.h"
#include "engine/animals/tetrapods/TetrapodData.h"
#include "engine/base/EngineLayers.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/World.h"

#include <array>
#include <cmath>

namespace TetrapodEngine {

using namespace platform;

static constexpr float ShoveLengthsPerSecond = 0.3f;

TP_Ragdoll::TP_Ragdoll(const Shoalcore::AnimalSkin& skin, const TetrapodData& species)
    : SpineRagdoll(skin, species.spine), species_(species) {}

void TP_Ragdoll::RecalcAfterSizeChange(float sizeInCm, float relativeSize) {
    sizeInCm_ = sizeInCm;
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

bool TP_Ragdoll::IsBelowSurface(float distance) const {
    const uint32_t border = Shoalcore::MaskOf(Shoalcore::EngineLayers::Now().borderPhyLayer);
    return PhysicsOf(body(0).Owner())
        .Raycast({body(0).Position(), AxisY}, distance, border, Triggers::Ignore)
        .has_value();
}

void TP_Ragdoll::Swim(const TP_Brain& brain) {
    if (!Moves()) return;
    const Vector3 target = brain.targetVector();
    TurnWay(target);
    if (brain.stay()) {
        Sink();
        if (brain.walks()) Walk(target);
        return;
    }
    const float power = brain.swimPowerRelative();
    const float speed = power * maxSpeedInCmSec * sizeBasedSpeedMultiplier_;
    if (brain.backsOut())
        for (int i = 0; i < count(); ++i) body(i).Push(body(i).Rotation().Forward() * (-speed * species_.spine.drag));
    else
        Move(Slerp(lastTargetVector(), body(0).Rotation().Forward(), 0.5f), speed);
    // A rigid shell has to turn as a whole, so the animal turns more slowly.
    const float force = hasShell() ? swimLookAtForce / 2 : swimLookAtForce;
    TurnHead(force);
    for (int i = stiffFrom(); i < count(); ++i) TurnBody(i, lastTargetRotation(), force * 0.25f);
    Bend(1, 0.7f + 2 * power, 0.9f);
}

void TP_Ragdoll::Move(Vector3 way, float cmPerSecond) {
    const Vector3 pull = Reach(body(0).Position() + way * (cmPerSecond * Clock::StepSeconds()), 0);
    for (int i = 0; i < count(); ++i) body(i).Push(pull * (i == 0 ? 20.0f : 1.0f));
}

// Bends the spine in a wave that grows towards the tail, or keeps it straight if the species has no tail beat.
void TP_Ragdoll::Bend(float strength, float beatsPerSecond, float waves) {
    if (species_.tailBeat <= 0) return AlignSpine();
    bendPhase_ = Repeat(bendPhase_ + 2 * Pi * beatsPerSecond * Clock::StepSeconds(), 2 * Pi);
    std::array<float, 32> bend{};
    for (size_t i = 1; i < bend.size(); ++i) {
        const float along = static_cast<float>(i) / static_cast<float>(count());
        bend[i] = species_.tailBeat * strength * (0.3f + along) * std::sin(bendPhase_ - 2 * Pi * waves * along);
    }
    AlignSpine(bend);
}

// Sinks to the ground, the faster the higher it is.
void TP_Ragdoll::Sink() {
    PhysicsWorld& physics = PhysicsOf(body(0).Owner());
    const uint32_t ground = Shoalcore::EngineLayers::Now().fishDecoCollisionNoPlantsLayers;
    for (int i = 0; i < count(); ++i) {
        const auto hit = physics.Raycast({body(i).CenterOfMass(), -AxisY}, 100, ground, Triggers::Ignore);
        body(i).Push(-AxisY * (Clamp(hit ? hit->Distance : 100.0f, 9.0f, 50.0f) * sizeBasedSpeedMultiplier_));
    }
}

void TP_Ragdoll::Shove(Vector3 away) {
    Vector3 way = ProjectOnPlane(away, AxisY).Normalized();
    if (way == Vector3()) way = body(0).Rotation().Right();
    for (int i = 0; i < count(); ++i) body(i).Push(way * (ShoveLengthsPerSecond * sizeInCm_ * species_.spine.drag));
}

void TP_Ragdoll::Walk(Vector3 target) {
    const Vector3 way = ProjectOnPlane(target, AxisY).Normalized();
    const Vector3 ahead = Slerp(way, body(0).Rotation().Forward(), 0.5f);
    const float speed = WalkLengthsPerSecond * sizeInCm_;
    Move(ahead, speed);
    // Overcomes the drag of the water.
    for (int i = 0; i < count(); ++i) body(i).Push(ahead * (speed * species_.spine.drag));
    TurnBody(0, LookRotation(way), swimLookAtForce * 0.5f);
    Bend(0.6f, WalkStepsPerSecond, 0.5f);
}

} // namespace TetrapodEngine
