/*
 * Turns the texture data of one body part into a PartScene, a list of meshes with materials that
 * the caller renders. Paint sets the order: background, scales, markings and noise, then what
 * belongs to a single kind of part, such as the eye or the dark throat. Later meshes are meant to
 * cover earlier ones, so the order of the calls matters. Some details are built as placements and
 * take the same path as markings, while others compute their own meshes. FinView gives fins the
 * view both for their markings and for their outline.
 */
#include "engine/fish/textures/PartScene.h"

#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/textures/PatternManager.h"
#include "engine/fish/textures/SideTexture.h"
#include "engine/maths/MathLib.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

namespace Shoalcore {

using FishTextureGenerator::GetMaterial;
using FishTextureGenerator::MaterialType;
using platform::Color;
using platform::Material;
using platform::Rect;
using platform::Ref;
using platform::Vector2;
using platform::Vector3;

namespace {

constexpr Rect Whole{0, 0, 1, 1};

std::array<Color, 4> All(Color color) { return {color, color, color, color}; }

// Null if there is no PatternManager or the layer is off. A layer must pass this test before
// LayerMaterial may be called, which uses the result unchecked.
const SourceTextureData* PatternOf(const TextureLayerProperties& layer) {
    const PatternManager* patterns = PatternManager::Instance();
    return patterns && layer.isActive ? patterns->GetData(layer.patternIdx) : nullptr;
}

// Returns the first layer, the only one that is used for eyes, lips and so on. Null if it shows nothing.
const TextureLayerProperties* FirstLayer(const TextureLayer& layers, FishTextureType texType) {
    const std::vector<TextureLayerProperties>& list = layers.GetTextureLayerProperties(texType);
    return list.empty() || !PatternOf(list.front()) ? nullptr : &list.front();
}

Ref<Material> LayerMaterial(const TextureLayerProperties& layer, FishTextureType texType, bool repeats) {
    const bool isBump = texType == FishTextureType::Bump;
    const MaterialType type = repeats  ? isBump ? MaterialType::PatternBumpRepeat : MaterialType::PatternColorRepeat
                              : isBump ? MaterialType::PatternBump
                                       : MaterialType::PatternColor;
    Ref<Material> material = GetMaterial(type, layer.blendMode);
    PatternOf(layer)->SetAll(*material);
    return material;
}

} // namespace

PartScene PartPainter::Paint(FishTextureType texType, const TextureData& texData, const PartView& view, PartKind kind,
                             const FinData* fin) const {
    PartScene scene(texType);
    AddBackground(scene, texData, view);
    AddPatternLayers(scene, fish_.scaleTextureData, view, kind);
    // Markings that follow each other with the same pattern, fill and effects, such as rows of dots, are drawn
    // together.
    const StencilTexAndFill* before = nullptr;
    for (const StencilTexAndFillAggregate* placement : texData.GetSortedStencilTexAndFillAggregateForType(texType)) {
        const StencilTexAndFill& drawn = *placement->GetStencilAndFill(texType);
        // All three must match because the joined mesh is drawn with the first one's material.
        const bool isAlike = before && before->stencilTexIdx == drawn.stencilTexIdx &&
                             before->fillDataIdx == drawn.fillDataIdx && before->effectSettings == drawn.effectSettings;
        const int count = scene.Count();
        if (isAlike)
            scene.Extend(GetPlacementMesh(fish_, *placement, texType, view));
        else
            AddPlacement(scene, *placement, view);
        // Only a mesh that was really added may become the one to compare with. Say patterns 3, 5
        // and 3 follow each other, otherwise alike, and the 5 turns out empty: before still points
        // to the first, and the last one extends it.
        if (scene.Count() > count) before = &drawn;
    }
    AddPatternLayers(scene, fish_.noiseTextureData, view, kind);
    if (kind == PartKind::InnerMouth && texType == FishTextureType::Color) AddMouth(scene);
    if (kind == PartKind::Body) {
        AddEye(scene, view);
        AddPectoralFin(scene);
        AddLips(scene);
        AddGills(scene, view);
    }
    // Comes last so that the black covers whatever was painted outside the outline.
    if (fin && texType == FishTextureType::ColorAlpha) AddFinEdge(scene, *fin);
    return scene;
}

void PartPainter::AddPlacement(PartScene& scene, const StencilTexAndFillAggregate& placement, const PartView& view,
                               BlendMode blendMode) const {
    TextureMesh mesh = GetPlacementMesh(fish_, placement, scene.TexType(), view);
    // An empty mesh adds nothing, and Paint relies on the count staying the same then.
    if (!mesh.IsEmpty())
        scene.Add(std::move(mesh), GetPlacementMaterial(fills_, placement, scene.TexType(), view, blendMode));
}

void PartPainter::AddBackground(PartScene& scene, const TextureData& texData, const PartView& view) const {
    const TexFill* fill = fills_.GetFillPattern(texData.GetBaseFillIdx(scene.TexType()));
    scene.SetClearColor(fill ? fill->backgroundColor : platform::White);
    if (!fill) return;
    const SourceTextureData* pattern = fill->fillTextureData();
    if (!pattern) {
        scene.AddQuad(Whole, All(fill->backgroundColorForRendering), {1, 1}, GetMaterial(MaterialType::JustColor));
        return;
    }
    Ref<Material> material = GetMaterial(MaterialType::BackgroundFill, fill->blendMode);
    // Turns the fill's size into a share of the picture: size 20 with a view scale of 0.01 gives
    // 0.2. The y scale can be negative, so the signs are dropped.
    FishTextureGenerator::SetPattern(*material, *fill, *pattern,
                                     fill->size * Vector2(std::fabs(view.scale.x), std::fabs(view.scale.y)));
    scene.AddQuad(Whole, All(fill->textureColorForRendering), {1, 1}, std::move(material));
}

void PartPainter::AddPatternLayers(PartScene& scene, const TextureLayer& layers, const PartView& view,
                                   PartKind kind) const {
    if (kind != PartKind::Body && kind != PartKind::Extension) return;
    for (const TextureLayerProperties& layer : layers.GetTextureLayerProperties(scene.TexType())) {
        if (!PatternOf(layer)) continue;
        // On an extension 50 long, view.scale.x is 0.02, so the divisor is 2 and half as many
        // repeats fit as on the body. In y the body's own scale would give a divisor of 1, which
        // leaves the number as it is.
        Vector2 repeats = layer.scale;
        if (kind == PartKind::Extension) // the pattern has the same size as on the body
            repeats = layer.scale /
                      Vector2(std::fabs(view.scale.x) * 100, std::fabs(view.scale.y) * fish_.maxBodyCircumference());
        scene.AddQuad(Whole, All(layer.color), repeats, LayerMaterial(layer, scene.TexType(), true));
    }
}

// Paints the teeth and the dark throat.
void PartPainter::AddMouth(PartScene& scene) const {
    scene.AddQuad({0, 0, toothUVEndX, 1},
                  {fish_.toothBaseColor, fish_.toothBaseColor, fish_.toothTipColor, fish_.toothTipColor}, {1, 1},
                  GetMaterial(MaterialType::JustColor));
    const float darkness = fish_.useMouthTopData ? fish_.mouthTopData->mouthDarkness : fish_.mouthData->mouthDarkness;
    // One quad cannot be darker than opaque at its deep end, but several steepen the gradient. A
    // darkness of 2.4 gives three quads with alpha 1, 1 and 0.4; zero gives none.
    for (float left = platform::Min(darkness, 3.0f); left > 0; --left) {
        const Color open{0, 0, 0, 0}, deep{0, 0, 0, platform::Min(left, 1.0f)};
        scene.AddQuad({toothUVEndX, 0, 1 - toothUVEndX, 1}, {open, open, deep, deep}, {1, 1},
                      GetMaterial(MaterialType::JustColor));
    }
}

// The texture position counts y from the top, the mesh from the bottom. Without z the place is
// looked up by x and y alone.
Vector3 PartPainter::OnSkin(float x, float y, std::optional<float> z) const {
    const Vector2 uv = GetUvForSideBodyPosition(fish_, x, y, z);
    return {uv.x, 1 - uv.y, 0};
}

void PartPainter::AddEye(PartScene& scene, const PartView& view) const {
    const TextureLayerProperties* layer = FirstLayer(fish_.autoEyeTextureData, scene.TexType());
    if (!layer || fish_.isHammerhead()) return;
    TextureDataSimple none;
    StencilTexAndFillAggregate placement =
        StencilTexAndFillAggregate::GetStencilTexAndFillAggregate(none, scene.TexType(), TextureTag::VOLAT);
    const Vector2 center = ConvertToSideTexViewCoord(fish_, fish_.eyeData.center, true);
    // The scale is in eye radii: 1.5 with a radius of 4 gives a half size of 6, so a square 12
    // across.
    const Vector2 half = layer->scale * fish_.eyeData.radius;
    placement.points = {center - half, center + Vector2(half.x, -half.y), center + half,
                        center + Vector2(-half.x, half.y)};
    StencilTexAndFill& drawn = *placement.GetStencilAndFill(scene.TexType());
    drawn = {layer->patternIdx, 0, -1, layer->color, {}};
    AddPlacement(scene, placement, view, layer->blendMode);
}

void PartPainter::AddPectoralFin(PartScene& scene) const {
    const TextureLayerProperties* layer = FirstLayer(fish_.autoPectoralFinTextureData, scene.TexType());
    if (!layer || fish_.pectoralFinData.empty()) return;
    const FinData& fin = fish_.pectoralFinData.front();
    // The fin's y counts in hundredths of the body's height at this x. If the body reaches from
    // -20 to 30, a y of 50 lands at about -20 + 50 * 0.5 = 5. The small inset keeps both ends off
    // the outline itself.
    const ShcHelper::Extent extent = ShcHelper::GetMinMaxY(fish_.bezierSide, fin.pectoralXPosition);
    const float low = extent.min + 0.001f, step = (extent.max - 0.001f - low) / 100;
    const float first = low + fin.bezier.firstPoint().y * step, last = low + fin.bezier.lastPoint().y * step;
    const float left = fin.pectoralXPosition - layer->scale.x, right = fin.pectoralXPosition + layer->scale.x;
    const SourceTextureData& pattern = *PatternOf(*layer);
    TextureMesh mesh{{OnSkin(left, first - layer->scale.y), OnSkin(right, first - layer->scale.y),
                      OnSkin(right, last + layer->scale.y), OnSkin(left, last + layer->scale.y)},
                     {{0, 0, 1}, {1, 0, 1}, {1, 1, 1}, {0, 1, 1}},
                     std::vector<Color>(4, layer->color),
                     {0, 1, 2, 0, 2, 3}};
    for (Vector3& uvw : mesh.coordinates) uvw = pattern.TransformUV(uvw);
    scene.Add(std::move(mesh), LayerMaterial(*layer, scene.TexType(), false));
}

// Paints the lips as bands between the line of the mouth and the outer edges of the lips.
void PartPainter::AddLips(PartScene& scene) const {
    constexpr int Steps = 20;
    // Walks along the mouth and adds two vertices a step, first on the mouth line and then on the
    // lip. The caller's placeOf finds the points, so both kinds of mouth share this code.
    const auto addBand = [&](const TextureLayer& layers, const auto& placeOf) {
        const TextureLayerProperties* layer = FirstLayer(layers, scene.TexType());
        if (!layer) return;
        const SourceTextureData& pattern = *PatternOf(*layer);
        TextureMesh mesh;
        for (int k = 0; k < Steps; ++k) {
            const float t = static_cast<float>(k) / (Steps - 1);
            for (const bool onLip : {false, true}) {
                const std::optional<Vector3> place = placeOf(t, onLip);
                // One missing point drops the whole band, as the mesh is added only after the
                // loop.
                if (!place) return; // beside the body: no lip
                mesh.positions.push_back(*place);
                mesh.coordinates.push_back(pattern.TransformUV(Vector3(t, onLip ? 0.0f : 1.0f, 1)));
                mesh.colors.push_back(layer->color);
            }
            const int v = 2 * k;
            // Joins this pair with the one before. For k = 1, v is 2 and the triangles are 1, 0, 2
            // and 1, 2, 3.
            if (k > 0) mesh.triangles.insert(mesh.triangles.end(), {v - 1, v - 2, v, v - 1, v, v + 1});
        }
        scene.Add(std::move(mesh), LayerMaterial(*layer, scene.TexType(), false));
    };
    if (fish_.useMouthTopData) {
        const BodyMouthTopData& mouth = *fish_.mouthTopData;
        const auto onTop = [&](const Bezier& lip) {
            return [&](float t, bool onLip) -> std::optional<Vector3> {
                const Vector2 p = (onLip ? lip : mouth.bezierTopMouth).GetBezierPointAtPosition(t);
                // Here the curves are seen from above, so their y is a depth. GetTxz finds the
                // spot around the body for it, a negative result means none, and the vertex there
                // supplies the height.
                const float s = constructor_.GetTxz(p.x, -p.y, false);
                if (s < 0) return {};
                Vector3 place = OnSkin(p.x, constructor_.GetVertexDataXT(p.x, s).vertex.y, -p.y);
                if (t == 0) place.y -= 0.01f; // reaches over the middle line
                return place;
            };
        };
        addBand(fish_.autoUpperLipTextureData, onTop(mouth.bezierUpperMouth));
        addBand(fish_.autoLowerLipTextureData, onTop(mouth.bezierLowerMouth));
    } else {
        const BodyMouthData& mouth = *fish_.mouthData;
        const auto onSide = [&](const LineSegment& lip) {
            return [&](float t, bool onLip) -> std::optional<Vector3> {
                // The lip lines run against the mouth curve, and without 1 - t the band would
                // cross itself.
                const Vector2 p =
                    onLip ? lip.GetPointAtPosition(1 - t) : mouth.bezierSideMouth.GetBezierPointAtPosition(t);
                return OnSkin(p.x, p.y);
            };
        };
        addBand(fish_.autoUpperLipTextureData, onSide(mouth.lineUpperMouth));
        addBand(fish_.autoLowerLipTextureData, onSide(mouth.lineLowerMouth));
    }
}

void PartPainter::AddGills(PartScene& scene, const PartView& view) const {
    if (!fish_.gillData) return; // flat fish have gills on their underside
    const FishTextureType texType = scene.TexType();
    for (const GillBezier& gill : fish_.gillData->gillBeziers)
        for (const bool wide : {true, false}) {
            // The wide stroke is added first and lies under the narrow one. With a factor of 1 or
            // less it would not stick out, so it is skipped.
            if (wide && gill.tex2WidthMult <= 1) continue;
            const Color color = texType == FishTextureType::Bump    ? wide ? gill.tex2Bump : gill.tex1Bump
                                : texType == FishTextureType::Color ? wide ? gill.tex2Color : gill.tex1Color
                                : wide                              ? gill.tex2Reflection
                                                                    : gill.tex1Reflection;
            if (color.a < 0.001f) continue;
            TextureDataSimple none;
            StencilTexAndFillAggregate placement =
                StencilTexAndFillAggregate::GetStencilTexAndFillAggregate(none, texType, TextureTag::VOLAT);
            std::vector<Vector2> line = gill.bezier.points();
            for (Vector2& p : line) p = ConvertToSideTexViewCoord(fish_, p, true);
            placement.fillBezier.SetPoints(std::move(line));
            const float width = wide ? gill.tex2WidthMult : 1;
            placement.minBezierOutset = gill.texWidth1 * width;
            placement.maxBezierOutset = gill.texWidth2 * width;
            placement.isFading = placement.bezierIsBorder = true;
            placement.connectBezierEndPoints = false;
            placement.borderRepeatCount = gill.texRepeat;
            *placement.GetStencilAndFill(texType) = {GillPatternIndex, 0, -1, color, {}};
            AddPlacement(scene, placement, view);
        }
}

// Paints the alpha texture black outside of a fin's outline, which makes the fin transparent there.
void PartPainter::AddFinEdge(PartScene& scene, const FinData& fin) const {
    // The polygon is a frame reaching 1000 units around the fin, with the fin's outline as a
    // notch. It enters at the first point, follows the outline and leaves at the last. The strip
    // behind the fin's base stays open, so no black is painted there.
    const Bezier& edge = fin.bezier;
    const Bezier& counted = fin.isPectoralFin() && !fin.pecFinBezier().IsEmpty() ? fin.pecFinBezier() : edge;
    // One step for every 4 units of length, at least 5: a length of 80 gives 20. Pectoral fins are
    // measured by their shape on the body, which is the size of their picture.
    const int steps = platform::Max(5, platform::RoundToInt(0.25f * counted.lengthApproximation()));
    const Vector2 first = edge.firstPoint(), last = edge.lastPoint();
    // The outline is followed only between the first and the last spine; straight lines join it to
    // the base points.
    const float start = fin.tOfFirstSpine, end = fin.tOfLastSpine;
    const Vector2 along = (first - last).Normalized() * 1000;
    const Vector2 out = (edge.GetBezierPointAtPosition((start + end) / 2) - (first + last) / 2).Normalized() * 1000;
    std::vector<Vector2> points{last - out,
                                last - along - out,
                                last - along + out,
                                first + along + out,
                                first + along - out,
                                first - out,
                                first,
                                edge.GetBezierPointAtPosition(start)};
    for (int i = 1; i <= steps + 1; ++i)
        points.push_back(edge.GetBezierPointAtPosition(
            platform::LerpUnclamped(start, end, static_cast<float>(i) / static_cast<float>(steps + 1))));
    points.push_back(last);

    TextureMesh mesh;
    // The outline is in the fin's own coordinates, so the origin is zero and not the corner that
    // PaintFin passes.
    const PartView view = FinView(fin, {});
    float turn = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        mesh.positions.push_back(view.Place(Vector3(points[i])));
        turn += Cross(points[i], points[(i + 1) % points.size()]);
    }
    std::vector<int> order;
    for (int i = 0; i < static_cast<int>(points.size()); ++i) order.push_back(i);
    // The triangulation needs the points in counter-clockwise order in the picture, whose y points the other way than
    // the outline's.
    if (turn > 0) std::reverse(order.begin(), order.end());
    MathLib::TriangulateConcavePolygonIndexVersion(mesh.positions, order, mesh.triangles,
                                                   MathLib::TriangulationCase::XY);
    mesh.coordinates.assign(points.size(), {0, 0, 1});
    mesh.colors.assign(points.size(), platform::Black);
    scene.Add(std::move(mesh), GetMaterial(MaterialType::JustColor));
}

PartView FinView(const FinData& fin, Vector2 origin) {
    const Vector2 range = fin.uvRange(), low = fin.uvMinPos();
    Vector2 scale{1, 1};
    if (fin.isPectoralFin()) { // its picture is as large as the fin is on the body
        const Bezier& onBody = fin.pecFinBezier();
        scale = onBody.dimension() / fin.bezier.dimension();
        // Carries the origin over to the shape on the body, at the same relative place: with a
        // scale of 0.5, a point 10 from the left edge ends up 5 from it.
        origin = onBody.minPosition() + (origin - fin.bezier.minPosition()) * scale;
    }
    // x is measured from the low edge, y from the high one. With low.y 10, range.y 40 and origin.y
    // 50 the y offset is 0. Both ranges must be above zero, which PaintFin checks.
    return {{(origin.x - low.x) / range.x, (low.y + range.y - origin.y) / range.y},
            {scale.x / range.x, -scale.y / range.y}};
}

} // namespace Shoalcore
