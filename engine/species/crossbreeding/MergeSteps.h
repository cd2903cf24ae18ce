#pragma once

#include <vector>

#include "engine/species/FishData.h"
#include "engine/species/crossbreeding/MixData.h"

// The steps by which a crossbreed is put together, in their order.
namespace Shoalcore {

// What all steps of a crossbreeding work on.
struct MergeContext {
    FishData& result;
    FishData& a;
    FishData& b;
    MixData& mix;

    // Who gave a fin or an extension; their textures are crossed last. In the order of the result's lists.
    struct PartOrigin {
        FishData* parent = nullptr;
        const std::vector<TextureData>* textures = nullptr;
    };
    std::vector<PartOrigin> finOrigins, pectoralFinOrigins, extensionOrigins;

    float Between(float ofA, float ofB) const { return platform::Lerp(ofA, ofB, mix.meshMergeFactor); }
    int Between(int ofA, int ofB) const {
        return platform::RoundToInt(Between(static_cast<float>(ofA), static_cast<float>(ofB)));
    }
    // The parent whose shape the result is nearer to; at half way the first.
    FishData& Nearer() const { return mix.meshMergeFactor > 0.5f ? b : a; }
};

void MergeTeeth(MergeContext& merge);
void MergeMouth(MergeContext& merge);
void MergeGills(MergeContext& merge);
void MergeEye(MergeContext& merge);
void MergeFinsAndExtensions(MergeContext& merge);
void MergeTextures(MergeContext& merge);

// Where a share of the body's height lies at an x: 0 at the back, 1 at the belly.
float HeightAt(const FishData& species, float x, float relativeHeight);
// The curve with each of its points changed.
template <class Change>
Bezier Changed(const Bezier& curve, const Change& change) {
    std::vector<platform::Vector2> points = curve.points();
    for (platform::Vector2& point : points) point = change(point);
    return Bezier(std::move(points));
}

} // namespace Shoalcore
