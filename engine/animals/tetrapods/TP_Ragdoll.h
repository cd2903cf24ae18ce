#pragma once

#include "engine/animals/swimmers/SpineRagdoll.h"

namespace TetrapodEngine {

class TP_Brain;

// The physical body of a newt or turtle.
class TP_Ragdoll : public Shoalcore::SpineRagdoll {
public:
    using SpineRagdoll::SpineRagdoll;

    void RecalcAfterSizeChange(float sizeInCm, float relativeSize);
    // Each physics step.
    void Swim(const TP_Brain& brain);
    // How far it has to turn to swim where the brain wants, in degrees; positive: to the right.
    float GetTurnDirection(platform::Vector3 target) const;

private:
    static constexpr float swimLookAtForce = 50, maxSpeedInCmSec = 25;

    void Sink();

    float sizeBasedSpeedMultiplier_ = 1;
};

} // namespace TetrapodEngine
