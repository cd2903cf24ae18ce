/*
 * Tells the content system which fields the plant records have: each gets a name, a pointer to its
 * member and, for some, a range. The records form a tree, as a plant refers to stems and a stem to
 * leaves, through links that can be null. The Describe methods work on member pointers rather than
 * on an object, so a range there concerns one field by itself. IsWhole looks at an actual plant
 * instead, and follows the links down to the leaves.
 */
#include "engine/plants/LeafDefinition.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantTextures.h"
#include "engine/plants/StemDefinition.h"
#include "platform/content/Fields.h"

#include <algorithm>

namespace QVPlantEditor {

using platform::Fields;

// A range belongs to the field whose call it is chained to: `seeThrough` is kept from 0 to 1,
// while `noiseScale` before it has no range. The names are plain strings, so renaming a member
// doesn't change the name given here.
void LeafDefinition::Describe(Fields<LeafDefinition>& f) {
    using D = LeafDefinition;
    f("leafType", &D::leafType);
    f("pointsUvUp", &D::pointsUvUp);
    f("pointsUvDown", &D::pointsUvDown);
    f("pointsMeshUp", &D::pointsMeshUp);
    f("pointsMeshDown", &D::pointsMeshDown);
    f("uvRect", &D::uvRect);
    f("uvVariantOffset", &D::uvVariantOffset);
    f("uvVariantCount", &D::uvVariantCount);
    f("uvRect2", &D::uvRect2);
    f("flipX", &D::flipX);
    f("flipY", &D::flipY);
    f("rotationCW", &D::rotationCW);
    f("variation", &D::variation).AtLeast(0);
    f("noisePower", &D::noisePower);
    f("noiseScale", &D::noiseScale);
    f("seeThrough", &D::seeThrough).AtLeast(0).AtMost(1);
    f("stemLength", &D::stemLength).AtLeast(0);
    f("fillSteps", &D::fillSteps).AtLeast(0).AtMost(16);
    f("pointSmoothSteps", &D::pointSmoothSteps).AtLeast(0).AtMost(16);
    f("useMeshGrid", &D::useMeshGrid);
    f("vertexStepsPerCm", &D::vertexStepsPerCm).AtLeast(0).AtMost(20);
    // Unlike the step counts above, which may be 0, this one starts at 2.
    f("leastRows", &D::leastRows).AtLeast(2).AtMost(16);
    f("minTwistAnglePerCm", &D::minTwistAnglePerCm);
    f("maxTwistAnglePerCm", &D::maxTwistAnglePerCm);
    f("maxWidth", &D::maxWidth).AtLeast(0);
}

void StemDefinition::Describe(Fields<StemDefinition>& f) {
    using D = StemDefinition;
    f("leafDefinitions", &D::leafDefinitions);
    f("stemType", &D::stemType);
    f("leafColorVariations", &D::leafColorVariations);
    f("useLeafColorsFromBottomToTop", &D::useLeafColorsFromBottomToTop);
    f("variation", &D::variation).AtLeast(0);
    // Both ends of such a pair are separate fields without a range, so negative offsets are
    // possible. Their order isn't compared here.
    f("minOffsetPathA", &D::minOffsetPathA);
    f("maxOffsetPathA", &D::maxOffsetPathA);
    f("minOffsetPathB", &D::minOffsetPathB);
    f("maxOffsetPathB", &D::maxOffsetPathB);
    f("minOffsetPathC", &D::minOffsetPathC);
    f("maxOffsetPathC", &D::maxOffsetPathC);
    f("maxTwistAngle", &D::maxTwistAngle);
    f("twistAngleExponent", &D::twistAngleExponent).AtLeast(0);
    f("stemColorVariations", &D::stemColorVariations);
    f("colliderWidthMult", &D::colliderWidthMult).AtLeast(0);
    f("possibleLeafCountPerGroup", &D::possibleLeafCountPerGroup);
    f("minLeafSize", &D::minLeafSize);
    f("maxLeafSize", &D::maxLeafSize);
    f("maxLeafRoll", &D::maxLeafRoll);
    f("minLeafDownAngle", &D::minLeafDownAngle);
    f("maxLeafDownAngle", &D::maxLeafDownAngle);
    f("minLeafBendAngle", &D::minLeafBendAngle);
    f("maxLeafBendAngle", &D::maxLeafBendAngle);
    f("leafBendExponent", &D::leafBendExponent);
    f("minBoneDistance", &D::minBoneDistance).AtLeast(0);
    f("distGrowthPerStep", &D::distGrowthPerStep).AtLeast(0);
    f("branchProbabilityByBoneIdx", &D::branchProbabilityByBoneIdx);
    f("leafAngleOffsets", &D::leafAngleOffsets);
    f("numberOfLeafSourcesBetweenBones", &D::numberOfLeafSourcesBetweenBones).AtLeast(0);
    f("numberOfMeshStepsBetweenBones", &D::numberOfMeshStepsBetweenBones).AtLeast(0);
    f("leafesStartHeight", &D::leafesStartHeight);
    f("leafesDoNotStartBeforeFirstBone", &D::leafesDoNotStartBeforeFirstBone);
    f("stemUvRect", &D::stemUvRect);
    f("stemRadius", &D::stemRadius).AtLeast(0);
    f("stemRelativeRadiusMultAtTop", &D::stemRelativeRadiusMultAtTop).AtLeast(0);
    f("leafRelativeSizeMultAtTop", &D::leafRelativeSizeMultAtTop).AtLeast(0);
    f("stemTopCloseOffset", &D::stemTopCloseOffset);
}

// Returns whether no link to a stem or leaf is null. The null check must come first, since the
// lambda then reads the stem's leaves: for the stems {a, null}, it stops at the second with false.
// Empty lists count as whole, both a plant without stems and a stem without leaves.
bool PlantDefinition::IsWhole() const {
    return std::ranges::all_of(stemDefinitions, [](const StemDefinition* stem) {
        return stem && std::ranges::find(stem->leafDefinitions, nullptr) == stem->leafDefinitions.end();
    });
}

void PlantDefinition::Describe(Fields<PlantDefinition>& f) {
    using D = PlantDefinition;
    f("stemDefinitions", &D::stemDefinitions);
    f("stemsCanBeMixed", &D::stemsCanBeMixed);
    // Both counts start at 1. PlantMotion takes its step counters modulo the number of stems,
    // which needs at least one.
    f("minStemCount", &D::minStemCount).AtLeast(1).AtMost(60);
    f("maxStemCount", &D::maxStemCount).AtLeast(1).AtMost(60);
    f("minOutwardRadius", &D::minOutwardRadius);
    f("maxOutwardRadius", &D::maxOutwardRadius);
    f("minOutwardAngle", &D::minOutwardAngle);
    f("maxOutwardAngle", &D::maxOutwardAngle);
    f("relativeBoneDistance", &D::relativeBoneDistance).AtLeast(0.02);
    f("mossMultiplier", &D::mossMultiplier);
}

void PlantTextures::Describe(Fields<PlantTextures>& f) {
    f("mainTexture", &PlantTextures::mainTexture);
    f("normalTexture", &PlantTextures::normalTexture);
    f("sickTexture", &PlantTextures::sickTexture);
}

} // namespace QVPlantEditor
