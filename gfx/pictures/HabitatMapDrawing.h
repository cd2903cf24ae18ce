#pragma once

#include "platform/scene/Ref.h"

namespace platform {
class Texture2D;
}

namespace Shoalcore {
class IHabitat;
}

namespace kt7 {

// Draws a habitat from above, like a hand-drawn map: the shaded ground, rocks, wood and plants, but no garbage or
// animals. The caller must destroy the texture.
platform::Ref<platform::Texture2D> DrawHabitatMap(const Shoalcore::IHabitat& habitat);

} // namespace kt7
