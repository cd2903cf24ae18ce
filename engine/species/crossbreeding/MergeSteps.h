#pragma once

#include <vector>

#include "engine/species/FishData.h"
#include "engine/species/crossbreeding/MixData.h"

// The steps that create a hybrid.
namespace Shoalcore {

// The data that the steps of crossbreeding share.
struct MergeContext {
    FishData& result;
    FishData& a;
    FishData& b;
    MixData& mix;

    // The parent from which a fin or extension comes, and the textures that the part has there.
    struct PartOrigin {
        FishData* parent = nullptr;
        const std::vector<TextureData>* textures = nullptr;
    };
    // In the order of the hybrid's own lists of fins and extensions.
    std::vector<PartOrigin> finOrigins, pectoralFinOrigins, extensionOrigins;

    float Between(float ofA, float ofB) const { return platform::Lerp(ofA, ofB, mix.meshMergeFactor); }
    int Between(int ofA, int ofB) const {
        return platform::RoundToInt(Between(static_cast<float>(ofA), static_cast<float>(ofB)));
    }
    // Returns the parent that the hybrid resembles more; `a` if it resembles both equally.
    FishData& Nearer() const { return mix.meshMergeFactor > 0.5f ? b : a; }
};

void MergeTeeth(MergeContext& merge);
void MergeMouth(MergeContext& merge);
void MergeGills(MergeContext& merge);
void MergeEye(MergeContext& merge);
void MergeFinsAndExtensions(MergeContext& merge);
void MergeTextures(MergeContext& merge);

// Returns the y that corresponds to a relative height at `x`: 0 is the back, 1 the belly.
float HeightAt(const FishData& species, float x, float relativeHeight);
template <class Change>
Bezier Changed(const Bezier& curve, const Change& change) {
    std::vector<platform::Vector2> points = curve.points();
    for (platform::Vector2& point : points) point = change(point);
    return Bezier(std::move(points));
}

} // namespace Shoalcore
