/*
 * Binds names to the members of the recipe structs, together with their limits and the marks for
 * those that may be missing, so that the content system can reach them by name. Each Describe
 * handles one struct; nested ones, such as the fixed places within an item, have a Describe of
 * their own. Content that uses these names depends on the strings, not on the names of the
 * members.
 */
#include "engine/tank/filling/AutoAquariumDefinition.h"

#include "engine/items/records/Background3DData.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/GravelData.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Texture.h"

namespace Shoalcore {

using namespace platform;

void AutoAquaItemFixedData::Describe(Fields<AutoAquaItemFixedData>& f) {
    using T = AutoAquaItemFixedData;
    // No upper limit is needed, as Planning::PutBack wraps the index: 7 with three prototypes
    // gives 1. A negative one would turn into a huge unsigned number there and pick an unrelated
    // prototype.
    f("prototypeIdx", &T::prototypeIdx).AtLeast(0);
    f("seed", &T::seed);
    f("position", &T::position);
    f("rotation", &T::rotation);
    f("scale", &T::scale);
}

void AutoAquaItemData::Describe(Fields<AutoAquaItemData>& f) {
    using T = AutoAquaItemData;
    f("tag", &T::tag);
    f("prototypes", &T::prototypes);
    f("objectsToBePlaced", &T::objectsToBePlaced).AtLeast(0).AtMost(90);
    // Shares between which Planning draws: 0.1 and 0.2 with a draw of 0.5 give 0.15.
    f("minSizeRelative", &T::minSizeRelative).AtLeast(0);
    f("maxSizeRelative", &T::maxSizeRelative).AtLeast(0);
    f("itemShouldStack", &T::itemShouldStack);
    f("itemStaysStraight", &T::itemStaysStraight);
    f("itemSinkInDefault", &T::itemSinkInDefault);
    f("itemSinkInGravel", &T::itemSinkInGravel);
    f("rotationMode", &T::rotationMode);
    f("includeBorders", &T::includeBorders);
    f("relativeCenter", &T::relativeCenter);
    f("relativeCenterDeviation", &T::relativeCenterDeviation).AtLeast(0);
    f("fixedPositions", &T::fixedPositions);
    // Compared with a draw for each attempt: at 0.25, about one in four is dropped.
    f("discardProbability", &T::discardProbability).AtLeast(0).AtMost(1);
    f("scattered", &T::scattered);
}

void AutoAquaBackgroundData::Describe(Fields<AutoAquaBackgroundData>& f) {
    using T = AutoAquaBackgroundData;
    f("film", &T::film).Optional();
    f("rock", &T::rock).Optional();
    f("topColor", &T::topColor);
    f("bottomColor", &T::bottomColor);
    f("scattered", &T::scattered);
}

void FishZone::Describe(Fields<FishZone>& f) {
    f("relativeBounds", &FishZone::relativeBounds);
    f("zoneType", &FishZone::zoneType);
}

void AutoAquariumDefinition::Describe(Fields<AutoAquariumDefinition>& f) {
    using T = AutoAquariumDefinition;
    f("isOpenWater", &T::isOpenWater);
    // 0 also keeps RememberPlaces from storing the layout.
    f("seed", &T::seed);
    f("mossData", &T::mossData).Optional();
    f("minMossAmount", &T::minMossAmount);
    f("maxMossAmount", &T::maxMossAmount);
    f("mossData2", &T::mossData2).Optional();
    f("minMossAmount2", &T::minMossAmount2);
    f("maxMossAmount2", &T::maxMossAmount2);
    f("tannin", &T::tannin);
    f("canMirrorX", &T::canMirrorX);
    f("items", &T::items);
    // That there is at least one is checked by IsValid, which CheckRecipes calls.
    f("gravelData", &T::gravelData);
    f("gravelScatteredData", &T::gravelScatteredData);
    f("backgroundData", &T::backgroundData);
    f("clearLightParams", &T::clearLightParams);
    f("pollutedLightParams", &T::pollutedLightParams);
    f("waterHeight", &T::waterHeight).AtLeast(50);
    f("relativeFlow", &T::relativeFlow).AtLeast(0).AtMost(1);
    f("fishZones", &T::fishZones);
    f("minimapTexture", &T::minimapTexture).Optional();
}

void AutoCreaturesDefinition::Describe(Fields<AutoCreaturesDefinition>& f) {
    using T = AutoCreaturesDefinition;
    f("locations", &T::locations);
    f("locationDetails", &T::locationDetails);
    f("waterType", &T::waterType);
    f("maxCreatureCount", &T::maxCreatureCount).AtLeast(0).AtMost(100);
}

} // namespace Shoalcore
