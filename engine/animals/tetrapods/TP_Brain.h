#pragma once

#include "engine/animals/swimmers/Wandering.h"

namespace TetrapodEngine {

class TP_Ragdoll;
struct TetrapodData;

// What a newt or turtle wants: to rest on the ground or to swim, how strongly, and where to.
class TP_Brain {
public:
    TP_Brain(const TetrapodData& species, const TP_Ragdoll& ragdoll);

    platform::Vector3 targetVector() const { return wandering_.targetVector; }
    bool stay() const { return stay_; } // on the ground, where it may walk a few steps
    bool walks() const { return stay_ && walks_; }
    bool backsOut() const { return stuckFor_ < 0; }                // of a gap in which it was caught
    float swimPowerRelative() const { return swimPowerRelative_; } // 0 to 1
    float openMouth() const { return openMouth_; }                 // likewise
    void SetSick(bool sick) { sick_ = sick; }
    void Knock(); // startles it, unless it sleeps or is sick

    void Update(float seconds);                        // each frame
    void RefreshTarget(float sizeInCm, float seconds); // each physics step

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
    float nextAir_ = 0;  // until it needs air
    bool rises_ = false; // to fetch some
    float nextOpenMouth_ = 0, mouthNoisePhase_ = 0, openMouth_ = 0;
    float swimPowerRelative_ = 0.2f, swimPowerTarget_ = 0, nextSwimPowerChange_ = 0;
    float avoidingFinishesIn_ = 0; // seconds, as all times here
    float stuckFor_ = 0;           // below 0: until it has backed out
    platform::Vector3 gotTo_;      // with its head, before that
};

} // namespace TetrapodEngine
