/*
 * Checks the global settings from their stored bytes up to the widgets which change them. Saved
 * and Load work on the bare record, and the first test uses them to read each version from 1 to 7.
 * The other tests use a fixture that joins a temporary folder with a set of managers, so that
 * saving and loading go through real files. They cover the defaults for a device, backups and
 * files of a newer version, writes only when needed, and the effect of widgets on the options and
 * back.
 */
#include "game/settings/GameGlobalSettings.h"

#include "contracts/settings/ControlDefaults.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"
#include "contracts/widgets/VirtualStick.h"
#include "core/persistence/Framing.h"
#include "core/persistence/LoadResults.h"
#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "core/persistence/SaveResults.h"
#include "support/core/StandInEngine.h"
#include "support/game/SpeakingManagers.h"
#include "support/platform/TemporaryFolder.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace kt7 {
namespace {

using Data = GameGlobalSettingsCreationData;
using Placings = GameGlobalSettingsControlPlacings;
using Switches = GameGlobalSettingsSwitches;

// Returns settings in which each field differs from what loading an older version sets.
Data SomeData() {
    Data d;
    d.Language = SupportedLanguages::French;
    d.SizeDisplayUnit = SizeDisplayUnitSystems::Inches;
    d.VolumeDisplayUnit = VolumeDisplayUnitSystems::ImperialGallons;
    d.KeepScreenOn = false;
    d.MaximumFramerate = MaximumFramerateOptions::V20;
    d.ShadowOption = ShadowOptions::Crazy;
    d.BloomEnabled = d.GodRaysEnabled = d.MusicEnabled = true;
    d.EditDecoControlsSizeBetween0And1 = 0.5f;
    // The view stick, the move stick and the action button get different numbers (0.1, 0.2, 0.3).
    // A mix-up shows in the bytes, and the version test can tell from which of them a missing mini
    // game value was copied.
    d.HabitatSizeBetween0And1VirtualStickView = 0.1f;
    d.HabitatSizeBetween0And1VirtualStickMove = 0.2f;
    d.HabitatSizeBetween0And1Action = 0.3f;
    d.HabitatPositionBetweenMinus1And2VirtualStickView = {0.1f, -0.1f};
    d.HabitatPositionBetweenMinus1And2VirtualStickMove = {0.2f, -0.2f};
    d.HabitatPositionBetweenMinus1And2Action = {0.3f, -0.3f};
    d.HabitatFlipViewAxis = true;
    d.HabitatControlsTransparencyBetween0And1 = 0.4f;
    d.HabitatControlPlacing = Placings::LeftRotateRightMove;
    d.MiniGameSizeBetween0And1VirtualStick = 0.6f;
    d.MiniGameSizeBetween0And1Action = 0.7f;
    d.MiniGamePositionBetweenMinus1And2VirtualStick = {0.6f, 0.6f};
    d.MiniGamePositionBetweenMinus1And2Action = {0.7f, 0.7f};
    d.MiniGameControlsTransparencyBetween0And1 = 0.8f;
    return d;
}

Bytes Saved(const Data& data) {
    PersistableSaveHelper helper(PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    EXPECT_TRUE(GameGlobalSettingsPersisted(data).SaveNoThrow(helper, PersistenceSystems::LocalDisk).Success());
    return helper.GetBytesAndCleanup().Value();
}

// The data is handed out even if loading failed, so callers have to look at the result first.
// Leftover bytes are only checked after a success, where they throw instead of returning false.
bool Load(const Bytes& bytes, Data& data) {
    PersistableLoadHelper helper(bytes, PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    GameGlobalSettingsPersisted record;
    const bool loaded = record.LoadNoThrow(helper, PersistenceSystems::LocalDisk).Success();
    data = record.CreationData;
    if (loaded) helper.ThrowIfNotEndOfStream();
    return loaded;
}

TEST(GlobalSettingsRecord, AllVersionsCanBeRead) {
    const Data all = SomeData();
    const Bytes latest = Saved(all);
    // The exact bytes, which players have on their devices: version, language, units, switches and the layouts of the
    // on-screen controls.
    std::string hex;
    for (const uint8_t byte : latest) hex += fmt::format("{:02x}", byte);
    ASSERT_EQ(hex, "07000301020100030102000001000000000000000001000100cdcccc3dcdcc4c3e9a99993e0000003fcdcccc3d"
                   "cdccccbdcdcc4c3ecdcc4cbe9a99993e9a9999be01cdcccc3e000100000000009a99193f3333333f9a99193f9a"
                   "99193f3333333f3333333fcdcc4c3f");

    // Number of bytes behind the two bytes of the version, indexed by version; entry 0 is a
    // filler. For example, version 2 adds one byte for a switch (68 to 69) and version 6 adds
    // seven floats of 4 bytes for the mini games (75 to 103). Version 7 adds nothing.
    constexpr size_t sizes[] = {0, 68, 69, 73, 74, 75, 103, 103};
    for (uint8_t version = 1; version <= 7; ++version) {
        SCOPED_TRACE(int(version));
        // Each version has only added fields at the end.
        Bytes bytes(latest.begin(), latest.begin() + 2 + static_cast<ptrdiff_t>(sizes[version]));
        bytes[0] = version;
        Data expected = all;
        // Version 7 changed the scale of this size and not the layout, so older values are
        // converted while loading. The stored 0.5 becomes 0.5 * 1.33333 - 0.33333, which is about
        // 0.3333.
        if (version < 7) expected.EditDecoControlsSizeBetween0And1 = 0.5f * 1.33333f - 0.33333f;
        if (version < 6) {
            // Without mini game values of their own, older versions take over those of the
            // habitat. Version 5 copies the stick from the view stick (0.1) and the versions
            // before it from the move stick (0.2). The action button and the transparency come
            // from their habitat counterparts in both cases.
            const bool view = version == 5;
            expected.MiniGameSizeBetween0And1VirtualStick = view ? 0.1f : 0.2f;
            expected.MiniGamePositionBetweenMinus1And2VirtualStick =
                view ? platform::Vector2(0.1f, -0.1f) : platform::Vector2(0.2f, -0.2f);
            expected.MiniGameSizeBetween0And1Action = 0.3f;
            expected.MiniGamePositionBetweenMinus1And2Action = {0.3f, -0.3f};
            expected.MiniGameControlsTransparencyBetween0And1 = 0.4f;
        }
        // From here on each condition covers one field that a version introduced. The conditions
        // add up, so version 1 lacks all of them and gets each of these values.
        if (version < 5) expected.BubbleSoundEnabled = true;
        if (version < 4) expected.SubmergedSoundEnabled = true;
        if (version < 3) expected.HabitatControlPlacing = Placings::LeftMoveRightRotate;
        if (version < 2) expected.ShowFPSEnabled = true;
        Data data;
        ASSERT_TRUE(Load(bytes, data));
        EXPECT_TRUE(data == expected);
        // The sizes are exact: with one byte less, the last field of the version is cut off and
        // loading has to fail.
        bytes.pop_back();
        EXPECT_FALSE(Load(bytes, data));
    }
    // The nearest numbers outside the known range of 1 to 7.
    for (const uint8_t unknown : {0, 8}) {
        Bytes bytes = latest;
        bytes[0] = unknown;
        Data data;
        EXPECT_FALSE(Load(bytes, data));
    }
}

class GlobalSettings : public testing::Test {
protected:
    GlobalSettings() {
        managers.core.engine.folder = folder.Path();
        managers.core.engine.language = "de-DE";
    }
    GameGlobalSettings& Options() { return managers.Options().GlobalSettings(); }

    // Declared before the managers and therefore destroyed after them, so the folder still exists
    // while they are torn down.
    tests::TemporaryFolder folder;
    tests::SpeakingManagers managers{CONTENT_FOLDER};
};

TEST_F(GlobalSettings, BeginWithWhatSuitsTheDevice) {
    // Asks for fresh defaults after changing the language of the engine. The options which already
    // exist aren't touched by this.
    const auto unitsOn = [&](const char* language) {
        managers.core.engine.language = language;
        const Data d = GameGlobalSettings::GetDefaultCreationData(Options().TheContext());
        return std::tuple(d.Language, d.SizeDisplayUnit, d.VolumeDisplayUnit);
    };
    using enum SupportedLanguages;
    EXPECT_EQ(unitsOn("en-US"),
              std::tuple(English, SizeDisplayUnitSystems::Inches, VolumeDisplayUnitSystems::USGallons));
    EXPECT_EQ(unitsOn("de-DE"),
              std::tuple(German, SizeDisplayUnitSystems::Centimetres, VolumeDisplayUnitSystems::Litres));
    // Language and units are chosen separately: an unsupported language falls back to English, but
    // the units don't become those of en-US.
    EXPECT_EQ(unitsOn("zh-CN"),
              std::tuple(English, SizeDisplayUnitSystems::Centimetres, VolumeDisplayUnitSystems::Litres));

    const Data d = Options().GetCreationData();
    EXPECT_TRUE(d.BloomEnabled && d.MusicEnabled && d.KeepScreenOn && managers.core.engine.keepScreenOn);
    EXPECT_FALSE(d.GodRaysEnabled || d.ShowFPSEnabled || d.BubbleSoundEnabled);
    // The notch covers 60 of the 1200 pixels.
    EXPECT_FLOAT_EQ(d.HabitatPositionBetweenMinus1And2VirtualStickMove.x, 0.1f);
    // The notch takes 60 / 1200 = 0.05 of the width. Added to the plain margin of 0.05, this puts
    // the move stick at 0.1, and the view stick mirrors it at 1 - 0.1 = 0.9.
    EXPECT_FLOAT_EQ(d.HabitatPositionBetweenMinus1And2VirtualStickView.x, 0.9f);
    EXPECT_FLOAT_EQ(d.MiniGamePositionBetweenMinus1And2Action.x, 0.675f);
    // A screen without width must not lead to a division by zero. The share of the notch is
    // dropped and only the margin of 0.05 is left.
    managers.screen->width = 0;
    EXPECT_FLOAT_EQ(HabitatControlDefaultSettings(*managers.screen).PositionBetweenMinus1And2VirtualStickMove().x,
                    0.05f);
}

TEST_F(GlobalSettings, SurviveARestartAndADamagedFile) {
    GlobalSettingsManager& manager = managers.Options();
    EXPECT_EQ(manager.Load(), LoadResults::FailedNoData);
    std::vector<bool> bloom;
    Options().Switch(Switches::Bloom).Listen(Fn([&](bool on) { bloom.push_back(on); }), false);

    Options().TakeOverFrom(SomeData());
    Options().Switch(Switches::Bloom).Set(false);
    // Sizes are limited to the range from 0 to 1, so 1.5 is kept as 1.
    Options().Habitats().VirtualStickView().SetSizeBetween0And1(1.5f);
    const Data chosen = Options().GetCreationData();
    EXPECT_EQ(chosen.HabitatSizeBetween0And1VirtualStickView, 1);
    EXPECT_EQ(manager.Save(), SaveResults::Okay);
    // The second save is needed although nothing has changed: it provides the backup from which
    // the damaged file is replaced below.
    EXPECT_EQ(manager.Save(), SaveResults::Okay);

    // Moves the options away from the chosen ones, so that finding them again later can only be
    // the work of Load().
    Options().TakeOverFrom({});
    EXPECT_EQ(managers.settings->CurrentLanguage(), SupportedLanguages::German);
    std::ofstream(folder.Path() / "kt7mobile_settings", std::ios::binary) << "damaged";
    // Loading fills the existing object and doesn't replace it. References and listeners, such as
    // the one for the bloom above, therefore stay valid.
    const GameGlobalSettings* before = &Options();
    EXPECT_EQ(manager.Load(), LoadResults::OkayLoadedBak);
    EXPECT_EQ(&Options(), before);
    EXPECT_TRUE(Options().GetCreationData() == chosen);
    EXPECT_EQ(managers.settings->CurrentLanguage(), SupportedLanguages::French);
    // The listener is checked after a frame has run. Its last value has to be the stored false and
    // not the true from SomeData().
    managers.core.Frame();
    EXPECT_FALSE(bloom.empty());
    EXPECT_FALSE(bloom.back());
}

// Another version's file isn't overwritten, and the options of this version survive beside it.
TEST_F(GlobalSettings, LeaveThoseOfANewerVersionAlone) {
    const auto read = [&](const char* name) {
        std::ifstream file(folder.Path() / name, std::ios::binary);
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
    Bytes record = Saved(SomeData());
    // Raises the low byte of the version from 7 to 8, which this version doesn't know.
    ++record[0];
    // The record is framed with the same kind of options and key as a real file, so that it is the
    // version which is refused and not a broken frame.
    Framer framer(PersistenceOptions::ZipThenEncrypt, PersistableKey::OfBuild());
    framer.Add(record.data(), record.size());
    const Bytes framed = framer.Finish();
    const std::string newer(framed.begin(), framed.end());
    std::ofstream(folder.Path() / "kt7mobile_settings", std::ios::binary) << newer;
    EXPECT_EQ(managers.Options().Load(), LoadResults::FailedNoData);
    Options().TakeOverFrom(SomeData());
    // Three saves fill the file and both backups, as the next test shows. A fourth would reach the
    // newer file if the saves took turns over all of them.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(managers.Options().Save(), SaveResults::Okay);
    Options().TakeOverFrom({});
    // The options come back with a plain Okay, although the main file still belongs to the newer
    // version.
    EXPECT_EQ(managers.Options().Load(), LoadResults::Okay);
    EXPECT_TRUE(Options().GetCreationData() == SomeData());
    EXPECT_TRUE(read("kt7mobile_settings") == newer);
}

// Each write waits for the disk. One write never gives the same bytes as another.
TEST_F(GlobalSettings, AreOnlyWrittenAfterAChange) {
    const auto read = [&] {
        std::ifstream file(folder.Path() / "kt7mobile_settings", std::ios::binary);
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
    for (int i = 0; i < 3; ++i) EXPECT_EQ(managers.Options().Save(), SaveResults::Okay); // the file and both backups
    const std::string saved = read();
    // All copies are up to date after three saves, so the fourth reports Okay without writing.
    // Equal bytes prove this, because another write would have given different ones.
    EXPECT_EQ(managers.Options().Save(), SaveResults::Okay);
    EXPECT_TRUE(read() == saved);
    Options().SetKeepScreenOn(false);
    EXPECT_EQ(managers.Options().Save(), SaveResults::Okay);
    EXPECT_FALSE(read() == saved);
    // A missing file is reason enough to write again, even though the options are the same as at
    // the last save.
    std::filesystem::remove(folder.Path() / "kt7mobile_settings");
    EXPECT_EQ(managers.Options().Save(), SaveResults::Okay);
    EXPECT_FALSE(read().empty());
}

TEST_F(GlobalSettings, AQualityMovesAllOptionsOfTheGraphicsAndNoOthers) {
    GameGlobalSettings& options = Options();
    // These three don't belong to the graphics. They are set to recognisable values first, so that
    // the last check can tell if choosing a quality overwrote them.
    options.SetSizeDisplayUnit(SizeDisplayUnitSystems::Inches);
    options.Switch(Switches::Music).Set(false);
    options.Switch(Switches::ShowFPS).Set(true);
    const auto godRays = options.SwitchToggle(Switches::GodRays);
    std::vector<bool> shown;
    godRays->Listen(Fn([&](bool on) { shown.push_back(on); }), false);

    const auto qualities = options.GfxQualitiesEncapsulation();
    const auto& entries = qualities->AllEntries();
    ASSERT_EQ(entries.size(), 4u);
    EXPECT_TRUE(qualities->SetAndReturnIfSet(entries[0])); // the placeholder, which the list always shows
    EXPECT_TRUE(shown.empty());
    // Choosing a quality applies its options but isn't kept as a selection. The call therefore
    // returns false, and the list goes back to the placeholder, which has no object.
    EXPECT_FALSE(qualities->SetAndReturnIfSet(entries[3]));
    EXPECT_FALSE(qualities->Get().HasObject());
    EXPECT_EQ(entries[3].GetText(managers.ui)->Value(), managers.texts->SettingsGfxQualityMaximum()->Value());

    const Data d = options.GetCreationData();
    // The listener hears of the change exactly once, with the final value, and heard nothing when
    // the placeholder was chosen.
    EXPECT_EQ(shown, std::vector{true});
    EXPECT_TRUE(d.GodRaysEnabled && d.LensDirtEnabled && d.CausticsEnabled && !d.DownscalingEnabled);
    EXPECT_EQ(d.MaximumFramerate, MaximumFramerateOptions::V60);
    EXPECT_EQ(d.ShadowOption, ShadowOptions::Crazy);
    EXPECT_EQ(options.ShadowOptionEncapsulation()->Get().GetObject<ShadowOptions>(), ShadowOptions::Crazy);
    EXPECT_EQ(options.MaximumFramerateEncapsulation()->Get().GetText(managers.ui)->Value(), "60");
    EXPECT_TRUE(d.ShowFPSEnabled && !d.MusicEnabled && d.SizeDisplayUnit == SizeDisplayUnitSystems::Inches);
}

TEST_F(GlobalSettings, WidgetsShowAndChangeTheOptions) {
    // Set before the widgets are requested. Without support the music toggle can't be used, and
    // the list of shadows is left with two entries.
    managers.graphics->supportsMusic = managers.graphics->supportsCrazyShadows = false;
    GameGlobalSettings& options = Options();
    EXPECT_FALSE(options.SwitchToggle(Switches::Music)->IsInteractable().Get());
    EXPECT_EQ(options.ShadowOptionEncapsulation()->AllEntries().size(), 2u);

    const auto languages = options.LanguageEncapsulation();
    EXPECT_EQ(languages->AllEntries()[4].GetObject<SupportedLanguages>(), SupportedLanguages::Indonesian);
    EXPECT_TRUE(languages->SetAndReturnIfSet(languages->AllEntries()[1]));
    EXPECT_EQ(managers.settings->CurrentLanguage(), SupportedLanguages::German);
    managers.Speak(SupportedLanguages::Korean); // restoring a backup changes the language in this way
    // The widget has to follow a change that was made outside of it. It is given two frames before
    // its value is compared.
    managers.core.Frame();
    managers.core.Frame();
    EXPECT_EQ(languages->Get().GetObject<SupportedLanguages>(), SupportedLanguages::Korean);

    options.SetMaximumFramerate(MaximumFramerateOptions::V120);
    EXPECT_FALSE(options.MaximumFramerateEncapsulation()->Get().HasObject()); // 120 isn't among the entries

    GameGlobalSettingsHabitatSettings& habitats = options.Habitats();
    // Sliders are kept per type of stick: asking again for the same type gives the same object,
    // another type gives a different one. A change through the slider goes straight to the size of
    // its stick.
    const auto stickSize = habitats.GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes::HabitatView);
    EXPECT_EQ(habitats.GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes::HabitatView), stickSize);
    EXPECT_NE(habitats.GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes::HabitatMove), stickSize);
    stickSize->SetAndReturnIfSet(0.75f);
    EXPECT_EQ(habitats.VirtualStickView().Size(), 0.75f);

    // Copies of the positions before the swap. The first swap gives the move stick the place of
    // the view stick and changes the placing to match, and the second one undoes it.
    const platform::Vector2 left = habitats.VirtualStickMove().Position(),
                            right = habitats.VirtualStickView().Position();
    habitats.SwapControlPlacing(managers.ui);
    EXPECT_EQ(habitats.VirtualStickMove().Position(), right);
    EXPECT_EQ(habitats.ControlPlacing().Get(), Placings::LeftRotateRightMove);
    habitats.SwapControlPlacing(managers.ui);
    EXPECT_EQ(habitats.VirtualStickMove().Position(), left);
}

} // namespace
} // namespace kt7
