#pragma once

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

struct GravelData;

// How the ground of an automatically furnished tank (see IGravel::MakeRandom) or of a habitat is shaped. Heights in cm.
// Habitats ignore minHeight and heightMultBack, tanks ignore the waves, mossMult and forceDisableTesselation.
struct AutoAquaGravelData {
    const GravelData *gravelDataA = nullptr, *gravelDataB = nullptr;
    float minHeight = 1, maxHeight = 3;
    float heightMultBack = 1; // factor for the height at the back
    float mossMult = 0;
    bool useWave = false; // dunes
    float waveAngle = 0;  // degrees
    float waveHeight = 0, waveLengthMult = 0;
    bool forceDisableTesselation = false;

    static void Describe(platform::Fields<AutoAquaGravelData>& f); // defined in ItemRecords.cpp
};

} // namespace Shoalcore
