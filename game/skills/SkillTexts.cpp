#include "contracts/containers/ContainerSizeRanges.h"
#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/texts/ValueTexts.h"
#include "core/texts/IString.h"
#include "game/containers/base/ContainerSizeClasses.h"
#include "game/core/GameBase.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/DiverSkills.h"
#include "game/skills/FeatureSkills.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/ScientistSkills.h"
#include "game/skills/Skills.h"

// How skills are described: by what their next level yields, or by their last one when all are bought.
namespace kt7 {

namespace {

using Text = std::shared_ptr<const IString>;

Text AsText(int number) { return AsDirectString(std::to_string(number)); }

} // namespace

std::shared_ptr<I2DThumbnailInfo> SkillBase::GetThumbnailInfo(const IUIContext& uiContext) {
    return SkillTypeExtensions::GetThumbnail(type_, uiContext);
}

Text SkillBase::GetFixedName(const IUIContext& uiContext) {
    if (!fixedName_) fixedName_ = SkillTypeExtensions::GetName(type_, uiContext);
    return fixedName_;
}

Text SkillBase::GetDescription(const IUIContext& uiContext) {
    const Text parameter1 = GetDescriptionParameter1NextLevelIfPossible(uiContext);
    const Text parameter2 = GetDescriptionParameter2NextLevelIfPossible(uiContext);
    return GetIsActivatedFully()
               ? SkillTypeExtensions::GetDescriptionFinished(type_, uiContext, parameter1, parameter2)
               : SkillTypeExtensions::GetDescriptionUnfinished(type_, uiContext, parameter1, parameter2);
}

Text SkillBase::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) { return DirectString::Empty(); }
Text SkillBase::GetDescriptionParameter2NextLevelIfPossible(const IUIContext&) { return DirectString::Empty(); }

Text SkillBaseWithPercentageShown::AsPercentage(double share) { return AsDirectString(PercentageText(share)); }

Text SkillWithMultiplier::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    const double multiplier = GetMultiplier(true);
    switch (shown_) {
    case Shown::Increase: return AsPercentage(multiplier - 1);
    case Shown::Reduction: return AsPercentage(1 - multiplier);
    default: return AsPercentage(multiplier);
    }
}

Text SkillInvestorPassiveGamePoints::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return skills_.FeaturePassiveGamePoints().IsActivatedAtAll()
               ? SkillWithMultiplier::GetDescriptionParameter1NextLevelIfPossible(uiContext)
               : DirectString::Empty();
}

Text SkillInvestorSilentProfitBoost::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    return AsPercentage(GetTotalMultiplier(true));
}
Text SkillInvestorSilentTimeBoost::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsDirectString(DurationAtMostHoursText(GetTotalSeconds(true), TimeUnitLengths::Short, uiContext));
}

Text SkillAquaristMoreTanks::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    return AsText(GetTotalAmount(skills_.Aquariums(), true));
}
Text SkillAquaristMoreNurseries::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    return AsText(GetTotalAmount(skills_.Nurseries(), true));
}
Text SkillScientistXLibraryUpgrade::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    return AsText(GetTotalAmount(skills_.BreedLibrary(), true));
}
Text SkillDiverMoreDeepHabitats::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    return AsText(GetTotalAmount(skills_.Habitats(), true));
}
Text SkillScientistRecolorUpgrade::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    return AsText(GetTotalAmount(skills_.Creatures(), true));
}
Text SkillScientistStickerUpgrade::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    return AsText(GetAdditionalAmount(true));
}
Text SkillAquaristMoreDeco::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    return AsText(GetTotalAmount(true));
}
Text SkillDiverSharkRising::GetDescriptionParameter1NextLevelIfPossible(const IUIContext&) {
    return AsText(GetTotalAmount(true));
}

Text SkillAquaristBetterFood::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    const float seconds = FoodTypeExtensions::GetAmountBetween0AndMaxWhenEaten(GetFoodType(true)) *
                          FoodTypeExtensions::SecondsEatingForAmountFedEqualsOne;
    return AsDirectString(DurationAtMostHoursText(static_cast<double>(seconds), TimeUnitLengths::Short, uiContext));
}

Text SkillAquaristBackgroundPaint::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return TextOf(GetLevelInternal(true) == 1 ? "skill.aquaristbackgroundpaint.description.1"
                                              : "skill.aquaristbackgroundpaint.description.2",
                  uiContext);
}

Text SkillAquaristLargerTanksRect::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    const auto size = GetSupportedSize(ILogicAquariumPrototypeAquariumTypes::Rect, true, false, true).Rect;
    return RectContainerSizeClassBased(size.XInternalRange.Max(), size.YInternalRange.Max(), size.ZInternalRange.Max())
        .GetSizeText(uiContext);
}
Text SkillAquaristLargerRoundTanks::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    const auto size = GetSupportedSize(ILogicAquariumPrototypeAquariumTypes::Round, true, false, true).Round;
    return RoundContainerSizeClassBased(size.RadiusInternalRange.Max(), size.HeightInternalRange.Max())
        .GetSizeText(uiContext);
}

} // namespace kt7
