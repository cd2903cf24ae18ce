/*
 * Keeps the state behind a fish's breathing, glances and fin beats, apart from the brain that
 * feeds it. FacePlay advances its breathing phase in Work, turns it into mouth, gill and eye
 * values in Update, and hands them to the ragdoll in Show. FinPlay reads the species' resting
 * angles once, then mixes them with speed, turn and anger in each Update and sends the result
 * straight to the fin visual.
 */
#include "engine/fish/brain/BodyPlay.h"

#include "engine/fish/N_FinVisual.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"
#include "platform/maths/Random.h"

#include <vector>

namespace Shoalcore {

using namespace platform;

namespace {

// Averages the default angles of the fins of this type. A species without such fins gets 0, which
// also avoids dividing by zero.
float RestingPosition(const FishData& species, FinType type) {
    const std::vector<FinData*> fins = species.GetFinDataWithType(static_cast<int>(type));
    float sum = 0;
    for (const FinData* fin : fins) sum += fin->relativeDefaultAngle;
    return fins.empty() ? 0 : sum / static_cast<float>(fins.size());
}

} // namespace

// Begins anew after 6, a multiple of all periods in Update: a float that only grows stands still after some days.
void FacePlay::Work(float effort, float dt) { phase_ = Repeat(phase_ + effort * dt, 6); }

void FacePlay::Update(const Mood& mood, Random& chance, float dt) {
    const auto breathe = [&](float& open, bool opens, const std::optional<float>& wanted) {
        open = wanted && !mood.IsDying ? *wanted : ShcHelper::LerpDT(open, opens ? 1.0f : 0.0f, 0.6f, dt);
    };
    // The mouth's cycle is 3 long and the phase gains `Effort` a second. At a steady effort of
    // 0.5, a cycle takes 6 seconds with the mouth told to open for 1 of them; at effort 1, it
    // takes 3 seconds, again with 1 second open.
    breathe(mouthOpen_, Repeat(phase_, mood.IsDying ? 0.25f : 3) < mood.Effort, mood.Mouth);
    breathe(gillOpen_, Repeat(phase_, 2) < mood.Effort, mood.Gill);
    if (mood.IsDying) gillOpen_ = 1;

    nextLookInSec_ -= dt;
    if (nextLookInSec_ <= 0) {
        nextLookInSec_ = 1;
        const float far = chance.Value() < 0.5f ? 0.5f : 1;
        left_.target = chance.InCircle() * far;
        right_.target = chance.InCircle() * far;
    }
    for (Eye* eye : {&left_, &right_}) eye->now = ShcHelper::LerpDT(eye->now, eye->target, 0.6f, dt);
}

void FacePlay::Show(N_FishRagdoll& ragdoll) const {
    ragdoll.SetOpenMouth(mouthOpen_);
    ragdoll.SetOpenGill(gillOpen_);
    ragdoll.SetEyes(left_.now, right_.now);
}

FinPlay::FinPlay(const FishData& species)
    : backAtRest_(RestingPosition(species, FinType::BackFin)),
      analAtRest_(RestingPosition(species, FinType::AnalFin)),
      pelvicAtRest_(RestingPosition(species, FinType::PelvicFinL)) {}

// Beats a pectoral fin and returns how far it is folded. In a turn, the outer fin beats quicker. The faster the fish
// swims forwards, the further back the fin is held.
float FinPlay::Paddle::Update(float dt, float speed, float turn, bool reverse) {
    phase = Repeat(phase + Max(turn, 0.5f) * dt * 2, 2);
    const float wave = phase <= 1 ? phase : 2 - phase;
    // At speed 25 without a turn, `back` is 0.5 and the fin swings between 0.5 and 1. In reverse
    // it swings between 0 and 0.5. A turn of 1 or more makes `back` 0, which frees the full swing.
    const float back = Clamp01(Min(0.02f * speed, 1 - turn));
    return (reverse ? 0 : back) + (1 - back) * wave;
}

void FinPlay::Update(const Motion& motion, N_FinVisual* finsOrNone, float dt) {
    anger_ *= 0.995f;
    // Anger has faded by now, so a fish without visible fins calms down too.
    if (!finsOrNone) return;
    if (motion.IsDying) dt *= 0.1f;
    const float folded = motion.IsDying ? 1 : Min(0.05f * motion.Speed, 1.0f), calm = 1 - anger_;
    const auto position = [&](float atRest) { return folded + (1 - folded) * Clamp01(calm * atRest); };
    const float pelvic = position(pelvicAtRest_);
    finsOrNone->SetPositions({.LeftPectoral = left_.Update(dt, motion.Speed, motion.Yaw, motion.Reverse),
                              .RightPectoral = right_.Update(dt, motion.Speed, -motion.Yaw, motion.Reverse),
                              .LeftPelvic = pelvic,
                              .RightPelvic = pelvic,
                              .BackFin = position(backAtRest_),
                              .AnalFin = position(analAtRest_)});
}

} // namespace Shoalcore
