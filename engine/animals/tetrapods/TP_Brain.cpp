#include "engine/animals/tetrapods/TP_Brain.h"

#include "engine/animals/tetrapods/TP_Ragdoll.h"
#include "engine/animals/tetrapods/TetrapodData.h"
#include "engine/base/EngineLayers.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <cmath>

namespace TetrapodEngine {

using namespace platform;

namespace {

constexpr float AlwaysSwims = 0.1f; // species with a lower stayProbability never start at rest

bool IsNight() {
    const auto* manager = Shoalcore::Single<Shoalcore::IAquariumManager>();
    return manager && manager->NightMode();
}

} // namespace

TP_Brain::TP_Brain(const TetrapodData& species, const TP_Ragdoll& ragdoll) : species_(species), ragdoll_(ragdoll) {
    Random& chance = World::Now().Chance();
    wandering_.targetVector = ragdoll.head().Forward();
    nextOpenMouth_ = chance.Float(15, 50);
    nextAir_ = chance.Float(10, 60);
    nextSteps_ = chance.Float(2, 8);
    if (species.stayProbability < AlwaysSwims) return;
    nextSwimPowerChange_ = chance.Float(2, 10);
    stay_ = chance.Value() > 0.4f;
}

bool TP_Brain::IsAwake() const { return !sick_ && !IsNight(); }

void TP_Brain::Knock() {
    if (!IsAwake()) return;
    swimPowerTarget_ = 1;
    stay_ = false;
    nextSwimPowerChange_ = World::Now().Chance().Float(2, 4);
}

void TP_Brain::Update(float seconds) {
    Breathe(seconds);
    nextSwimPowerChange_ -= seconds;
    if (nextSwimPowerChange_ <= 0) Decide();
    DecideSteps(seconds);
    swimPowerRelative_ += (swimPowerTarget_ - swimPowerRelative_) * Clamp01(1 - std::exp(-0.5f * seconds));
}

// Moves the mouth gently. Opens it wide for a second now and then, and whenever the animal has come up to breathe.
void TP_Brain::Breathe(float seconds) {
    nextOpenMouth_ -= seconds;
    if (nextOpenMouth_ > 0) {
        mouthNoisePhase_ = Repeat(mouthNoisePhase_ + seconds * std::sqrt(swimPowerRelative_) * 4, 2 * Pi);
        openMouth_ = Clamp01(0.15f + 0.15f * std::sin(mouthNoisePhase_));
        return;
    }
    openMouth_ = 1;
    if (nextOpenMouth_ <= -1) nextOpenMouth_ = World::Now().Chance().Float(15, 50);
}

void TP_Brain::Decide() {
    Random& chance = World::Now().Chance();
    nextSwimPowerChange_ = chance.Float(6, 14);
    stay_ = !IsAwake() || (chance.Value() < species_.stayProbability && !rises_);
    if (stay_) return;
    rises_ = nextAir_ <= 0;
    swimPowerTarget_ = 0.25f + 0.25f * chance.Value();
    if (chance.Value() >= 0.1f) return;
    swimPowerTarget_ *= 2;
    nextSwimPowerChange_ /= 2;
}

// Lets a resting animal walk a little now and then.
void TP_Brain::DecideSteps(float seconds) {
    nextAir_ -= seconds;
    nextSteps_ -= seconds;
    if (nextSteps_ > 0) return;
    Random& chance = World::Now().Chance();
    walks_ = !walks_ && IsAwake() && !species_.limbsBeatTogether; // flippers can't walk
    nextSteps_ = walks_ ? chance.Float(1.5f, 4) : chance.Float(4, 14);
}

// If the animal is stuck, lets it swim backwards for a moment, and then away.
void TP_Brain::NoticeGap(float sizeInCm, float seconds) {
    constexpr float patience = 4, wayBack = 2;
    const Vector3 at = ragdoll_.body(0).Position();
    const bool swims = ragdoll_.Moves() && !stay_ && swimPowerRelative_ > 0.1f;
    if (!swims || (!backsOut() && Distance(at, gotTo_) > 0.25f * sizeInCm)) {
        gotTo_ = at;
        stuckFor_ = 0;
    }
    stuckFor_ += seconds;
    if (stuckFor_ < patience) return;
    stuckFor_ = -wayBack;
    avoidingFinishesIn_ = wayBack;
    wandering_.targetVector = -ragdoll_.head().Forward();
    wandering_.RefreshWanderAngle();
}

void TP_Brain::RefreshTarget(float sizeInCm, float seconds) {
    if (rises_ && ragdoll_.IsBelowSurface(sizeInCm * 0.3f)) {
        rises_ = false;
        nextOpenMouth_ = 0;
        nextAir_ = World::Now().Chance().Float(50, 120);
    }
    NoticeGap(sizeInCm, seconds);
    avoidingFinishesIn_ -= seconds;
    if (avoidingFinishesIn_ > 0) return;
    if (rises_) wandering_.Rise();
    wandering_.Wander(seconds);
    const uint32_t solid = Shoalcore::EngineLayers::Now().fishDecoCollisionNoPlantsLayers;
    if (!wandering_.Avoid(ragdoll_.body(0), sizeInCm * 0.5f, solid)) return;
    avoidingFinishesIn_ = 1;
    wandering_.RefreshWanderAngle();
}

} // namespace TetrapodEngine
