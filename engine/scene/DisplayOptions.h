#pragma once

#include "platform/base/NamedEnum.h"

#include <optional>

namespace Shoalcore {

class AquariumManager;

PLATFORM_ENUM(ShadowOption, int32_t, ShadowOptionNone, ShadowOptionNormal, ShadowOptionCrazy)
PLATFORM_ENUM(VSyncOption, int32_t, VerticalSyncOptionNo, VerticalSyncOption1, VerticalSyncOption2, VerticalSyncOption3,
              VerticalSyncOption4)

struct DisplayValues {
    bool ComplexGravel = false, TerrainSmoothingEnabled = false, CausticsEnabled = false;
    bool AOEnabled = false, DepthOfFieldEnabled = false, AAEnabled = false, BloomEnabled = false;
    bool LensDirtEnabled = false, GodRayEnabled = false;
    bool InteractiveWaterEnabled = false, ComplexMirrors = true, ScaleDownMode = false, ShowOuterAquarium = false;
    bool FishFishCollisionsEnabled = false, PlantPlantCollisionsEnabled = false, PlantFishCollisionsEnabled = false;
    Shoalcore::ShadowOption ShadowOption = ShadowOption::ShadowOptionNone;
    Shoalcore::VSyncOption VSyncOption = VSyncOption::VerticalSyncOption1;
    int MirrorTextureSize = 2048;

    friend bool operator==(const DisplayValues&, const DisplayValues&) = default;
};

// Keeps the player's graphics options and applies them to the scene.
class DisplayOptions {
public:
    explicit DisplayOptions(AquariumManager& manager) : manager_(manager) {}

    const DisplayValues& Values() const { return values_; }
    // Changes one option: `options.Set(&DisplayValues::AOEnabled, true)`.
    template <class V>
    void Set(V DisplayValues::*which, V value) {
        DisplayValues wanted = values_;
        wanted.*which = value;
        Change(wanted);
    }
    void Change(DisplayValues wanted); // sets all options
    // Applies all options again: for a new scene, or after something else has changed the effects.
    void ApplyAll();
    bool showShadows() const { return values_.ShadowOption != ShadowOption::ShadowOptionNone; }

    // Switches the depth of field on or off. It stays off while the option DepthOfFieldEnabled is off.
    void SetDepthOfFieldActive(bool active);

    // Adapts the range of the ambient occlusion to the fog and to the distance of the orbit camera.
    void RefreshAOVisibility();

    // While an object of this class exists, the scene is drawn in high quality.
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
    void ApplyPicture(); // updates the post-processing of the orbit camera, the diver and the drone

    AquariumManager& manager_;
    DisplayValues values_;
    bool depthOfFieldActive_ = false;
};

} // namespace Shoalcore
