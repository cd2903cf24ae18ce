#pragma once

#include "engine/animals/swimmers/Wandering.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Ref.h"

namespace platform {
class Transform;
}

namespace BigFishEngine {

class BF_Ragdoll;
class BF_Target;
struct BigFishData;

// Decides where a big fish swims and when it opens its mouth.
class BF_Brain {
public:
    // The fish tries to stay within `swimBounds`.
    BF_Brain(const BigFishData& species, const BF_Ragdoll& ragdoll, const platform::Transform& mouth,
             const platform::Box& swimBounds);

    platform::Vector3 targetVector() const { return wandering_.targetVector; }
    float swimPowerRelative() const { return swimPowerRelative_; } // 0 to 1
    float openMouth() const { return openMouth_; }                 // 0 to 1

    BF_Target* currentTarget() const { return currentTarget_; }
    // Lets the fish follow a target, unless that is behind the mouth or less than two body lengths away. Null ends the
    // chase.
    void SetTarget(BF_Target* target);

    void Update(float seconds);        // call it in each frame
    void RefreshTarget(float seconds); // call it in each physics step

private:
    float GetMouthOpenness(float seconds);
    void Chase();

    const BigFishData& species_;
    const BF_Ragdoll& ragdoll_;
    const platform::Transform& mouth_;
    const platform::Box swimBounds_;
    Shoalcore::Wandering wandering_;
    platform::Ref<BF_Target> currentTarget_;
    bool hadTarget_ = false;

    // Swim powers are from 0 to 1. The other three values are in seconds and count down.
    float swimPowerRelative_ = 0.2f, swimPowerTarget_ = 0.2f, nextSwimPowerChange_ = 0;
    float avoidingFinishesIn_ = 0, nextPositionValidTest_ = 0;

    float openMouth_ = 0, currentOpenness_ = 0;
    float openStart_ = 0, openTarget_ = 0, openTimer_ = 0, openDuration_ = 1;
    float timeOffset_ = 0;    // phase of the mouth's slight movement, in radians
    bool forcedOpen_ = false; // it has bitten, and hasn't opened its mouth by itself since
};

} // namespace BigFishEngine
