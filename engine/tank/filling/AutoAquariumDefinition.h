#pragma once

#include "engine/contract/items/AutoAquaGravelData.h"
#include "engine/contract/items/ScatteredFill.h"
#include "engine/contract/scene/OceanLightParameters.h"
#include "engine/contract/tank/TankEnums.h"
#include "engine/species/SpeciesEnums.h"
#include "platform/content/Assets.h"
#include "platform/content/Record.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Quaternion.h"

#include <string>
#include <vector>

namespace platform {
class Texture2D;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

struct Background3DData;
struct BackgroundData;
struct MossData;

PLATFORM_ENUM(AquaItemPlaceTag, int32_t, Default, Polluted) // polluted: garbage
// Free about all axes; upright within 5 degrees; on one of four sides; as it was made.
PLATFORM_ENUM(AutoAquaRotationMode, int32_t, Free, XZLockYFree, XSnapYFree, Locked)

// One decoration in a given place.
struct AutoAquaItemFixedData {
    int32_t prototypeIdx = 0; // among the prototypes, round about
    int32_t seed = 0;
    platform::Vector3 position;
    platform::Quaternion rotation;
    platform::Vector3 scale{10, 10, 10}; // x: size in cm

    static void Describe(platform::Fields<AutoAquaItemFixedData>& f);
};

// A sort of decoration that a filling places. Shares are those of the tank's width and depth.
struct AutoAquaItemData {
    AquaItemPlaceTag tag = AquaItemPlaceTag::Default;
    std::vector<std::string> prototypes; // ids of decorations, groups, or collections; one is drawn for each
    int objectsToBePlaced = 1;           // tries
    float minSizeRelative = 0.1f, maxSizeRelative = 0.2f; // of the shorter side; of plants: of the water's height
    bool itemShouldStack = false, itemStaysStraight = false;
    float itemSinkInDefault = 0, itemSinkInGravel = 0; // in sizes
    AutoAquaRotationMode rotationMode = AutoAquaRotationMode::Free;
    bool includeBorders = false; // in habitats: also beyond the map
    platform::Vector2 relativeCenter{0.5f, 0.5f};
    float relativeCenterDeviation = 0.5f;
    std::vector<AutoAquaItemFixedData> fixedPositions; // instead of tries
    float discardProbability = 0;
    DecoScatteredData scattered; // on and around each

    static void Describe(platform::Fields<AutoAquaItemData>& f);
};

// What a tank that fills itself has at its back.
struct AutoAquaBackgroundData {
    const BackgroundData* film = nullptr; // one of the two
    const Background3DData* rock = nullptr;
    platform::Color topColor, bottomColor; // of a film named "customColor"
    std::vector<MiscScatteredData> scattered;

    static void Describe(platform::Fields<AutoAquaBackgroundData>& f);
};

// A part of the tank that some fish seek, relative to its size.
struct FishZone {
    platform::Box relativeBounds{{0.5f, 0.5f, 0.5f}, {0.5f, 0.5f, 0.5f}};
    ZoneType zoneType = ZoneType::Default;

    static void Describe(platform::Fields<FishZone>& f);
};

// From which a tank or habitat fills itself.
struct AutoAquariumDefinition : platform::Record {
    bool isOpenWater = false;
    int32_t seed = 0; // 0: another layout each time
    const MossData *mossData = nullptr, *mossData2 = nullptr;
    float minMossAmount = 0, maxMossAmount = 0, minMossAmount2 = 0, maxMossAmount2 = 0;
    float tannin = 0;
    bool canMirrorX = true;
    std::vector<AutoAquaItemData> items;
    std::vector<AutoAquaGravelData> gravelData;
    std::vector<MiscScatteredData> gravelScatteredData;
    std::vector<AutoAquaBackgroundData> backgroundData;
    OceanLightParameters clearLightParams, pollutedLightParams;
    float waterHeight = 300;   // cm
    float relativeFlow = 0.2f; // 0 to 1
    std::vector<FishZone> fishZones;
    platform::Asset<platform::Texture2D> minimapTexture;

    bool IsValid() const { return !gravelData.empty(); }
    static void Describe(platform::Fields<AutoAquariumDefinition>& f);
};

// Which animals live there.
struct AutoCreaturesDefinition : platform::Record {
    Location locations{};
    LocationDetail locationDetails{};
    WaterType waterType = WaterType::Fresh;
    int maxCreatureCount = 30;

    static void Describe(platform::Fields<AutoCreaturesDefinition>& f);
};

} // namespace Shoalcore
