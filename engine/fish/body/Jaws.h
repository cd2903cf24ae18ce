#pragma once

#include "platform/drawing/Mesh.h"

#include <optional>

namespace Shoalcore {

class FishConstructor;
class FishData;

// The mouth of a species, in either form, as its skeleton and its skin need it. Places are as authored.
namespace Jaws {

platform::Vector2 Hinge(const FishData& species);
platform::Vector2 Opening(const FishData& species, const FishConstructor& constructor);

struct Bones {
    int origin, upper, lower, lowerScaler;
};
// How a place of the skin hangs on them; none beside the mouth.
std::optional<platform::BoneWeight> WeightAt(const FishData& species, platform::Vector3 position, const Bones& bones);

} // namespace Jaws
} // namespace Shoalcore
