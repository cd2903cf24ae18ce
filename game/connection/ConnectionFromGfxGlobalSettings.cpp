#include "game/connection/ConnectionFromGfxGlobalSettings.h"

#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/ui/IUIContext.h"
#include "game/settings/GameGlobalSettings.h"

namespace kt7 {

using GlobalSettingsImpl = ConnectionFromGfxManagerGlobalSettingsImpl;
using Switches = GameGlobalSettingsSwitches;

GameGlobalSettings& GlobalSettingsImpl::Options() { return uiContext_.GlobalSettingsManager()->GlobalSettings(); }

IObservableObject<ShadowOptions>& GlobalSettingsImpl::ShadowOption() { return Options().ShadowOption(); }
IObservableObject<bool>& GlobalSettingsImpl::CausticsEnabled() { return Options().Switch(Switches::Caustics); }
IObservableObject<bool>& GlobalSettingsImpl::AntiAliasingEnabled() { return Options().Switch(Switches::AntiAliasing); }
IObservableObject<bool>& GlobalSettingsImpl::BloomEnabled() { return Options().Switch(Switches::Bloom); }
IObservableObject<bool>& GlobalSettingsImpl::LensDirtEnabled() { return Options().Switch(Switches::LensDirt); }
IObservableObject<bool>& GlobalSettingsImpl::FishFishCollisionsEnabled() {
    return Options().Switch(Switches::FishFishCollisions);
}
IObservableObject<bool>& GlobalSettingsImpl::PlantPlantCollisionsEnabled() {
    return Options().Switch(Switches::PlantPlantCollisions);
}
IObservableObject<bool>& GlobalSettingsImpl::PlantFishCollisionsEnabled() {
    return Options().Switch(Switches::PlantFishCollisions);
}
IObservableObject<bool>& GlobalSettingsImpl::DownscalingEnabled() { return Options().Switch(Switches::Downscaling); }
IObservableObject<bool>& GlobalSettingsImpl::ComplexMirrorEnabled() {
    return Options().Switch(Switches::ComplexMirror);
}
IObservableObject<bool>& GlobalSettingsImpl::DepthOfFieldAutoCameraEnabled() {
    return Options().Switch(Switches::DepthOfFieldAutoCamera);
}
IObservableObject<bool>& GlobalSettingsImpl::AmbientOcclusionEnabled() {
    return Options().Switch(Switches::AmbientOcclusion);
}
IObservableObject<bool>& GlobalSettingsImpl::MusicEnabled() { return Options().Switch(Switches::Music); }
IObservableObject<bool>& GlobalSettingsImpl::SoundEnabled() { return Options().Switch(Switches::Sound); }
IObservableObject<bool>& GlobalSettingsImpl::SubmergedSoundEnabled() {
    return Options().Switch(Switches::SubmergedSound);
}
IObservableObject<bool>& GlobalSettingsImpl::BubbleSoundEnabled() { return Options().Switch(Switches::BubbleSound); }
IObservableObject<bool>& GlobalSettingsImpl::GodRaysEnabled() { return Options().Switch(Switches::GodRays); }
IObservableObject<bool>& GlobalSettingsImpl::DynamicWaterSurfaceEnabled() {
    return Options().Switch(Switches::DynamicWaterSurface);
}
IObservableObject<float>& GlobalSettingsImpl::EditDecoControlsSizeBetween0And1() {
    return Options().EditDecoControlsSizeBetween0And1();
}
IObservableObject<bool>& GlobalSettingsImpl::HabitatFlipViewAxis() { return Options().Habitats().FlipViewAxis(); }

} // namespace kt7
