#include "engine/animals/bigfish/BF_Brain.h"

#include "engine/animals/bigfish/BF_Ragdoll.h"
#include "engine/animals/bigfish/BF_Target.h"
#include "engine/animals/bigfish/BigFishData.h"
#include "engine/base/EngineLayers.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <cmath>

namespace BigFishEngine {

using namespace platform;

namespace {

float EaseInOutQuad(float t) { return t < 0.5f ? 2 * t * t : 1 - (2 - 2 * t) * (2 - 2 * t) / 2; }

Shoalcore::Wandering::Habits HabitsOf(const BigFishData& species) {
    return {.turn = species.fishClass == BigFishClass::Whale ? 0.1875f : 0.375f,
            .climb = species.stayAtBottom ? 0.05f : 1,
            .climbAround = species.stayAtBottom ? 0.25f : 1};
}

} // namespace

BF_Brain::BF_Brain(const BigFishData& species, const BF_Ragdoll& ragdoll, const Transform& mouth, const Box& swimBounds)
    : species_(species), ragdoll_(ragdoll), mouth_(mouth), swimBounds_(swimBounds), wandering_(HabitsOf(species)) {
    wandering_.targetVector = ragdoll.head().Forward();
}

void BF_Brain::SetTarget(BF_Target* target) {
    if (target) {
        const Vector3 way = target->Transform().Position() - mouth_.Position();
        if (Dot(way, ragdoll_.head().Forward()) <= 0 || way.Length() < 2 * ragdoll_.sizeInUnits()) return;
    }
    currentTarget_ = target;
    hadTarget_ |= target != nullptr; // stays true until the chase has ended
}

void BF_Brain::Update(float seconds) {
    openMouth_ = GetMouthOpenness(seconds);
    nextSwimPowerChange_ -= seconds;
    if (nextSwimPowerChange_ <= 0) {
        Random& chance = World::Now().Chance();
        swimPowerTarget_ = 0.05f + 0.283f * chance.Value();
        nextSwimPowerChange_ = chance.Float(4, 10);
        if (chance.Value() < 0.1f) {
            swimPowerTarget_ *= 3;
            nextSwimPowerChange_ /= 2;
        }
    }
    swimPowerRelative_ = MoveTowards(swimPowerRelative_, swimPowerTarget_, seconds);
}

float BF_Brain::GetMouthOpenness(float seconds) {
    Random& chance = World::Now().Chance();
    timeOffset_ = Repeat(timeOffset_ + seconds, 2 * Pi);
    const float noise = 0.05f * std::sin(timeOffset_);
    if (currentTarget_ && !forcedOpen_ && currentTarget_->OpenMouth(mouth_.Position())) {
        forcedOpen_ = true;
        openTarget_ = 0.9f;
        openTimer_ = openDuration_ = 0.5f;
        openStart_ = currentOpenness_;
    } else if (openTimer_ <= 0 && chance.Value() < 0.005f) {
        forcedOpen_ = false;
        openStart_ = currentOpenness_;
        openTimer_ = openDuration_ = chance.Float(0.5f, 1);
        openTarget_ = chance.Float(0.3f, 0.9f);
    }
    if (openTimer_ <= 0) {
        currentOpenness_ = MoveTowards(currentOpenness_, 0, seconds);
    } else {
        const float eased = EaseInOutQuad(1 - openTimer_ / openDuration_);
        openTimer_ -= seconds;
        currentOpenness_ = openStart_ + (openTarget_ - openStart_) * Clamp01(eased);
    }
    return Clamp01(currentOpenness_ + noise);
}

void BF_Brain::Chase() {
    if (currentTarget_ && currentTarget_->IsAlive()) {
        wandering_.targetVector = (currentTarget_->Transform().Position() - ragdoll_.body(0).Position()).Normalized();
        swimPowerTarget_ = 0.66f;
        avoidingFinishesIn_ = nextSwimPowerChange_ = 10;
        wandering_.RefreshWanderAngle();
    } else if (std::exchange(hadTarget_, false)) {
        currentTarget_ = nullptr;
        nextSwimPowerChange_ = avoidingFinishesIn_ = 0;
    }
}

void BF_Brain::RefreshTarget(float seconds) {
    Chase();
    avoidingFinishesIn_ -= seconds;
    if (avoidingFinishesIn_ > 0) return;
    nextPositionValidTest_ -= seconds;
    wandering_.Wander(seconds);
    const RigidBody& head = ragdoll_.body(0);
    // Only avoids the ground and decorations: big fish can swim through the walls of a habitat.
    const uint32_t solid = Shoalcore::MaskOf(Shoalcore::EngineLayers::Now().selectableDecoPhyLayer);
    if (wandering_.Avoid(head, Max(0.5f * ragdoll_.sizeInUnits(), 0.25f * head.Velocity().Length()), solid)) {
        avoidingFinishesIn_ = 1;
        nextPositionValidTest_ = 2;
    } else {
        if (nextPositionValidTest_ > 0) return;
        nextPositionValidTest_ = 1;
        if (swimBounds_.Contains(head.Position())) return;
        Random& chance = World::Now().Chance();
        const Vector3 low = swimBounds_.Min(), high = swimBounds_.Max();
        const float x = chance.Float(low.x, high.x), z = chance.Float(low.z, high.z);
        const float y = species_.stayAtBottom ? low.y : chance.Float(low.y, high.y);
        wandering_.targetVector = (Vector3(x, y, z) - head.Position()).Normalized();
    }
    wandering_.RefreshWanderAngle();
}

} // namespace BigFishEngine
