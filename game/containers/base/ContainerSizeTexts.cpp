#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/texts/DisplayUnits.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/containers/base/ContainerSizeClasses.h"
#include "game/settings/GameGlobalSettings.h"

namespace kt7 {

namespace {

constexpr auto Precision = SizeDisplayPrecisions::Low;
constexpr auto VolumePrecision = VolumeDisplayPrecisions::Low;
constexpr bool LongUnit = true;

VolumeDisplayUnitSystems VolumeUnitOf(const IUIContext& uiContext) {
    return uiContext.GlobalSettingsManager()->GlobalSettings().VolumeDisplayUnit();
}
std::string VolumeText(const IUIContext& uiContext, double litres) {
    return VolumeDisplayUnitSystemExtensions::GetValueWithUnit(VolumeUnitOf(uiContext), VolumePrecision, uiContext,
                                                               litres, LongUnit);
}
ContainerVolumeTexts VolumeComplex(const IUIContext& uiContext, double litres) {
    const VolumeDisplayUnitSystems unit = VolumeUnitOf(uiContext);
    return {AsDirectString(VolumeDisplayUnitSystemExtensions::GetValue(unit, VolumePrecision, uiContext, litres)),
            VolumeDisplayUnitSystemExtensions::GetDisplayUnit(unit, uiContext, LongUnit)};
}

} // namespace

std::string RectContainerSizeClassBased::GetVolumeText(const IUIContext& uiContext) const {
    return VolumeText(uiContext, VolumeInLitres());
}
ContainerVolumeTexts RectContainerSizeClassBased::GetVolumeComplex(const IUIContext& uiContext) const {
    return VolumeComplex(uiContext, VolumeInLitres());
}
std::string RoundContainerSizeClassBased::GetVolumeText(const IUIContext& uiContext) const {
    return VolumeText(uiContext, VolumeInLitres());
}
ContainerVolumeTexts RoundContainerSizeClassBased::GetVolumeComplex(const IUIContext& uiContext) const {
    return VolumeComplex(uiContext, VolumeInLitres());
}

std::shared_ptr<const IString> RectContainerSizeClassBased::GetSizeText(const IUIContext& uiContext) const {
    return uiContext.LidManager()->GetRectSize(uiContext, *this, Precision);
}
ContainerSizeTexts RectContainerSizeClassBased::GetSizeComplex(const IUIContext& uiContext) const {
    return uiContext.LidManager()->GetRectSizeComplex(uiContext, *this, Precision);
}

std::shared_ptr<const IString> RoundContainerSizeClassBased::GetSizeText(const IUIContext& uiContext) const {
    return uiContext.LidManager()->GetRoundSize(uiContext, *this, Precision);
}
ContainerSizeTexts RoundContainerSizeClassBased::GetSizeComplex(const IUIContext& uiContext) const {
    return uiContext.LidManager()->GetRoundSizeComplex(uiContext, *this, Precision);
}

} // namespace kt7
