/*
 * Gives the hybrid its colours, markings and part textures. One parent, `back_`, provides the base
 * colours, and `other_` adds the groups of markings chosen in MixData. The copied textures get
 * their fill indices through the shared `fills_`, which collects the fills in use; Run appends
 * these to the result at the end, after the last texture has been copied. The new body with its
 * gills, fins and extensions must exist before, and so must the lists of part origins.
 */
#include "engine/fish/textures/TexFillBuilder.h"
#include "engine/species/crossbreeding/MergeSteps.h"
#include "engine/species/crossbreeding/TexDeformGrid.h"

// Each group of markings (TextureTag) comes from one parent; only the group Patt can come from both. The markings are
// moved to the corresponding places on the new body.
namespace Shoalcore {
namespace {

constexpr float maxPieceLength = 15; // curves are split into pieces of at most this length before they are deformed

// Meant for a single Run: it appends to the fills and extension textures of the result, so a
// second one would add them again.
class TextureMerge {
public:
    explicit TextureMerge(MergeContext& merge)
        : merge_(merge),
          backIsOfA_(merge.mix.stafUseOfA.at(TextureTag::Back)),
          back_(backIsOfA_ ? merge.a : merge.b),
          other_(backIsOfA_ ? merge.b : merge.a) {}

    void Run();

private:
    // Replaces the base fills of `other_` (see FishData::numBaseFillPatterns), each by the most similar base fill of
    // `back_` that isn't taken yet.
    void MapBaseFills();
    // Indices from baseFillIdxWhite on don't refer to a parent's list and are passed through.
    // Smaller ones are positions in the list of `parent` and mean nothing without it.
    int FillIdx(const FishData& parent, int idx) {
        return idx >= baseFillIdxWhite ? idx : fills_.AddAndGetIdx(parent, idx);
    }
    void SetBaseFills(TextureDataSimple& data, const FishData& parent, const TextureDataSimple& source);
    void SetFills(StencilTexAndFillAggregate& marking, const FishData& parent, int sortOffset);

    TextureData MergeSide();
    void CopyGroup(TextureTag tag, const FishData& parent, const TexDeformGrid& grid, int sortOffset,
                   std::vector<StencilTexAndFillAggregate>& markings);
    int SortOffset(TextureTag tag, bool ofA) const;
    TextureData Copy(const FishData& parent, const TextureData* source);
    void MergeParts();

    MergeContext& merge_;
    const bool backIsOfA_; // whether parent A provides the markings of the back and the base colours
    // Must stay below backIsOfA_: members are initialized in the order of their declaration, and
    // that flag decides which parent each reference is bound to.
    FishData &back_, &other_;
    TexFillBuilder fills_;
};

void TextureMerge::Run() {
    FishData &result = merge_.result, &a = merge_.a, &b = merge_.b;
    result.scaleTexture1 = ScaleTexture::Lerp(a.scaleTexture1, b.scaleTexture1, merge_.mix.meshMergeFactor);
    result.scaleTexture2 = ScaleTexture::Lerp(a.scaleTexture2, b.scaleTexture2, merge_.mix.meshMergeFactor);
    result.noiseTextureData = back_.noiseTextureData;
    result.scaleTextureData = back_.scaleTextureData;
    const FishData& nearer = merge_.mix.meshMergeFactor < 0.5f ? a : b;
    for (const auto layer : {&FishData::autoEyeTextureData, &FishData::autoPectoralFinTextureData,
                             &FishData::autoLowerLipTextureData, &FishData::autoUpperLipTextureData})
        result.*layer = nearer.*layer;
    // MapBaseFills pairs the base fills one to one, so there can't be more pairs than the smaller
    // of both numbers.
    result.numBaseFillPatterns = platform::Min(a.numBaseFillPatterns, b.numBaseFillPatterns);

    // Comes before the first use of FillIdx, so that the replacements are known when the textures
    // ask for their fills.
    MapBaseFills();
    result.textureData = MergeSide();
    result.innerMouthTextureData = Copy(back_, &back_.innerMouthTextureData);
    result.eyeData.textureData = Copy(back_, &back_.eyeData.textureData);
    // Depends on the hybrid's gills, not the parents'. `back_` is preferred if it has gills
    // itself. If the chosen parent has none, Copy gets null and uses the base fills of that
    // parent's body.
    if (result.useGillData()) {
        const FishData& parent = back_.useGillData() ? back_ : other_;
        result.innerGillTextureData = Copy(parent, parent.useGillData() ? &parent.innerGillTextureData : nullptr);
    } else {
        result.innerGillTextureData = {};
    }
    MergeParts();
    // Has to stay last, because each copied texture can still add fills.
    for (const TexFill* fill : fills_.ToArray()) result.fillPatterns.push_back(*fill);
}

void TextureMerge::MapBaseFills() {
    std::vector<int> candidates;
    for (int i = 0; i < back_.numBaseFillPatterns && i < back_.fillPatternCount(); ++i) candidates.push_back(i);
    // Stops when the candidates run out; further base fills of `other_` aren't replaced.
    for (int i = 0; i < other_.numBaseFillPatterns && i < other_.fillPatternCount() && !candidates.empty(); ++i) {
        auto best = candidates.begin();
        // Starts below 0 so that a candidate with a rating of 0 can still be chosen.
        float bestRating = -1;
        for (auto candidate = candidates.begin(); candidate != candidates.end(); ++candidate) {
            const float rating =
                TexFill::GetEqualColorRating(*other_.GetFillPattern(i), *back_.GetFillPattern(*candidate));
            // On a tie the earlier candidate wins: of the ratings 0.4, 0.9 and 0.9, the second is
            // taken.
            if (rating <= bestRating) continue;
            best = candidate;
            bestRating = rating;
        }
        fills_.SetOverride(other_, i, back_, *best);
        // Only after SetOverride, since erasing makes `best` invalid. It also keeps a fill from
        // being given out twice.
        candidates.erase(best);
    }
}

void TextureMerge::SetBaseFills(TextureDataSimple& data, const FishData& parent, const TextureDataSimple& source) {
    data.baseFillIdx = FillIdx(parent, source.baseFillIdx);
    data.baseBumpFillIdx = FillIdx(parent, source.baseBumpFillIdx);
    data.baseReflectionFillIdx = FillIdx(parent, source.baseReflectionFillIdx);
    data.baseAlphaFillIdx = FillIdx(parent, source.baseAlphaFillIdx);
}

// May be applied only once to a marking: afterwards its indices belong to the hybrid's fills and
// no longer to `parent`. Of the four layers, those that the marking doesn't have are skipped.
void TextureMerge::SetFills(StencilTexAndFillAggregate& marking, const FishData& parent, int sortOffset) {
    for (std::optional<StencilTexAndFill>* drawn :
         {&marking.colorSTAF, &marking.bumpSTAF, &marking.reflectionSTAF, &marking.alphaSTAF}) {
        if (!*drawn) continue;
        (*drawn)->fillDataIdx = FillIdx(parent, (*drawn)->fillDataIdx);
        (*drawn)->sortIdx += sortOffset;
    }
}

TextureData TextureMerge::MergeSide() {
    const TexDeformGrid ofA(merge_.a, merge_.result), ofB(merge_.b, merge_.result);
    TextureData data;
    const TextureData& ground = back_.textureData;
    data.baseFillIdx = FillIdx(back_, ground.baseFillIdx);
    // Markings of `other_` in its own ground colour are meant to take on the ground colour of the
    // hybrid.
    fills_.SetOverride(other_, other_.textureData.baseFillIdx, back_, ground.baseFillIdx);
    SetBaseFills(data, back_, ground);

    for (const TextureTag tag : {TextureTag::Back, TextureTag::Patt, TextureTag::Refin, TextureTag::Nose,
                                 TextureTag::Head, TextureTag::SdLn, TextureTag::TailC, TextureTag::Mouth}) {
        // Both parents can contribute to the same group; the markings of A are then added before
        // those of B.
        if (merge_.mix.stafUseOfA.at(tag)) CopyGroup(tag, merge_.a, ofA, SortOffset(tag, true), data.spriteAggregate);
        if (merge_.mix.stafUseOfB.at(tag)) CopyGroup(tag, merge_.b, ofB, SortOffset(tag, false), data.spriteAggregate);
    }
    // The repairs need the complete list, so they follow the last group.
    data.RepairCounts();
    data.RepairSortIndicesAfterMerge();
    return data;
}

void TextureMerge::CopyGroup(TextureTag tag, const FishData& parent, const TexDeformGrid& grid, int sortOffset,
                             std::vector<StencilTexAndFillAggregate>& markings) {
    const bool someOnly = tag == TextureTag::Patt && !merge_.mix.useLimitedVariants();
    for (const StencilTexAndFillAggregate& source : parent.textureData.spriteAggregate) {
        if (source.tag != tag) continue;
        // The random number is drawn only for markings of the group Patt, and those with a draw
        // above 0.66 are dropped.
        if (someOnly && merge_.mix.RandomFloat() > 0.66f) continue;
        StencilTexAndFillAggregate marking = source;
        // Must happen before the deformation, which moves points: a long piece with few points
        // couldn't follow the bends of the new body. A piece of length 40 becomes at least three.
        if (marking.useBezier()) marking.fillBezier.Refine(maxPieceLength);
        SetFills(marking, parent, sortOffset);
        // A marking that has folded over is left out.
        if (!marking.ApplyPointDeformation(grid)) continue;
        // The points were moved one by one, so the curve is smoothed afterwards.
        if (marking.useBezier()) marking.fillBezier.MakeSmooth();
        markings.push_back(std::move(marking));
    }
}

// Returns a number to add to the sort indices of a group, which decide what covers what.
int TextureMerge::SortOffset(TextureTag tag, bool ofA) const {
    // Without limited variants the parents' own sort indices are kept, and both sets of markings
    // can interleave.
    if (!merge_.mix.useLimitedVariants()) return 0;
    switch (tag) {
    case TextureTag::Patt:
    // Separates the two parents by 1000. Normally A gets 1000 and B 2000; with
    // swapParentsForPattern it is the other way round.
    case TextureTag::Mouth: return ofA != merge_.mix.swapParentsForPattern ? 1000 : 2000;
    case TextureTag::Refin:
    case TextureTag::Nose:
    case TextureTag::SdLn:
    case TextureTag::TailC: return 2000;
    // Lies between the groups without an offset, such as Back, and the lower of the two pattern
    // offsets.
    case TextureTag::Head: return 500;
    default: return 0;
    }
}

// Returns a copy of `source` that uses the hybrid's fills. If `source` is null, the copy only has the base fills of the
// parent's body.
TextureData TextureMerge::Copy(const FishData& parent, const TextureData* source) {
    TextureData data;
    SetBaseFills(data, parent, source ? *source : parent.textureData);
    if (!source) return data;
    data.SetType(source->type);
    for (const StencilTexAndFillAggregate& marking : source->spriteAggregate) {
        if (marking.tag == TextureTag::VOLAT) continue;
        // The fills are changed in the new copy, to which emplace_back returns a reference; the
        // parent's marking stays as it is. Unlike in CopyGroup, the points aren't deformed.
        SetFills(data.spriteAggregate.emplace_back(marking), parent, 0);
    }
    data.RepairCounts();
    data.RepairSortIndicesAfterMerge();
    return data;
}

void TextureMerge::MergeParts() {
    FishData& result = merge_.result;
    for (size_t i = 0; i < result.extensionData.size(); ++i) {
        BodyExtensionData& extension = result.extensionData[i];
        // The origins are matched by index, so their list must have the same order as the hybrid's
        // extensions and be at least as long. The same holds for the fins below.
        const MergeContext::PartOrigin& origin = merge_.extensionOrigins[i];
        // Such an extension gets no texture of its own and isn't validated here.
        if (extension.usesSideTextureData()) continue;
        // Takes over at most two textures, and adds them to those that the extension already has.
        for (size_t k = 0; k < origin.textures->size() && k < 2; ++k)
            extension.textureData.push_back(Copy(*origin.parent, &(*origin.textures)[k]));
        extension.ValidateAndRepairData(result);
    }
    const auto mergeFins = [&](std::vector<FinData>& fins, const std::vector<MergeContext::PartOrigin>& origins) {
        for (size_t i = 0; i < fins.size(); ++i) {
            // Without textures at the origin, the fin keeps what it has and isn't prepared again.
            if (origins[i].textures->empty()) continue;
            fins[i].textureData = {Copy(*origins[i].parent, &origins[i].textures->front())};
            fins[i].PrepareAfterLoad();
        }
    };
    mergeFins(result.finData, merge_.finOrigins);
    mergeFins(result.pectoralFinData, merge_.pectoralFinOrigins);
    // Comes after the loops, so that the parts are collected with their final textures.
    result.CollectParts();
}

} // namespace

void MergeTextures(MergeContext& merge) { TextureMerge(merge).Run(); }

} // namespace Shoalcore
