/*
 * Steers a transform through the tank towards the transform it has as target, turning by degrees
 * instead of jumping. SetAquarium picks a first target but also stops the movement, so
 * SetMoving(true) has to come after it. From then on OnFrame moves the transform and counts down
 * to the next random choice.
 */
#include "engine/tank/AquariumAutoTarget.h"

#include "engine/contract/animals/ICreature.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float Speed = 10; // cm a second

float NextChange() { return World::Now().Chance().Float(10, 20); }

} // namespace

platform::Transform* AquariumAutoTarget::RandomCreature() const {
    if (!aquarium_ || aquarium_->creatures().empty()) return nullptr;
    const auto creatures = aquarium_->creatures();
    const int which = World::Now().Chance().Below(static_cast<int>(creatures.size()));
    return &creatures[static_cast<size_t>(which)]->myTransform();
}

void AquariumAutoTarget::SetAquarium(IAquarium* aquarium) {
    aquarium_ = aquarium;
    target_ = RandomCreature();
    Transform().SetPosition({});
    moving_ = false;
    secondsLeft_ = NextChange();
}

void AquariumAutoTarget::SetTarget(platform::Transform* target) {
    target_ = target;
    if (!target) return;
    Transform().SetPosition(target->Position());
    secondsLeft_ = NextChange();
}

void AquariumAutoTarget::OnFrame() {
    const IAquariumManager* manager = Single<IAquariumManager>();
    // A pause also holds the countdown, so the target isn't swapped meanwhile.
    if (!moving_ || !target_ || (manager && manager->PauseSimulation())) return;
    const float seconds = World::Now().Time().FrameSeconds();
    const Vector3 way = target_->Position() - Transform().Position();
    const float distance = way.Length();
    if (distance > 0.01f) {
        // The turn is limited to 3 radians a second, about 3.4 degrees in a frame of 0.02 seconds.
        direction_ = RotateTowards(direction_, way / distance, 3 * seconds * ToDegrees, 0);
        // This is the cosine of the angle to the target: at 60 degrees the speed halves to 5, and
        // beyond 90 degrees it only turns.
        const float ahead = Max(0.0f, Dot(way / distance, direction_));
        Transform().SetPosition(Transform().Position() + direction_ * (Speed * seconds * ahead));
    }
    secondsLeft_ -= seconds;
    if (secondsLeft_ > 0) return;
    secondsLeft_ = NextChange();
    // In an empty tank the former target stays.
    if (platform::Transform* next = RandomCreature()) target_ = next;
}

} // namespace Shoalcore
