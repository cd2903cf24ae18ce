#pragma once

#include "platform/scene/Ref.h"

namespace platform {
class Texture2D;
}

namespace Shoalcore {
class IHabitat;
}

namespace kt7 {

// A habitat from above, as divers sketch it: the relief of the ground, rocks, wood and what grows. No garbage and no
// animals. The caller's.
platform::Ref<platform::Texture2D> DrawHabitatMap(const Shoalcore::IHabitat& habitat);

} // namespace kt7
