#pragma once

#include "engine/base/CatalogueRecord.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Color.h"

#include <string_view>
#include <vector>

namespace Shoalcore {

// A kind of light for tanks.
struct LightData : CatalogueRecord {
    platform::Color lightColor{1, 1, 1, 1};
    float lightIntensity = 1;
    platform::Color32 thumbBgColor{255, 255, 255, 255};
    platform::Asset<platform::Sprite> thumbnail;

    static void Describe(platform::Fields<LightData>& f);
};

namespace LightLibrary {
std::vector<std::string> GetAllLightPrototypeIds(); // sorted by CatalogueRecord::order
} // namespace LightLibrary

} // namespace Shoalcore
