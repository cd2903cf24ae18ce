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

PLATFORM_ENUM(AquaItemPlaceTag, int32_t, Default, Polluted) // Polluted: garbage
// How a thing is rotated at random; plants always only about y. Free: about all axes. XZLockYFree: freely about y, and
// by up to 5 degrees about x and z. XSnapYFree: about y, and onto one of four sides. Locked: not at all.
PLATFORM_ENUM(AutoAquaRotationMode, int32_t, Free, XZLockYFree, XSnapYFree, Locked)

// One decoration in a given place.
struct AutoAquaItemFixedData {
    int32_t prototypeIdx = 0; // index in AutoAquaItemData::prototypes; wraps around
    int32_t seed = 0;
    platform::Vector3 position;
    platform::Quaternion rotation;
    platform::Vector3 scale{10, 10, 10}; // x is its size in cm, y and z are ignored

    static void Describe(platform::Fields<AutoAquaItemFixedData>& f);
};

// Similar decorations in a recipe. They are placed at most `relativeCenterDeviation` beside `relativeCenter`; both are
// shares of the tank's width and depth.
struct AutoAquaItemData {
    AquaItemPlaceTag tag = AquaItemPlaceTag::Default;
    // Names of decorations, or of records of type DecoGroupDefinition or DecoItemCollection. One is chosen at random
    // for each thing.
    std::vector<std::string> prototypes;
    int objectsToBePlaced = 1; // attempts: some may find no place
    // Limits for the size of a thing. For plants they are shares of the tank's height; for other things, of the tank's
    // width, its depth or the largest size of the kind, whichever is smallest.
    float minSizeRelative = 0.1f, maxSizeRelative = 0.2f;
    bool itemShouldStack = false, itemStaysStraight = false;
    float itemSinkInDefault = 0, itemSinkInGravel = 0; // how deep it sinks in, in multiples of its size
    AutoAquaRotationMode rotationMode = AutoAquaRotationMode::Free;
    bool includeBorders = false; // in habitats: may also be placed beyond the map
    platform::Vector2 relativeCenter{0.5f, 0.5f};
    float relativeCenterDeviation = 0.5f;
    std::vector<AutoAquaItemFixedData> fixedPositions; // if not empty, replace the random places
    float discardProbability = 0;                      // of each attempt, 0 to 1
    DecoScatteredData scattered;                       // carpets on and around each thing

    static void Describe(platform::Fields<AutoAquaItemData>& f);
};

// The background of a tank that is filled from a recipe: a picture or colours behind the glass, or a rock wall.
struct AutoAquaBackgroundData {
    const BackgroundData* film = nullptr; // picture or colours; if it is set, `rock` is ignored
    const Background3DData* rock = nullptr;
    platform::Color topColor, bottomColor; // in place of those of `film` if that is "customColor"
    std::vector<MiscScatteredData> scattered;

    static void Describe(platform::Fields<AutoAquaBackgroundData>& f);
};

// A part of a habitat where some of its fish like to stay. Its bounds are shares of the habitat's size.
struct FishZone {
    platform::Box relativeBounds{{0.5f, 0.5f, 0.5f}, {0.5f, 0.5f, 0.5f}};
    ZoneType zoneType = ZoneType::Default;

    static void Describe(platform::Fields<FishZone>& f);
};

// A recipe from which a tank or habitat is filled
struct AutoAquariumDefinition : platform::Record {
    bool isOpenWater = false;
    int32_t seed = 0; // 0: another layout each time
    const MossData *mossData = nullptr, *mossData2 = nullptr;
    float minMossAmount = 0, maxMossAmount = 0, minMossAmount2 = 0, maxMossAmount2 = 0;
    float tannin = 0;
    bool canMirrorX = true; // left and right may be swapped at random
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

struct AutoCreaturesDefinition : platform::Record {
    Location locations{};
    LocationDetail locationDetails{};
    WaterType waterType = WaterType::Fresh;
    int maxCreatureCount = 30;

    static void Describe(platform::Fields<AutoCreaturesDefinition>& f);
};

} // namespace Shoalcore
