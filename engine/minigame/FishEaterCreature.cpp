/*
 * Steers the fish of the mini game and reports what comes near a predator's mouth. Each frame,
 * Update picks one behaviour for food or the hunter: being swallowed goes before fleeing, and
 * fleeing before hunting or wandering. The direction and speed go through UpdateDirectionAndSpeed,
 * which is also how the player's fish is steered, from outside. Contacts take the opposite way: a
 * sensor calls its creature, which passes the fish on to the game. SetUsed and SetUnused put food
 * and the hunter in and out of play, so that one fish can be used again and again.
 */
#include "engine/minigame/FishEaterCreature.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/N_BodyVisual.h"
#include "engine/fish/N_FinVisual.h"
#include "engine/fish/N_Fish.h"
#include "engine/minigame/FishEaterConfig.h"
#include "engine/minigame/MiniGameFishEater.h"
#include "engine/species/FishData.h"
#include "platform/maths/Noise.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace QVMinGame {

using namespace platform;
using Shoalcore::IFish, Shoalcore::Single;

namespace {

Vector3 InPlane(Vector3 v) { return Vector3(v.x, v.y, 0).Normalized(); }

// Returns the rotation that points a fish's snout (its -x axis) along `way` and keeps its back up.
Quaternion Facing(Vector3 way) {
    // The sign keeps up.y at |way.x|, or a fish swimming left would be upside down: for way (-1,
    // 0, 0), the perpendicular (0, -1, 0) is flipped to (0, 1, 0).
    const Vector3 right = -way, up = Vector3(-way.y, way.x, 0) * (way.x < 0 ? -1.0f : 1.0f);
    return LookRotation(Cross(right, up), up);
}

} // namespace

FishEaterCreature::FishEaterCreature(Shoalcore::FishData& species, FecType type, MiniGameFishEater& game)
    : type_(type), game_(game) {
    const float size = type == FecType::Hunter ? 2 * baseSize : baseSize;
    Shoalcore::ShcManager* const maker = Single<Shoalcore::ShcManager>();
    Shoalcore::ICreature* const made = maker ? maker->CreateCreature(&species, 0, size) : nullptr;
    fish_ = dynamic_cast<IFish*>(made);
    if (!fish_) return;
    looks_ = dynamic_cast<Shoalcore::N_Fish*>(made);
    body_ = &fish_->sceneObject();
    fish_->SetPlayerControlled(true);
    fish_->SetAquarium(&Single<Shoalcore::IAquariumManager>()->dummyAquarium());
    fish_->SetCamera(game.fishCamera());
    if (type == FecType::Food) {
        Random& chance = World::Now().Chance();
        // Shifts the noise in GetSmoothRandomDirection. Update reads it at 0.1 per second, so a
        // fish with offset 5 gets the direction now that one with offset 4 gets 10 seconds later.
        timeOffset_ = static_cast<float>(chance.Below(100));
        randomSpeedMultiplier_ = chance.Float(0.99f, 1.1f);
    } else {
        AddSensors();
    }
    if (type == FecType::Player) {
        fish_->MovePosition({});
        used_ = true;
    } else {
        SetUnused();
    }
}

FishEaterCreature::~FishEaterCreature() {
    // A sensor that still gets a contact after this finds creature_ null and ignores it, instead
    // of calling a deleted creature.
    for (const Ref<FishEaterCollisionDetector>& sensor : sensors_)
        if (sensor) sensor->Forget();
    Shoalcore::DestroyEngineObject(body_.Get());
}

void FishEaterCreature::AddSensors() {
    using Detector = FishEaterCollisionDetector;
    using enum Detector::DetectionMode;
    // Read once, so a later change of the difficulty doesn't resize the sensor. At difficulty 0
    // the capsule has radius 5 and length 15.
    const float escape = FishEaterConfig::FishEscapeDistance(game_.Difficulty());
    sensors_ = {&Detector::Create(*this, "MouthChecker", Eat, 2), &Detector::Create(*this, "MouthOpener", OpenMouth, 8),
                &Detector::Create(*this, "Escaper", Escape, escape, 3 * escape),
                &Detector::Create(*this, "PlayerChecker", EatPlayer, 0.5f)};
}

Vector3 FishEaterCreature::centerPosition() const { return fish_ ? fish_->centerPosition() : Vector3(); }
Vector3 FishEaterCreature::mouthPosition() const { return fish_ ? fish_->mouthPosition() : Vector3(); }
Vector3 FishEaterCreature::heading() const { return fish_ ? fish_->heading() : Vector3(-1, 0, 0); }

void FishEaterCreature::SetUsed(Vector3 position, float scale) {
    if (!fish_) return;
    if (looks_) {
        looks_->bodyVisual().SetShrunk(1);
        if (looks_->finVisual()) looks_->finVisual()->Hide(false);
    }
    fish_->Pause(false);
    fish_->SetOptimizationLevel(Shoalcore::FishOptimizationLevel::Default);
    fish_->Hide(false);
    // Scale and rotation come before the move, since the offset between transform and center
    // depends on both. With the transform at x = 10 and the center at 13, a `position` of 50 moves
    // the transform to 47.
    fish_->SetScale(scale);
    if (type_ == FecType::Hunter) fish_->MoveRotation(Facing(InPlane(game_.PlayerPosition() - position)));
    // `position` is meant for the fish's center, but MovePosition sets the position of its transform.
    fish_->MovePosition(position + fish_->myTransform().Position() - fish_->centerPosition());
    isFadingOut_ = false;
    used_ = true;
}

void FishEaterCreature::SetUnused() {
    if (!fish_) return;
    fish_->Pause(false);
    fish_->SetOptimizationLevel(Shoalcore::FishOptimizationLevel::NoAnimation);
    fish_->Hide(true);
    // Must come before SetEscapingFrom, which doesn't clear the attacker of a hunter while
    // isFadingOut_ is set.
    isFadingOut_ = used_ = false;
    SetEscapingFrom(nullptr);
}

void FishEaterCreature::Pause(bool pause) {
    if (fish_) fish_->Pause(pause);
}

void FishEaterCreature::UpdateDirectionAndSpeed(Vector3 direction, float speed) {
    if (!fish_) return;
    // Halves the gap to the wanted speed in each call: from 0 towards 0.16 it goes 0.08, 0.12,
    // 0.14.
    lastSpeed_ = speed + (lastSpeed_ - speed) * 0.5f;
    switch (type_) {
    case FecType::Food: return fish_->SetNewPlayerControlledTargetVector(direction, lastSpeed_, 1);
    case FecType::Hunter:
        return fish_->SetNewPlayerControlledTargetVector(direction, FishEaterConfig::HunterSpeed(game_.Difficulty()),
                                                         0.4f);
    case FecType::Player: break;
    }
    const float highest = fish_->aquarium()->maxFishSpeedInCmSec();
    referencePos_ += direction * (lastSpeed_ * highest * World::Now().Time().FrameSeconds());
    const Vector3 center = fish_->centerPosition(), way = referencePos_ - center;
    const float leash = fish_->SizeInCm();
    // Keeps the point from running ahead of a fish that lags behind. With a leash of 10 cm, a
    // point 14 cm away is pulled back to 10 cm on the same line.
    if (way.Length() > leash) referencePos_ = center + way.Normalized() * leash;
    fish_->SetNewPlayerControlledTargetPosition(referencePos_);
}

bool FishEaterCreature::Update(float seconds) {
    if (!used_ || !fish_ || type_ == FecType::Player) return true;
    // Once the phase has reached 1, Update keeps returning false until SetUnused or SetUsed ends
    // the fade.
    if (isFadingOut_) {
        Swallowed(seconds);
        return fadeOutPhase_ < 1;
    }
    const float difficulty = game_.Difficulty();
    if (escapeTimeRemaining_ > 0) {
        Flee(seconds);
    } else if (type_ == FecType::Hunter) {
        UpdateDirectionAndSpeed(InPlane(game_.PlayerPosition() - fish_->mouthPosition()), 0);
    } else {
        const float now = static_cast<float>(World::Now().Time().Seconds());
        UpdateDirectionAndSpeed(GetSmoothRandomDirection(now, 0.1f, 0.6f, timeOffset_),
                                FishEaterConfig::FishSwimSpeed(difficulty) * randomSpeedMultiplier_);
    }
    return true;
}

Vector3 FishEaterCreature::GetSmoothRandomDirection(float time, float directionChangeRate, float verticalRange,
                                                    float noiseOffset) {
    const float n = noiseOffset + time * directionChangeRate;
    // Maps noise between 0 and 1 to a tilt down or up: with a verticalRange of 0.6, noise of 0.75
    // gives half of 54 degrees, so 27 degrees up.
    const float angle = verticalRange * Pi / 2 * (2 * Perlin(n, 0) - 1);
    return {std::cos(angle) * (Perlin(n, 100) < 0.5f ? -1.0f : 1.0f), std::sin(angle), 0};
}

// Flees at right angles to the predator's course, to the side on which the fish is.
void FishEaterCreature::Flee(float seconds) {
    // attacker_ isn't null here, since SetEscapingFrom sets it together with the remaining time.
    // The predator must therefore outlive the flight.
    const Vector3 away = InPlane(fish_->centerPosition() - attacker_->centerPosition());
    const Vector3 course = InPlane(attacker_->heading());
    // The sign of the cross product tells the side. With course (1, 0) and away (0.6, 0.8) it is
    // 0.8, so `side` is 1 and `aside` is (0, 1), straight up. A fish exactly on the course gets 0
    // and also takes side 1.
    const float side = away.y * course.x - away.x * course.y >= 0 ? 1.0f : -1.0f;
    const Vector3 aside(-course.y * side, course.x * side, 0);
    // The remaining time doubles as the blend weight: at 1 the fish turns fully aside, and towards
    // 0 it keeps more and more of its own heading.
    UpdateDirectionAndSpeed(Slerp(fish_->heading(), aside, escapeTimeRemaining_),
                            FishEaterConfig::FishEscapeSpeed(game_.Difficulty()) * randomSpeedMultiplier_);
    escapeTimeRemaining_ -= seconds;
    if (escapeTimeRemaining_ <= 0) SetEscapingFrom(nullptr);
}

void FishEaterCreature::SetEscapingFrom(const FishEaterCreature* attacker) {
    if (type_ == FecType::Food) {
        attacker_ = attacker;
        escapeTimeRemaining_ = attacker ? 1.0f : 0.0f;
    } else if (!isFadingOut_) {
        attacker_ = nullptr;
    }
}

void FishEaterCreature::FadeOut(float seconds) {
    // A second call mustn't restart a fade that is under way.
    if (isFadingOut_ || !fish_) return;
    isFadingOut_ = true;
    // Swallowed divides by this, so it must be above 0. With 0.5 seconds, a frame of 0.1 seconds
    // adds 0.2 to the phase.
    fadeOutTime_ = seconds;
    fadeOutPhase_ = 0;
    fadeOutStartHeadPos_ = fish_->myTransform().Position();
    fish_->SetOptimizationLevel(Shoalcore::FishOptimizationLevel::NoAnimation);
}

void FishEaterCreature::Swallowed(float seconds) {
    fadeOutPhase_ += seconds / fadeOutTime_;
    if (fadeOutPhase_ >= 1) return;
    if (looks_) {
        // Stays above 0.01, so the body doesn't shrink to nothing; at phase 0.5 it is 0.505.
        looks_->bodyVisual().SetShrunk(1 - 0.99f * fadeOutPhase_);
        if (looks_->finVisual()) looks_->finVisual()->Hide(true);
    }
    // The mouth's position is read anew in each frame, so the fish is drawn along with a predator
    // that moves on.
    if (attacker_) fish_->MovePosition(Lerp(fadeOutStartHeadPos_, attacker_->mouthPosition(), fadeOutPhase_));
    UpdateDirectionAndSpeed(fish_->heading(), 0);
}

void FishEaterCreature::UpdateMouth() {
    if (fish_) fish_->SetOpenMouth(shouldOpenMouth_ ? 1.0f : 0.0f);
    shouldOpenMouth_ = false;
}

// The sensors don't check which kind of fish they have touched; these calls leave that to the
// game.
void FishEaterCreature::NotifyFishInMouth(IFish& fish) { game_.EatCreature(fish, *this); }
void FishEaterCreature::NotifyEscape(IFish& fish) { game_.FleeingFromCreature(fish, *this); }
void FishEaterCreature::NotifyPlayerInMouth(IFish& fish) { game_.EatPlayer(fish); }

FishEaterCollisionDetector& FishEaterCollisionDetector::Create(FishEaterCreature& creature, const char* name,
                                                               DetectionMode mode, float radius, float length) {
    platform::Transform& head = creature.fish()->myTransform();
    SceneObject& object = platform::Create(name, &head);
    object.SetLayer(Shoalcore::EngineLayers::Now().miniGameSensorLayer);
    const Vector3 mouth = head.PointToLocal(creature.fish()->mouthPosition());
    // The snout points along -x. With radius 5 and length 15 the center lies at -2.5, so the
    // capsule reaches from 10 ahead of the mouth to 5 behind it.
    object.Transform().SetLocalPosition(mouth + Vector3(length > 0 ? radius - length / 2 : 0, 0, 0));
    Collider* collider = nullptr;
    if (length > 0)
        collider = &object.Add<CapsuleCollider>([&](CapsuleCollider& made) {
            made.SetTrigger(true);
            made.SetRadius(radius);
            made.SetHeight(length);
            made.SetAlong(CapsuleAxis::X);
        });
    else
        collider = &object.Add<SphereCollider>([&](SphereCollider& made) {
            made.SetTrigger(true);
            made.SetRadius(radius);
        });
    // Without this, the predator's own body could set off its sensors.
    creature.fish()->IgnoreCollisionWith(*collider, true);
    return object.Add<FishEaterCollisionDetector>([&](FishEaterCollisionDetector& made) {
        made.creature_ = &creature;
        made.mode_ = mode;
    });
}

// Calls NotifyFishInMouth or NotifyPlayerInMouth last, since these may end the game and destroy the creature.
void FishEaterCollisionDetector::OnTriggerEnter(Collider&, Collider& other) {
    IFish* const fish = creature_ ? other.Owner().GetInParents<IFish>() : nullptr;
    if (!fish) return;
    if (mode_ == DetectionMode::Eat) return creature_->NotifyFishInMouth(*fish);
    if (mode_ == DetectionMode::EatPlayer) return creature_->NotifyPlayerInMouth(*fish);
}

void FishEaterCollisionDetector::OnTriggerStay(Collider&, Collider& other) {
    IFish* const fish = creature_ ? other.Owner().GetInParents<IFish>() : nullptr;
    if (!fish) return;
    if (mode_ == DetectionMode::Escape) creature_->NotifyEscape(*fish);
    if (mode_ == DetectionMode::OpenMouth) creature_->NotifyOpenMouth();
}

} // namespace QVMinGame
