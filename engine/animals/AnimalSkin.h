#pragma once

#include "engine/animals/AnimalData.h"
#include "platform/drawing/Material.h"
#include "platform/scene/Ref.h"

#include <vector>

namespace platform {
class SceneObject;
class SkinnedRenderer;
class Transform;
} // namespace platform

namespace Shoalcore {

// The colour texture of an animal: that of its species or a customised one.
class AnimalColors {
public:
    explicit AnimalColors(platform::Ref<platform::Material> material = {}) : material_(material) {}

    void Customize(platform::Ref<platform::RenderTexture> texture); // owns `texture` from then on
    void Reset();

private:
    platform::Ref<platform::Material> material_;
    platform::Ref<platform::Texture> ownColors_; // the species' texture, while a customised one is shown
};

// Bones and skin of one animal, with a material of its own.
class AnimalSkin {
public:
    // Creates the bones below `animal`, and a child object that draws the skin.
    void Build(platform::SceneObject& animal, const AnimalAddrData& assets, const platform::Material& look);
    void End(); // call it when the animal is destroyed

    const std::vector<platform::Ref<platform::Transform>>& bones() const { return bones_; }
    platform::Transform& bone(size_t number) const { return *bones_[number]; }
    platform::SkinnedRenderer& renderer() const { return *renderer_; }

    AnimalColors colors;

private:
    std::vector<platform::Ref<platform::Transform>> bones_;
    platform::Ref<platform::SkinnedRenderer> renderer_;
    platform::Ref<platform::Material> material_;
};

} // namespace Shoalcore
