#pragma once

#include "platform/drawing/Mesh.h"

#include <optional>

namespace Shoalcore {

class FishConstructor;
class FishData;

// The jaws of a species, whose mouth is at its front or on its underside. Positions are in the units of the species'
// definition.
namespace Jaws {

// Return the joint of the jaws (Hinge) and the front of the mouth (Opening).
platform::Vector2 Hinge(const FishData& species);
platform::Vector2 Opening(const FishData& species, const FishConstructor& constructor);

struct Bones {
    int origin, upper, lower, lowerScaler;
};
// Returns the bone weights for a point of the skin, or none if the jaws don't move it.
std::optional<platform::BoneWeight> WeightAt(const FishData& species, platform::Vector3 position, const Bones& bones);

} // namespace Jaws
} // namespace Shoalcore
