#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// Light and sight under water, in a habitat. Distances in cm.
struct OceanLightParameters {
    float fogStart = 100, fogDistance = 600;
    platform::Vector3 rGBLightVisibiltyEnds{1000, 2400, 4000}; // how far red, green and blue light get
    platform::Color fogTopColor{0.26f, 1.15f, 1.55f, 1},
        fogBottomColor{0.02f, 0.16f, 0.36f, 1}; // as light: above 1 too
    platform::Color fogLevelColor{0, 0, 0, 0};  // straight ahead; clear: between the two
    float fogExponent = 1.15f;
    platform::Vector3 sun{5, 4.9f, 4.3f}, fromAbove{0.46f, 0.7f, 0.8f},
        fromBelow{0.36f, 0.4f, 0.37f};                // light on things
    float relRayLengthStart = 0, relRayLengthEnd = 1; // of the light shafts
    float rayEndDepth = 400;                          // below the surface there are none
    float rayExposure = 0.3f, rayDecay = 0.95f;

    platform::Color LevelColor() const;
    void Apply() const; // to the shaders
    static OceanLightParameters Lerp(const OceanLightParameters& a, const OceanLightParameters& b, float share);
    static void Describe(platform::Fields<OceanLightParameters>& f);

    friend bool operator==(const OceanLightParameters&, const OceanLightParameters&) = default;
};

} // namespace Shoalcore
