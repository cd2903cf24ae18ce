/*
 * Derives the scale, mass, mesh config and skinner of one fish from its species and length.
 */
#include "engine/fish/N_FishConstructionParameters.h"

#include "engine/species/FishData.h"

namespace Shoalcore {

using namespace platform;

N_FishConstructionParameters::N_FishConstructionParameters(const FishData& species, const FishGeneratorConfig& config,
                                                           float sizeInCm)
    : config(config),
      sizeInCm(sizeInCm),
      frame{sizeInCm / 100, {0, species.SpineYPosition() * sizeInCm / 100, 0}},
      mass(species.GetApproxMass(sizeInCm)),
      fishConstructor(species),
      fishMeshBuilderConfig(species, fishConstructor, config, sizeInCm),
      fishSkinner(species, frame) {
    // The scale cancels out: at 50 cm with the spine at 40, 20 / 0.5 gives 40 again.
    fishMeshBuilderConfig.modelOffset = frame.offset / frame.scale;
}

} // namespace Shoalcore
