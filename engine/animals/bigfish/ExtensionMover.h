#pragma once

#include "engine/animals/swimmers/ChildOfTwoBones.h"
#include "platform/base/NamedEnum.h"

#include <string>

namespace platform {
template <class T>
class Fields;
}

namespace BigFishEngine {

// XMov2ZRot turns a fin if the body moves it sideways, YMov2ZRot if up or down. Legs turn if they are moved sideways,
// and also paddle.
PLATFORM_ENUM(ExtensionMoveType, int32_t, XMov2ZRot, YMov2ZRot, LegLeft, LegRight)

struct ExtensionMoverConfig {
    std::string bone;
    float maxAngle = 20;    // degrees
    float sensitivity = 10; // degrees at a speed of one body length per second
    float maxDelta = 60;    // degrees per second
    ExtensionMoveType moveType = ExtensionMoveType::YMov2ZRot;

    static void Describe(platform::Fields<ExtensionMoverConfig>& f);
};

// Moves a fin as the water would bend it, or lets a leg paddle.
class ExtensionMover {
public:
    ExtensionMover(Shoalcore::ChildOfTwoBones joint, const ExtensionMoverConfig& config);

    // `bodyLength` is in scene units, `swimPower` from 0 to 1.
    void Update(float seconds, float bodyLength, float swimPower);

private:
    Shoalcore::ChildOfTwoBones joint_;
    const ExtensionMoverConfig& config_;
    platform::Vector3 lastPosition_, angles_; // angles_ in degrees
    float legPhase_ = 0;                      // radians
};

} // namespace BigFishEngine
