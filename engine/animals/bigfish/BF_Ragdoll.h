#pragma once

#include "engine/animals/swimmers/SpineRagdoll.h"
#include "engine/fish/ragdoll/MoveHistory.h"

namespace BigFishEngine {

class BF_Brain;
struct BigFishData;

// The body of a shark or whale. Each part is drawn along the way that the head has taken, which sways the more, the
// further back it is: to the sides, or up and down with whales.
class BF_Ragdoll : public Shoalcore::SpineRagdoll {
public:
    BF_Ragdoll(const Shoalcore::AnimalSkin& skin, const BigFishData& species, float sizeUnitsPerMetre);

    void RecalcAfterSizeChange(float sizeInMetres);
    float sizeInUnits() const { return sizeInUnits_; }
    void SetPosition(platform::Vector3 position);
    void DampBeforeWatersurface() { dampBeforeWaterSurface_ = true; } // in the next step, what rises slows down
    // Each physics step.
    void Swim(const BF_Brain& brain);

private:
    static constexpr float swimLookAtForce = 50;

    bool BeatsUpAndDown() const;
    std::vector<platform::Vector3> BodyPositions() const;
    void ForgetWay(); // it is trusted again after a second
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
