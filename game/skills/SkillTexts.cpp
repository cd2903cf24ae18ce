#include "contracts/containers/ContainerSizeRanges.h"
#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "game/containers/base/ContainerSizeClasses.h"
#include "game/core/GameBase.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/DiverSkills.h"
#include "game/skills/FeatureSkills.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/ScientistSkills.h"
#include "game/skills/Skills.h"

// The texts of skills. Descriptions tell the effect of the next level, if there is one.
namespace kt7 {

namespace {

using Text = std::shared_ptr<const IString>;

Text AsText(int number, const IUIContext& uiContext) {
    return AsDirectString(uiContext.LidManager()->GetIntAsString(number));
}
Text AsDuration(double seconds, const IUIContext& uiContext) {
    return AsDirectString(uiContext.LidManager()->GetLargestComponentFromSecondsAtMostHours(
        static_cast<float>(seconds), ILidManagerTimeUnitOptions::Short, ILidManagerZeroOptions::Keep));
}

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

Text SkillBaseWithPercentageShown::AsPercentage(double share, const IUIContext& uiContext) {
    return AsDirectString(uiContext.LidManager()->GetDoubleFrom0To1AsPercentString(
        share, DecimalPlacesPercent, ILidManagerPercentageOptions::Unspaced));
}

Text SkillWithMultiplier::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    const double multiplier = GetMultiplier(true);
    switch (shown_) {
    case Shown::Increase: return AsPercentage(multiplier - 1, uiContext);
    case Shown::Reduction: return AsPercentage(1 - multiplier, uiContext);
    default: return AsPercentage(multiplier, uiContext);
    }
}

Text SkillInvestorPassiveGamePoints::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return skills_.FeaturePassiveGamePoints().IsActivatedAtAll()
               ? SkillWithMultiplier::GetDescriptionParameter1NextLevelIfPossible(uiContext)
               : DirectString::Empty();
}

Text SkillInvestorPassiveGamePoints::GetDescription(const IUIContext& uiContext) {
    SkillFeaturePassiveGamePoints& feature = skills_.FeaturePassiveGamePoints();
    if (feature.IsActivatedAtAll()) return SkillWithMultiplier::GetDescription(uiContext);
    ILidManager& texts = *uiContext.LidManager();
    return texts.GetLocalizedString("skill.investormorepassivegamepoints.description.later",
                                    {texts.GetIntegerAsFormattingParameter(feature.LevelToActivateFrom())});
}

Text SkillInvestorSilentProfitBoost::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsPercentage(GetTotalMultiplier(true), uiContext);
}
Text SkillInvestorSilentTimeBoost::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsDuration(GetTotalSeconds(true), uiContext);
}

Text SkillAquaristMoreTanks::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsText(GetTotalAmount(skills_.Aquariums(), true), uiContext);
}
Text SkillAquaristMoreNurseries::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsText(GetTotalAmount(skills_.Nurseries(), true), uiContext);
}
Text SkillScientistXLibraryUpgrade::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsText(GetTotalAmount(skills_.BreedLibrary(), true), uiContext);
}
Text SkillDiverMoreDeepHabitats::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsText(GetTotalAmount(skills_.Habitats(), true), uiContext);
}
Text SkillScientistRecolorUpgrade::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsText(GetTotalAmount(skills_.Creatures(), true), uiContext);
}
Text SkillScientistStickerUpgrade::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsText(GetAdditionalAmount(true), uiContext);
}
Text SkillAquaristMoreDeco::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsText(GetTotalAmount(true), uiContext);
}
Text SkillDiverSharkRising::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    return AsText(GetTotalAmount(true), uiContext);
}

Text SkillAquaristBetterFood::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    const float seconds = FoodTypeExtensions::GetAmountBetween0AndMaxWhenEaten(GetFoodType(true)) *
                          FoodTypeExtensions::SecondsEatingForAmountFedEqualsOne;
    return AsDuration(static_cast<double>(seconds), uiContext);
}

Text SkillAquaristBackgroundPaint::GetDescriptionParameter1NextLevelIfPossible(const IUIContext& uiContext) {
    ILidManager& texts = *uiContext.LidManager();
    return GetLevelInternal(true) == 1 ? texts.SkillBackgroundPaintLevel1Parameter()
                                       : texts.SkillBackgroundPaintLevel2Parameter();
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
