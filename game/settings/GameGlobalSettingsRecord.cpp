/*
 * Translates the record of options to and from its saved form. One field list, Transfer, serves
 * both directions: Reader and Writer accept the same types, so the order of reading can't drift
 * away from that of writing. Saving runs the list with the latest version. Loading runs it with
 * the version of the file, then fills in the values which that version lacked and converts the one
 * whose scale has changed.
 */
#include "game/settings/GameGlobalSettingsCreationData.h"

#include <algorithm>

namespace kt7 {

namespace {

struct Reader {
    IPersistableLoadHelper& helper;

    void operator()(bool& value) { value = helper.ReadBoolOrThrow(); }
    void operator()(float& value) { value = helper.ReadFloatOrThrow(); }
    void operator()(platform::Vector2& value) { value = helper.ReadVector2OrThrow(); }
    // Saved as an int, while the other enums take a byte. Without this overload the template below
    // would read a single byte, and the fields behind it would be read from the wrong place.
    void operator()(GameGlobalSettingsControlPlacings& value) {
        value = static_cast<GameGlobalSettingsControlPlacings>(helper.ReadIntOrThrow());
    }
    // Takes the types without their own overload, which in Transfer are the remaining enums. A new
    // field of another type, such as an int, would end up here too and be treated as a byte, so it
    // needs an overload in both structs.
    template <class E>
    void operator()(E& value) {
        value = static_cast<E>(helper.ReadByteOrThrow());
    }
};

struct Writer {
    IPersistableSaveHelper& helper;

    // A const bool fits this overload and the template equally well; C++ then prefers the function
    // that isn't a template.
    void operator()(bool value) { helper.WriteBoolOrThrow(value); }
    void operator()(float value) { helper.WriteFloatOrThrow(value); }
    void operator()(const platform::Vector2& value) { helper.WriteVector2OrThrow(value); }
    void operator()(GameGlobalSettingsControlPlacings value) { helper.WriteIntOrThrow(value); }
    template <class E>
    void operator()(const E& value) {
        helper.WriteByteOrThrow(value);
    }
};

// Reads or writes the fields in the order of the file.
template <class Io, class Data>
void Transfer(Io io, Data& d, uint16_t version) {
    // The calls pass only values, without names, so their order is the format. Swapping two lines,
    // or adding one without a version check, would make existing files unreadable.
    io(d.Language);
    io(d.SizeDisplayUnit);
    io(d.VolumeDisplayUnit);
    io(d.EffectsBlurPopupBackground);
    io(d.KeepScreenOn);
    io(d.MaximumFramerate);
    io(d.MaximumFramerateUIOnly);
    io(d.ShadowOption);
    io(d.CausticsEnabled);
    io(d.AntiAliasingEnabled);
    io(d.BloomEnabled);
    io(d.LensDirtEnabled);
    io(d.FishFishCollisionsEnabled);
    io(d.PlantPlantCollisionsEnabled);
    io(d.PlantFishCollisionsEnabled);
    io(d.DownscalingEnabled);
    io(d.ComplexMirrorEnabled);
    io(d.DepthOfFieldAutoCameraEnabled);
    io(d.AmbientOcclusionEnabled);
    io(d.MusicEnabled);
    io(d.SoundEnabled);
    io(d.GodRaysEnabled);
    io(d.DynamicWaterSurfaceEnabled);
    io(d.HabitatSizeBetween0And1VirtualStickView);
    io(d.HabitatSizeBetween0And1VirtualStickMove);
    io(d.HabitatSizeBetween0And1Action);
    io(d.EditDecoControlsSizeBetween0And1);
    io(d.HabitatPositionBetweenMinus1And2VirtualStickView);
    io(d.HabitatPositionBetweenMinus1And2VirtualStickMove);
    io(d.HabitatPositionBetweenMinus1And2Action);
    io(d.HabitatFlipViewAxis);
    io(d.HabitatControlsTransparencyBetween0And1);
    // A field that the file's version doesn't have is skipped and keeps the value it had before
    // the call. In saving, the latest version makes all these conditions true.
    if (version >= 2) io(d.ShowFPSEnabled);
    if (version >= 3) io(d.HabitatControlPlacing);
    if (version >= 4) io(d.SubmergedSoundEnabled);
    if (version >= 5) io(d.BubbleSoundEnabled);
    // Version 7 has the same fields as version 6, so it needs no check here.
    if (version < 6) return;
    io(d.MiniGameSizeBetween0And1VirtualStick);
    io(d.MiniGameSizeBetween0And1Action);
    io(d.MiniGamePositionBetweenMinus1And2VirtualStick);
    io(d.MiniGamePositionBetweenMinus1And2Action);
    io(d.MiniGameControlsTransparencyBetween0And1);
}

// Before version 6, "Eat or be eaten" used the controls for diving: in version 5 the stick for looking around, earlier
// the one for moving.
void CopyDivingControls(GameGlobalSettingsCreationData& d, uint16_t version) {
    // Size and position must come from the same stick. With 0.7 for looking and 0.4 for moving, a
    // file of version 5 gives 0.7 and one of version 3 gives 0.4.
    d.MiniGameSizeBetween0And1VirtualStick =
        version == 5 ? d.HabitatSizeBetween0And1VirtualStickView : d.HabitatSizeBetween0And1VirtualStickMove;
    d.MiniGamePositionBetweenMinus1And2VirtualStick = version == 5 ? d.HabitatPositionBetweenMinus1And2VirtualStickView
                                                                   : d.HabitatPositionBetweenMinus1And2VirtualStickMove;
    d.MiniGameSizeBetween0And1Action = d.HabitatSizeBetween0And1Action;
    d.MiniGamePositionBetweenMinus1And2Action = d.HabitatPositionBetweenMinus1And2Action;
    d.MiniGameControlsTransparencyBetween0And1 = d.HabitatControlsTransparencyBetween0And1;
}

// Converts a size that was saved before version 7, when 0.25 meant the smallest size.
float UpgradeDecoControlSize(float value) { return std::clamp(value * 1.33333f - 0.33333f, 0.0f, 1.0f); }

} // namespace

void GameGlobalSettingsPersisted::LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems,
                                              const std::any&) {
    // Without this line, 0 would be read like version 1, since Transfer only tests for 2 and
    // above.
    if (version == 0) FailWith("unknown game global settings version");
    GameGlobalSettingsCreationData& d = CreationData;
    // Must precede Transfer, which overwrites those that the file has: version 4 replaces the
    // first two and leaves BubbleSoundEnabled on.
    d.ShowFPSEnabled = d.SubmergedSoundEnabled = d.BubbleSoundEnabled = true; // defaults for versions without them
    Transfer(Reader{helper}, d, version);
    if (version < 6) CopyDivingControls(d, version);
    // Only for old files, as a second conversion would shrink the size again. 0.25 becomes about
    // 0, 0.5 becomes 0.33333 and 1 stays 1, while 0.1 would give -0.2 and is raised to 0.
    if (version < 7) d.EditDecoControlsSizeBetween0And1 = UpgradeDecoControlSize(d.EditDecoControlsSizeBetween0And1);
}

void GameGlobalSettingsPersisted::SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems) const {
    Transfer(Writer{helper}, CreationData, LATEST_VERSION());
}

} // namespace kt7
