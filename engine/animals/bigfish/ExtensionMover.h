#pragma once

#include "engine/animals/swimmers/ChildOfTwoBones.h"
#include "platform/base/NamedEnum.h"

#include <string>

namespace platform {
template <class T>
class Fields;
}

namespace BigFishEngine {

// What turns a fin: its own way to the side or upwards. Legs paddle, too.
PLATFORM_ENUM(ExtensionMoveType, int32_t, XMov2ZRot, YMov2ZRot, LegLeft, LegRight)

// How a fin or a leg swings with the way that the body takes.
struct ExtensionMoverConfig {
    std::string bone;
    float maxAngle = 20;    // degrees
    float sensitivity = 10; // degrees at one length of the body per second
    float maxDelta = 60;    // degrees per second
    ExtensionMoveType moveType = ExtensionMoveType::YMov2ZRot;

    static void Describe(platform::Fields<ExtensionMoverConfig>& f);
};

// A fin that the water bends, or a leg.
class ExtensionMover {
public:
    ExtensionMover(Shoalcore::ChildOfTwoBones joint, const ExtensionMoverConfig& config);

    // The length in scene units; the power from 0 to 1.
    void Update(float seconds, float bodyLength, float swimPower);

private:
    Shoalcore::ChildOfTwoBones joint_;
    const ExtensionMoverConfig& config_;
    platform::Vector3 lastPosition_, angles_; // degrees
    float legPhase_ = 0;                      // radians
};

} // namespace BigFishEngine
