#pragma once

#include "gfx/items/GfxItems.h"
#include "gfx/pictures/Pictures.h"
#include "support/gfx/GfxStage.h"

namespace tests {

// Settings for a career with the real items and pictures.
inline GfxStage::Settings WithRealItems() {
    GfxStage::Settings settings;
    settings.Items = [] { return std::make_unique<kt7::GfxItems>(); };
    settings.Pictures = [] { return std::make_unique<kt7::Pictures>(); };
    return settings;
}

} // namespace tests
