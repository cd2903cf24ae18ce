#pragma once

#include "platform/maths/Vector.h"

#include <span>
#include <vector>

namespace Shoalcore {

class BodyExtensionData;
class FishConstructor;
class FishData;

// From a species as it is authored to the frame of the creature: its snout at the origin, the body along +x.
struct ModelFrame {
    float scale = 1;          // cm per percent of the length
    platform::Vector3 offset; // cm

    platform::Vector3 Point(platform::Vector3 p) const { return platform::Vector3(p.x, -p.y, p.z) * scale - offset; }
};

// Corners of the hulls that fish are touched by, in the creature's frame.
namespace BodyHulls {

// Rings around the body at two places, and a point before and behind them. The tail's end is flat.
struct Piece {
    float from = 0, to = 100;
    float capOffset = 0, endCapOffset = 0; // how far these points lie before the first ring and behind the last
    bool tail = false;
    bool capsInMiddle = true; // at the height of their ring, else on the axis of the species
};
std::vector<platform::Vector3> OfSpine(const FishConstructor& constructor, const ModelFrame& frame, const Piece& piece);
std::vector<platform::Vector3> OfTailFin(const FishData& species, const ModelFrame& frame); // none: no such fin
// Both edges of what grows out of the body, as it lies there: thin.
std::vector<platform::Vector3> OfExtension(const BodyExtensionData& extension, const ModelFrame& frame);

} // namespace BodyHulls
} // namespace Shoalcore
