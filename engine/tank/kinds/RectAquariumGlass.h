#pragma once

#include "engine/contract/tank/IAquariumGlass.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Geometry.h"

#include <array>
#include <optional>

namespace platform {
class Material;
class Mesh;
class MeshRenderer;
class SceneObject;
class Texture2D;
} // namespace platform

namespace Shoalcore {

class RectAquarium;
struct BackgroundData;
struct BackgroundDataAddressable;

// The panes of a rectangular tank. Their inner sides are mirrors, or show a background. Pane 0 is the front, 1 the
// back, 2 the left, 3 the right one.
class RectAquariumGlass final : public IAquariumGlass {
public:
    explicit RectAquariumGlass(RectAquarium& tank);
    ~RectAquariumGlass() override;

    platform::Camera* camera() const override { return camera_; }
    void SetCamera(platform::Camera* camera) override { camera_ = camera; }
    void Update() override;
    void SetNightMode(bool night) override;
    void SetOuterReflectionMap(platform::Ref<platform::Texture> map) override;
    void SetAlgaeDefinition(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;
    bool isActive() const override { return isActive_; }
    void SetActive(bool show) override;

    // Replaces the background of a pane. A picture appears once it has loaded.
    void AddBackground(const BackgroundData& data, int pane);
    void RemoveBackground(int pane);
    bool HasBackground(int pane) const { return panes_[static_cast<size_t>(pane)].hasBackground; }
    float GetBackgroundAspectRatio(int pane) const;
    // To be called when a rock wall is added, and with null when it is removed. Behind the wall, the background is
    // darker, and the side panes mirror the wall instead of the background.
    void SetMirrorHelperMeshAndMaterial(platform::Ref<platform::Mesh> mesh, platform::Ref<platform::Material> material);

private:
    struct Pane {
        platform::Vector3 normal; // outwards
        platform::Ref<platform::MeshRenderer> outer, inner, edges;
        platform::Ref<platform::Material> innerMaterial; // of the inner side while it is a mirror
        bool hasBackground = false;
        platform::AssetLoad<BackgroundDataAddressable> load;
    };

    platform::MeshRenderer& Put(const char* name, int layer, platform::Ref<platform::Mesh> mesh,
                                platform::Ref<platform::Material> material);
    void AddMirror(Pane& pane);
    // Shows a gradient or, in `part`, a part of the material's picture.
    void Hang(int pane, platform::Ref<platform::Material> material, platform::Color bottom, platform::Color top,
              platform::Rect part);
    void HangPicture(int pane, platform::Ref<platform::Texture2D> picture, float aspect, bool whole);
    void ShowAlgae(Pane& pane);
    void FillMirrorCopies(); // shows the rock wall on them, or else the background picture
    void DestroyMirrorCopies();

    RectAquarium& tank_;
    platform::Ref<platform::Camera> camera_;
    std::array<Pane, 4> panes_;
    platform::Ref<platform::MeshRenderer> bottom_, base_;
    platform::Ref<platform::Material> front_, side_, backing_, algae_;
    // Copies of the background or the rock wall on both sides of the tank. Only mirrors show them.
    std::array<platform::Ref<platform::MeshRenderer>, 2> mirrorCopies_;
    platform::Ref<platform::Mesh> wallMesh_;
    platform::Ref<platform::Material> wallMaterial_;
    std::vector<platform::Ref<platform::Mesh>> meshes_;
    bool algaeShown_ = false, isActive_ = true;
};

} // namespace Shoalcore
