/*
 * Turns the fish's motion, its wished speed and the plan on top of the stack into positions of
 * fins, mouth, gills and eyes. The fins follow the measured velocity and spin of the head, while
 * breathing follows the wished speed unless the plan sets the mouth or gills itself. Animate keeps
 * its state between calls, and goes on updating mouth, gills and eyes even while the ragdoll
 * doesn't receive them.
 */
#include "engine/fish/N_FinVisual.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/maths/ShcHelper.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Transform.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

// A paddling fin: quicker on the side to which the fish turns, and further back the faster it swims.
float N_FishBrain::PectoralFinMover::Update(float dt, float speed, float turn, bool reverse) {
    // The phase runs from 0 to 2 and starts over. Without a turn, Max gives 0.5, so the phase
    // gains 1 a second and a beat takes 2 seconds. At a turn of 1.5 this fin gains 3 a second,
    // while the fin that gets -1.5 stays at 1.
    phase = Repeat(phase + Max(turn, 0.5f) * dt * 2, 2);
    const float wave = phase <= 1 ? phase : 2 - phase;
    const float back = Clamp01(Min(0.02f * speed, 1 - turn));
    return (reverse ? 0 : back) + (1 - back) * wave;
}

void N_FishBrain::Animate(float dt) {
    const RigidBody& head = ragdoll_.headRigidbody();
    const float speed = head.Velocity().Length();
    const float yaw = Dot(head.Spin(), ragdoll_.headTransform().Up());
    const bool dying = parent_.closeToDead();

    // This fades per call, whatever `dt` is: about 138 calls halve the anger.
    anger_ *= 0.995f;
    if (N_FinVisual* fins = parent_.finVisual()) {
        const float finTime = dying ? dt * 0.1f : dt;
        const float folded = dying ? 1 : Min(0.05f * speed, 1.0f), calm = 1 - anger_;
        const auto position = [&](float atRest) { return folded + (1 - folded) * Clamp01(calm * atRest); };
        const float pelvic = position(defaultPelvicFinDownAmount_);
        fins->SetPositions({.LeftPectoral = lPecMover_.Update(finTime, speed, yaw, wish_.reverse),
                            .RightPectoral = rPecMover_.Update(finTime, speed, -yaw, wish_.reverse),
                            .LeftPelvic = pelvic,
                            .RightPelvic = pelvic,
                            .BackFin = position(defaultBackFinDownAmount_),
                            .AnalFin = position(defaultAnalFinDownAmount_)});
    }

    // The faster, the longer mouth and gills stay open.
    const float effort = std::sqrt(wish_.relativeSpeedMove), phase = bodyFunctionPhase_;
    const TargetInstruction& top = stack_.Peek();
    const auto breathe = [&](float& open, bool opens, const std::optional<float>& wanted) {
        open = wanted && !dying ? *wanted : ShcHelper::LerpDT(open, opens ? 1.0f : 0.0f, 0.6f, dt);
    };
    breathe(mouthOpen_, Repeat(phase, dying ? 0.25f : 3) < effort, top.mouthOpenOverride);
    breathe(gillOpen_, Repeat(phase, 2) < effort, top.gillOpenOverride);
    // This comes after breathe, so it wins over the blended value: the gills of a dying fish stand
    // fully open.
    if (dying) gillOpen_ = 1;

    nextEyeMoveInSec_ -= dt;
    if (nextEyeMoveInSec_ <= 0) {
        nextEyeMoveInSec_ = 1;
        const float far = chance_.Value() < 0.5f ? 0.5f : 1;
        trgLeftEyePos_ = chance_.InCircle() * far;
        trgRightEyePos_ = chance_.InCircle() * far;
    }
    leftEyePos_ = ShcHelper::LerpDT(leftEyePos_, trgLeftEyePos_, 0.6f, dt);
    rightEyePos_ = ShcHelper::LerpDT(rightEyePos_, trgRightEyePos_, 0.6f, dt);

    if (!ragdoll_.isAnimated() || parent_.playerControlled()) return;
    ragdoll_.SetOpenMouth(mouthOpen_);
    ragdoll_.SetOpenGill(gillOpen_);
    ragdoll_.SetEyes(leftEyePos_, rightEyePos_);
}

} // namespace Shoalcore
