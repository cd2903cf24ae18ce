/*
 * Collects textured shapes, each with a material, and draws them as one mesh with a submesh per
 * shape, in the order in which they were added. GetPlacementMesh and GetPlacementMaterial turn a
 * marking into such a pair: the first builds its geometry and moves it into the view, the second
 * sets up stencil, fill pattern and effects. Both return an empty result if the marking has no
 * stencil for the texture type, and Add drops such a pair. The scene owns its materials until it
 * is destroyed, and equal indexes in shapes_ and materials_ belong together.
 */
#include "engine/fish/textures/PartScene.h"

#include "engine/fish/textures/PatternManager.h"
#include "engine/maths/OutlineMesh.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

namespace Shoalcore {

using platform::Color;
using platform::Material;
using platform::Ref;
using platform::Vector2;
using platform::Vector3;
using platform::Vector4;

// Moving a scene empties its vector of materials, so the scene that was moved from has nothing
// left to destroy.
PartScene::~PartScene() {
    for (const Ref<Material>& material : materials_) platform::Destroy(material.Get());
}

// Takes over the material in either case: if the shape is empty, the material is destroyed here,
// because no entry would remain to do it later. Callers must not use it after such a call.
void PartScene::Add(TextureMesh shape, Ref<Material> material) {
    if (shape.IsEmpty() || !material) {
        if (material) platform::Destroy(material.Get());
        return;
    }
    shapes_.push_back(std::move(shape));
    materials_.push_back(std::move(material));
}

// Needs an earlier Add that kept its shape, since back() requires a non-empty vector. If the
// latest Add was dropped, the vertices join whichever shape came before it.
void PartScene::Extend(const TextureMesh& shape) {
    TextureMesh& last = shapes_.back();
    // Must be read before the insertions. If the last shape has 4 vertices, the added triangle 0,
    // 1, 2 becomes 4, 5, 6.
    const int first = static_cast<int>(last.positions.size());
    last.positions.insert(last.positions.end(), shape.positions.begin(), shape.positions.end());
    last.coordinates.insert(last.coordinates.end(), shape.coordinates.begin(), shape.coordinates.end());
    last.colors.insert(last.colors.end(), shape.colors.begin(), shape.colors.end());
    for (const int vertex : shape.triangles) last.triangles.push_back(first + vertex);
}

void PartScene::AddQuad(platform::Rect rect, const std::array<Color, 4>& colors, Vector2 repeats,
                        Ref<Material> material) {
    const Vector2 low = rect.Min(), high = rect.Max();
    // The order of the corners ties colors[0] to the lower left and colors[2] to the upper right.
    // Coordinates run from 0 to `repeats`, so 3 in x spans three widths of the picture.
    Add({{Vector3(low), {high.x, low.y, 0}, Vector3(high), {low.x, high.y, 0}},
         {{0, 0, 1}, {repeats.x, 0, 1}, {repeats.x, repeats.y, 1}, {0, repeats.y, 1}},
         {colors.begin(), colors.end()},
         {0, 1, 2, 0, 2, 3}},
        std::move(material));
}

void PartScene::Render(platform::RenderTexture& target) const {
    std::vector<Vector3> positions, coordinates;
    std::vector<Color> colors;
    for (const TextureMesh& shape : shapes_) {
        positions.insert(positions.end(), shape.positions.begin(), shape.positions.end());
        coordinates.insert(coordinates.end(), shape.coordinates.begin(), shape.coordinates.end());
        colors.insert(colors.end(), shape.colors.begin(), shape.colors.end());
    }
    const Ref<platform::Mesh> mesh = platform::New<platform::Mesh>();
    // 16-bit indices can't address more than 65,536 vertices. The size has to be read here, before
    // the positions are moved into the mesh.
    if (positions.size() > 65000) mesh->SetIndices(platform::IndexFormat::Bits32);
    mesh->SetPositions(std::move(positions));
    mesh->SetUvs(0, coordinates);
    mesh->SetColors(std::move(colors));
    mesh->SetSubMeshCount(Count());
    int before = 0;
    // Count() is the number of materials but also indexes shapes_, which works because Add appends
    // to both or to neither. Submesh i is drawn with materials_[i].
    for (int i = 0; i < Count(); ++i) {
        const TextureMesh& shape = shapes_[static_cast<size_t>(i)];
        std::vector<int> triangles = shape.triangles;
        // Indices are local to their shape, while the mesh has one shared list of vertices. After
        // shapes with 4 and 6 vertices, the third one's indices are raised by 10. Changing a copy
        // keeps the scene fit for another Render.
        for (int& vertex : triangles) vertex += before;
        mesh->SetTriangles(triangles, i);
        before += static_cast<int>(shape.positions.size());
    }
    platform::DrawToTexture(target, clearColor_, *mesh, materials_);
    platform::Destroy(mesh.Get());
}

namespace {

// Returns the vertex colour for a marking. If the marking is filled with a pattern, the pattern's colours are set in
// the material.
Color PlacementColor(const FishData& fishData, const StencilTexAndFill& drawn) {
    // A negative index means that there is no pattern to look up. An index for which no pattern is
    // found leads to the plain fill colour too.
    const TexFill* fill = drawn.fillDataIdx < 0 ? nullptr : fishData.GetFillPattern(drawn.fillDataIdx);
    if (!fill) return drawn.fillColor;
    return fill->backgroundColor.WithAlpha(fill->useFillTexture ? 1 : fill->backgroundColor.a);
}

TextureMesh CornerMesh(const StencilTexAndFillAggregate& placement, const SourceTextureData& stencil, Color color) {
    const std::array<Vector2, 4>& p = placement.points;
    // The cross product of the diagonals is twice the signed area: 2 for a unit square, and 0 if
    // the corners fall on one point or line. The absolute value lets mirrored markings through.
    if (std::fabs(Cross(p[2] - p[0], p[3] - p[1])) < 1e-6f) return {}; // the marking is hidden
    TextureMesh mesh;
    for (const Vector2 corner : p) mesh.positions.emplace_back(corner);
    mesh.coordinates = {{0, 0, 1}, {1, 0, 1}, {1, 1, 1}, {0, 1, 1}};
    // Has to run before TransformUV, which multiplies x and y by the third coordinate. With a
    // stencil rectangle at x 0.25 and y 0, 0.5 wide and 1 high, (1, 1, 2) becomes (1.5, 2, 2). The
    // orientation is applied first, while the coordinates still span the whole stencil from 0 to
    // 1.
    ShcHelper::CalcWForPerspectiveProjection(mesh.positions, mesh.coordinates, 0, 1, 2, 3);
    for (Vector3& uvw : mesh.coordinates) uvw = stencil.TransformUV(placement.ApplyOrientation(uvw));
    mesh.colors.assign(4, color);
    mesh.triangles = {0, 1, 2, 0, 2, 3};
    return mesh;
}

// The coordinate function refers to this function's parameters, so the style must not be kept
// beyond the call.
TextureMesh CurveMesh(const StencilTexAndFillAggregate& placement, const SourceTextureData& stencil, Color color) {
    const OutlineStyle style{
        .color = color,
        .isBorder = placement.bezierIsBorder,
        .isFading = placement.isFading,
        .connectEnds = placement.connectBezierEndPoints,
        .minOutset = placement.minBezierOutset,
        .maxOutset = placement.maxBezierOutset,
        .repeatCount = placement.borderRepeatCount,
        .coordinates = [&](Vector3 uvw) { return stencil.TransformUV(placement.ApplyOrientation(uvw)); }};
    return MakeOutlineMesh(placement.fillBezier, style);
}

void SetEffects(Material& material, const EffectSettings& effects, const SourceTextureData& stencil) {
    material.Set("_Alpha", 1 - effects.transparency);
    // Effect sizes are fractions of the stencil's width in pixels. A rectangle of width 0.25 in a
    // picture of 512 pixels is 128 wide, so an outline size of 0.05 becomes 6.4, rounded to 6.
    const float width = stencil.texture() ? static_cast<float>(stencil.texture()->Width()) * stencil.uvRect.width : 0;
    const auto switchOn = [&](const char* keyword, const char* property, float size) {
        // At size 0 neither the keyword nor the property is touched, so the material keeps what it
        // came with.
        if (platform::NearlyEqual(size, 0)) return;
        material.SetKeyword(keyword, true);
        material.Set(property, platform::Round(width * size));
    };
    switchOn("OUTLINE", "_OutlineSize", effects.outlineSize);
    switchOn("BLUR", "_BlurSize", effects.blurSize);
    material.Set("_EffectColor", effects.color);
    if (!platform::NearlyEqual(effects.noisePower, 0)) {
        material.SetKeyword("NOISE", true);
        material.Set("_NoisePower", effects.noisePower);
    }
}

} // namespace

TextureMesh GetPlacementMesh(const FishData& fishData, const StencilTexAndFillAggregate& placement,
                             FishTextureType texType, const PartView& view) {
    const std::optional<StencilTexAndFill>& drawn = placement.GetStencilAndFill(texType);
    const SourceTextureData* stencil = drawn ? drawn->stencilTextureData() : nullptr;
    if (!stencil) return {};
    const Color color = PlacementColor(fishData, *drawn);
    // A fin aggregate takes precedence over a curve, and a curve over the four corners. All of
    // them yield positions in the marking's own space, so the view is applied once, afterwards.
    TextureMesh mesh = placement.useFinTexAgg() ? placement.finTextureAggregate->GetMesh(fishData, placement, texType)
                       : placement.useBezier()  ? CurveMesh(placement, *stencil, color)
                                                : CornerMesh(placement, *stencil, color);
    for (Vector3& position : mesh.positions) position = view.Place(position);
    return mesh;
}

Ref<Material> GetPlacementMaterial(const ITexFillLibrary& fills, const StencilTexAndFillAggregate& placement,
                                   FishTextureType texType, const PartView& view, BlendMode blendMode) {
    using FishTextureGenerator::MaterialType;
    const std::optional<StencilTexAndFill>& drawn = placement.GetStencilAndFill(texType);
    const SourceTextureData* stencil = drawn ? drawn->stencilTextureData() : nullptr;
    if (!stencil) return {};
    const bool isBump = texType == FishTextureType::Bump;
    const TexFill* fill = fills.GetFillPattern(drawn->fillDataIdx);
    const SourceTextureData* pattern = fill ? fill->fillTextureData() : nullptr;
    Ref<Material> material;
    if (pattern) {
        material = FishTextureGenerator::GetMaterial(isBump ? MaterialType::StencilFillBump : MaterialType::StencilFill,
                                                     fill->blendMode);
        // Multiplying by the view's scale keeps the pattern in proportion to the marking, and the
        // negative x mirrors it. Size 2 with a view scale of (0.5, 1) gives (-1, 2).
        FishTextureGenerator::SetPattern(*material, *fill, *pattern, fill->size * view.scale * Vector2(-1, 1));
        material->Set("_StencilTex", Ref<platform::Texture>(stencil->texture()));
        material->Set("_StencilChannelMult", stencil->GetColorChannelMult());
        material->Set("_TexStart", Vector4(stencil->uvRect.x, stencil->uvRect.y, 0, 0));
        material->Set("_TexDimension", Vector4(stencil->uvRect.width, stencil->uvRect.height, 0, 0));
    } else {
        // This special index makes a bump texture use the plain colour material. The blendMode
        // argument counts only when there is no fill; a fill without a picture still imposes its
        // own.
        const bool flattens = drawn->fillDataIdx == baseFillIdxNullBump;
        material = FishTextureGenerator::GetMaterial(isBump && !flattens ? MaterialType::PatternBump
                                                                         : MaterialType::PatternColor,
                                                     fill ? fill->blendMode : blendMode);
        stencil->SetAll(*material);
    }
    if (!isBump) SetEffects(*material, drawn->effectSettings, *stencil);
    return material;
}

} // namespace Shoalcore
