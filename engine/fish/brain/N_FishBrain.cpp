/*
 * Chooses what a fish does and turns it into the wish that its body follows. In each physics step,
 * moods grow, full moods become plans on the stack, and the plan on top is updated and copied into
 * `wish_`, whose speeds then glide towards their targets. Outside events such as attacks, divers
 * and knocks change the stack between steps, while a player's commands write the wish directly.
 * ReportVelocities feeds back how the fish really moved, and a stuck fish gets plans to free
 * itself in the next step. Animate only shows the result.
 */
#include "engine/fish/brain/N_FishBrain.h"

#include "engine/contract/animals/IFoodParticle.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/AquariumZone.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishSensors.h"
#include "engine/fish/brain/SwimInstructions.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <cmath>
#include <limits>
#include <utility>

namespace Shoalcore {

using namespace platform;
using Type = TargetInstructionType;

namespace {

// The least relativeSpeedRotate that the brain chooses by itself. With less, fish wouldn't get out of corners.
constexpr float leastTurn = 0.06f;

} // namespace

N_FishBrain::N_FishBrain(N_Fish& parent)
    : parent_(parent),
      sensors_(parent.sensors()),
      ragdoll_(parent.ragdoll()),
      fishData_(*parent.fishData()),
      chance_(World::Now().Chance()),
      idleSpeedFactor_(0.33f + 0.67f * Clamp01(fishData_.agileBehaviour)),
      canEatFallingFood_(!fishData_.isSuckingPleco()),
      searchStep_(static_cast<int>(parent.Id() % 10)),
      stuck_(parent),
      fins_(fishData_) {
    InitMoods();
    // Wandering lies at the bottom for good: expired plans are popped only while more than one is
    // left, and the clearing methods spare the last one. So Peek always finds a plan.
    Push<WanderTargetInstruction>();
    wish_.targetVector = parent_.heading();
    RefreshAfterSizeChange();
}

N_FishBrain::~N_FishBrain() = default;

void N_FishBrain::InitMoods() {
    moods_.School = chance_.Float(0, fishData_.shoalBehaviour);
    // Random starting values keep fish of one kind from acting in unison. They stay below 1, so
    // none of these three moods is full at the start.
    for (float* mood : {&moods_.Nibble, &moods_.Attack, &moods_.Stay}) *mood = chance_.Float(0, 0.99f);
    moods_.Anemone = chance_.Float(0, fishData_.anemoningBehaviour);
    // For other species the countdown never ends: taking a step's time from the largest float
    // leaves it unchanged.
    nextSuckMoodChangeInSec_ = fishData_.isSuckingPleco() ? chance_.Float(5, 10) : std::numeric_limits<float>::max();
}

template <class T, class... A>
void N_FishBrain::Push(A&&... arguments) {
    stack_.Push(std::make_unique<T>(*this, std::forward<A>(arguments)...));
}

template <class T, class... A>
void N_FishBrain::Plan(A&&... arguments) {
    auto plan = std::make_unique<T>(*this, std::forward<A>(arguments)...);
    // A plan on top would steer the fish at once, past the avoidance and into the obstacle. Below
    // it, the plan waits until the avoidance is over.
    if (stack_.Peek().type == Type::Avoid)
        stack_.PushUnderTop(std::move(plan));
    else
        stack_.Push(std::move(plan));
}

void N_FishBrain::RefreshAfterSizeChange() { fishBodyWidthRadius_ = parent_.CalcBodyWidth() / 2; }

bool N_FishBrain::isEscaping() const { return stack_.Count(Type::Escape) > 0 || stack_.Count(Type::Panic) > 0; }

bool N_FishBrain::IsInMenu() const {
    const IAquarium* tank = parent_.aquarium();
    return tank && tank->Kind() == AquariumKind::Preview;
}

bool N_FishBrain::NightMode() const {
    const IAquariumManager* manager = Single<IAquariumManager>();
    return manager && manager->NightMode() && !IsInMenu();
}

bool N_FishBrain::staysInOpenWater() const {
    const IAquarium* tank = parent_.aquarium();
    return tank && tank->Kind() == AquariumKind::Habitat;
}

void N_FishBrain::Clear() {
    stack_.RemoveAllInstructionsButTheLastOne();
    if (!zoneIsFixed_) activeZone_.reset();
    stuck_.Begin();
    ResetSpeed();
    // Must come before RefreshWanderAngle, which starts from `wish_.targetVector`; otherwise the
    // fish would wander off along its old course.
    wish_.targetVector = parent_.heading();
    wish_.reverse = wish_.directMove = false;
    RefreshWanderAngle();
}

void N_FishBrain::PhysicsStep(float dt) {
    searchStep_ = (searchStep_ + 1) % 10;
    UpdateMoods(dt);
    UpdateInstructions(dt);
    // Comes last because a plan may have removed itself in Update and must outlive that call.
    stack_.StepEnds();
}

void N_FishBrain::UpdateMoods(float dt) {
    if (NightMode() || parent_.closeToDead()) {
        // Naming only `StayAtFloor` sets all other moods to 0, so a sleeping or dying fish gets no
        // plans from them. At least about half of the draws keep it near the floor.
        moods_ = {.StayAtFloor = chance_.Value() <= Max(fishData_.bottomBehaviour, 0.5f)};
        return;
    }
    // Lets a mood grow. While the mood is full or its plan is on the stack, the fish doesn't want to stay in one place
    // (moods_.Stay).
    const auto grow = [&](float& mood, Type plan, float growth) {
        // With an attackBehaviour of 0.5, the mood gains 0.5 / 60 a second and takes two minutes
        // from 0 to 1. It stands still while its plan is anywhere on the stack, even under others.
        if (mood < 1 && stack_.Count(plan) == 0)
            mood = Min(1.0f, mood + growth * dt);
        else
            moods_.Stay = 0;
    };
    if (moods_.School < 1 && stack_.Count(Type::School) == 0) {
        const bool atHome = !activeZone_ || activeZone_->IsInside(parent_.mouthPosition());
        // Outside its zone, the fish loses all wish to school. Without a zone it counts as at
        // home.
        moods_.School = atHome ? Min(1.0f, moods_.School + fishData_.shoalBehaviour * dt / 5) : 0;
    }
    const bool isNear = parent_.optimizationLevel() == FishOptimizationLevel::Default;
    if (isNear) {
        grow(moods_.Nibble, Type::Nibble, fishData_.nibbleBehaviour / 30);
        if (!staysInOpenWater()) grow(moods_.Attack, Type::Attack, fishData_.attackBehaviour / 60);
    }
    grow(moods_.Anemone, Type::Anemone, fishData_.anemoningBehaviour / 10);
    nextFloorMoodChangeInSec_ -= dt;
    if (nextFloorMoodChangeInSec_ <= 0) {
        // The cap of 0.95 lets even pure floor dwellers rise at times. With a bottomBehaviour of
        // 0.9, the 10 to 30 seconds shrink to 1 to 3 when the fish leaves the floor.
        moods_.StayAtFloor = chance_.Value() < Min(fishData_.bottomBehaviour, 0.95f);
        nextFloorMoodChangeInSec_ = chance_.Float(10, 30);
        // Fish that live on the floor only leave it for a moment.
        if (!moods_.StayAtFloor) nextFloorMoodChangeInSec_ *= Clamp01(1 - fishData_.bottomBehaviour);
    }
    if (stack_.Peek().type != Type::Suck) nextSuckMoodChangeInSec_ -= dt;
    if (isNear && nextSuckMoodChangeInSec_ <= 0) {
        moods_.Suck = true;
        nextSuckMoodChangeInSec_ = chance_.Float(5, 20);
        if (moods_.Stay >= 1) return;
    } else {
        moods_.Stay = 0;
    }
    if (stack_.Count(Type::Stay) == 0)
        moods_.Stay = Min(1.0f, moods_.Stay + (1 - fishData_.roamingBehaviour) * dt * 0.2f);
}

void N_FishBrain::UpdateInstructions(float dt) {
    // While a player steers, SetNewPlayerControlledTargetVector writes the wish, and the plans
    // must not overwrite it.
    if (parent_.playerControlled()) return;
    if (positionIsStuck_) {
        positionIsStuck_ = false;
        stack_.RemoveAllInstructionsOfType(Type::Nibble);
        stack_.RemoveAllInstructionsOfType(Type::StuckBreakout);
        // An old avoidance may be what holds the fish in place, and it would take over again once
        // the breakout is done.
        if (stack_.Peek().type == Type::Avoid) stack_.Pop();
        const float speed = stuck_.NextBreakout();
        Push<WayOutTargetInstruction>(FindWayOut(), 1.5f * speed);
        // Pushed last, so it runs first: the fish backs out against its heading, and then WayOut
        // below it leads away at 1.5 times the speed.
        Push<StuckBreakoutTargetInstruction>(-parent_.heading(), speed);
    } else if (!isEscaping() && stack_.Count(Type::StuckBreakout) == 0) {
        ChoosePlans();
    }

    if (stack_.Count() > 1 && stack_.Peek().validForSeconds <= 0) {
        // Between bites, the fish backs off. So it isn't stuck if it is where it was half a second ago.
        if (stack_.Peek().type == Type::Nibble) stuck_.Begin();
        stack_.Pop();
        // The wander angles still describe the course from before the plan. Starting from the
        // present direction avoids a sudden turn back.
        if (stack_.Peek().type == Type::Wander) RefreshWanderAngle();
    }
    if (const Type top = stack_.Peek().type; top == Type::Wander || top == Type::School)
        if (const auto avoid = GetAvoidVector()) {
            // An attack can lie below schooling. It is dropped, so the fish doesn't take up the
            // chase again after the detour.
            stack_.RemoveAllInstructionsOfType(Type::Attack);
            Push<AvoidTargetInstruction>(*avoid);
        }
    face_.Work(std::sqrt(wish_.relativeSpeedMove), dt);

    stack_.Peek().Update(dt);
    const TargetInstruction& top = stack_.Peek(); // Update may have changed the stack
    wish_.reverse = top.reverse;
    wish_.directMove = top.directMove;
    wish_.canFollowPath = top.canFollowPath;
    wish_.back = top.back;
    wish_.pull = top.pull;
    wish_.instruction = top.type;
    wish_.targetVector = top.direction;
    // Runs after the plan's Update, so speeds that the plan has just set count in this very step.
    ChooseSpeed(dt);
}

void N_FishBrain::ChoosePlans() {
    // Eating shuts out all other new plans for as long as there is a flake to eat.
    if (PlanFood()) return;
    // A fish that is on its way to the floor doesn't rest yet.
    if (moods_.Stay >= 1 && !(moods_.StayAtFloor && floor_.towards)) {
        Plan<StayTargetInstruction>(parent_.centerPosition(), chance_.Float(3, 10));
        moods_.Stay = 0;
    }
    if (moods_.School >= 1) {
        // With a shoalBehaviour of 0.5, the fish schools for 2 to 6 seconds. Max keeps the upper
        // end from falling below 2 for fish that hardly school.
        Plan<SchoolTargetInstruction>(chance_.Float(2, Max(12 * fishData_.shoalBehaviour, 2.0f)));
        moods_.School = 0;
    }
    // Repeated in each step while the mood is full, so the fins stay spread until a victim is
    // found.
    if (moods_.Attack >= 1) fins_.Anger();
    if (!MySearchStep()) return;
    const auto avoids = [&] { return stack_.Peek().type == Type::Avoid; };
    if (moods_.Nibble >= 1 && !avoids()) PlanNibbling();
    if (moods_.Anemone >= 1)
        if (const auto place = sensors_.GetAnemoneTarget()) {
            Push<AnemoneStayTargetInstruction>(*place, chance_.Float(5, 30));
            // The arrival goes on top of the stay, so the fish first swims there and then stays.
            // If no place is found, the mood remains full and a later search step tries again;
            // attacking and sucking work alike.
            Push<AnemoneArrivalTarget>(*place);
            moods_.Anemone = 0;
        }
    if (moods_.Attack >= 1 && !avoids())
        if (N_Fish* victim = sensors_.GetAttackTargetData()) {
            Push<AttackTargetInstruction>(*victim);
            moods_.Attack = 0;
        }
    if (moods_.Suck)
        if (const auto place = GetSuckTarget()) {
            Push<SuckTargetInstruction>(place->point, place->normal);
            moods_.Suck = false;
        }
}

IFoodParticle* N_FishBrain::FoodToEat() const {
    const IAquariumManager* manager = Single<IAquariumManager>();
    IFoodParticle* food = manager ? manager->GetFoodParticle(parent_) : nullptr;
    // A sucking pleco waits until the flake lies still; other fish also take falling ones.
    if (!food || (!canEatFallingFood_ && !food->LiesStill())) return nullptr;
    const IConnectorCreature* twin = parent_.gfxCreature();
    return twin && twin->CanEatFood(food->foodType()) ? food : nullptr;
}

bool N_FishBrain::PlanFood() {
    if (NightMode() || parent_.closeToDead() || !FoodToEat()) {
        // Remove an old plan for eating, which may lie under other plans. As long as it is on the stack, the fish would
        // ignore the next flake.
        if (stack_.Count(Type::Eat) > 0) {
            stack_.RemoveAllInstructionsOfType(Type::Eat);
            RefreshWanderAngle(); // else the fish would turn back to the course that it had before the meal
        }
        return false;
    }
    if (stack_.Count(Type::Eat) == 0) {
        stack_.RemoveAllInstructionsOfType(Type::Suck); // the fish lets go of the surface
        Plan<FoodTargetInstruction>();
    }
    return true;
}

// Plans two to four bites; the fish backs off after each.
void N_FishBrain::PlanNibbling() {
    const std::optional<RayHit> target = sensors_.GetNibbleTargetData();
    if (!target) return;
    // The plans are pushed in reverse, since the last one runs first: the start, then an arrival
    // and a push back for each bite, then one more push, and the end.
    Push<NibbleEndTarget>(target->Collider);
    Push<NibblePushTarget>(target->Normal);
    for (int i = 0; i < chance_.Int(2, 5); ++i) {
        Push<NibblePushTarget>(target->Normal);
        Push<NibbleArrivalTarget>(target->Collider, target->Point, target->Normal);
    }
    Push<NibbleStartTarget>(target->Collider);
    moods_.Nibble = 0;
}

void N_FishBrain::ChooseSpeed(float dt) {
    const bool night = NightMode(), dying = parent_.closeToDead();
    nextSpeedChangeInSec_ -= dt;
    if (nextSpeedChangeInSec_ <= 0) {
        bool calm = true;
        if (night || dying) {
            const IAquarium* tank = parent_.aquarium();
            const float highest = tank ? tank->maxFishSpeedInCmSec() : 200;
            // Dividing by the tank's highest speed turns cm per second into a relative speed, so
            // the pace is the same in each tank: 0.5 to 1.5 cm per second at night, and 0.05 to
            // 0.25 for a dying fish by day.
            trgRelSpeedMove_ = night ? 0.5f / highest * chance_.Float(1, 3) : 0.05f / highest * chance_.Float(1, 5);
        } else {
            // About one draw in ten makes the fish hurry at double speed, and then for 2 to 5
            // seconds instead of 5 to 10. A schooling fish stays calm even then.
            if (chance_.Value() < 0.1f) calm = stack_.Peek().type == Type::School;
            trgRelSpeedMove_ = chance_.Float(0.02f, 0.1f) * idleSpeedFactor_ * (calm ? 1 : 2);
        }
        trgRelSpeedRotate_ = Max(trgRelSpeedMove_, leastTurn);
        nextSpeedChangeInSec_ = calm ? chance_.Float(5, 10) : chance_.Float(2, 5);
    }
    if (!night && !dying) {
        // The override replaces the target itself and so outlasts its plan. That is why plans call
        // ResetSpeed when they leave: the next step then draws a new speed.
        trgRelSpeedMove_ = stack_.Peek().speedMoveOverride.value_or(trgRelSpeedMove_);
        trgRelSpeedRotate_ = stack_.Peek().speedRotateOverride.value_or(trgRelSpeedRotate_);
    }
    // Each step closes a tenth of the gap, so a jump from 0 to 1 passes 0.1, 0.19 and 0.271. The
    // body never gets a sudden change of speed from here.
    wish_.relativeSpeedMove += (trgRelSpeedMove_ - wish_.relativeSpeedMove) * 0.1f;
    wish_.relativeSpeedRotate += (trgRelSpeedRotate_ - wish_.relativeSpeedRotate) * 0.1f;
}

void N_FishBrain::NotifyAboutAttack(N_Fish& attacker) {
    // The attacker reports in each step while it is close, so only the first report may push an
    // escape.
    if (stack_.Count(Type::Escape) == 0) Push<EscapeTargetInstruction>(attacker);
}

void N_FishBrain::DiverDidDetectMe(Vector3 diverPosition) {
    stack_.RemoveAllInstructionsButTheLastOne();
    RefreshWanderAngle((parent_.centerPosition() - diverPosition).Normalized());
}

void N_FishBrain::Panic() {
    stack_.RemoveAllInstructionsButTheLastOne();
    Push<PanicTargetInstruction>();
}

void N_FishBrain::DiverDidScareMe() {
    // Without this test, each further scare would throw the running panic away and begin a new
    // one.
    if (stack_.Count(Type::Panic) == 0) Panic();
}

void N_FishBrain::Knock() {
    if (!NightMode() && !parent_.closeToDead() && !positionIsStuck_ && !isEscaping()) Panic();
}

// The fifth power keeps the speed at 0.25 from 10 cm on and brakes hard near the goal: at 5 cm it
// is 0.25 / 32, or about 0.008.
void N_FishBrain::SetNewPlayerControlledTargetPosition(Vector3 position) {
    const Vector3 way = position - parent_.centerPosition();
    const float distance = way.Length();
    // A fish that has arrived keeps looking in the same direction.
    SetNewPlayerControlledTargetVector(distance > 0.001f ? way : wish_.targetVector,
                                       0.25f * Clamp01(std::pow(distance / 10, 5.0f)), 1);
}

void N_FishBrain::SetNewPlayerControlledTargetVector(Vector3 direction, float speedMove, float speedRotate) {
    if (stack_.Peek().type != Type::PlayerControlled) Push<PlayerControlledTargetInstruction>();
    wish_.targetVector = direction.Normalized();
    wish_.directMove = wish_.reverse = false;
    wish_.canFollowPath = true;
    wish_.back.reset();
    wish_.pull = {};
    wish_.instruction = Type::PlayerControlled;
    trgRelSpeedMove_ = speedMove;
    trgRelSpeedRotate_ = speedRotate;
    // Half of the gap is closed per call, against a tenth in ChooseSpeed, so the fish answers a
    // player faster.
    wish_.relativeSpeedMove += (speedMove - wish_.relativeSpeedMove) / 2;
    wish_.relativeSpeedRotate += (speedRotate - wish_.relativeSpeedRotate) / 2;
}

void N_FishBrain::SetFixedZone(std::shared_ptr<AquariumZone> zone) {
    activeZone_ = std::move(zone);
    // Null frees the choice again, but the fish has no zone until RefreshZones picks one.
    zoneIsFixed_ = activeZone_ != nullptr;
}

void N_FishBrain::RefreshZones() {
    const IAquarium* tank = parent_.aquarium();
    if (zoneIsFixed_ || !tank) return;
    const auto zones = tank->Zones(ZoneType::Default);
    activeZone_ = zones.empty() ? nullptr : zones[static_cast<size_t>(chance_.Below(static_cast<int>(zones.size())))];
}

void N_FishBrain::ReportVelocities(Vector3 velocity, Vector3 angVelocity, Vector3 position) {
    positionIsStuck_ = false;
    if (parent_.optimizationLevel() != FishOptimizationLevel::Default) return;
    const bool rests = NightMode() || parent_.closeToDead();
    // Resting fish and plans that opt out hardly move on purpose, so the measurement starts over
    // instead of counting this as stuck.
    if (rests || !stack_.Peek().checkStuckPosition) return stuck_.Begin();
    // How far the fish should get: not far while it still turns round.
    const IAquarium* tank = parent_.aquarium();
    // A relative speed of 0.1 in a tank with at most 200 cm per second means 20 wanted. Without a
    // tank, 0 is wanted.
    float wanted = wish_.relativeSpeedMove * (tank ? tank->maxFishSpeedInCmSec() : 0);
    if (!wish_.directMove) wanted *= ragdoll_.lookAtTargetFactor();
    // The wall count is passed as a function, so the costly look around happens only when Feel
    // calls it.
    positionIsStuck_ = stuck_.Feel({velocity, angVelocity, position}, wanted,
                                   [this](int enough) { return CountWallsAround(enough) >= enough; });
}

void N_FishBrain::Animate(float dt) {
    const RigidBody& head = ragdoll_.headRigidbody();
    const bool dying = parent_.closeToDead();
    fins_.Update({.Speed = head.Velocity().Length(),
                  .Yaw = Dot(head.Spin(), ragdoll_.headTransform().Up()),
                  .Reverse = wish_.reverse,
                  .IsDying = dying},
                 parent_.finVisual(), dt);
    const TargetInstruction& top = stack_.Peek();
    // The face follows the wished speed, not the measured one as the fins do, so a fish that
    // struggles against a wall still breathes hard.
    face_.Update({.Effort = std::sqrt(wish_.relativeSpeedMove),
                  .Mouth = top.mouthOpenOverride,
                  .Gill = top.gillOpenOverride,
                  .IsDying = dying},
                 chance_, dt);
    if (ragdoll_.isAnimated() && !parent_.playerControlled()) face_.Show(ragdoll_);
}

} // namespace Shoalcore
