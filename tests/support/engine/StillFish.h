#pragma once

#include "engine/base/TextureGroup.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/scene/SceneObject.h"

namespace tests {

// A fish that isn't simulated: only the meshes of its body and its fins at rest, and its textures.
struct StillFish {
    platform::Ref<platform::Mesh> Body, Fins; // Fins is null if the species has none
    Shoalcore::TextureGroup Skin;

    // Builds the meshes, and also the textures unless `painted` is false.
    StillFish(Shoalcore::FishData& species, float sizeInCm, int seed = 1, bool painted = true);
    // Shows the fish with its textures. The middle of its body is at `position`, and its snout points to -x.
    platform::SceneObject& Put(platform::Vector3 position, platform::Quaternion rotation = {}) const;
    // Shows the body without fins in plain grey.
    platform::SceneObject& PutClay(platform::Vector3 position, platform::Quaternion rotation = {}) const;

private:
    platform::Vector3 middle_;
};

} // namespace tests
