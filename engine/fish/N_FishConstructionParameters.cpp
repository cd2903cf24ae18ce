#include "engine/fish/N_FishConstructionParameters.h"

#include "engine/species/FishData.h"

namespace Shoalcore {

using namespace platform;

N_FishConstructionParameters::N_FishConstructionParameters(FishData& species, const FishGeneratorConfig& config,
                                                           float sizeInCm)
    : frame{sizeInCm / 100, {0, species.SpineYPosition() * sizeInCm / 100, 0}},
      mass(species.GetApproxMass(sizeInCm)),
      fishConstructor(species),
      fishMeshBuilderConfig(species, fishConstructor, config, sizeInCm),
      fishSkinner(species, frame) {
    fishMeshBuilderConfig.modelOffset = frame.offset / frame.scale;
    for (FinData* fin : species.combinedFinData()) fin->Init(fishConstructor, config, species, sizeInCm);
    species.eyeData.InitForEyeBonePos(species, fishConstructor);
}

} // namespace Shoalcore
