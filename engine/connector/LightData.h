#pragma once

#include "engine/base/CatalogueRecord.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Color.h"

#include <string_view>
#include <vector>

namespace Shoalcore {

// A light for tanks. Its name is the prototype's id; the first one is what every tank begins with.
struct LightData : CatalogueRecord {
    platform::Color lightColor{1, 1, 1, 1};
    float lightIntensity = 1;
    platform::Color32 thumbBgColor{255, 255, 255, 255};
    platform::Asset<platform::Sprite> thumbnail;

    static void Describe(platform::Fields<LightData>& f);
};

namespace LightLibrary {
std::vector<std::string> GetAllLightPrototypeIds(); // in their order
} // namespace LightLibrary

} // namespace Shoalcore
