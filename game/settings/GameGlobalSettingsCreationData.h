/*
 * Defines the record of all option values and the versioned form in which it is saved.
 * GameGlobalSettings is built from the record and can be turned back into it, while
 * GameGlobalSettingsPersisted wraps it for the storage. A new option needs a field here, a higher
 * LATEST_VERSION and a line with a version check in Transfer.
 */
#pragma once

#include "contracts/settings/ControlPlacings.h"
#include "contracts/settings/GraphicsOptions.h"
#include "contracts/texts/DisplayUnits.h"
#include "core/enums/MaximumFramerateOptions.h"
#include "core/enums/SupportedLanguages.h"
#include "core/persistence/PersistedWithVersionBase.h"
#include "platform/maths/Vector.h"

namespace kt7 {

// The values of all settings. Positions are relative to the screen's width and height.
struct GameGlobalSettingsCreationData {
    // These initialisers hold until somebody fills the record. The defaults that the player gets
    // depend on the device and come from GameGlobalSettings::GetDefaultCreationData.
    SupportedLanguages Language = SupportedLanguages::English;
    VolumeDisplayUnitSystems VolumeDisplayUnit = VolumeDisplayUnitSystemExtensions::Default;
    SizeDisplayUnitSystems SizeDisplayUnit = SizeDisplayUnitSystemExtensions::Default;
    bool EffectsBlurPopupBackground = true, KeepScreenOn = true;
    MaximumFramerateOptions MaximumFramerate = MaximumFramerateOptions::V60;
    MaximumFramerateOptions MaximumFramerateUIOnly = MaximumFramerateOptions::V60;
    ShadowOptions ShadowOption = ShadowOptions::None;

    // Since all of these start as false, LoadVersion has to turn on the ones that older files lack
    // and that should then be on.
    bool CausticsEnabled = false, ShowFPSEnabled = false, AntiAliasingEnabled = false, BloomEnabled = false,
         LensDirtEnabled = false, FishFishCollisionsEnabled = false, PlantPlantCollisionsEnabled = false,
         PlantFishCollisionsEnabled = false, DownscalingEnabled = false, ComplexMirrorEnabled = false,
         DepthOfFieldAutoCameraEnabled = false, AmbientOcclusionEnabled = false, MusicEnabled = false,
         SoundEnabled = false, SubmergedSoundEnabled = false, BubbleSoundEnabled = false, GodRaysEnabled = false,
         DynamicWaterSurfaceEnabled = false;
    // On the current scale, 0 is the smallest size; LoadVersion converts older values.
    float EditDecoControlsSizeBetween0And1 = 0;

    float HabitatSizeBetween0And1VirtualStickView = 0, HabitatSizeBetween0And1VirtualStickMove = 0,
          HabitatSizeBetween0And1Action = 0;
    platform::Vector2 HabitatPositionBetweenMinus1And2VirtualStickView,
        HabitatPositionBetweenMinus1And2VirtualStickMove, HabitatPositionBetweenMinus1And2Action;
    float HabitatControlsTransparencyBetween0And1 = 0;
    bool HabitatFlipViewAxis = false;
    GameGlobalSettingsControlPlacings HabitatControlPlacing = GameGlobalSettingsControlPlacings::LeftMoveRightRotate;

    float MiniGameSizeBetween0And1VirtualStick = 0, MiniGameSizeBetween0And1Action = 0;
    platform::Vector2 MiniGamePositionBetweenMinus1And2VirtualStick, MiniGamePositionBetweenMinus1And2Action;
    float MiniGameControlsTransparencyBetween0And1 = 0;

    // Compares each field, floats exactly, and includes new fields by itself.
    // GlobalSettingsManager relies on it to skip writing options that haven't changed.
    bool operator==(const GameGlobalSettingsCreationData&) const = default;
};

// Version 2 added ShowFPSEnabled, 3 HabitatControlPlacing, 4 SubmergedSoundEnabled, 5 BubbleSoundEnabled, and 6 the
// controls of "Eat or be eaten". Version 7 changed the scale of EditDecoControlsSizeBetween0And1.
class GameGlobalSettingsPersisted final : public PersistedWithVersionBase {
public:
    GameGlobalSettingsPersisted() = default;
    explicit GameGlobalSettingsPersisted(const GameGlobalSettingsCreationData& creationData)
        : CreationData(creationData) {}

    GameGlobalSettingsCreationData CreationData;

    // Must go up when Transfer gets another field; otherwise older files would be read as if they
    // contained it. GlobalSettingsManager also uses the number for the extension of a separate
    // file, such as "v7".
    uint16_t LATEST_VERSION() const override { return 7; }

protected:
    void LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems sourceSystem,
                     const std::any& parameter) override;
    void SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const override;
};

} // namespace kt7
