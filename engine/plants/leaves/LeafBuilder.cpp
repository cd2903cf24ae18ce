/*
 * Gives a leaf its random variation and collects its mesh. The constructor draws the variation
 * from the seed and settles which part of the texture the leaf shows; ComputeBaseLeafMeshInfo then
 * passes the builder to the function for the leaf's type, which adds vertices and triangles and
 * ends with Finish. Finish moves the mesh out, so a builder makes one leaf only. How many numbers
 * are drawn depends on the leaf type and on whether there is any variation.
 */
#include "engine/plants/leaves/LeafBuilder.h"

#include "engine/plants/PlantRandom.h"
#include "platform/maths/Noise.h"

#include <utility>

namespace QVPlantEditor {

using namespace platform;

LeafBuilder::LeafBuilder(const LeafDefinition& definition, int seed, float targetLength)
    : definition(definition),
      targetLength(targetLength),
      noisePower(definition.noisePower),
      noiseScale(definition.noiseScale) {
    const bool grass = definition.leafType == LeafType::GrassLike;
    Shoalcore::MyRandom random = PlantRandom(seed);
    for (Vector2& offset : mossOffset_) {
        // One statement per draw fixes the order; as arguments of one function call, the draws
        // could be evaluated in either order.
        offset.x = random.NextFloat();
        offset.y = random.NextFloat();
    }
    const float v = definition.variation;
    // Without variation these draws are skipped altogether, not drawn and ignored, so the numbers
    // below come earlier in the sequence.
    if (std::fabs(v) >= 0.001f) {
        const auto spread = [&] { return Lerp(1 / (v + 1), v + 1, random.NextFloat()); };
        widthScale = spread();
        if (!grass) stemScale = spread();
        noisePower *= spread();
        noiseScale *= spread();
        // The chance of mirroring is half the variation and at most one half: 0.2 for a variation
        // of 0.4.
        mirrored_ = random.NextFloat() < Min(v, 1.0f) * 0.5f;
    }
    noiseOffset.x = random.NextFloat() * 100;
    noiseOffset.y = random.NextFloat() * 100;
    if (grass) {
        const float perCm = Lerp(definition.minTwistAnglePerCm, definition.maxTwistAnglePerCm, random.NextFloat());
        // At 3 degrees per cm, a blade of 20 cm is twisted by 60 degrees.
        twist = perCm * targetLength;
    }
    const auto pick = [&](float count) {
        return static_cast<float>(random.Next(0, Max(ToInt(static_cast<double>(count)), 0)));
    };
    const float column = pick(definition.uvVariantCount.x);
    const float row = pick(definition.uvVariantCount.y);
    PlacePictures({column, row});
}

void LeafBuilder::PlacePictures(Vector2 variant) {
    for (int i = 0; i < 2; ++i) {
        const Rect& rect = i == 0 ? definition.uvRect : definition.uvRect2;
        Picture& picture = pictures_[i];
        // The variant shifts the whole picture: column 2 with an x offset of 0.25 moves it by 0.5.
        picture.Min = definition.uvVariantOffset * variant + rect.Min();
        picture.Max = picture.Min + rect.Size();
        // Swapping the limits makes the range in TransformUv negative, so the picture runs
        // backwards there without a case of its own. Max must be computed before.
        if (definition.flipX) std::swap(picture.Min.x, picture.Max.x);
        if (definition.flipY) std::swap(picture.Min.y, picture.Max.y);
    }
}

// src.x runs along the leaf and src.y across it, with 0 in the middle. With rotationCW the leaf's
// length runs along the picture's y axis, from Max to Min.
Vector4 LeafBuilder::TransformUv(Vector2 src, int side, Vector3 vertex) const {
    const Picture& picture = pictures_[side - 1];
    const Vector2 range = picture.Max - picture.Min, moss = mossOffset_[side == 2 ? 0 : 1];
    const float across = src.y + 0.5f;
    const Vector2 at = definition.rotationCW
                           ? Vector2(picture.Min.x + across * range.x, picture.Max.y - range.y * src.x)
                           : Vector2(picture.Min.x + range.x * src.x, picture.Min.y + across * range.y);
    // A twisted blade has part of its width along y; z alone wouldn't change across a blade that
    // is turned by 90 degrees.
    const float sideways = definition.leafType == LeafType::GrassLike ? (vertex.y + vertex.z) * 0.85f : vertex.z;
    return {at.x, at.y, moss.x + vertex.x / targetLength * 20, moss.y + sideways / targetLength * 20};
}

float LeafBuilder::Noise(float x, float y) const {
    return Perlin(noiseOffset.x + noiseScale * x, noiseOffset.y + noiseScale * y) - 0.5f;
}

// Keeps uv and isStem in step with vertices. Builders that need `edges` add to it themselves, once
// per vertex.
int LeafBuilder::Add(Vector3 vertex, Vector4 uv, bool isStem) {
    leaf.vertices.push_back(vertex);
    leaf.uv.push_back(uv);
    leaf.isStem.push_back(isStem);
    return static_cast<int>(leaf.vertices.size()) - 1;
}

void LeafBuilder::AddTriangle(int a, int b, int c) {
    if (turned) std::swap(b, c);
    leaf.triangles.insert(leaf.triangles.end(), {a, b, c});
}

// Expects the corners in order around the quad, which is split from a to c.
void LeafBuilder::AddQuad(int a, int b, int c, int d) {
    AddTriangle(a, b, c);
    AddTriangle(a, c, d);
}

LeafMeshInformation LeafBuilder::Finish() {
    // Copied only now, because BuildGrassBlade may still have reduced it.
    leaf.widthScale = widthScale;
    if (mirrored_) {
        for (Vector3& vertex : leaf.vertices) vertex.z = -vertex.z;
        // Mirroring turns every triangle inside out; swapping two corners makes it face outwards
        // again.
        for (size_t i = 0; i < leaf.triangles.size(); i += 3) std::swap(leaf.triangles[i + 1], leaf.triangles[i + 2]);
    }
    return std::move(leaf);
}

LeafMeshInformation ComputeBaseLeafMeshInfo(const LeafDefinition* leafDefinition, int seed, float targetLength,
                                            bool attachedToStem, float rootLength) {
    // Without a definition the result is an empty mesh.
    if (!leafDefinition) return {};
    LeafBuilder builder(*leafDefinition, seed, targetLength);
    return leafDefinition->leafType == LeafType::LeafWithStem ? BuildLeafWithStem(builder, attachedToStem, rootLength)
                                                              : BuildGrassBlade(builder, attachedToStem, rootLength);
}

} // namespace QVPlantEditor
