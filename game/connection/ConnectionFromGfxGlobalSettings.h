#pragma once

#include "contracts/gfx/IConnectionFromGfx.h"

namespace kt7 {

class GameGlobalSettings;

// Gives the graphics layer the player's settings. The observables live as long as the program.
class ConnectionFromGfxManagerGlobalSettingsImpl final : public IConnectionFromGfxIGlobalSettings {
public:
    explicit ConnectionFromGfxManagerGlobalSettingsImpl(const IUIContext& uiContext) : uiContext_(uiContext) {}

    IObservableObject<ShadowOptions>& ShadowOption() override;
    IObservableObject<bool>& CausticsEnabled() override;
    IObservableObject<bool>& AntiAliasingEnabled() override;
    IObservableObject<bool>& BloomEnabled() override;
    IObservableObject<bool>& LensDirtEnabled() override;
    IObservableObject<bool>& FishFishCollisionsEnabled() override;
    IObservableObject<bool>& PlantPlantCollisionsEnabled() override;
    IObservableObject<bool>& PlantFishCollisionsEnabled() override;
    IObservableObject<bool>& DownscalingEnabled() override;
    IObservableObject<bool>& ComplexMirrorEnabled() override;
    IObservableObject<bool>& DepthOfFieldAutoCameraEnabled() override;
    IObservableObject<bool>& AmbientOcclusionEnabled() override;
    IObservableObject<bool>& MusicEnabled() override;
    IObservableObject<bool>& SoundEnabled() override;
    IObservableObject<bool>& SubmergedSoundEnabled() override;
    IObservableObject<bool>& BubbleSoundEnabled() override;
    IObservableObject<bool>& GodRaysEnabled() override;
    IObservableObject<bool>& DynamicWaterSurfaceEnabled() override;
    IObservableObject<float>& EditDecoControlsSizeBetween0And1() override;
    IObservableObject<bool>& HabitatFlipViewAxis() override;

private:
    GameGlobalSettings& Options();

    const IUIContext& uiContext_;
};

} // namespace kt7
