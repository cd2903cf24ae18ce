#include "contracts/settings/GraphicsOptions.h"

#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

std::shared_ptr<const IString> GfxQualityExtensions::GetDisplayText(GfxQualities quality, const IUIContext& uiContext) {
    ILidManager& texts = *uiContext.LidManager();
    switch (quality) {
    case GfxQualities::MinimalQuality: return texts.SettingsGfxQualityMinimum();
    case GfxQualities::MediumQuality: return texts.SettingsGfxQualityMedium();
    case GfxQualities::MaximumQuality: return texts.SettingsGfxQualityMaximum();
    default: return DirectString::Empty();
    }
}

std::shared_ptr<const IString> ShadowOptionsExtensions::GetDisplayText(ShadowOptions option,
                                                                       const IUIContext& uiContext) {
    ILidManager& texts = *uiContext.LidManager();
    switch (option) {
    case ShadowOptions::Crazy: return texts.SettingsShadowsExtreme();
    case ShadowOptions::Normal: return texts.SettingsShadowsNormal();
    default: return texts.SettingsShadowsNever();
    }
}

std::shared_ptr<const IString> MaximumFramerateOptionExtensions::GetDisplayText(MaximumFramerateOptions option,
                                                                                const IUIContext& uiContext) {
    return AsDirectString(uiContext.LidManager()->GetIntAsString(GetEngineTargetFramerate(option)));
}

std::span<const MaximumFramerateOptions> MaximumFramerateOptionExtensions::GetAllValuesForUI() {
    using enum MaximumFramerateOptions;
    static constexpr MaximumFramerateOptions values[] = {V60, V30, V20, V15};
    return values;
}

} // namespace kt7
