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

// Which picture of colours an animal's material shows: its species' or one of its own.
class AnimalColors {
public:
    explicit AnimalColors(platform::Ref<platform::Material> material = {}) : material_(material) {}

    void Customize(platform::Ref<platform::RenderTexture> texture); // which belongs to it from then on
    void Reset();

private:
    platform::Ref<platform::Material> material_;
    platform::Ref<platform::Texture> ownColors_; // while others are shown
};

// Bones and skin of one animal, with a material of its own.
class AnimalSkin {
public:
    // The bones hang below the object, the skin is drawn by an object beside them.
    void Build(platform::SceneObject& animal, const AnimalAddrData& assets, const platform::Material& look);
    void End(); // when the animal is destroyed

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
