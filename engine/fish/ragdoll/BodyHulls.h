#pragma once

#include "platform/maths/Vector.h"

#include <span>
#include <vector>

namespace Shoalcore {

class BodyExtensionData;
class FishConstructor;
class FishData;

// Converts positions from a species' definition to the local space of the creature or of one of its bones, in cm. There
// the body extends from the snout along +x, with y upwards.
struct ModelFrame {
    float scale = 1;          // cm per percent of the length
    platform::Vector3 offset; // position of the origin of that space, in cm

    platform::Vector3 Point(platform::Vector3 p) const { return platform::Vector3(p.x, -p.y, p.z) * scale - offset; }
};

// Corners of a fish's convex colliders, in the space of `frame`.
namespace BodyHulls {

// A piece of the body, in percent of its length: a ring of corners at either end, and a point in front of and behind
// them. With `tail`, the rear end is a vertical edge without a point behind it.
struct Piece {
    float from = 0, to = 100;
    float capOffset = 0, endCapOffset = 0; // distances of these points from their rings
    bool tail = false;
    bool capsInMiddle = true; // the points are half-way up their ring, else at y = 0 of the species' definition
};
std::vector<platform::Vector3> OfSpine(const FishConstructor& constructor, const ModelFrame& frame, const Piece& piece);
std::vector<platform::Vector3> OfTailFin(const FishData& species, const ModelFrame& frame); // empty without such a fin
// A thin hull between the edges of an extension of the body.
std::vector<platform::Vector3> OfExtension(const BodyExtensionData& extension, const ModelFrame& frame);

} // namespace BodyHulls
} // namespace Shoalcore
