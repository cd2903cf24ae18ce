#pragma once

#include "contracts/items/RecolorSpecifications.h"
#include "engine/contract/animals/RecolorData.h"

#include <optional>

namespace platform {
class Random;
}

namespace kt7 {

struct SkinColors;

// Converts the colours that replace others to the engine's format. Returns none if no colour is replaced.
std::optional<Shoalcore::RecolorData> RecolorSpecifications2RecolorData(const RecolorSpecifications& specifications);

// Chooses random new colours for up to three colours of the skin: those whose replacement changes it most. Returns none
// if no change would be noticed.
RecolorSpecifications DrawRecolorSpecifications(const SkinColors& colors, platform::Random& chance);

} // namespace kt7
