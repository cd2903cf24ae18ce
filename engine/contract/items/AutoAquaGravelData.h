#pragma once

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

struct GravelData;

// The floor that a filling or a habitat makes. Heights in cm.
struct AutoAquaGravelData {
    const GravelData *gravelDataA = nullptr, *gravelDataB = nullptr;
    float minHeight = 1, maxHeight = 3;
    float heightMultBack = 1; // how much higher it is at the back
    float mossMult = 0;
    bool useWave = false; // dunes
    float waveAngle = 0;  // degrees
    float waveHeight = 0, waveLengthMult = 0;
    bool forceDisableTesselation = false;

    static void Describe(platform::Fields<AutoAquaGravelData>& f); // defined beside GravelData
};

} // namespace Shoalcore
