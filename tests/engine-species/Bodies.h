#pragma once

#include "engine/species/FishData.h"
#include "platform/drawing/Mesh.h"

#include <string>

namespace Shoalcore {

// The body of a species, which gets prepared, on one bone.
platform::Ref<platform::Mesh> BuildBody(FishData& species, float sizeInCm);
// Where the skin is open beside a hole of the body that was just built; empty for a sound one.
std::string FindOpenEdges(FishData& species, const platform::Mesh& mesh);

} // namespace Shoalcore
