/*
 * Answers the settings' questions about default values and supported features. Defaults that
 * depend on the quality level come from one row of a table, which Of selects; the others are
 * constants. Two answers depend on the device: dynamic water needs an ability of the graphics
 * device, and the size of the decoration controls follows from the size of the screen. That size
 * is worked out on first use and then kept.
 */
#pragma once

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/settings/GraphicsOptions.h"

#include <optional>

namespace kt7 {

// Which graphics features this device supports, and the default options for each quality level.
class DeviceDefaults final : public IConnectionToGfxIGlobalSettings {
    using Quality = GfxQualities;

public:
    // The table in the source file fills these fields by position. Nine of them are bools in a
    // row, so a changed order here would still compile there but mix up the options; change both
    // together.
    struct Defaults {
        ShadowOptions Shadows;
        bool AntiAliasing, Bloom, LensDirt, Downscaling, ComplexMirror, DepthOfField, AmbientOcclusion, GodRays, Water;
        MaximumFramerateOptions FrameRate;
    };

    // clang-format off
    ShadowOptions GetDefaultShadowOption(Quality q) override { return Of(q).Shadows; }
    // The same at each quality level, like the collision options below, so these have no column in
    // the table.
    bool GetDefaultCausticsEnabled(Quality) override { return true; }
    bool GetDefaultAntiAliasingEnabled(Quality q) override { return Of(q).AntiAliasing; }
    bool GetDefaultBloomEnabled(Quality q) override { return Of(q).Bloom; }
    bool GetDefaultLensDirtEnabled(Quality q) override { return Of(q).LensDirt; }
    bool GetDefaultFishFishCollisionsEnabled(Quality) override { return true; }
    bool GetDefaultPlantPlantCollisionsEnabled(Quality) override { return true; }
    bool GetDefaultPlantFishCollisionsEnabled(Quality) override { return true; }
    bool GetDefaultDownscalingEnabled(Quality q) override { return Of(q).Downscaling; }
    bool GetDefaultComplexMirrorEnabled(Quality q) override { return Of(q).ComplexMirror; }
    bool GetDefaultDepthOfFieldAutoCameraEnabled(Quality q) override { return Of(q).DepthOfField; }
    bool GetDefaultAmbientOcclusionEnabled(Quality q) override { return Of(q).AmbientOcclusion; }
    bool GetDefaultGodRaysEnabled(Quality q) override { return Of(q).GodRays; }
    // The row alone doesn't decide: a level that wants dynamic water still gets false on a device
    // without the needed ability, so the default never switches on an unsupported feature.
    bool GetDefaultDynamicWaterSurfaceEnabled(Quality q) override { return Of(q).Water && SupportsDynamicWaterSurface(); }
    MaximumFramerateOptions GetDefaultFrameRate(Quality q) override { return Of(q).FrameRate; }
    // Stays at 60 even at the levels whose row limits the game itself to 30.
    MaximumFramerateOptions GetDefaultFrameRateUIOnly(Quality) override { return MaximumFramerateOptions::V60; }
    Quality DefaultQuality() override { return Quality::MediumQuality; }

    bool SupportsQuality(Quality) override { return true; }
    bool SupportsShadowOption(ShadowOptions) override { return true; }
    bool SupportsCaustics() override { return true; }
    bool SupportsGodRays() override { return true; }
    bool SupportsDynamicWaterSurface() override;
    bool SupportsAntiAliasing() override { return true; }
    bool SupportsBloom() override { return true; }
    bool SupportsLensDirt() override { return true; }
    bool SupportsFishFishCollisions() override { return true; }
    bool SupportsPlantPlantCollisions() override { return true; }
    bool SupportsPlantFishCollisions() override { return true; }
    bool SupportsDownscaling() override { return true; }
    bool SupportsComplexMirror() override { return true; }
    bool SupportsDepthOfFieldAutoCamera() override { return true; }
    bool SupportsAmbientOcclusion() override { return true; }

    // A sixth of the range on big devices and a third on small ones, where controls of the same
    // share would be harder to hit with a finger.
    float DefaultEditDecoControlsSizeBetween0And1() override { return IsBigDevice() ? 0.16666f : 0.33333f; }
    bool DefaultMusicEnabled() override { return true; }
    bool DefaultSoundEnabled() override { return true; }
    bool DefaultSubmergedSoundEnabled() override { return true; }
    bool DefaultBubbleSoundEnabled() override { return true; }
    bool SupportsMusic() override { return false; }
    bool SupportsSound() override { return true; }
    // clang-format on

private:
    // Refers to a constant table with static lifetime, so the reference stays valid.
    static const Defaults& Of(Quality quality);
    bool IsBigDevice();

    // Empty until IsBigDevice is first called. The result is then kept for the lifetime of this
    // object, even if the screen changes.
    std::optional<bool> isBig_;
};

} // namespace kt7
