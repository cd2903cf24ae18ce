#pragma once

#include "engine/base/TextureGroup.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/scene/SceneObject.h"

namespace tests {

// A fish without life: its body and its fins as they rest, in its own skin.
struct StillFish {
    platform::Ref<platform::Mesh> Body, Fins; // no fins: none
    Shoalcore::TextureGroup Skin;

    // `painted`: else without a skin.
    StillFish(Shoalcore::FishData& species, float sizeInCm, int seed = 1, bool painted = true);
    // Its middle lies at the origin, the snout at -x.
    platform::SceneObject& Put(platform::Vector3 position, platform::Quaternion rotation = {}) const;
    // In one plain colour.
    platform::SceneObject& PutClay(platform::Vector3 position, platform::Quaternion rotation = {}) const;

private:
    platform::Vector3 middle_;
};

} // namespace tests
