#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/fish/ragdoll/SwimTuning.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"
#include "platform/maths/RotationController.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

const Quaternion quaternionRotateAroundY90deg = AngleAxis(90, AxisY),
                 quaternionRotateAroundYminus90deg = AngleAxis(-90, AxisY);

} // namespace

// The state of the fish's rigid bodies in this physics step, and the accelerations that they will get.
struct N_FishRagdoll::Step {
    struct Part {
        Vector3 position, velocity, spin;
        Quaternion rotation;
        Vector3 lever;      // from its centre of mass to its position
        Vector3 push, turn; // accelerations
    };
    std::array<Part, 32> parts;
    int count = 0;
    float seconds = 0.02f;
    float large = 1; // length of the fish / 10 cm, at least 1

    std::span<Part> All() { return {parts.data(), static_cast<size_t>(count)}; }
    std::span<Part> Segments() { return All().subspan(1); }
    Part& Front() { return parts[0]; }
    float MostTurnForce() const { return Tuning.MostTurnForce / large; }

    void Turn(Part& part, Quaternion wanted, float kp, float kd, float strength = 1) const {
        const RotationController control{kp, kp * kd};
        part.turn += control.Acceleration(part.rotation, wanted, part.spin, seconds) * strength;
    }
    // Keeps the fish in the water. Pushes the whole fish, because the joints would pull a single part back. But if the
    // fish holds on to the glass, only pushes the parts that are outside.
    void StayIn(const Box& water, float length, bool holds) {
        const float off = holds ? 0 : Tuning.OffTheGlass;
        const float ahead = (holds ? 2 : Max(Tuning.StepsAhead, Tuning.StepsAheadPerCm * length)) * seconds;
        const Vector3 low = water.Min() + One * off, high = water.Max() - One * off;
        for (int axis = 0; axis < 3; ++axis) {
            const float strength = 1 / (ahead * seconds);
            float below = 0, above = 0;
            for (Part& part : All()) {
                const Vector3 speed = part.velocity + part.push * seconds + Cross(part.spin, part.lever);
                const float next = part.position[axis] + speed[axis] * ahead;
                const float under = Max(0.0f, low[axis] - next), over = Max(0.0f, next - high[axis]);
                if (holds) part.push[axis] += (under - over) * strength;
                below = Max(below, under);
                above = Max(above, over);
            }
            if (!holds)
                for (Part& part : All()) part.push[axis] += (below - above) * strength;
        }
    }
    // Turns the whole fish about its middle, since spines hardly bend up and down.
    void Tilt(Vector3 turn) {
        Vector3 middle;
        for (const Part& part : All()) middle += part.position / static_cast<float>(count);
        for (Part& part : All()) part.push += Cross(turn, part.position - middle);
        for (Part& part : Segments()) part.turn += turn;
    }
    Vector3 Reach(Vector3 place, const Part& part) const {
        return ShcHelper::GetAccelerationToReachPoint(place, part.position, part.velocity, seconds);
    }
};

void N_FishRagdoll::Swim(const SwimWish& wish) {
    if (!Moves()) return;
    Step step;
    step.seconds = Clock::StepSeconds();
    step.large = Max(1.0f, parent_.SizeInCmScaled() / 10);
    for (const RigidBody* body : bodies_) {
        Step::Part& part = step.parts[static_cast<size_t>(step.count++)];
        part.position = body->Position();
        part.rotation = body->Rotation();
        part.velocity = body->Velocity();
        part.spin = body->Spin();
        part.lever = part.position - body->CenterOfMass();
    }
    step.Front().push = wish.pull;
    // A fish that sucks on a surface is pulled by its head only; the other segments are pressed against the surface.
    // Pulled sideways, they would circle round the mouth.
    if (wish.back)
        for (Step::Part& part : step.Segments()) part.push = *wish.back * (wish.pull.Length() * -0.2f);

    const IAquarium* tank = parent_.aquarium();
    const float fastest = tank ? tank->maxFishSpeedInCmSec() : 0;
    const Vector3 up = BackFor(wish, step.Front().rotation);
    LookFor(wish, step.Front().rotation, up);
    KeepRhythm(wish, step.seconds);
    Move(step, wish, pushShare_ * wish.relativeSpeedMove * fastest * step.seconds * moveSpeedEnhance_);
    TurnHead(step, wish);
    if (wish.back)
        for (Step::Part& part : step.Segments())
            step.Turn(part, lastTargetRotation_, step.MostTurnForce(), Tuning.Wave.Damping);
    else
        Wave(step, wish, up);

    // Fish in habitats and in mini games aren't kept inside.
    if (tank && tank->Kind() != AquariumKind::Habitat && !parent_.playerControlled())
        step.StayIn(tank->bounds(), parent_.SizeInCmScaled(), wish.back.has_value());

    // The tail fin turns about its centre of mass, so its root swings against its tip. With a long fin, that would hold
    // the tail still: this push takes away a part of the root's swing (see FinLift).
    Step::Part& fin = step.All().back();
    fin.push += Cross(fin.lever, fin.turn) * Tuning.Wave.FinLift;
    for (size_t i = 0; i < bodies_.size(); ++i) {
        bodies_[i]->Push(step.parts[i].push);
        bodies_[i]->Turn(step.parts[i].turn);
    }
}

// Returns where the fish's back should point. Without `wish.back`, it turns sideways if the fish swims steeply.
Vector3 N_FishRagdoll::BackFor(const SwimWish& wish, Quaternion head) const {
    if (wish.back) return *wish.back;
    const Vector3 target = wish.targetVector;
    if (parent_.playerControlled()) return Slerp(AxisY, AxisZ, std::pow(std::fabs(target.y), 24.0f));
    const Vector3 up = parent_.closeToDead() || fishData_.isBackSwimmer ? -AxisY : AxisY;
    const float steep = (std::fabs(Dot(target.Normalized(), up)) - 0.75f) / 0.2f;
    return steep > 0 ? Slerp(up, Cross(target, head.Forward()).Normalized(), Min(steep, 1.0f)) : up;
}

void N_FishRagdoll::LookFor(const SwimWish& wish, Quaternion head, Vector3 up) {
    const Quaternion aside = wish.reverse ? quaternionRotateAroundYminus90deg : quaternionRotateAroundY90deg;
    const Quaternion wanted = LookRotation(wish.targetVector, up) * aside;
    const float facing = Dot(head.Right(), wish.targetVector) * (wish.reverse ? 1.0f : -1.0f);
    lookAtTargetFactor_ = Clamp01(0.5f + 0.5f * facing);
    lastTargetRotation_ = Lerp(wanted, lastTargetRotation_, 0.5f);
}

void N_FishRagdoll::TurnHead(Step& step, const SwimWish& wish) {
    using enum TargetInstructionType;
    Step::Part& head = step.Front();
    if (wish.back) {
        step.Turn(head, lastTargetRotation_, step.MostTurnForce(), Tuning.LookDamping);
    } else {
        // The further the head looks away from the target, the harder it turns. Large fish need more force.
        const float away = 50 - 49 * Min(1.0f, std::sqrt(lookAtTargetFactor_));
        const float force = wish.relativeSpeedRotate * Tuning.LookForce * away * step.large;
        step.Turn(head, lastTargetRotation_, Min(force, step.MostTurnForce()), Tuning.LookDamping);
        step.Tilt(head.rotation * AxisZ * (Dot(head.turn, head.rotation * AxisZ) * Tuning.TiltShare));
    }
    const bool hovers = wish.instruction == Nibble || wish.instruction == Stay || wish.instruction == Anemone;
    if (hovers || lookAtTargetFactor_ <= 0.9f)
        swimAngleDamper_ *= 0.5f;
    else
        swimAngleDamper_ = Min(1.0f, swimAngleDamper_ + step.seconds * Max(0.5f, phaseSpeed_ / (3 * Pi)));
}

// Keeps the segments in line behind the head. While the tail beats, also swings the front of the body from side to side
// and runs a wave from the neck to the tail.
void N_FishRagdoll::Wave(Step& step, const SwimWish& wish, Vector3 up) const {
    const bool beats = isAnimated_ && swimAngleDamper_ > 0.01f;
    const float quick = phaseSpeed_ / Tuning.Wave.HalvedAt;
    const float full = Max(fishData_.ragdollData.swimMotionAngle, Tuning.Wave.LeastSwing) *
                       (wish.relativeSpeedMove + 1) * (1 + quick * quick);
    const float swing = Min(full, Tuning.Wave.MostSwing) * ease_ * stroke_ * swimAngleDamper_ * lookAtTargetFactor_;
    if (beats) {
        const Quaternion turned = AngleAxis(Tuning.Wave.HeadShare * swing * std::sin(swimPhase_), AxisY);
        const float stiffness =
            lookAtTargetFactor_ * Tuning.BeatForce * Min(1.0f, phaseSpeed_ / Tuning.Wave.StiffnessBySpeed);
        for (Step::Part* part : {&step.Front(), &step.parts[2]})
            step.Turn(*part, part->rotation * turned, stiffness, Tuning.LookDamping);
    }

    const int segments = boneCount();
    const float strength = std::sqrt(static_cast<float>(segments) / Tuning.Wave.UsualSegments);
    for (int i = 0; i < segments; ++i) {
        const Step::Part& front = step.parts[static_cast<size_t>(i)];
        Step::Part& part = step.parts[static_cast<size_t>(i + 1)];
        Quaternion after = LookRotation(front.position - part.position, up) * quaternionRotateAroundY90deg;
        const float along = static_cast<float>(i) / static_cast<float>(segments - 1);
        if (beats) {
            const float phase = swimPhase_ - Tuning.Wave.Lag * ToRadians * along;
            after = after * AngleAxis(Tuning.Wave.TailShare * swing * along * std::sin(phase), AxisY);
        }
        const float stiffness = Max(Tuning.Wave.Stiffness * (1 - static_cast<float>(i) / static_cast<float>(segments)),
                                    Tuning.Wave.StiffnessBySpeed * phaseSpeed_ * phaseSpeed_ * swimAngleDamper_);
        step.Turn(part, after, Min(stiffness, Tuning.Wave.MostStiffness), Tuning.Wave.Damping, strength);
    }
}

void N_FishRagdoll::KeepRhythm(const SwimWish& wish, float seconds) {
    using enum TargetInstructionType;
    const bool calm = (wish.instruction == Wander || wish.instruction == School) && lookAtTargetFactor_ > 0.9f;
    const float length = parent_.SizeInCmScaled();
    const float share =
        calm ? Clamp01((Tuning.Glide.LargeFish - length) / (Tuning.Glide.LargeFish - Tuning.Glide.SmallFish)) : 0;
    untilChange_ -= seconds;
    if (untilChange_ <= 0) {
        glides_ = !glides_;
        variety_ = Repeat(variety_ + 0.618f, 1);
        untilChange_ = glides_
                           ? Tuning.Glide.Time + Tuning.Glide.MoreTime * variety_
                           : (Tuning.Glide.Beats + Tuning.Glide.MoreBeats * variety_) * 2 * Pi / Max(phaseSpeed_, 1.0f);
    }
    const float wanted = Lerp(1.0f, glides_ ? Tuning.Glide.Slowest : Tuning.Glide.Fastest, share);
    const float change = wanted > pushShare_ ? Tuning.Glide.SpeedsUp : Tuning.Glide.SlowsDown;
    pushShare_ += (wanted - pushShare_) * Min(1.0f, change * seconds);
    stroke_ = MoveTowards(stroke_, glides_ ? 1 - share : 1, Tuning.Glide.Stills * seconds);
}

void N_FishRagdoll::Move(Step& step, const SwimWish& wish, float amount) {
    Step::Part& head = step.Front();
    const Step::Part& neck = step.parts[1];
    if (!wish.directMove) amount *= lookAtTargetFactor_;
    parent_.brain().ReportVelocities(neck.velocity, neck.spin, neck.position);
    const Vector3 flow = FlowAround(), place = PlaceAhead(step, wish, amount);
    Beat(amount, step.seconds);
    RememberWay(step);

    if (wish.reverse) {
        const Vector3 pull = step.Reach(place, step.All().back()) * Tuning.PullForce;
        for (Step::Part& part : step.Segments()) part.push += pull + flow;
        return;
    }
    const Vector3 pull = step.Reach(place, head);
    head.push += pull * (2 * Tuning.PullForce) + flow;
    const bool follows = isAnimated_ && wish.canFollowPath;
    const float grown = parent_.Scale();
    float behind = Max(0.0f, distToNeck_ * grown - amount);
    for (Step::Part& part : step.Segments()) {
        Vector3 own = pull;
        if (follows) {
            own = Slerp(pull, step.Reach(moveHistory_.GetPositionInDistanceToHead(behind), part),
                        moveHistory_.validityFactor());
            behind += segmentLength_ * grown;
        }
        part.push += own + flow;
    }

    if (parent_.playerControlled()) {
        const Vector3 off(0, 0, parent_.playerControlZPosition - neck.position.z);
        for (size_t i = 0; i + 1 < bodies_.size(); ++i) bodies_[i]->MoveTo(step.parts[i].position + off);
    }
}

// Returns the acceleration that the flow of the water gives to each part.
Vector3 N_FishRagdoll::FlowAround() const {
    const IAquarium* tank = parent_.aquarium();
    const float mass = headRigidbody().Mass();
    Vector3 flow = tank ? tank->GetFlow(center_->Position()) / static_cast<float>(boneCount()) : Vector3();
    if (parent_.closeToDead()) flow *= 0.1f + 9.9f * mass;
    return flow / Max(mass, Tuning.LightestInFlow);
}

// Returns the next position of the head or, if the fish swims backwards, of the tail.
Vector3 N_FishRagdoll::PlaceAhead(const Step& step, const SwimWish& wish, float amount) const {
    const Step::Part &head = step.parts[0], &tail = step.parts[static_cast<size_t>(step.count - 1)];
    const Vector3 target = wish.targetVector;
    Vector3 place;
    if (wish.reverse)
        place = tail.position + target * amount;
    else if (wish.directMove || wish.instruction == TargetInstructionType::Avoid)
        place = head.position + target * amount;
    else
        place = head.position + Slerp(target, -head.rotation.Right(), 0.5f) * amount;
    const IAquarium* tank = parent_.aquarium();
    if (tank && !parent_.playerControlled()) place.y = Min(place.y, tank->waterLevel());
    return place;
}

// Computes how quickly and how widely the tail beats to swim the distance `amount` in this step.
void N_FishRagdoll::Beat(float amount, float seconds) {
    const float length = parent_.SizeInCmScaled();
    const float asked = amount / (length * fishData_.ragdollData.swimPhaseIncByBodyLengthMultiplier * seconds);
    const float usual = Tuning.Wave.UsualSpeed / std::sqrt(length);
    const float effort = Min(asked / usual, 1.0f), awake = Min(effort / Tuning.Wave.Drifting, 1.0f);
    phaseSpeed_ = Max(asked, Lerp(Tuning.Wave.LeastSpeed, usual, awake));
    ease_ = awake * awake * Lerp(Tuning.Wave.Easiest, 1.0f, effort);
    swimPhase_ = Repeat(swimPhase_ + phaseSpeed_ * seconds, 2 * Pi);
}

// Records the path that the body follows. If the fish doesn't swim ahead, the path starts anew from its present body.
void N_FishRagdoll::RememberWay(const Step& step) {
    const Step::Part& head = step.parts[0];
    const Vector3 way = (head.position - moveHistory_.Newest()).Normalized();
    if (Dot(-head.rotation.Right(), way) >= 0.5f) return moveHistory_.RecordHeadPosition(head.position);
    std::array<Vector3, 32> positions;
    for (size_t i = 0; i < bodies_.size(); ++i) positions[i] = step.parts[i].position;
    moveHistory_.Reset({positions.data(), bodies_.size()});
}

} // namespace Shoalcore
