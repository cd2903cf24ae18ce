#pragma once

#include "platform/base/NamedEnum.h"

#include <optional>

namespace Shoalcore {

class AquariumManager;

PLATFORM_ENUM(ShadowOption, int32_t, ShadowOptionNone, ShadowOptionNormal, ShadowOptionCrazy)
PLATFORM_ENUM(VSyncOption, int32_t, VerticalSyncOptionNo, VerticalSyncOption1, VerticalSyncOption2, VerticalSyncOption3,
              VerticalSyncOption4)

// What the player chose, as plain values.
struct DisplayValues {
    bool ComplexGravel = false, TerrainSmoothingEnabled = false, CausticsEnabled = false;
    bool AOEnabled = false, DepthOfFieldEnabled = false, AAEnabled = false, BloomEnabled = false;
    bool LensDirtEnabled = false, GodRayEnabled = false;
    bool InteractiveWaterEnabled = false, ComplexMirrors = true, ScaleDownMode = false, ShowOuterAquarium = false;
    bool FishFishCollisionsEnabled = false, PlantPlantCollisionsEnabled = false, PlantFishCollisionsEnabled = false;
    Shoalcore::ShadowOption ShadowOption = ShadowOption::ShadowOptionNone;
    Shoalcore::VSyncOption VSyncOption = VSyncOption::VerticalSyncOptionNo;
    int MirrorTextureSize = 2048;

    friend bool operator==(const DisplayValues&, const DisplayValues&) = default;
};

// Carries the player's options to what realises them. They survive every change of the scene.
class DisplayOptions {
public:
    explicit DisplayOptions(AquariumManager& manager) : manager_(manager) {}

    const DisplayValues& Values() const { return values_; }
    // Sets a value, which is refused where the device can't do it: options.Set(&DisplayValues::AOEnabled, true).
    template <class V>
    void Set(V DisplayValues::*which, V value) {
        DisplayValues wanted = values_;
        wanted.*which = value;
        Change(wanted);
    }
    void Change(DisplayValues wanted); // all at once
    void ApplyAll(); // all of them anew: after a new scene, or when somebody else has changed their effects
    bool showShadows() const { return values_.ShadowOption != ShadowOption::ShadowOptionNone; }

    // Follows the focus; off when the option is.
    void SetDepthOfFieldActive(bool active);

    void RefreshAOVisibility(); // by the orbit camera: in murky water, hollows are seen less far

    // While one lives, pictures are as good as can be.
    class ScreenshotSet {
    public:
        explicit ScreenshotSet(DisplayOptions& options);
        ScreenshotSet(const ScreenshotSet&) = delete;
        ScreenshotSet& operator=(const ScreenshotSet&) = delete;
        ~ScreenshotSet() { options_.Change(former_); }

    private:
        DisplayOptions& options_;
        DisplayValues former_;
    };

private:
    void Apply(const DisplayValues& former, bool all);
    void ApplyPicture(); // the effects of all cameras

    AquariumManager& manager_;
    DisplayValues values_;
    bool depthOfFieldActive_ = false;
};

} // namespace Shoalcore
