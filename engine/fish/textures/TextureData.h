#pragma once

#include <map>
#include <vector>

#include "engine/fish/textures/StencilTexAndFill.h"

namespace Shoalcore {

// The fills that all definitions share, by their places behind the definitions' own.
enum BaseFill : int {
    baseFillIdxWhite = 10000,
    baseFillIdxBlack,
    baseFillIdxNullBump, // flat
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

// What is painted onto a part of the body: one fill over all of it for each kind of texture, then the markings.
struct TextureDataSimple {
    TextureDataType type = TextureDataType::Undefined;
    std::vector<StencilTexAndFillAggregate> spriteAggregate;
    int baseFillIdx = baseFillIdxWhite, baseAlphaFillIdx = baseFillIdxWhite, baseBumpFillIdx = baseFillIdxNullBump,
        baseReflectionFillIdx = baseFillIdxBlack;

    // How many markings each kind has; prepared.
    int colorSpritesCount = 0, alphaSpritesCount = 0, bumpSpritesCount = 0, reflectionSpritesCount = 0;

    int& SpriteCount(FishTextureType texType);
    int GetBaseFillIdx(FishTextureType texType) const;
    // In the order in which they are drawn.
    std::vector<const StencilTexAndFillAggregate*>
    GetSortedStencilTexAndFillAggregateForType(FishTextureType texType) const;

    void RepairCounts();
    void RepairSortIndicesAfterMerge(); // also gives those a place that have none yet
    void ValidateAndRepairData();

    static void Describe(platform::Fields<TextureDataSimple>& f);
};

struct TextureData : TextureDataSimple {
    std::vector<TextureDataSimple> auxilliaryData; // variants with the same markings in the same order

    void SetType(TextureDataType newType); // of the variants too
    bool hasAuxilliaryData() const { return !auxilliaryData.empty(); }
    void ValidateAndRepairData();
    // What one creature looks like: markings are hidden or go some of the way towards a variant, by one value for each
    // tag. Without variants.
    TextureData GetRandomPhenotype(const std::map<TextureTag, float>& randomByTag, int hidingSeed) const;

    static void Describe(platform::Fields<TextureData>& f);
};

} // namespace Shoalcore
