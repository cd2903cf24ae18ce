#pragma once

#include "engine/species/FishData.h"

#include <memory>

namespace Shoalcore {

// A spindle with eye and mouth: a species to try things on. Sizes in percent of its length.
struct PlainFishShape {
    float height = 24, width = 13;
    std::string name = "PlainFish";
    std::string xBreedId = "PLF";
};
std::shared_ptr<FishData> PlainFish(const PlainFishShape& shape = {});
// The three proportions that most rules differ by.
std::shared_ptr<FishData> SlimFish();
std::shared_ptr<FishData> TallFish();
std::shared_ptr<FishData> FlatFish(); // with mouth and gills below, as rays have them

// What a test adds, before the species is prepared.
void AddSoftFins(FishData& species); // one of each kind
FinData& AddSoftFin(FishData& species, FinType type);
void GrowVeils(FishData& species);               // long soft fins in place of its own, as breeders like them
void AddGills(FishData& species, int lines = 1); // on the sides
void AddTopGills(FishData& species, int lines = 3);
void UseTopMouth(FishData& species);
void AddTeeth(FishData& species);
BodyExtensionData& AddExtension(FishData& species, BodyExtensionType type);

} // namespace Shoalcore
