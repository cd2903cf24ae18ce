#pragma once

#include "engine/contract/tank/IAquariumGlass.h"

#include <vector>

namespace platform {
class Material;
class Mesh;
class MeshRenderer;
} // namespace platform

namespace Shoalcore {

class RoundAquarium;

// The glass of a round tank: one mesh with sub-meshes for rim, outside, floor and inside.
class RoundAquariumGlass final : public IAquariumGlass {
public:
    explicit RoundAquariumGlass(RoundAquarium& tank);
    ~RoundAquariumGlass() override;

    platform::Camera* camera() const override { return camera_.Get(); }
    void SetCamera(platform::Camera* camera) override;
    void Update() override {}
    void SetNightMode(bool night) override;
    void SetOuterReflectionMap(platform::Ref<platform::Texture>) override {}
    void SetAlgaeDefinition(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;
    bool isActive() const override { return isActive_; }
    void SetActive(bool show) override;

private:
    platform::Ref<platform::Camera> camera_;
    platform::Ref<platform::MeshRenderer> renderer_;
    platform::Ref<platform::Mesh> mesh_;
    std::vector<platform::Ref<platform::Material>> clean_; // one for each sub-mesh
    platform::Ref<platform::Material> algae_;              // drawn on top of the inside
    bool isActive_ = true;
};

} // namespace Shoalcore
