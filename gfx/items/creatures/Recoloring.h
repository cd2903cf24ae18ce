#pragma once

#include "contracts/items/RecolorSpecifications.h"
#include "engine/contract/animals/RecolorData.h"

#include <optional>

namespace platform {
class Random;
}

namespace kt7 {

struct SkinColors;

// None when nothing is replaced: only six source colours are known.
std::optional<Shoalcore::RecolorData> RecolorSpecifications2RecolorData(const RecolorSpecifications& specifications);

// New colours for what a skin shows most of.
RecolorSpecifications DrawRecolorSpecifications(const SkinColors& colors, platform::Random& chance);

} // namespace kt7
