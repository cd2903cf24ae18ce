#pragma once

#include "engine/animals/swimmers/Wandering.h"

namespace TetrapodEngine {

class TP_Ragdoll;
struct TetrapodData;

// Decides whether a newt or turtle rests on the ground or swims, how fast, and where to.
class TP_Brain {
public:
    TP_Brain(const TetrapodData& species, const TP_Ragdoll& ragdoll);

    platform::Vector3 targetVector() const { return wandering_.targetVector; }
    bool stay() const { return stay_; } // it rests on the ground, where it may walk a few steps
    bool walks() const { return stay_ && walks_; }
    bool backsOut() const { return stuckFor_ < 0; } // it swims backwards out of a gap in which it was stuck
    float swimPowerRelative() const { return swimPowerRelative_; } // 0 to 1
    float openMouth() const { return openMouth_; }                 // 0 to 1
    void SetSick(bool sick) { sick_ = sick; }
    void Knock(); // startles it, unless it sleeps or is sick

    void Update(float seconds);                        // call it in each frame
    void RefreshTarget(float sizeInCm, float seconds); // call it in each physics step

private:
    void Breathe(float seconds);
    void Decide();
    void DecideSteps(float seconds);
    void NoticeGap(float sizeInCm, float seconds);
    bool IsAwake() const;

    const TetrapodData& species_;
    const TP_Ragdoll& ragdoll_;
    Shoalcore::Wandering wandering_{{}};
    bool stay_ = false, walks_ = false, sick_ = false;
    float nextSteps_ = 0;
    float nextAir_ = 0;  // seconds until it needs air
    bool rises_ = false; // it swims up to breathe
    float nextOpenMouth_ = 0, mouthNoisePhase_ = 0, openMouth_ = 0;
    float swimPowerRelative_ = 0.2f, swimPowerTarget_ = 0, nextSwimPowerChange_ = 0;
    float avoidingFinishesIn_ = 0; // in seconds, like all times here
    float stuckFor_ = 0;           // negative: the time until it has backed out
    platform::Vector3 gotTo_;      // position of its head when it last made progress
};

} // namespace TetrapodEngine
