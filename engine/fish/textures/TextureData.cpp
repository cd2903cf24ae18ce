/*
 * Keeps the markings and base fills of a creature's textures in order and derives the look of a
 * single creature from them. Each type of texture has its own count, base fill and drawing order.
 * ValidateAndRepairData brings these into a consistent state, on which adding a marking at the
 * next free index relies. GetRandomPhenotype then works on a copy, in which it hides markings or
 * blends them with those of a variant at the same place in the list.
 */
#include "engine/fish/textures/TextureData.h"

#include "engine/maths/SeededRandom.h"

#include <algorithm>
#include <array>
#include <limits>

namespace Shoalcore {
namespace {

constexpr std::array<FishTextureType, 4> textureTypes{FishTextureType::Color, FishTextureType::ColorAlpha,
                                                      FishTextureType::Bump, FishTextureType::Reflection};

} // namespace

// Returns a reference, so that whoever adds a marking can raise the count.
int& TextureDataSimple::SpriteCount(FishTextureType texType) {
    switch (texType) {
    case FishTextureType::Bump: return bumpSpritesCount;
    case FishTextureType::Reflection: return reflectionSpritesCount;
    case FishTextureType::ColorAlpha: return alphaSpritesCount;
    default: return colorSpritesCount;
    }
}

int TextureDataSimple::GetBaseFillIdx(FishTextureType texType) const {
    switch (texType) {
    case FishTextureType::Bump: return baseBumpFillIdx;
    case FishTextureType::Reflection: return baseReflectionFillIdx;
    case FishTextureType::ColorAlpha: return baseAlphaFillIdx;
    default: return baseFillIdx;
    }
}

// The pointers lead into `spriteAggregate` and become invalid when that list is resized.
std::vector<const StencilTexAndFillAggregate*>
TextureDataSimple::GetSortedStencilTexAndFillAggregateForType(FishTextureType texType) const {
    std::vector<const StencilTexAndFillAggregate*> sorted;
    for (const StencilTexAndFillAggregate& marking : spriteAggregate)
        if (marking.GetStencilAndFill(texType)) sorted.push_back(&marking);
    // Markings with equal indices keep their order in the list. An index of -1 comes first here,
    // unlike in RepairSortIndicesAfterMerge.
    std::stable_sort(sorted.begin(), sorted.end(), [texType](const auto* a, const auto* b) {
        return a->GetStencilAndFill(texType)->sortIdx < b->GetStencilAndFill(texType)->sortIdx;
    });
    return sorted;
}

void TextureDataSimple::RepairCounts() {
    for (const FishTextureType type : textureTypes)
        SpriteCount(type) =
            static_cast<int>(std::count_if(spriteAggregate.begin(), spriteAggregate.end(), [type](const auto& marking) {
                return marking.GetStencilAndFill(type).has_value();
            }));
}

// Renumbers the drawings of each type from 0 without gaps. Indices 2, -1, 2, 0 become 1, 3, 2, 0:
// equal ones keep their order in the list, and unknown ones go last, which means on top.
void TextureDataSimple::RepairSortIndicesAfterMerge() {
    for (const FishTextureType type : textureTypes) {
        std::vector<StencilTexAndFill*> drawn;
        for (StencilTexAndFillAggregate& marking : spriteAggregate)
            if (std::optional<StencilTexAndFill>& one = marking.GetStencilAndFill(type)) drawn.push_back(&*one);
        std::stable_sort(drawn.begin(), drawn.end(), [](const StencilTexAndFill* a, const StencilTexAndFill* b) {
            const auto place = [](int sortIdx) { return sortIdx < 0 ? std::numeric_limits<int>::max() : sortIdx; };
            return place(a->sortIdx) < place(b->sortIdx);
        });
        for (size_t i = 0; i < drawn.size(); ++i) drawn[i]->sortIdx = static_cast<int>(i);
    }
}

void TextureDataSimple::ValidateAndRepairData() {
    // Replaces just negative indices; whether a fill with a higher index exists isn't checked.
    const auto repair = [](int& fill, int usual) {
        if (fill < 0) fill = usual;
    };
    repair(baseFillIdx, baseFillIdxBlack);
    repair(baseAlphaFillIdx, baseFillIdxWhite);
    repair(baseBumpFillIdx, baseFillIdxNullBump);
    repair(baseReflectionFillIdx, baseFillIdxBlack);
    // Afterwards the indices of a type are 0 to count - 1, so the count is the next free index.
    RepairCounts();
    RepairSortIndicesAfterMerge();
}

void TextureData::SetType(TextureDataType newType) {
    type = newType;
    for (TextureDataSimple& variant : auxilliaryData) variant.type = newType;
}

void TextureData::ValidateAndRepairData() {
    TextureDataSimple::ValidateAndRepairData();
    for (TextureDataSimple& variant : auxilliaryData) variant.ValidateAndRepairData();
}

// The same seed and the same numbers by tag give the same result. Markings with the same tag share
// a number and so change together.
TextureData TextureData::GetRandomPhenotype(const std::map<TextureTag, float>& randomByTag, int hidingSeed) const {
    SeededRandom random(hidingSeed);
    TextureData phenotype;
    // Copies the base part alone, so the result has no variants.
    static_cast<TextureDataSimple&>(phenotype) = *this;
    for (size_t i = 0; i < phenotype.spriteAggregate.size(); ++i) {
        StencilTexAndFillAggregate& marking = phenotype.spriteAggregate[i];
        // Draws a number for each marking before anything else is decided, so the tags don't
        // affect which markings are hidden. A probability of 0.25 hides it for draws up to 250.
        if (marking.hideProbabilty >= static_cast<float>(random.Next(0, 1001)) / 1000) {
            // Emptied rather than removed, as the index `i` must keep matching the lists of the
            // variants.
            marking.fillBezier = {};
            marking.finTextureAggregate.reset();
            marking.points = {};
            continue;
        }
        const auto drawn = randomByTag.find(marking.tag);
        if (auxilliaryData.empty() || drawn == randomByTag.end()) continue;
        // The range from 0 to 1 is split evenly among the variants, and within its part each
        // blends from the base to its full weight. With 3 variants, 0.5 gives 1.5, which is
        // variant 1 at weight 0.5.
        const float way = drawn->second * static_cast<float>(auxilliaryData.size());
        // The small offset makes 1 end at the last variant with weight 1 instead of past the list;
        // the maximum catches the -1 that 0 would give.
        const int variant = platform::Max(0, platform::FloorToInt(way - 0.0001f));
        const std::vector<StencilTexAndFillAggregate>& others =
            auxilliaryData[static_cast<size_t>(variant)].spriteAggregate;
        // A variant may have fewer markings; the rest stay as in the base.
        if (i < others.size()) marking.ApplyPhenotypeChanges(others[i], way - static_cast<float>(variant));
    }
    return phenotype;
}

// The counts aren't listed, as RepairCounts can derive them from the markings.
void TextureDataSimple::Describe(platform::Fields<TextureDataSimple>& f) {
    using T = TextureDataSimple;
    f("type", &T::type);
    f("spriteAggregate", &T::spriteAggregate);
    f("baseFillIdx", &T::baseFillIdx);
    f("baseAlphaFillIdx", &T::baseAlphaFillIdx);
    f("baseBumpFillIdx", &T::baseBumpFillIdx);
    f("baseReflectionFillIdx", &T::baseReflectionFillIdx);
}

void TextureData::Describe(platform::Fields<TextureData>& f) {
    f.Base<TextureDataSimple>();
    f("auxilliaryData", &TextureData::auxilliaryData);
}

} // namespace Shoalcore
