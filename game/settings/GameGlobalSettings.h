/*
 * Holds the current values of the player's options and offers them to the settings windows as
 * toggles, lists and sliders. Create builds the object from a GameGlobalSettingsCreationData,
 * TakeOverFrom puts other values into the same object, and GetCreationData copies them out again,
 * which Persist wraps for saving. Options that other code must react to are kept as
 * WritableObservableObjects, the rest as plain members behind getters and setters. The on/off
 * options share one container, which is indexed by GameGlobalSettingsSwitches.
 */
#pragma once

#include "game/settings/ControlLayouts.h"
#include "game/settings/GameGlobalSettingsCreationData.h"
#include "platform/base/EnumTable.h"
#include "platform/base/NamedEnum.h"

#include <array>
#include <deque>
#include <optional>

namespace kt7 {

class IConnectionToGfx;
class IEngineNonUIManager;
class IInjectionManager;
class ILocalisationManager;
class ILocalisationManagerSettings;
class IScreenManager;
class IValueListEncapsulationV2CallbacksBounded;

// The managers that the settings need.
struct GameGlobalSettingsContext {
    static GameGlobalSettingsContext Create(const IInjectionManager& injectionManager);

    // The settings keep a copy of this struct for their whole life, and the struct deletes none of
    // its pointers, so the managers have to stay alive as long as the settings use them.
    IConnectionToGfx* ConnectionToGfx = nullptr;
    ILocalisationManagerSettings* LocalisationManagerSettings = nullptr;
    ILocalisationManager* LocalisationManager = nullptr;
    IEngineNonUIManager* EngineManager = nullptr;
    IScreenManager* ScreenManager = nullptr; // for the default positions of the controls
    ObservableObjectBaseContext ObservableObjectContext;
};

// Unused so far.
struct GameGlobalSettingsAquariumSettings {
    static constexpr bool CloseWindowAndAutoSelectDecoBought = true;
};

// Each value serves as an index into switches_, so the values must run from 0 without gaps. The
// order here is independent of the saved file, whose order is set by Transfer.
PLATFORM_ENUM(GameGlobalSettingsSwitches, uint8_t, Caustics, AntiAliasing, Bloom, LensDirt, FishFishCollisions,
              PlantPlantCollisions, PlantFishCollisions, Downscaling, ComplexMirror, DepthOfFieldAutoCamera,
              AmbientOcclusion, GodRays, DynamicWaterSurface, Music, Sound, SubmergedSound, BubbleSound, ShowFPS)

// The player's settings on this device, independent of any game. There is one object for the whole run: loading changes
// its values in place, so listeners stay registered.
class GameGlobalSettings : public CallbackTarget {
public:
    using Context = GameGlobalSettingsContext;
    using CreationData = GameGlobalSettingsCreationData;
    using Persisted = GameGlobalSettingsPersisted;
    using ControlPlacings = GameGlobalSettingsControlPlacings;
    using Switches = GameGlobalSettingsSwitches;
    using HabitatSettings = GameGlobalSettingsHabitatSettings;
    using MiniGameSettings = GameGlobalSettingsMiniGameSettings;
    using AquariumSettings = GameGlobalSettingsAquariumSettings;
    using Toggle = std::shared_ptr<IToggleEncapsulationV2Callbacks>;
    using ValueList = std::shared_ptr<IValueListEncapsulationV2CallbacksBounded>;
    using Slider = std::shared_ptr<ISliderEncapsulationV2Callbacks>;

    // Creates the settings from saved data or, without it, with the device's defaults.
    static std::unique_ptr<GameGlobalSettings> Create(const Context& context,
                                                      const std::optional<CreationData>& creationData = {});
    ~GameGlobalSettings();

    // Needs no object, so the defaults can be worked out before there are any settings.
    static CreationData GetDefaultCreationData(const Context& context);
    void TakeOverFrom(const std::optional<CreationData>& creationData); // without data: the device's defaults
    // The counterpart of TakeOverFrom. GlobalSettingsManager::Save compares this copy with the
    // last saved one, so an option missing here would neither be saved nor be noticed as changed.
    CreationData GetCreationData() const;
    Persisted Persist() const { return Persisted(GetCreationData()); }

    // This class has no field for the language, unlike for the display units below, so there is no
    // cached copy here to keep up to date.
    SupportedLanguages Language() const;
    void SetLanguage(SupportedLanguages language);
    ValueList LanguageEncapsulation();
    VolumeDisplayUnitSystems VolumeDisplayUnit() const { return volumeDisplayUnit_; }
    // Only stores the unit. The member isn't observable, so code that shows volumes has to read it
    // again after a change.
    void SetVolumeDisplayUnit(VolumeDisplayUnitSystems unit) { volumeDisplayUnit_ = unit; }
    ValueList VolumeDisplayUnitEncapsulation();
    SizeDisplayUnitSystems SizeDisplayUnit() const { return sizeDisplayUnit_; }
    void SetSizeDisplayUnit(SizeDisplayUnitSystems unit) { sizeDisplayUnit_ = unit; }
    ValueList SizeDisplayUnitEncapsulation();

    // Whether the screen behind a dialog is blurred instead of darkened.
    bool EffectsBlurPopupBackground() const { return effectsBlurPopupBackground_; }
    // Notifies nobody either: a new value is seen when the getter is called next.
    void SetEffectsBlurPopupBackground(bool blur) { effectsBlurPopupBackground_ = blur; }
    Toggle EffectsBlurPopupBackgroundToggleEncapsulation();
    bool KeepScreenOn() const { return keepScreenOn_; }
    void SetKeepScreenOn(bool keepOn);
    Toggle KeepScreenOnToggleEncapsulation();

    // Given out as IObservableObject rather than as IWritableObservableObject like the switches;
    // changes go through SetMaximumFramerate.
    IObservableObject<MaximumFramerateOptions>& MaximumFramerate() { return maximumFramerate_; }
    void SetMaximumFramerate(MaximumFramerateOptions option) { maximumFramerate_.Set(option); }
    ValueList MaximumFramerateEncapsulation();
    // The limit of the frame rate while windows hide the scene.
    IObservableObject<MaximumFramerateOptions>& MaximumFramerateUIOnly() { return maximumFramerateUIOnly_; }
    void SetMaximumFramerateUIOnly(MaximumFramerateOptions option) { maximumFramerateUIOnly_.Set(option); }
    ValueList MaximumFramerateUIOnlyEncapsulation();
    IObservableObject<ShadowOptions>& ShadowOption() { return shadowOption_; }
    void SetShadowOption(ShadowOptions option) { shadowOption_.Set(option); }
    ValueList ShadowOptionEncapsulation();
    // Choosing a quality changes the settings that depend on it; the quality itself isn't a setting.
    ValueList GfxQualitiesEncapsulation();

    // Callers can both observe and set the returned object. The index isn't checked, so the
    // argument must be one of the named values, and switches_ must be filled in their order:
    // Bloom, the third name, is element 2.
    IWritableObservableObject<bool>& Switch(Switches which) { return switches_[static_cast<size_t>(which)]; }
    Toggle SwitchToggle(Switches which);

    IObservableObject<float>& EditDecoControlsSizeBetween0And1() { return editDecoControlsSize_; }
    // Passes the size on unchanged, so the caller has to keep it between 0 and 1, the range that
    // the slider also uses.
    void SetEditDecoControlsSizeBetween0And1(float size) { editDecoControlsSize_.Set(size); }
    Slider EditDecoControlsSizeSliderEncapsulation();

    HabitatSettings& Habitats() { return habitats_; }
    MiniGameSettings& MiniGames() { return miniGames_; }
    const AquariumSettings& Aquariums() const { return aquariums_; }
    const Context& TheContext() const { return context_; }

private:
    class GfxQualitiesList;

    GameGlobalSettings(const Context& context, const CreationData& creationData);

    // Being const, it also rules out assigning one settings object to another; new values come in
    // through TakeOverFrom.
    const Context context_;
    VolumeDisplayUnitSystems volumeDisplayUnit_{};
    SizeDisplayUnitSystems sizeDisplayUnit_{};
    bool effectsBlurPopupBackground_ = true, keepScreenOn_ = true;
    WritableObservableObject<MaximumFramerateOptions> maximumFramerate_, maximumFramerateUIOnly_;
    WritableObservableObject<ShadowOptions> shadowOption_;
    // Appending to a deque doesn't move the elements that are already there, so it suits objects
    // that others hold by reference, as the callers of Switch do.
    std::deque<WritableObservableObject<bool>> switches_;
    WritableObservableObject<float> editDecoControlsSize_;
    HabitatSettings habitats_;
    MiniGameSettings miniGames_;
    AquariumSettings aquariums_;

    // Starts with null pointers, one for each switch. The size follows the enum, so a new switch
    // gets its place without a change here.
    std::array<Toggle, platform::ValueCount<Switches>> switchToggles_;
    Toggle blurToggle_, keepScreenOnToggle_;
    ValueList languageList_, volumeList_, sizeList_, framerateList_, framerateUIOnlyList_, shadowList_, qualityList_;
    Slider editDecoControlsSizeSlider_;
};

} // namespace kt7
