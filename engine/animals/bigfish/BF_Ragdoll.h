#pragma once

#include "engine/animals/swimmers/SpineRagdoll.h"
#include "engine/fish/ragdoll/MoveHistory.h"

namespace BigFishEngine {

class BF_Brain;
struct BigFishData;

// The physical body of a big fish. All parts follow the path of the head. On this path they swing, more towards the
// tail: whales and rays up and down, others from side to side.
class BF_Ragdoll : public Shoalcore::SpineRagdoll {
public:
    BF_Ragdoll(const Shoalcore::AnimalSkin& skin, const BigFishData& species, float sizeUnitsPerMetre);

    void RecalcAfterSizeChange(float sizeInMetres);
    float sizeInUnits() const { return sizeInUnits_; }
    void SetPosition(platform::Vector3 position);
    void DampBeforeWatersurface() { dampBeforeWaterSurface_ = true; } // slows down rising parts in the next step
    // Call it in each physics step.
    void Swim(const BF_Brain& brain);

private:
    static constexpr float swimLookAtForce = 50;

    bool BeatsUpAndDown() const;
    std::vector<platform::Vector3> BodyPositions() const;
    void ForgetWay(); // begins a new path; the body follows it fully only after a second
    platform::Vector3 Sway(float amount, float power);
    void Move(float amount, float power);

    const BigFishData& species_;
    const float sizeUnitsPerMetre_;
    float maxSpeedUnitsPerSecond_ = 0, sizeInUnits_ = 1;
    Shoalcore::MoveHistory moveHistory_;
    std::vector<float> distanceToNextBone_;
    float swimAngleDamper_ = 0; // the sway fades in on a straight course, and out in turns
    float swimPhase_ = 0;       // radians
    bool dampBeforeWaterSurface_ = false;
};

} // namespace BigFishEngine
