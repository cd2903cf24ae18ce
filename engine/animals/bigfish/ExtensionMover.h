#pragma once

#include "engine/animals/swimmers/ChildOfTwoBones.h"
#include "platform/base/NamedEnum.h"

#include <string>

namespace platform {
template <class T>
class Fields;
}

namespace BigFishEngine {

// How a fin or leg moves: XMov2ZRot turns it when it is moved sideways with the body, YMov2ZRot when it is moved up or
// down. Legs paddle and also turn when they are moved sideways.
PLATFORM_ENUM(ExtensionMoveType, int32_t, XMov2ZRot, YMov2ZRot, LegLeft, LegRight)

// How a fin or leg reacts to the movement of the body.
struct ExtensionMoverConfig {
    std::string bone;
    float maxAngle = 20;    // degrees
    float sensitivity = 10; // degrees at a speed of one body length per second
    float maxDelta = 60;    // degrees per second
    ExtensionMoveType moveType = ExtensionMoveType::YMov2ZRot;

    static void Describe(platform::Fields<ExtensionMoverConfig>& f);
};

// Moves a leg, or a fin as the water would bend it.
class ExtensionMover {
public:
    ExtensionMover(Shoalcore::ChildOfTwoBones joint, const ExtensionMoverConfig& config);

    // Moves the fin or leg by one frame. `bodyLength` is in scene units, `swimPower` from 0 to 1.
    void Update(float seconds, float bodyLength, float swimPower);

private:
    Shoalcore::ChildOfTwoBones joint_;
    const ExtensionMoverConfig& config_;
    platform::Vector3 lastPosition_, angles_; // angles_ in degrees
    float legPhase_ = 0;                      // radians
};

} // namespace BigFishEngine
