#pragma once

#include "engine/contract/items/SpotlightData.h"
#include "platform/drawing/Mesh.h"
#include "platform/maths/Geometry.h"

namespace Shoalcore {

class IAquarium;

// The housing of a tank's main light: a slim bar on thin stems. Its vertex colours are white where it shines, else
// black.
struct LampShape {
    platform::Ref<platform::Mesh> Shape;
    platform::Box Collider;
};
LampShape MakeMainLamp(const IAquarium& aquarium);

platform::Ref<platform::Mesh> MakeSpot(const IAquarium& aquarium, const SpotlightData& data);

inline constexpr float LampAboveTank = 3, SpotAboveTank = 0.51f, SpotHeight = 2; // cm

} // namespace Shoalcore
