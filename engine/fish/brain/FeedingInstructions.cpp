/*
 * Steers a fish to a flake, after a victim or away from an attacker. While one of these plans is
 * on top of the brain's stack, its Update runs in each physics step, counts down its time and sets
 * direction, speed and mouth for the brain to copy. An attack links two fish: it makes the
 * victim's brain push an escape, and that escape watches whether the attacker still attacks.
 * OnRemove gives the speed back to the brain and, after an attack, undoes what was done to a
 * victim that is still there.
 */
#include "engine/contract/animals/IFoodParticle.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/brain/SwimInstructions.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;
using Type = TargetInstructionType;

namespace {

// Roughly the distance from a flake's middle to its corners, in cm. Small mouths get no nearer to the middle, so the
// fish may eat the flake from there.
constexpr float FlakeReach = 0.9f * IFoodParticle::Width;

} // namespace

FoodTargetInstruction::FoodTargetInstruction(N_FishBrain& brain)
    : TargetInstruction(brain, 10, Type::Eat), initialSpeed_(World::Now().Chance().Float(0.25f, 0.4f)) {}

void FoodTargetInstruction::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    mouthOpenOverride = 0;
    directMove = false;
    SetSpeed(initialSpeed_);
    // The flake is asked for anew in each step and no pointer to it is kept, so the fish can
    // switch to another flake or stop when there is none.
    IFoodParticle* const food = brain.FoodToEat();
    if (!food) return End(); // the flake has disappeared, or the fish is full
    const float length = parent.SizeInCmScaled(), distance = HeadFor(food->Position(), parent.mouthPosition());
    // All distances grow with the fish. One of 10 cm swims straight at the flake from below 10 cm,
    // opens its mouth at 5 cm, and bites within 1 cm plus FlakeReach. In the last half length,
    // each step renews the 10 seconds.
    directMove = distance < length;
    if (distance > 0.5f * length) return;
    mouthOpenOverride = 1;
    SetSpeed(0.2f);
    validForSeconds = 10;
    if (distance >= 0.1f * length + FlakeReach) return;
    mouthOpenOverride = 0;
    SetSpeed(0.1f);
    // FoodToEat returns a flake only if the fish has a connector, so gfxCreature isn't null here.
    // If EatFood returns false, the flake stays and the next step tries again.
    if (parent.gfxCreature()->EatFood(food->foodType())) food->DeactivateFood();
}

void FoodTargetInstruction::OnRemove() { brain.ResetSpeed(); }

// A victim of 4 cm and an attacker of 20 cm give an opening distance of Min(8, 14) = 8 cm, an
// eating distance of 4 cm and a sucking distance of 0.5 cm.
AttackTargetInstruction::AttackTargetInstruction(N_FishBrain& brain, N_Fish& victim)
    : TargetInstruction(brain, 10, Type::Attack),
      victim_(&victim),
      mouthOpenDist_(Min(2 * victim.SizeInCmScaled(), 0.7f * parent.SizeInCmScaled())),
      eatDistance_(victim.SizeInCmScaled()),
      suckDistance_(0.125f * victim.SizeInCmScaled()) {
    SetSpeed(1);
    checkStuckPosition = false;
    IConnectorAquarium* game = victim.aquarium() ? victim.aquarium()->gfxAquarium() : nullptr;
    const IConnectorCreature* twin = victim.gfxCreature();
    if (!game || !twin || !parent.gfxCreature()) return;
    connectorAqua_ = game;
    victimCanBeEaten_ = twin->CreaturesCanBeEaten() && parent.fishData()->ecoData.eatsSmallerFish &&
                        parent.maxFoodSize() > victim.maxSizeAsFood() && game->SupportsRemoveCreature(*twin);
}

void AttackTargetInstruction::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    if (!victim_) return End();
    // The mark may come from this very attack, so it only ends the plan while `swallows_` is
    // false.
    if (victim_->markedForDeath() && !swallows_) return End(); // another fish eats it
    const Vector3 mouth = parent.innerMouthPosition(), tail = victim_->tailPosition();
    if (Dot(tail - mouth, parent.heading()) < 0) {
        // The victim's tail is no longer in front of the mouth. Either the fish has missed it or, since one step can be
        // longer than the rest of the way, already has the victim in its mouth.
        if (swallows_ && Distance(tail, mouth) < eatDistance_) Swallow(0);
        return End();
    }
    const float distance = HeadFor(tail, mouth);
    if (distance > mouthOpenDist_) {
        mouthOpenOverride = 0;
        return;
    }
    // This runs once per attack, so the 2 seconds aren't renewed: an attacker that stays close but
    // can't catch the victim gives up.
    if (!std::exchange(reached_, true)) {
        mouthOpenOverride = 1;
        directMove = true;
        validForSeconds = 2;
    }
    if (victimCanBeEaten_) Swallow(distance);
    // Swallow may have cleared `victim_`, hence the second test. The victim is warned only from
    // the opening distance on, not during the approach.
    if (victim_) victim_->brain().NotifyAboutAttack(parent);
}

void AttackTargetInstruction::Swallow(float distance) {
    if (distance >= eatDistance_) return Release();
    if (!std::exchange(swallows_, true)) {
        ragdoll.SetCollisionWith(victim_->ragdoll(), false);
        victim_->SetMarkedForDeath(true);
    }
    if (distance >= suckDistance_) return;
    IConnectorCreature* twin = victim_->gfxCreature();
    // Cleared before the plan ends, so that Release, called from OnRemove, finds no victim and
    // doesn't lift its mark again.
    victim_ = nullptr;
    End();
    if (twin) connectorAqua_->RemoveCreature(*twin);
}

void AttackTargetInstruction::Release() {
    // The exchange comes first, so `swallows_` is reset even if the victim is gone.
    if (!std::exchange(swallows_, false) || !victim_) return;
    ragdoll.SetCollisionWith(victim_->ragdoll(), true);
    victim_->SetMarkedForDeath(false);
}

void AttackTargetInstruction::OnRemove() {
    Release();
    brain.ResetSpeed();
}

EscapeTargetInstruction::EscapeTargetInstruction(N_FishBrain& brain, N_Fish& attacker)
    : TargetInstruction(brain, 5, Type::Escape), attacker_(&attacker) {
    SetSpeed(1);
    checkStuckPosition = false;
}

void EscapeTargetInstruction::Update(float deltaTime) {
    validForSeconds -= deltaTime;
    // Once the attacker does something else, at most 1 second of flight is left. Min never
    // lengthens it: 0.4 seconds stay 0.4.
    if (!attacker_ || attacker_->brain().instructionStack().Peek().type != Type::Attack)
        validForSeconds = Min(validForSeconds, 1.0f);
    nextDirChangeInSec_ -= deltaTime;
    const auto avoid = brain.GetAvoidVector();
    speedMoveOverride = avoid ? 0.3f : 1; // slower beside obstacles, to get round them
    if (avoid) {
        direction = *avoid;
    } else if (nextDirChangeInSec_ <= 0 && attacker_) {
        // The arguments are swapped compared with a chase: the way from the attacker's mouth to
        // the fish's own middle leads away from the attacker.
        HeadFor(parent.centerPosition(), attacker_->mouthPosition());
        nextDirChangeInSec_ = 1;
    }
}

void EscapeTargetInstruction::OnRemove() { brain.ResetSpeed(); }

} // namespace Shoalcore
