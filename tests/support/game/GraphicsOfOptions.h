/*
 * Answers questions about display options and the screen without drawing anything.
 * GraphicsOfOptions is the connection and its own settings object at once, so GlobalSettings leads
 * back to it, while the accessors for real graphics throw. Defaults follow from the quality that
 * the caller passes in, and support is fixed except for music and one shadow option. NotchedScreen
 * publishes itself as an observable value. Tests steer both classes through public fields, which
 * are read at each call.
 */
#pragma once

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/settings/GraphicsOptions.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "platform/maths/Geometry.h"

#include <stdexcept>

namespace tests {

// A graphics side that only knows the device's display options. The higher the quality, the more effects it enables by
// default.
class GraphicsOfOptions final : public kt7::ManagerBase<kt7::IConnectionToGfx>,
                                public kt7::IConnectionToGfxIGlobalSettings {
    using Quality = kt7::GfxQualities;
    using Framerate = kt7::MaximumFramerateOptions;

public:
    // Only DefaultQuality reads this. The other defaults depend on the quality passed to them, so
    // changing this field doesn't change their answers for a given quality.
    Quality quality = Quality::MediumQuality;
    // This controls support only: DefaultMusicEnabled stays true even if music isn't supported.
    bool supportsMusic = true;
    bool supportsCrazyShadows = true;

    // These accessors return references, so there is no null to give back. Throwing shows at once
    // that the code under test reached for real graphics.
    kt7::IConnectionToGfxIInfrastructure& Infrastructure() override { throw std::logic_error("there are no graphics"); }
    kt7::IConnectionToGfxIInteractions& Interactions() override { throw std::logic_error("there are no graphics"); }
    kt7::IConnectionToGfxIUI& UI() override { throw std::logic_error("there are no graphics"); }
    kt7::IConnectionToGfxIGlobalSettings& GlobalSettings() override { return *this; }
    // The connection back to the game is dropped, so this side never calls the game.
    void InjectConnectionFromGfx(kt7::IConnectionFromGfx&) override {}

    // clang-format off
    Quality DefaultQuality() override { return quality; }
    // The cast takes over the number of the quality, so the values of both enums have to stay
    // aligned. Reordering one of them would change the default shadows without a compiler error.
    kt7::ShadowOptions GetDefaultShadowOption(Quality q) override { return static_cast<kt7::ShadowOptions>(q); }
    Framerate GetDefaultFrameRate(Quality q) override { return q == Quality::MaximumQuality ? Framerate::V60 : Framerate::V30; }
    Framerate GetDefaultFrameRateUIOnly(Quality) override { return Framerate::V60; }
    // The comparisons rely on the numeric order of the enum. Effects have one of two thresholds:
    // this group is on for any quality above the minimal one.
    bool GetDefaultCausticsEnabled(Quality q) override { return q > Quality::MinimalQuality; }
    bool GetDefaultAntiAliasingEnabled(Quality q) override { return q > Quality::MinimalQuality; }
    bool GetDefaultBloomEnabled(Quality q) override { return q > Quality::MinimalQuality; }
    // The second threshold: at MediumQuality, the initial value of the quality field, the effects
    // compared with it are still off.
    bool GetDefaultLensDirtEnabled(Quality q) override { return q > Quality::MediumQuality; }
    bool GetDefaultFishFishCollisionsEnabled(Quality q) override { return q > Quality::MediumQuality; }
    bool GetDefaultPlantPlantCollisionsEnabled(Quality q) override { return q > Quality::MediumQuality; }
    bool GetDefaultPlantFishCollisionsEnabled(Quality q) override { return q > Quality::MediumQuality; }
    // Downscaling goes the other way from the effects: it is on at the minimal quality and off at
    // all others.
    bool GetDefaultDownscalingEnabled(Quality q) override { return q == Quality::MinimalQuality; }
    bool GetDefaultComplexMirrorEnabled(Quality q) override { return q > Quality::MediumQuality; }
    bool GetDefaultDepthOfFieldAutoCameraEnabled(Quality q) override { return q > Quality::MediumQuality; }
    bool GetDefaultAmbientOcclusionEnabled(Quality q) override { return q > Quality::MediumQuality; }
    bool GetDefaultGodRaysEnabled(Quality q) override { return q > Quality::MediumQuality; }
    bool GetDefaultDynamicWaterSurfaceEnabled(Quality q) override { return q > Quality::MediumQuality; }

    bool SupportsQuality(Quality) override { return true; }
    // With the flag cleared, only Crazy is refused and the other shadow options stay available.
    bool SupportsShadowOption(kt7::ShadowOptions option) override { return supportsCrazyShadows || option != kt7::ShadowOptions::Crazy; }
    bool SupportsCaustics() override { return true; }
    bool SupportsGodRays() override { return true; }
    bool SupportsDynamicWaterSurface() override { return true; }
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

    float DefaultEditDecoControlsSizeBetween0And1() override { return 0.5f; }
    bool DefaultMusicEnabled() override { return true; }
    bool DefaultSoundEnabled() override { return true; }
    bool DefaultSubmergedSoundEnabled() override { return true; }
    // This is the one sound default that is off.
    bool DefaultBubbleSoundEnabled() override { return false; }
    bool SupportsMusic() override { return supportsMusic; }
    bool SupportsSound() override { return true; }
    // clang-format on
};

// A screen of 1200 x 600 pixels whose left 60 pixels are covered by a notch.
class NotchedScreen final : public kt7::ManagerBase<kt7::IScreenManager>, public kt7::IScreenProperties {
public:
    // Only FullSize follows this field. The safe area is fixed and fits the initial width: 60 +
    // 1140 = 1200.
    int width = 1200;

    platform::Vector2 ScreenScale() const override { return {1, 1}; }
    platform::Vector2Int FullSize() const override { return {width, 600}; }
    platform::Rect SafeArea() const override { return {60, 0, 1140, 600}; }
    kt7::ScreenSizeTypesPotentiallyWrong ScreenSizeType() const override { return {}; }
    kt7::IObservableObject<const kt7::IScreenProperties*>& ScreenProperties() override { return properties_; }

private:
    // The observable holds this object from the start, so readers get a screen without any set-up.
    // Changing the width doesn't touch the observable and so notifies nobody.
    kt7::ObservableObject<const kt7::IScreenProperties*> properties_{this, {}};
};

} // namespace tests
