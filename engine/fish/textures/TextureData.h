#pragma once

#include <map>
#include <vector>

#include "engine/fish/textures/StencilTexAndFill.h"

namespace Shoalcore {

// Indices of the fills that all species share. Those of a species' own fills are lower.
enum BaseFill : int {
    baseFillIdxWhite = 10000,
    baseFillIdxBlack,
    baseFillIdxNullBump, // a flat surface
    baseFillIdxGrey10,
    baseFillIdxGrey20,
    baseFillIdxGrey30,
    baseFillIdxGrey40,
    baseFillIdxGrey50,
    baseFillIdxGrey60,
    baseFillIdxGrey70,
    baseFillIdxGrey80,
    baseFillIdxGrey90,
};

// The painting of a part of the body: for each type of texture a fill for the whole part, then the markings.
struct TextureDataSimple {
    TextureDataType type = TextureDataType::Undefined;
    std::vector<StencilTexAndFillAggregate> spriteAggregate;
    int baseFillIdx = baseFillIdxWhite, baseAlphaFillIdx = baseFillIdxWhite, baseBumpFillIdx = baseFillIdxNullBump,
        baseReflectionFillIdx = baseFillIdxBlack;

    // Number of markings in spriteAggregate for each type of texture. RepairCounts counts them again: call it after
    // changing spriteAggregate.
    int colorSpritesCount = 0, alphaSpritesCount = 0, bumpSpritesCount = 0, reflectionSpritesCount = 0;

    int& SpriteCount(FishTextureType texType);
    int GetBaseFillIdx(FishTextureType texType) const;
    std::vector<const StencilTexAndFillAggregate*>
    GetSortedStencilTexAndFillAggregateForType(FishTextureType texType) const;

    void RepairCounts();
    void RepairSortIndicesAfterMerge(); // also numbers markings that have no place in the order yet
    void ValidateAndRepairData();

    static void Describe(platform::Fields<TextureDataSimple>& f);
};

struct TextureData : TextureDataSimple {
    std::vector<TextureDataSimple> auxilliaryData; // variants with the same markings in the same order

    void SetType(TextureDataType newType); // also that of the variants
    bool hasAuxilliaryData() const { return !auxilliaryData.empty(); }
    void ValidateAndRepairData();
    // Returns the look of one creature: hides some markings, and blends others with those of a variant. `randomByTag`
    // has one random value from 0 to 1 for each tag. The result has no variants.
    TextureData GetRandomPhenotype(const std::map<TextureTag, float>& randomByTag, int hidingSeed) const;

    static void Describe(platform::Fields<TextureData>& f);
};

} // namespace Shoalcore
