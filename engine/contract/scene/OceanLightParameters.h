#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// Light and visibility under water in a habitat. Distances in cm.
struct OceanLightParameters {
    float fogStart = 100, fogDistance = 600;
    // Distances at which red, green and blue light have almost vanished.
    platform::Vector3 rGBLightVisibiltyEnds{1000, 2400, 4000};
    platform::Color fogTopColor{0.26f, 1.15f, 1.55f, 1},
        fogBottomColor{0.02f, 0.16f, 0.36f, 1}; // values above 1 are possible
    platform::Color fogLevelColor{0, 0, 0, 0};  // fog at eye level; with alpha 0, LevelColor mixes the other two
    float fogExponent = 1.15f;
    platform::Vector3 sun{5, 4.9f, 4.3f}, fromAbove{0.46f, 0.7f, 0.8f},
        fromBelow{0.36f, 0.4f, 0.37f}; // light on objects from these directions
    // Length of the shafts of sunlight for a viewer at the surface and for one at rayEndDepth, as shares of the
    // greatest length.
    float relRayLengthStart = 0, relRayLengthEnd = 1;
    float rayEndDepth = 400; // no shafts below this depth
    float rayExposure = 0.3f, rayDecay = 0.95f;

    platform::Color LevelColor() const;
    void Apply() const; // sets the shaders' global values
    static OceanLightParameters Lerp(const OceanLightParameters& a, const OceanLightParameters& b, float share);
    static void Describe(platform::Fields<OceanLightParameters>& f);

    friend bool operator==(const OceanLightParameters&, const OceanLightParameters&) = default;
};

} // namespace Shoalcore
