#include "contracts/containers/ContainerSizes.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/texts/DisplayUnits.h"
#include "core/ui/IUIContext.h"
#include "game/settings/GameGlobalSettings.h"
#include "game/texts/LidManager.h"

namespace kt7 {

using Text = ILidManager::Text;
using namespace SizeDisplayUnitSystemExtensions;

namespace {

SizeDisplayUnitSystems UnitOf(const IUIContext& uiContext) {
    return uiContext.GlobalSettingsManager()->GlobalSettings().SizeDisplayUnit();
}

// Returns a side, height or radius of a tank as a text, in centimetres or inches.
std::string Side(const IUIContext& uiContext, SizeDisplayPrecisions precision, float centimetres) {
    return GetValue(UnitOf(uiContext), precision, uiContext, static_cast<double>(centimetres));
}
Text SmallUnit(const IUIContext& uiContext) { return GetDisplayUnit(UnitOf(uiContext), uiContext, false, false); }

// Returns the precision for a number: one decimal place below 10, none from there on.
SizeDisplayPrecisions PrecisionOf(double shownNumber) {
    return shownNumber >= 10 ? SizeDisplayPrecisions::Low : SizeDisplayPrecisions::Medium;
}

} // namespace

ContainerSizeTexts LidManager::GetRectSizeComplex(const IUIContext& uiContext, const IRectContainerSize& size,
                                                  SizeDisplayPrecisions precision) {
    return {AsDirectString(Side(uiContext, precision, size.XInCentimetres())),
            AsDirectString(Side(uiContext, precision, size.ZInCentimetres())),
            AsDirectString(Side(uiContext, precision, size.YInCentimetres())),
            GetLocalizedString("rect.size.complex.separator"), SmallUnit(uiContext)};
}

Text LidManager::GetRectSize(const IUIContext& uiContext, const IRectContainerSize& size,
                             SizeDisplayPrecisions precision) {
    const ContainerSizeTexts texts = GetRectSizeComplex(uiContext, size, precision);
    return GetLocalizedString(
        "rect.size", {GetIStringAsFormattingParameter(texts.Side1), GetIStringAsFormattingParameter(texts.Side2),
                      GetIStringAsFormattingParameter(texts.Side3), GetIStringAsFormattingParameter(texts.Unit)});
}

ContainerSizeTexts LidManager::GetRoundSizeComplex(const IUIContext& uiContext, const IRoundContainerSize& size,
                                                   SizeDisplayPrecisions precision) {
    return {AsDirectString(Side(uiContext, precision, size.RadiusInCentimetres())),
            AsDirectString(Side(uiContext, precision, size.HeightInCentimetres())), DirectString::Empty(),
            GetLocalizedString("round.size.complex.separator"), SmallUnit(uiContext)};
}

Text LidManager::GetRoundSize(const IUIContext& uiContext, const IRoundContainerSize& size,
                              SizeDisplayPrecisions precision) {
    const ContainerSizeTexts texts = GetRoundSizeComplex(uiContext, size, precision);
    return GetLocalizedString("round.size", {GetIStringAsFormattingParameter(texts.Side1),
                                             GetIStringAsFormattingParameter(texts.Side2),
                                             GetIStringAsFormattingParameter(texts.Unit)});
}

Text LidManager::GetAquariumAddedMessage(const IUIContext& uiContext, const IContainerSize& containerSize) {
    return GetLocalizedString("aquarium.add.confirmation",
                              {GetStringAsFormattingParameter(containerSize.GetVolumeText(uiContext)),
                               GetIStringAsFormattingParameter(containerSize.GetSizeText(uiContext))});
}

Text LidManager::GetCreatureSizeOfMax(const IUIContext& uiContext, float sizeInCentimetres,
                                      float maxSizeInCentimetres) {
    const SizeDisplayUnitSystems unit = UnitOf(uiContext);
    const double size = static_cast<double>(sizeInCentimetres), max = static_cast<double>(maxSizeInCentimetres);
    // The maximum is only shown in the large unit, such as metres, if the size is, too.
    const auto [shownSize, isLarge] = PotentiallyApplyLargeUnit(unit, FromCentimetres(unit, size));
    const double smallMax = FromCentimetres(unit, max);
    const double shownMax = isLarge ? PotentiallyApplyLargeUnit(unit, smallMax).first : smallMax;
    const SizeDisplayValue sizeText = GetValue(unit, PrecisionOf(shownSize), uiContext, size, true);
    const SizeDisplayValue maxText = GetValue(unit, PrecisionOf(shownMax), uiContext, max, isLarge);
    return GetLocalizedString(
        "creature.sizeofmax",
        {GetStringAsFormattingParameter(sizeText.Text), GetStringAsFormattingParameter(maxText.Text),
         GetStringAsFormattingParameter(GetDisplayUnit(unit, uiContext, false, maxText.IsLargeUnit)->Value())});
}

namespace {

std::vector<ILidManager::Parameter> MaxSize(ILidManager& texts, const IUIContext& uiContext, float centimetres) {
    const SizeDisplayUnitSystems unit = UnitOf(uiContext);
    const auto size = static_cast<double>(centimetres);
    const double shown = PotentiallyApplyLargeUnit(unit, FromCentimetres(unit, size)).first;
    const SizeDisplayValue text = GetValue(unit, PrecisionOf(shown), uiContext, size, true);
    return {texts.GetStringAsFormattingParameter(text.Text),
            texts.GetStringAsFormattingParameter(GetDisplayUnit(unit, uiContext, false, text.IsLargeUnit)->Value())};
}

} // namespace

Text LidManager::GetMaxCreatureSize(const IUIContext& uiContext, float sizeInCentimetres) {
    return GetLocalizedString("creature.maxsize", MaxSize(*this, uiContext, sizeInCentimetres));
}
Text LidManager::GetMaxDecorationSize(const IUIContext& uiContext, float sizeInCentimetres) {
    return GetLocalizedString("decoration.maxsize", MaxSize(*this, uiContext, sizeInCentimetres));
}

} // namespace kt7
