#include "game/connection/ConnectionFromGfxGlobalSettings.h"

#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/ui/IUIContext.h"
#include "game/settings/GameGlobalSettings.h"

namespace kt7 {

using GlobalSettingsImpl = ConnectionFromGfxManagerGlobalSettingsImpl;

GameGlobalSettings& GlobalSettingsImpl::Options() { return uiContext_.GlobalSettingsManager()->GlobalSettings(); }

IObservableObject<ShadowOptions>& GlobalSettingsImpl::ShadowOption() { return Options().ShadowOption(); }
IObservableObject<bool>& GlobalSettingsImpl::CausticsEnabled() { return Options().CausticsEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::AntiAliasingEnabled() { return Options().AntiAliasingEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::BloomEnabled() { return Options().BloomEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::LensDirtEnabled() { return Options().LensDirtEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::FishFishCollisionsEnabled() {
    return Options().FishFishCollisionsEnabled();
}
IObservableObject<bool>& GlobalSettingsImpl::PlantPlantCollisionsEnabled() {
    return Options().PlantPlantCollisionsEnabled();
}
IObservableObject<bool>& GlobalSettingsImpl::PlantFishCollisionsEnabled() {
    return Options().PlantFishCollisionsEnabled();
}
IObservableObject<bool>& GlobalSettingsImpl::DownscalingEnabled() { return Options().DownscalingEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::ComplexMirrorEnabled() { return Options().ComplexMirrorEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::DepthOfFieldAutoCameraEnabled() {
    return Options().DepthOfFieldAutoCameraEnabled();
}
IObservableObject<bool>& GlobalSettingsImpl::AmbientOcclusionEnabled() { return Options().AmbientOcclusionEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::MusicEnabled() { return Options().MusicEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::SoundEnabled() { return Options().SoundEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::SubmergedSoundEnabled() { return Options().SubmergedSoundEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::BubbleSoundEnabled() { return Options().BubbleSoundEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::GodRaysEnabled() { return Options().GodRaysEnabled(); }
IObservableObject<bool>& GlobalSettingsImpl::DynamicWaterSurfaceEnabled() {
    return Options().DynamicWaterSurfaceEnabled();
}
IObservableObject<float>& GlobalSettingsImpl::EditDecoControlsSizeBetween0And1() {
    return Options().EditDecoControlsSizeBetween0And1();
}
IObservableObject<bool>& GlobalSettingsImpl::HabitatFlipViewAxis() { return Options().Habitats().FlipViewAxis(); }

} // namespace kt7
