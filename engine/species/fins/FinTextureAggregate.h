#pragma once

#include "engine/contract/animals/CreatureEnums.h"
#include "engine/maths/TextureMesh.h"
#include "platform/content/Fields.h"

namespace Shoalcore {

class FishData;
struct FinData;
struct StencilTexAndFillAggregate;

// Stripes along the rays, as wide at the tip as at the root or filling the fin, or notches between the rays' tips, as
// deep everywhere or shallower towards the rear.
PLATFORM_ENUM(FinTextureAggregateType, int32_t, FinSpine, FinSpineCompleteFill, CutOutUpper = 10,
              CutOutUpperDescending = 20)

// Lets a marking follow the rays of a fin. It lies in the fin's own plane: the origin is its outline's least x and
// greatest y.
struct FinTextureAggregate {
    FinTextureAggregateType type = FinTextureAggregateType::FinSpine;
    float startPercent = 0, endPercent = 1; // the part of the fin's root, 0 to 1
    int spineCount = 1;
    float offsetPercent = 0; // gap between two stripes, as a share of their width
    float cutoutRadius = 1;  // depth of the notches

    const FinData* finData = nullptr; // whose rays it follows

    // Also gives the marking the corners of the fin.
    void AssignFinData(const FinData& newFinData, StencilTexAndFillAggregate& stfa);
    TextureMesh GetMesh(const FishData& fishData, const StencilTexAndFillAggregate& stfa,
                        FishTextureType texType) const;
    static void Describe(platform::Fields<FinTextureAggregate>& f);
};

} // namespace Shoalcore
