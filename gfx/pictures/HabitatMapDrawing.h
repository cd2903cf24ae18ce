#pragma once

#include "platform/scene/Ref.h"

#include <cstdint>

namespace platform {
class Texture2D;
}

namespace Shoalcore {
class IHabitat;
}

namespace kt7 {

enum class IDynamicThumbnailUIStates : int32_t;

// Draws a habitat from above, like a hand-drawn map. `state` tells how the UI will rotate and mirror the map, so that
// its light comes from the upper left afterwards. The caller must destroy the texture.
platform::Ref<platform::Texture2D> DrawHabitatMap(const Shoalcore::IHabitat& habitat, IDynamicThumbnailUIStates state);

} // namespace kt7
