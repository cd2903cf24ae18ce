#pragma once

#include "engine/species/FishData.h"

#include <memory>

namespace Shoalcore {

// Proportions of a simple test species with a spindle-shaped body, eyes and a mouth. Sizes in percent of its length.
struct PlainFishShape {
    float height = 24, width = 13;
    std::string name = "PlainFish";
    std::string xBreedId = "PLF";
};
std::shared_ptr<FishData> PlainFish(const PlainFishShape& shape = {});
// Test species of different shapes, since many rules treat slim, tall and flat bodies differently.
std::shared_ptr<FishData> SlimFish();
std::shared_ptr<FishData> TallFish();
std::shared_ptr<FishData> FlatFish(); // like a ray, with mouth and gills on its underside

// Add parts to a test species. Call them before the species is prepared.
void AddSoftFins(FishData& species); // a back, tail, anal, pelvic and pectoral fin
FinData& AddSoftFin(FishData& species, FinType type);
void GrowVeils(FishData& species);               // replaces its fins by long soft ones, like those of veiltails
void AddGills(FishData& species, int lines = 1); // on the sides; `lines` is the number of gill slits
// Gill slits and a mouth on the underside, as rays have them
void AddTopGills(FishData& species, int lines = 3);
void UseTopMouth(FishData& species);
void AddTeeth(FishData& species);
BodyExtensionData& AddExtension(FishData& species, BodyExtensionType type);

} // namespace Shoalcore
