#pragma once

#include "engine/contract/animals/CreatureEnums.h"
#include "engine/maths/TextureMesh.h"
#include "platform/content/Fields.h"

namespace Shoalcore {

class FishData;
struct FinData;
struct StencilTexAndFillAggregate;

// FinSpine: stripes along the rays, equally wide everywhere. FinSpineCompleteFill: stripes that widen towards the tips,
// to fill the fin. CutOutUpper: notches between the rays' tips. CutOutUpperDescending: notches that get shallower from
// ray to ray.
PLATFORM_ENUM(FinTextureAggregateType, int32_t, FinSpine, FinSpineCompleteFill, CutOutUpper = 10,
              CutOutUpperDescending = 20)

// Lets a marking follow the rays of a fin. The marking's coordinates are relative to the smallest x and the greatest y
// of the fin's outline.
struct FinTextureAggregate {
    FinTextureAggregateType type = FinTextureAggregateType::FinSpine;
    float startPercent = 0, endPercent = 1; // range on the fin's root, 0 to 1
    int spineCount = 1;
    // Gap between two stripes, as a share of their width; -1: each stripe is as wide as the whole range from
    // startPercent to endPercent.
    float offsetPercent = 0;
    float cutoutRadius = 1; // depth of the notches, as a share of half their width

    const FinData* finData = nullptr; // the fin whose rays it follows

    // Sets finData and moves the marking's corners to those of the fin's bounding box.
    void AssignFinData(const FinData& newFinData, StencilTexAndFillAggregate& stfa);
    TextureMesh GetMesh(const FishData& fishData, const StencilTexAndFillAggregate& stfa,
                        FishTextureType texType) const;
    static void Describe(platform::Fields<FinTextureAggregate>& f);
};

} // namespace Shoalcore
