#pragma once

#include <vector>

#include "engine/contract/animals/CreatureEnums.h"
#include "engine/fish/textures/FishTextureGenerator.h"
#include "engine/fish/textures/TextureData.h"
#include "engine/fish/textures/TextureLayer.h"
#include "engine/maths/TextureMesh.h"

namespace Shoalcore {

class BodyExtensionData;
class ITexFillLibrary;
struct FinData;

// Converts positions on a body part to its picture, where x and y are from 0 to 1 and y points up.
struct PartView {
    platform::Vector2 offset, scale{1, 1};

    platform::Vector2 Place(platform::Vector2 p) const { return offset + p * scale; }
    platform::Vector3 Place(platform::Vector3 p) const { return platform::Vector3(Place(p.XY())); }
};

// Returns the view for a fin. Positions are relative to `origin`, which is a point in the units of the fin's outline.
PartView FinView(const FinData& fin, platform::Vector2 origin);

// Decides what is painted onto a part in addition to its markings.
enum class PartKind { Plain, Body, Extension, InnerMouth };

// The shapes that make up a picture, in drawing order. In the picture, positions are from 0 to 1.
class PartScene {
public:
    explicit PartScene(FishTextureType texType) : texType_(texType) {}
    PartScene(PartScene&&) = default;
    ~PartScene(); // destroys the materials

    FishTextureType TexType() const { return texType_; }
    void SetClearColor(platform::Color color) { clearColor_ = color; }
    void Add(TextureMesh shape, platform::Ref<platform::Material> material);
    void Extend(const TextureMesh& shape); // adds to the last shape; both are drawn at once, with its material
    void AddQuad(platform::Rect rect, const std::array<platform::Color, 4>& colors, platform::Vector2 repeats,
                 platform::Ref<platform::Material> material); // corners counter-clockwise from the lower left
    void Render(platform::RenderTexture& target) const;
    int Count() const { return static_cast<int>(materials_.size()); }

private:
    FishTextureType texType_;
    platform::Color clearColor_{0, 0, 0, 0};
    std::vector<TextureMesh> shapes_;
    std::vector<platform::Ref<platform::Material>> materials_;
};

// Paints one part: first its background and markings, then details such as eyes and lips.
class PartPainter {
public:
    PartPainter(const FishData& fishData, const FishConstructor& constructor, const ITexFillLibrary& fills)
        : fish_(fishData), constructor_(constructor), fills_(fills) {}

    PartScene Paint(FishTextureType texType, const TextureData& texData, const PartView& view, PartKind kind,
                    const FinData* fin = nullptr) const;

private:
    void AddBackground(PartScene& scene, const TextureData& texData, const PartView& view) const;
    void AddPatternLayers(PartScene& scene, const TextureLayer& layers, const PartView& view, PartKind kind) const;
    void AddMouth(PartScene& scene) const;
    void AddEye(PartScene& scene, const PartView& view) const;
    void AddPectoralFin(PartScene& scene) const;
    void AddLips(PartScene& scene) const;
    void AddGills(PartScene& scene, const PartView& view) const;
    void AddFinEdge(PartScene& scene, const FinData& fin) const;
    void AddPlacement(PartScene& scene, const StencilTexAndFillAggregate& placement, const PartView& view,
                      BlendMode blendMode = BlendMode::Default) const;
    // Converts a point of the skin to the body's picture.
    platform::Vector3 OnSkin(float x, float y, std::optional<float> z = {}) const;

    const FishData& fish_;
    const FishConstructor& constructor_;
    const ITexFillLibrary& fills_;
};

// Returns the mesh of a marking, in the coordinates of the picture. Empty if the marking is hidden or isn't drawn into
// this type of texture.
TextureMesh GetPlacementMesh(const FishData& fishData, const StencilTexAndFillAggregate& placement,
                             FishTextureType texType, const PartView& view);
platform::Ref<platform::Material> GetPlacementMaterial(const ITexFillLibrary& fills,
                                                       const StencilTexAndFillAggregate& placement,
                                                       FishTextureType texType, const PartView& view,
                                                       BlendMode blendMode);

} // namespace Shoalcore
