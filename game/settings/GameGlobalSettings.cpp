/*
 * Creates the player's global settings from saved data or device defaults, turns them back into
 * saved data and supplies the models for the settings widgets. Create builds the object and then
 * runs TakeOverFrom, which sends the values through the setters; GetCreationData is the way back.
 * The on/off settings share one table, switchRules, and are handled in loops over the enum. Widget
 * models are made on first request and then kept. A choice in a list calls the matching setter,
 * while the quality list passes its defaults on to the other models.
 */
#include "game/settings/GameGlobalSettings.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/settings/ControlDefaults.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/ValueListEncapsulationV2Callbacks.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/texts/ILocalisationManager.h"
#include "core/ui/IUIContext.h"
#include "game/settings/OptionModels.h"
#include "game/texts/LocalisationManagerSettings.h"
#include "game/texts/SupportedLanguagesExtensions.h"

#include <algorithm>

namespace kt7 {

using Gfx = IConnectionToGfxIGlobalSettings;
using CreationData = GameGlobalSettingsCreationData;

// Designated initialisers must follow the order in which the struct declares its fields.
// LocalisationManager may be null: LanguageEncapsulation then does without its listener.
GameGlobalSettingsContext GameGlobalSettingsContext::Create(const IInjectionManager& injectionManager) {
    return {.ConnectionToGfx = injectionManager.Get<IConnectionToGfx>(),
            .LocalisationManagerSettings = injectionManager.Get<ILocalisationManagerSettings>(),
            .LocalisationManager = injectionManager.Get<ILocalisationManager>(),
            .EngineManager = injectionManager.Get<IEngineManager>(),
            .ScreenManager = injectionManager.Get<IScreenManager>(),
            .ObservableObjectContext = ObservableObjectBaseContext(injectionManager)};
}

namespace {

using Switches = GameGlobalSettingsSwitches;

// The field of a switch in the saved data, its default, and whether the device supports it.
struct SwitchRules {
    // A pointer to member lets the loops read and write any switch as `data.*Field`. A new switch
    // needs an enum value, a field and a table row; loading, saving and defaults then follow.
    bool CreationData::*Field;
    bool (Gfx::*DefaultOfQuality)(GfxQualities); // null if it is the same for all qualities
    bool (Gfx::*Default)();                      // used if DefaultOfQuality is null; off if both are
    bool (Gfx::*Supports)();                     // null: on every device
};

// clang-format off
constexpr platform::EnumTable<Switches, SwitchRules> switchRules({
    {Switches::Caustics, {&CreationData::CausticsEnabled, &Gfx::GetDefaultCausticsEnabled, nullptr, &Gfx::SupportsCaustics}},
    {Switches::AntiAliasing, {&CreationData::AntiAliasingEnabled, &Gfx::GetDefaultAntiAliasingEnabled, nullptr, &Gfx::SupportsAntiAliasing}},
    {Switches::Bloom, {&CreationData::BloomEnabled, &Gfx::GetDefaultBloomEnabled, nullptr, &Gfx::SupportsBloom}},
    {Switches::LensDirt, {&CreationData::LensDirtEnabled, &Gfx::GetDefaultLensDirtEnabled, nullptr, &Gfx::SupportsLensDirt}},
    {Switches::FishFishCollisions, {&CreationData::FishFishCollisionsEnabled, &Gfx::GetDefaultFishFishCollisionsEnabled, nullptr, &Gfx::SupportsFishFishCollisions}},
    {Switches::PlantPlantCollisions, {&CreationData::PlantPlantCollisionsEnabled, &Gfx::GetDefaultPlantPlantCollisionsEnabled, nullptr, &Gfx::SupportsPlantPlantCollisions}},
    {Switches::PlantFishCollisions, {&CreationData::PlantFishCollisionsEnabled, &Gfx::GetDefaultPlantFishCollisionsEnabled, nullptr, &Gfx::SupportsPlantFishCollisions}},
    {Switches::Downscaling, {&CreationData::DownscalingEnabled, &Gfx::GetDefaultDownscalingEnabled, nullptr, &Gfx::SupportsDownscaling}},
    {Switches::ComplexMirror, {&CreationData::ComplexMirrorEnabled, &Gfx::GetDefaultComplexMirrorEnabled, nullptr, &Gfx::SupportsComplexMirror}},
    {Switches::DepthOfFieldAutoCamera, {&CreationData::DepthOfFieldAutoCameraEnabled, &Gfx::GetDefaultDepthOfFieldAutoCameraEnabled, nullptr, &Gfx::SupportsDepthOfFieldAutoCamera}},
    {Switches::AmbientOcclusion, {&CreationData::AmbientOcclusionEnabled, &Gfx::GetDefaultAmbientOcclusionEnabled, nullptr, &Gfx::SupportsAmbientOcclusion}},
    {Switches::GodRays, {&CreationData::GodRaysEnabled, &Gfx::GetDefaultGodRaysEnabled, nullptr, &Gfx::SupportsGodRays}},
    {Switches::DynamicWaterSurface, {&CreationData::DynamicWaterSurfaceEnabled, &Gfx::GetDefaultDynamicWaterSurfaceEnabled, nullptr, &Gfx::SupportsDynamicWaterSurface}},
    {Switches::Music, {&CreationData::MusicEnabled, nullptr, &Gfx::DefaultMusicEnabled, &Gfx::SupportsMusic}},
    {Switches::Sound, {&CreationData::SoundEnabled, nullptr, &Gfx::DefaultSoundEnabled, &Gfx::SupportsSound}},
    {Switches::SubmergedSound, {&CreationData::SubmergedSoundEnabled, nullptr, &Gfx::DefaultSubmergedSoundEnabled, &Gfx::SupportsSound}},
    {Switches::BubbleSound, {&CreationData::BubbleSoundEnabled, nullptr, &Gfx::DefaultBubbleSoundEnabled, &Gfx::SupportsSound}},
    {Switches::ShowFPS, {&CreationData::ShowFPSEnabled, nullptr, nullptr, nullptr}},
});
// clang-format on

} // namespace

// Used when there is no saved data, both at creation and when TakeOverFrom gets an empty optional.
// The blur and keep-screen-on settings are not assigned here, so they keep the values a new
// CreationData starts with.
GameGlobalSettings::CreationData GameGlobalSettings::GetDefaultCreationData(const Context& context) {
    using namespace SupportedLanguagesExtensions;
    CreationData d;
    const std::string systemLanguage = context.EngineManager->GetSystemLanguage();
    d.Language = FromSystemLanguage(systemLanguage, SupportedLanguages::English);
    // For an unsupported system language, d.Language is only the English fallback. It says nothing
    // about the units the player is used to, so both units then keep their initial values instead
    // of being derived from English.
    if (IsSupported(systemLanguage)) {
        d.SizeDisplayUnit = GetDefaultSizeDisplayUnit(d.Language);
        d.VolumeDisplayUnit = GetDefaultVolumeDisplayUnit(d.Language);
    }

    Gfx& gfx = context.ConnectionToGfx->GlobalSettings();
    // One quality is used for all the graphics defaults below, so that frame rates, shadows and
    // switches fit together.
    const GfxQualities quality = gfx.DefaultQuality();
    d.MaximumFramerate = gfx.GetDefaultFrameRate(quality);
    d.MaximumFramerateUIOnly = gfx.GetDefaultFrameRateUIOnly(quality);
    d.ShadowOption = gfx.GetDefaultShadowOption(quality);
    for (const Switches which : platform::EnumValues<Switches>()) {
        const SwitchRules& rules = switchRules[which];
        // Caustics has a DefaultOfQuality and is asked with `quality`. Music has none, so its
        // Default is called. ShowFPS has neither: `rules.Default` is null, the && stops before
        // calling it, and the switch is off.
        d.*rules.Field =
            rules.DefaultOfQuality ? (gfx.*rules.DefaultOfQuality)(quality) : rules.Default && (gfx.*rules.Default)();
    }
    d.EditDecoControlsSizeBetween0And1 = gfx.DefaultEditDecoControlsSizeBetween0And1();

    const HabitatControlDefaultSettings habitat(*context.ScreenManager);
    d.HabitatFlipViewAxis = habitat.FlipHabitatViewAxis();
    d.HabitatControlPlacing = habitat.ControlPlacing();
    d.HabitatControlsTransparencyBetween0And1 = habitat.TransparencyBetween0And1();
    d.HabitatSizeBetween0And1VirtualStickView = habitat.SizeBetween0And1VirtualStickView();
    d.HabitatSizeBetween0And1VirtualStickMove = habitat.SizeBetween0And1VirtualStickMove();
    d.HabitatSizeBetween0And1Action = habitat.SizeBetween0And1Action();
    d.HabitatPositionBetweenMinus1And2VirtualStickView = habitat.PositionBetweenMinus1And2VirtualStickView();
    d.HabitatPositionBetweenMinus1And2VirtualStickMove = habitat.PositionBetweenMinus1And2VirtualStickMove();
    d.HabitatPositionBetweenMinus1And2Action = habitat.PositionBetween0And1Action();

    const MiniGameControlDefaultSettings miniGame(*context.ScreenManager);
    d.MiniGameSizeBetween0And1VirtualStick = miniGame.SizeBetween0And1VirtualStick();
    d.MiniGameSizeBetween0And1Action = miniGame.SizeBetween0And1Action();
    d.MiniGamePositionBetweenMinus1And2VirtualStick = miniGame.PositionBetweenMinus1And2VirtualStick();
    d.MiniGamePositionBetweenMinus1And2Action = miniGame.PositionBetween0And1Action();
    d.MiniGameControlsTransparencyBetween0And1 = miniGame.TransparencyBetween0And1();
    return d;
}

// The constructor alone does not give a finished object: it skips the language, the display units,
// blur, keep-screen-on and the sizes and positions of the controls. TakeOverFrom adds these and
// also informs the localisation and engine managers.
std::unique_ptr<GameGlobalSettings> GameGlobalSettings::Create(const Context& context,
                                                               const std::optional<CreationData>& creationData) {
    const CreationData data = creationData ? *creationData : GetDefaultCreationData(context);
    std::unique_ptr<GameGlobalSettings> settings(new GameGlobalSettings(context, data));
    // `data` arrives as a filled optional, so the defaults are not worked out a second time.
    settings->TakeOverFrom(data);
    return settings;
}

GameGlobalSettings::GameGlobalSettings(const Context& context, const CreationData& data)
    : context_(context),
      maximumFramerate_(data.MaximumFramerate, context.ObservableObjectContext),
      maximumFramerateUIOnly_(data.MaximumFramerateUIOnly, context.ObservableObjectContext),
      shadowOption_(data.ShadowOption, context.ObservableObjectContext),
      editDecoControlsSize_(data.EditDecoControlsSizeBetween0And1, context.ObservableObjectContext),
      habitats_(data, context.ObservableObjectContext),
      miniGames_(data, context.ObservableObjectContext) {
    // Filled in enum order, because GetCreationData finds a switch at the index
    // static_cast<size_t>(which). This needs enum values that count up from 0 without gaps;
    // another order would save values under the wrong switch.
    for (const Switches which : platform::EnumValues<Switches>())
        switches_.emplace_back(data.*switchRules[which].Field, context.ObservableObjectContext);
}
GameGlobalSettings::~GameGlobalSettings() = default;

// An empty optional resets everything to defaults, computed anew from the current system language
// and device. Values go through setters rather than straight into the fields, because some setters
// do more: SetLanguage and SetKeepScreenOn pass the value on to their managers, and the control
// setters clamp.
void GameGlobalSettings::TakeOverFrom(const std::optional<CreationData>& creationData) {
    const CreationData d = creationData ? *creationData : GetDefaultCreationData(context_);
    SetLanguage(d.Language);
    SetVolumeDisplayUnit(d.VolumeDisplayUnit);
    SetSizeDisplayUnit(d.SizeDisplayUnit);
    SetEffectsBlurPopupBackground(d.EffectsBlurPopupBackground);
    SetKeepScreenOn(d.KeepScreenOn);
    habitats_.TakeOver(d);
    miniGames_.TakeOver(d);
    SetMaximumFramerate(d.MaximumFramerate);
    SetMaximumFramerateUIOnly(d.MaximumFramerateUIOnly);
    SetShadowOption(d.ShadowOption);
    for (const Switches which : platform::EnumValues<Switches>()) Switch(which).Set(d.*switchRules[which].Field);
    SetEditDecoControlsSizeBetween0And1(d.EditDecoControlsSizeBetween0And1);
}

// The counterpart of TakeOverFrom: a setting handled there must be written here as well, or the
// saved data would hold the initial value of CreationData instead of the player's choice. The two
// WriteTo calls add the fields of the on-screen controls.
GameGlobalSettings::CreationData GameGlobalSettings::GetCreationData() const {
    CreationData d;
    d.Language = Language();
    d.VolumeDisplayUnit = volumeDisplayUnit_;
    d.SizeDisplayUnit = sizeDisplayUnit_;
    d.EffectsBlurPopupBackground = effectsBlurPopupBackground_;
    d.KeepScreenOn = keepScreenOn_;
    d.MaximumFramerate = maximumFramerate_.Get();
    d.MaximumFramerateUIOnly = maximumFramerateUIOnly_.Get();
    d.ShadowOption = shadowOption_.Get();
    for (const Switches which : platform::EnumValues<Switches>())
        d.*switchRules[which].Field = switches_[static_cast<size_t>(which)].Get();
    d.EditDecoControlsSizeBetween0And1 = editDecoControlsSize_.Get();
    habitats_.WriteTo(d);
    miniGames_.WriteTo(d);
    return d;
}

// There is no copy of the language in this class. Asking the manager each time means that a change
// made elsewhere is also seen here and saved.
SupportedLanguages GameGlobalSettings::Language() const {
    return context_.LocalisationManagerSettings->CurrentLanguage();
}
void GameGlobalSettings::SetLanguage(SupportedLanguages language) {
    context_.LocalisationManagerSettings->ChangeCurrentLanguage(language);
}

// The value is kept for the toggle and for saving, and the engine is told at once so that it takes
// effect.
void GameGlobalSettings::SetKeepScreenOn(bool keepOn) {
    keepScreenOn_ = keepOn;
    context_.EngineManager->SetKeepScreenOn(keepOn);
}

GameGlobalSettings::Toggle GameGlobalSettings::SwitchToggle(Switches which) {
    // A reference to the slot, so that the assignment below stores the new toggle for later calls.
    Toggle& toggle = switchToggles_[static_cast<size_t>(which)];
    if (toggle) return toggle;
    // Null means that the switch works on every device, and `!supports` then avoids calling
    // through the null pointer: ShowFPS passes true, while BubbleSound passes the answer of
    // SupportsSound. The answer is asked for once, when the toggle is made. The callbacks capture
    // `which` by value because they outlive this call.
    const auto supports = switchRules[which].Supports;
    return toggle = std::make_shared<OptionToggle>(
               Fn(this, [this, which] { return Switch(which).Get(); }),
               Fn(this, [this, which](bool on) { Switch(which).Set(on); }),
               !supports || (context_.ConnectionToGfx->GlobalSettings().*supports)(), context_.ObservableObjectContext);
}

GameGlobalSettings::Toggle GameGlobalSettings::EffectsBlurPopupBackgroundToggleEncapsulation() {
    // The third argument is the device support in SwitchToggle; here it is simply true.
    if (!blurToggle_)
        blurToggle_ = std::make_shared<OptionToggle>(Bind<&GameGlobalSettings::EffectsBlurPopupBackground>(this),
                                                     Bind<&GameGlobalSettings::SetEffectsBlurPopupBackground>(this),
                                                     true, context_.ObservableObjectContext);
    return blurToggle_;
}

GameGlobalSettings::Toggle GameGlobalSettings::KeepScreenOnToggleEncapsulation() {
    if (!keepScreenOnToggle_)
        keepScreenOnToggle_ = std::make_shared<OptionToggle>(Bind<&GameGlobalSettings::KeepScreenOn>(this),
                                                             Bind<&GameGlobalSettings::SetKeepScreenOn>(this), true,
                                                             context_.ObservableObjectContext);
    return keepScreenOnToggle_;
}

GameGlobalSettings::Slider GameGlobalSettings::EditDecoControlsSizeSliderEncapsulation() {
    if (!editDecoControlsSizeSlider_)
        editDecoControlsSizeSlider_ = MakeOptionSlider(
            Fn(this, [this] { return editDecoControlsSize_.Get(); }),
            Bind<&GameGlobalSettings::SetEditDecoControlsSizeBetween0And1>(this), context_.ObservableObjectContext);
    return editDecoControlsSizeSlider_;
}

namespace {

using Bounded = ValueListEncapsulationV2CallbacksBounded;

// Makes the list of choices for a setting. Calls `set` with each newly chosen value.
template <class E>
std::shared_ptr<Bounded> MakeList(std::span<const E> values, E current,
                                  std::shared_ptr<const IString> (*textOf)(E value, const IUIContext& uiContext),
                                  const Action<E>& set, const ObservableObjectBaseContext& context) {
    // The entries keep copies of `value` and `textOf`, so `values` only has to live during this
    // call; ShadowOptionEncapsulation passes a local vector. The text is a function rather than a
    // string because it needs a UI context, which is there only when the entry is shown.
    std::vector<ValueListEntryV2> entries;
    ValueListEntryV2 currentEntry;
    for (const E value : values) {
        entries.emplace_back(Fn([textOf, value](const IUIContext& uiContext) { return textOf(value, uiContext); }),
                             ValueListObject(value));
        // Copied, not pointed to, since a growing vector may move its elements. If `current` is
        // not among the values, such as a saved shadow option this device does not support,
        // currentEntry stays default-constructed.
        if (value == current) currentEntry = entries.back();
    }
    auto list = std::make_shared<Bounded>(!entries.empty(), entries, currentEntry, context);
    // GetObject<E> fits because the entries above were made from values of type E. The listener
    // holds its own copy of `set`.
    list->Listen(Fn([set](const ValueListEntryV2& entry) { set(entry.GetObject<E>()); }), false);
    return list;
}

} // namespace

GameGlobalSettings::ValueList GameGlobalSettings::LanguageEncapsulation() {
    if (!languageList_) {
        // The listener is registered in this branch so that it is added once, together with the
        // list it updates. Outside the branch, every call would add another one. It uses
        // languageList_, which is assigned before the registration.
        languageList_ = MakeList<SupportedLanguages>(
            SupportedLanguagesExtensions::AllSorted(), Language(), &SupportedLanguagesExtensions::GetDisplayText,
            Bind<&GameGlobalSettings::SetLanguage>(this), context_.ObservableObjectContext);
        // Restoring a backup can change the language, too.
        if (context_.LocalisationManager)
            context_.LocalisationManager->RegisterLanguageChangedListener(
                Fn(this, [this](SupportedLanguages) { languageList_->SetExternallyAndReturnIfSet(Language()); }));
    }
    return languageList_;
}

GameGlobalSettings::ValueList GameGlobalSettings::VolumeDisplayUnitEncapsulation() {
    // The unit is read only when the list is first made. The enum type is given explicitly because
    // it cannot be deduced from a lambda, and the lambda must stay free of captures to convert to
    // the plain function pointer that MakeList takes.
    if (!volumeList_)
        volumeList_ = MakeList<VolumeDisplayUnitSystems>(
            platform::EnumValues<VolumeDisplayUnitSystems>(), volumeDisplayUnit_,
            [](VolumeDisplayUnitSystems unit, const IUIContext& uiContext) {
                return VolumeDisplayUnitSystemExtensions::GetDisplayUnit(unit, uiContext, true);
            },
            Bind<&GameGlobalSettings::SetVolumeDisplayUnit>(this), context_.ObservableObjectContext);
    return volumeList_;
}

GameGlobalSettings::ValueList GameGlobalSettings::SizeDisplayUnitEncapsulation() {
    if (!sizeList_)
        sizeList_ = MakeList<SizeDisplayUnitSystems>(
            platform::EnumValues<SizeDisplayUnitSystems>(), sizeDisplayUnit_,
            [](SizeDisplayUnitSystems unit, const IUIContext& uiContext) {
                return SizeDisplayUnitSystemExtensions::GetDisplayUnit(unit, uiContext, true, false);
            },
            Bind<&GameGlobalSettings::SetSizeDisplayUnit>(this), context_.ObservableObjectContext);
    return sizeList_;
}

GameGlobalSettings::ValueList GameGlobalSettings::MaximumFramerateEncapsulation() {
    // Offers the same choices as the list for the UI-only frame rate, but each list has its own
    // setting and setter.
    if (!framerateList_)
        framerateList_ = MakeList<MaximumFramerateOptions>(
            MaximumFramerateOptionExtensions::GetAllValuesForUI(), maximumFramerate_.Get(),
            &MaximumFramerateOptionExtensions::GetDisplayText, Bind<&GameGlobalSettings::SetMaximumFramerate>(this),
            context_.ObservableObjectContext);
    return framerateList_;
}

GameGlobalSettings::ValueList GameGlobalSettings::MaximumFramerateUIOnlyEncapsulation() {
    if (!framerateUIOnlyList_)
        framerateUIOnlyList_ = MakeList<MaximumFramerateOptions>(
            MaximumFramerateOptionExtensions::GetAllValuesForUI(), maximumFramerateUIOnly_.Get(),
            &MaximumFramerateOptionExtensions::GetDisplayText,
            Bind<&GameGlobalSettings::SetMaximumFramerateUIOnly>(this), context_.ObservableObjectContext);
    return framerateUIOnlyList_;
}

GameGlobalSettings::ValueList GameGlobalSettings::ShadowOptionEncapsulation() {
    if (!shadowList_) {
        // Only options the device supports are offered. The local vector may go away afterwards
        // because MakeList copies what it needs.
        std::vector<ShadowOptions> supported;
        for (const ShadowOptions option : platform::EnumValues<ShadowOptions>())
            if (context_.ConnectionToGfx->GlobalSettings().SupportsShadowOption(option)) supported.push_back(option);
        shadowList_ =
            MakeList<ShadowOptions>(supported, shadowOption_.Get(), &ShadowOptionsExtensions::GetDisplayText,
                                    Bind<&GameGlobalSettings::SetShadowOption>(this), context_.ObservableObjectContext);
    }
    return shadowList_;
}

// The list of graphics qualities. It always shows its first entry, a placeholder: choosing a quality only changes the
// other lists and toggles.
class GameGlobalSettings::GfxQualitiesList final : public Bounded {
public:
    // Delegates to the private constructor because the placeholder is needed twice there: as the
    // first entry and as the current one. Its ValueListObject is empty, which is how
    // SetAndReturnIfSet tells it apart from a real quality.
    explicit GfxQualitiesList(GameGlobalSettings& settings)
        : GfxQualitiesList(settings, {Fn([](const IUIContext& uiContext) {
                                          return uiContext.LidManager()->SettingsGfxQualityDummyShown();
                                      }),
                                      ValueListObject()}) {}

    // Choosing a quality hands its defaults to the other models and returns false without calling
    // the base class, so the placeholder stays the current entry and the same quality can be
    // chosen again. Only the placeholder itself takes the normal way.
    bool SetAndReturnIfSet(const ValueListEntryV2& entry) override {
        if (!entry.HasObject()) return Bounded::SetAndReturnIfSet(entry);
        const auto quality = entry.GetObject<GfxQualities>();
        Gfx& gfx = settings_.context_.ConnectionToGfx->GlobalSettings();
        // Goes through the list rather than SetMaximumFramerate, so that the widget gets the new
        // value too. The getter creates the list if the player has not opened it yet.
        settings_.MaximumFramerateEncapsulation()->SetExternallyAndReturnIfSet(gfx.GetDefaultFrameRate(quality));
        settings_.MaximumFramerateUIOnlyEncapsulation()->SetExternallyAndReturnIfSet(
            gfx.GetDefaultFrameRateUIOnly(quality));
        settings_.ShadowOptionEncapsulation()->SetExternallyAndReturnIfSet(gfx.GetDefaultShadowOption(quality));
        // Switches without a DefaultOfQuality are skipped, so music, the sound switches and
        // ShowFPS keep what the player chose.
        for (const Switches which : platform::EnumValues<Switches>())
            if (const auto defaultOf = switchRules[which].DefaultOfQuality)
                settings_.SwitchToggle(which)->SetAndReturnIfSet((gfx.*defaultOf)(quality));
        return false;
    }

private:
    // The base class is built before settings_, so its arguments have to use the parameter
    // `settings`.
    GfxQualitiesList(GameGlobalSettings& settings, const ValueListEntryV2& placeholder)
        : Bounded(true, Entries(placeholder), placeholder, settings.context_.ObservableObjectContext),
          settings_(settings) {}

    // Static because it runs while the base class is still being built, before this object has any
    // members. The placeholder must come first, followed by one entry per quality.
    static std::vector<ValueListEntryV2> Entries(const ValueListEntryV2& placeholder) {
        std::vector<ValueListEntryV2> entries{placeholder};
        for (const GfxQualities quality : platform::EnumValues<GfxQualities>())
            entries.emplace_back(Fn([quality](const IUIContext& uiContext) {
                                     return GfxQualityExtensions::GetDisplayText(quality, uiContext);
                                 }),
                                 ValueListObject(quality));
        return entries;
    }

    // A plain reference: the list may be used only as long as the settings object exists.
    GameGlobalSettings& settings_;
};

// Needs no current value, unlike the other lists, since no chosen quality is stored.
GameGlobalSettings::ValueList GameGlobalSettings::GfxQualitiesEncapsulation() {
    if (!qualityList_) qualityList_ = std::make_shared<GfxQualitiesList>(*this);
    return qualityList_;
}

} // namespace kt7
