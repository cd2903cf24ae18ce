#pragma once

#include "engine/animals/swimmers/SpineRagdoll.h"

namespace TetrapodEngine {

class TP_Brain;
struct TetrapodData;

// The speed of a walking animal, in steps and in body lengths. In one step, each foot moves forwards once.
inline constexpr float WalkStepsPerSecond = 0.8f, WalkLengthsPerSecond = 0.2f;

// The physical body of a newt or turtle.
class TP_Ragdoll : public Shoalcore::SpineRagdoll {
public:
    TP_Ragdoll(const Shoalcore::AnimalSkin& skin, const TetrapodData& species);

    void RecalcAfterSizeChange(float sizeInCm, float relativeSize);
    // Call it in each physics step.
    void Swim(const TP_Brain& brain);
    void Shove(platform::Vector3 away); // pushes the whole body gently along the ground
    // Returns how far the animal must turn to look at `target`: the angle in degrees, times the sideways component of
    // `target`. Positive: to the right.
    float GetTurnDirection(platform::Vector3 target) const;
    bool IsBelowSurface(float distance) const; // whether its head is at most that far below the surface

private:
    static constexpr float swimLookAtForce = 50, maxSpeedInCmSec = 25;

    void Move(platform::Vector3 way, float cmPerSecond);
    void Bend(float strength, float beatsPerSecond, float waves);
    void Sink();
    void Walk(platform::Vector3 target);

    const TetrapodData& species_;
    float sizeInCm_ = 1, sizeBasedSpeedMultiplier_ = 1;
    float bendPhase_ = 0; // radians
};

} // namespace TetrapodEngine
