/*
 * Creates a hybrid from two species. Merge prepares both parents and fills a new species step by
 * step through a shared MergeContext, which holds the parents, the mix and the result. Later steps
 * read what earlier ones wrote: fins are fitted to the merged outline, mouth and gills, and the
 * swim wave uses the merged skull end. Shapes and numbers are blended by the mix's factor, which
 * runs from parent A at 0 to parent B at 1.
 */
#include "engine/species/crossbreeding/Crossbreeding.h"

#include "engine/maths/ShcHelper.h"
#include "engine/species/crossbreeding/MergeSteps.h"

#include <limits>

namespace Shoalcore {
namespace {

using platform::Vector2;

// Must run before the fins are merged, because these depend on whether the hybrid swims like a
// ray.
void MergeRayData(MergeContext& merge) {
    FishData &result = merge.result, &a = merge.a, &b = merge.b;
    const float height = merge.Between(a.bezierSide.dimension().y, b.bezierSide.dimension().y);
    // The top outline describes one half of the body, so its extent is doubled.
    const float width = 2 * merge.Between(a.bezierTop.dimension().y, b.bezierTop.dimension().y);
    // A hybrid is a ray only if it is flat enough and at least one parent is a ray. A blended
    // height of 20 and half width of 35 give 70 > 60, which is flat enough.
    result.useRayStyleAnimation = width > 3 * height && (a.useRayStyleAnimation || b.useRayStyleAnimation);
    if (!result.useRayStyleAnimation) return;
    // With only one ray among the parents there is nothing to blend, so its parameters are taken
    // unchanged.
    if (!a.useRayStyleAnimation || !b.useRayStyleAnimation) {
        result.rayParameters = a.useRayStyleAnimation ? a.rayParameters : b.rayParameters;
        return;
    }
    const RayParameters &ofA = a.rayParameters, &ofB = b.rayParameters;
    result.rayParameters = {merge.Between(ofA.wingFlexibility, ofB.wingFlexibility),
                            merge.Between(ofA.swimStartX, ofB.swimStartX),
                            merge.Between(ofA.wingStartX, ofB.wingStartX),
                            Bezier::GetMerged(ofA.bezierNoWingAnim, ofB.bezierNoWingAnim, merge.mix.meshMergeFactor)};
}

void MergeOutlines(MergeContext& merge) {
    const float factor = merge.mix.meshMergeFactor;
    // Sets the ends of both outlines exactly: the side view's begins and ends at the tail (x = 100), the top view's
    // runs from the tail to the snout (x = 0).
    std::vector<Vector2> side =
        Bezier::GetMerged(merge.a.bezierSide, merge.b.bezierSide, factor, MergeHint::SpecialSideView).points();
    // The front point is the lower end of the outline at the tail and the back point the upper
    // one. PlaceTail relies on this order when it flattens the end of the body.
    side.front().x = side.back().x = 100;
    merge.result.bezierSide.SetPoints(std::move(side));
    std::vector<Vector2> top =
        Bezier::GetMerged(merge.a.bezierTop, merge.b.bezierTop, factor, MergeHint::Precise).points();
    top.front().x = 100;
    top.back().x = 0;
    merge.result.bezierTop.SetPoints(std::move(top));
}

// Returns a parent's cross-section at `position`. `next` is the index of the first section behind it, or their number
// if there is none.
Bezier SectionBefore(const std::vector<FrontBezierData>& sections, size_t next, float position) {
    // In front of the first section and behind the last one the shape stays constant. In between
    // it is interpolated: for sections at 20 and 60, position 30 gives a factor of 0.25.
    if (next == 0 || sections.size() < 2) return sections.front().bezier;
    if (next == sections.size()) return sections.back().bezier;
    const FrontBezierData &before = sections[next - 1], &after = sections[next];
    return Bezier::GetMerged(before.bezier, after.bezier,
                             (position - before.position) / (after.position - before.position));
}

// Walks through both lists, sorted by position, like the merge step of a merge sort. The hybrid
// gets a section wherever a parent has one: 10 and 50 from A and 30 from B give 10, 30 and 50. The
// parent without a section at a position contributes an interpolated one.
void MergeSections(MergeContext& merge) {
    const std::vector<FrontBezierData>&ofA = merge.a.bezierDataFront, &ofB = merge.b.bezierDataFront;
    std::vector<FrontBezierData>& sections = merge.result.bezierDataFront;
    // SectionBefore needs at least one section, so an empty list is handled here: the hybrid takes
    // the other parent's sections.
    if (ofA.empty() || ofB.empty()) {
        sections = ofA.empty() ? ofB : ofA;
        return;
    }
    size_t i = 0, j = 0;
    while (i < ofA.size() || j < ofB.size()) {
        // A list that is used up reports the largest float, so the rest of the other list is
        // taken.
        const float end = std::numeric_limits<float>::max();
        const float nextA = i < ofA.size() ? ofA[i].position : end, nextB = j < ofB.size() ? ofB[j].position : end;
        // Sections at nearly the same position become one, at A's position. Both indices then
        // advance, which avoids two sections almost on top of each other.
        const bool both = ShcHelper::IsClose(nextA, nextB);
        const bool takeA = both || nextA < nextB, takeB = both || !takeA;
        const float position = takeA ? nextA : nextB;
        const Bezier a = takeA ? ofA[i].bezier : SectionBefore(ofA, i, position);
        const Bezier b = takeB ? ofB[j].bezier : SectionBefore(ofB, j, position);
        sections.push_back({Bezier::GetMerged(a, b, merge.mix.meshMergeFactor), position});
        if (takeA) ++i;
        if (takeB) ++j;
    }
}

void MergeNumbers(MergeContext& merge) {
    FishData &result = merge.result, &a = merge.a, &b = merge.b;
    const float factor = merge.mix.meshMergeFactor;
    for (const auto value :
         {&FishData::realSizeInCm, &FishData::swimFrequency, &FishData::neckRaiseAngle, &FishData::skullEndX,
          &FishData::bodyRotateCenterX, &FishData::shoalBehaviour, &FishData::attackBehaviour,
          &FishData::agileBehaviour, &FishData::nibbleBehaviour, &FishData::hideBehaviour, &FishData::roamingBehaviour,
          &FishData::anemoningBehaviour, &FishData::bottomBehaviour, &FishData::seeThrough})
        result.*value = merge.Between(a.*value, b.*value);
    // A flag can't be blended, so one parent decides.
    result.isBackSwimmer = merge.Nearer().isBackSwimmer;
    result.toothBaseColor = platform::Lerp(a.toothBaseColor, b.toothBaseColor, factor);
    result.toothTipColor = platform::Lerp(a.toothTipColor, b.toothTipColor, factor);
    result.spineBoneCount = merge.Between(a.spineBoneCount, b.spineBoneCount);
    result.ecoData = EcoData::GetMerged(a.ecoData, b.ecoData, factor);
    result.bellyData = BellyData::GetMerged(a.bellyData, b.bellyData, factor);
    result.ragdollData = RagdollData::Lerp(a.ragdollData, b.ragdollData, factor);

    // The water types are bit flags. A factor of 0.2 keeps only A's waters and 0.8 only B's, while
    // 0.5 joins both, so the hybrid can live in either parent's water.
    int waters = 0;
    if (double{factor} > 0.33) waters |= static_cast<int>(b.waterType);
    if (double{factor} < 0.66) waters |= static_cast<int>(a.waterType);
    result.waterType = static_cast<WaterType>(waters);
}

// If one parent beats its tail up and down and the other from side to side, takes the wave of the parent that moves its
// tail as the hybrid does.
void MergeSwimWave(MergeContext& merge) {
    FishData &result = merge.result, &a = merge.a, &b = merge.b;
    if (a.useWhaleStyleAnimation() == b.useWhaleStyleAnimation()) {
        result.maxSwimAmplitude = merge.Between(a.maxSwimAmplitude, b.maxSwimAmplitude);
        result.swimWaveLength = merge.Between(a.swimWaveLength, b.swimWaveLength);
        return;
    }
    const FishData& alike = a.useWhaleStyleAnimation() == result.useWhaleStyleAnimation() ? a : b;
    result.maxSwimAmplitude = alike.maxSwimAmplitude;
    // Scales the wave to the part of the body behind the skull. With a skull end of 30 instead of
    // the parent's 20, the length is multiplied by 70 / 80. MergeNumbers must have set skullEndX
    // before.
    result.swimWaveLength = alike.swimWaveLength * (100 - result.skullEndX) / (100 - alike.skullEndX);
}

// If one gill would open into the mouth or the eye, makes all gills only painted. For hammerheads the eye doesn't
// count, since it is on the hammer.
void CloseGillsInTheWay(FishData& result) {
    if (result.useGillTopData || !result.useGillData()) return;
    // If no gill can open, this value stays and the test at the end fails, so nothing changes.
    float gillX = std::numeric_limits<float>::max();
    for (const GillBezier& gill : result.gillData->gillBeziers) {
        if (!gill.canOpen) continue;
        // Only the two ends of the opening are tested, and the foremost one of all gills counts.
        for (const float t : {gill.openerStartT, gill.openerEndT})
            gillX = platform::Min(gillX, gill.bezier.GetBezierPointXAtPosition(t));
    }
    float mouthX = 0;
    // The mouth's points and lines are read only after this refresh.
    result.RefreshCalculatedProperties();
    if (result.useMouthTopData) {
        mouthX = result.mouthTopData->bezierLowerMouthAnimation.maxPosition().x;
    } else {
        const BodyMouthData& mouth = *result.mouthData;
        mouthX = platform::Max(mouth.jawOriginPoint().x, platform::Max(mouth.lineUpperMouthAnimation.pointB.x,
                                                                       mouth.lineLowerMouthAnimation.pointB.x));
    }
    const float eyeX = result.eyeData.center.x + result.eyeData.radius;
    // x grows from the snout to the tail. With the rear end of the mouth at 20, a gill at 20.05 is
    // within the margin of 0.1 and closes all gills.
    if (gillX <= mouthX + 0.1f || (gillX <= eyeX + 0.1f && !result.isHammerhead()))
        for (GillBezier& gill : result.gillData->gillBeziers) gill.canOpen = false;
}

} // namespace

// Converts a relative height on the body at x into a y. With an extent from -10 to 30, the height
// 0.25 gives 0. Fins and extensions use it to keep the height they had on their parent.
float HeightAt(const FishData& species, float x, float relativeHeight) {
    const ShcHelper::Extent extent = ShcHelper::GetMinMaxY(species.bezierSide, x);
    return extent.min + relativeHeight * (extent.max - extent.min);
}

std::shared_ptr<FishData> Merge(FishData& parentA, FishData& parentB, MixData& mixData, std::string name) {
    // Crossing a species with itself ignores the mix and the name.
    if (&parentA == &parentB) return HoldSpecies(parentA);
    parentA.PrepareAfterLoad();
    parentB.PrepareAfterLoad();

    auto result = std::make_shared<FishData>();
    result->Name = std::move(name);
    result->canBePersisted = false;
    result->xBreedId = parentA.xBreedId + parentB.xBreedId + std::to_string(mixData.seed());
    result->fishClass = FishClass::Crossbreed;

    // The order matters. Ray data, numbers, outlines, sections, mouth and gills come before the
    // fins, which read them from the result. The swim wave comes after the numbers.
    MergeContext merge{*result, parentA, parentB, mixData, {}, {}, {}};
    MergeRayData(merge);
    MergeNumbers(merge);
    MergeOutlines(merge);
    MergeSections(merge);
    MergeTeeth(merge);
    MergeMouth(merge);
    MergeGills(merge);
    MergeEye(merge);
    MergeFinsAndExtensions(merge);
    MergeSwimWave(merge);
    result->CalcBodyCircumference();
    MergeTextures(merge);
    // Needs the final mouth, gills and eye, so it comes after their merging and also after the
    // fins, where a hammerhead may still change the jaws and the eye.
    CloseGillsInTheWay(*result);
    result->ValidateAndRepairData();
    return result;
}

} // namespace Shoalcore
