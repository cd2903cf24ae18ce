#pragma once

#include "engine/contract/tank/TankEnums.h"
#include "platform/maths/Color.h"
#include "platform/maths/Maths.h"
#include "platform/maths/Vector.h"

#include <cmath>

namespace Shoalcore {

// A spotlight on top of a tank. Lengths in cm.
struct SpotlightData {
    platform::Vector2 position; // x and z
    float radius = 10;
    float angle = 10; // half the cone's opening, 0 to 85 degrees
    float intensity = 1;
    platform::Color color{1, 1, 1, 1};
    SpotAnchor anchor = SpotAnchor::Left;
    float distToGround = 0; // the tank's height

    // Returns the position (x, y), the radius at the lamp (z), and how much the cone widens down to the ground (w).
    platform::Vector4 dataForShader() const {
        return {position.x, position.y, radius, distToGround * std::tan(angle * platform::Pi / 180)};
    }
    platform::Vector4 dataColorForShader() const { return {color.r, color.g, color.b, intensity}; }

    friend bool operator==(const SpotlightData&, const SpotlightData&) = default;
};

} // namespace Shoalcore
