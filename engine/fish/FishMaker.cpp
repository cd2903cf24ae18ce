#include "engine/fish/FishMaker.h"

#include "engine/fish/N_Fish.h"
#include "platform/content/ComponentFields.h"
#include "platform/physics/Collider.h"

namespace Shoalcore {

IFish* FishMaker::CreateFish(FishData& species, const FishGeneratorConfig& config, float sizeInCm,
                             int32_t phenotypeSeed) {
    return &N_Fish::Create(*this, species, config, sizeInCm, phenotypeSeed);
}

void FishMaker::Describe(platform::Fields<FishMaker>& f) {
    f("fishMaterial", &FishMaker::fishMaterial);
    f("fishMaterialFin", &FishMaker::fishMaterialFin);
    f("fishColliderMaterial", &FishMaker::fishColliderMaterial);
}

} // namespace Shoalcore
