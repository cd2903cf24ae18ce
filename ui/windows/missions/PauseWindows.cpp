/*
 * Fills the pause window and the window in which players arrange the on-screen controls. From the
 * pause window one goes on, opens further windows above it, or leaves through the record's OnExit.
 * The controls window serves both dives and the mini game, and IsOfDives() decides which settings,
 * texts and sticks it uses. Its switches and sliders work directly on the settings objects. A
 * change of the placing comes back through a listener to ShowControls, which sets up the sticks
 * again, and closing the window saves.
 */
#include "ui/windows/missions/PauseWindows.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/settings/ControlDefaults.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "contracts/widgets/VirtualStick.h"
#include "contracts/windows/IUIManager.h"
#include "core/targets/BuildTarget.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/containers/habitats/Habitat.h"
#include "game/core/GameBase.h"
#include "game/modes/GameSettingsBase.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/content/ComponentFields.h"
#include "platform/input/Input.h"
#include "platform/ui/RectTransform.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/sticks/StickPlacing.h"
#include "ui/sticks/VirtualStickActionUI.h"
#include "ui/sticks/VirtualStickUI.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/HelpPages.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/menu/ModalWindowSettingsUI.h"

namespace kt7 {

void ModalWindowPauseUI::Describe(platform::Fields<ModalWindowPauseUI>& fields) {
    fields("Commons", &ModalWindowPauseUI::Commons);
    fields("ButtonContinue", &ModalWindowPauseUI::ButtonContinue);
    fields("ButtonSetupHabitatControls", &ModalWindowPauseUI::ButtonSetupHabitatControls);
    fields("ButtonSettings", &ModalWindowPauseUI::ButtonSettings);
    fields("ButtonInfo", &ModalWindowPauseUI::ButtonInfo);
    fields("ButtonExit", &ModalWindowPauseUI::ButtonExit);
    fields("ImageBackupErrors", &ModalWindowPauseUI::ImageBackupErrors);
}

void ModalWindowPauseUI::Configure() {
    const IUIContext& ui = *UIContext();
    IUIManager& manager = *ui.UIManager();
    const auto mission = Given().Mission;
    // A pause without a mission is possible. The type used then merely spares the checks below a
    // test for null; it also decides whether the button for the controls is enabled.
    const IMainMissionTypes type = mission ? mission->MainMissionType() : IMainMissionTypes::CatchTimeBased;
    const bool isGame = MainMissionExtensions::IsMiniGameMission(type);
    Commons->Configure(std::nullopt, Texts().Pause(), Help(Topic()), {}, HelpPages::IconOf(WindowType()));
    const auto show = [&ui](ButtonReplacementV2& button, IconTypesV2 icon, Text name, const Action<>& run, bool can) {
        button.Reconfigure(ButtonReplacementV2Callbacks(ui, icon, std::move(name), {run, can}));
    };
    // Wraps an action so that the pause window stays open beneath the window it opens: the
    // function returns false, which tells Closer not to close. The exit button returns true for
    // the opposite effect.
    const auto stay = [this](std::function<void()> open) {
        return Closer(Fn(this, [open = std::move(open)] {
            open();
            return false;
        }));
    };
    show(*ButtonContinue, IconTypesV2::Play, Texts().Continue(), Closer(), true);
    // Only the mini game and missions in habitats have controls to arrange. For other missions the
    // button is shown but disabled.
    show(*ButtonSetupHabitatControls, IconTypesV2::Controller, Texts().Controls(), stay([&manager, isGame] {
        isGame ? manager.ShowSetupMiniGameControls() : manager.ShowSetupHabitatControls();
    }),
         isGame || MainMissionExtensions::IsHabitatMission(type));
    show(*ButtonSettings, IconTypesV2::Settings, Texts().Settings(), stay([&manager] { manager.ShowSettings({}); }),
         true);
    // Without a mission the button is hidden and not configured, since both its action and its
    // permission need one.
    ButtonInfo->Owner().SetActive(mission != nullptr);
    if (mission)
        show(*ButtonInfo, IconTypesV2::Info, Texts().Info(), stay([mission, &ui] { mission->OpenInfoUIMission(ui); }),
             mission->CanOpenInfoUIMission());
    // The lambda keeps its own copy of OnExit, so it doesn't depend on the record while it runs.
    // The exit is carried out first, then true lets the window close.
    show(*ButtonExit, IconTypesV2::Back, Texts().Exit(), Closer(Fn([exit = Given().OnExit] {
        exit();
        return true;
    })),
         true);

    ImageBackupErrors->Reconfigure(IconTypesV2::Warning);
    IObservableObject<bool>* const failure = manager.HasNetworkBackupFailure();
    const Action<bool> changed = Bind<&ModalWindowPauseUI::OnBackupFailure>(this);
    // Removed before it is added, so that a second run of Configure doesn't leave the window
    // listening twice. The manager may have nothing to observe, hence the tests for null.
    if (failure) failure->Unlisten(changed);
    // No first call is requested here, because the next line sets the icon in any case, including
    // the one without an observable, which counts as no failure.
    if (failure) failure->Listen(changed, false);
    OnBackupFailure(failure && failure->Get());
}

// Chooses the help topic. For a mission it is the number of its type plus one, so type 0 gives 1
// and type 3 gives 4, which leaves 0 for the case that nothing more specific is known.
int32_t ModalWindowPauseUI::Topic() const {
    if (Given().Mission) return static_cast<int32_t>(Given().Mission->MainMissionType()) + 1;
    const auto habitat = Given().Game->HabitatWorkingOn();
    if (!habitat) return 0;
    using enum ILogicHabitatPrototypeHabitatAbstractedTypes;
    // Without a mission, the habitat decides: 1 if it was added automatically, 2 if it can be
    // bought, 0 for other kinds.
    const auto kind = HabitatTypeExtensions::GetAbstractedType(habitat->HabitatPrototype()->HabitatType());
    return kind == AddedAutomatically ? 1 : kind == CanBeBought ? 2 : 0;
}

void ModalWindowPauseUI::OnBackupFailure(bool fails) { ImageBackupErrors->Owner().SetActive(fails); }

// Takes a runtime platform that isn't mobile to have a keyboard.
static bool HasKeys() { return !BuildTargetsExtensions::IsMobile(BuildTarget::GetRuntime()); }

// Returns the phrase with the four letters that steer. Keyboards differ in them: on a French one they are Z, Q, S, D.
static std::shared_ptr<const IString> WithLetters(IPhrases& texts, std::string_view phrase) {
    // The phrase receives the letters in the order W, A, S, D, so its placeholders have to follow
    // that order in the translations too.
    std::vector<IPhrases::Parameter> letters;
    for (const char letter : {'W', 'A', 'S', 'D'})
        letters.push_back(texts.GetStringAsFormattingParameter(platform::LetterAt(letter)));
    return texts.GetLocalizedString(phrase, letters);
}

// Defined here and not inline because left_ and right_ are unique pointers to VirtualStick:
// destroying them needs the complete type, which this file includes.
ModalWindowControlsUI::ModalWindowControlsUI() = default;
ModalWindowControlsUI::~ModalWindowControlsUI() = default;

void ModalWindowControlsUI::Describe(platform::Fields<ModalWindowControlsUI>& fields) {
    fields("Commons", &ModalWindowControlsUI::Commons);
    fields("OuterBounds", &ModalWindowControlsUI::OuterBounds);
    fields("Options", &ModalWindowControlsUI::Options);
    fields("TextLeft", &ModalWindowControlsUI::TextLeft);
    fields("TextRight", &ModalWindowControlsUI::TextRight);
    fields("KeysLeft", &ModalWindowControlsUI::KeysLeft);
    fields("KeysRight", &ModalWindowControlsUI::KeysRight);
    fields("StickLeft", &ModalWindowControlsUI::StickLeft);
    fields("StickRight", &ModalWindowControlsUI::StickRight);
    fields("Action", &ModalWindowControlsUI::Action);
    fields("ButtonReset", &ModalWindowControlsUI::ButtonReset);
    fields("ButtonSwap", &ModalWindowControlsUI::ButtonSwap);
}

void ModalWindowControlsUI::Configure() {
    IUIContext& ui = *UIContext();
    GameGlobalSettings& settings = ui.GlobalSettingsManager()->GlobalSettings();
    Commons->Configure(WindowType(), Closer());
    Options->Show(PanelOf());
    ButtonReset->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Refresh, Texts().Reset(),
                                                          {Bind<&ModalWindowControlsUI::Reset>(this), true}));
    // The type is qualified because the field Action hides the template inside this class. The
    // operation only changes the setting; ShowControls then follows through the listener below.
    const kt7::Action<> swap = Fn([&ui, &settings] { settings.Habitats().SwapControlPlacing(ui); });
    // The mini game has a single stick, so there is nothing to swap and the button gets no
    // callbacks.
    ButtonSwap->Reconfigure(IsOfDives()
                                ? std::optional(ButtonReplacementV2Callbacks(ui, IconTypesV2::Exchange, {swap, true}))
                                : std::nullopt);
    const kt7::Action<> placed = Bind<&ModalWindowControlsUI::ShowControls>(this);
    // As in the pause window, removing the listener first keeps repeated runs of Configure from
    // adding it twice.
    settings.Habitats().ControlPlacing().Unlisten(placed);
    // The final true asks for a first call at once, and this is what draws the controls when the
    // window opens. It therefore has to be registered for the mini game as well, although that has
    // no placing to swap.
    settings.Habitats().ControlPlacing().Listen(placed, true);
}

// Collects the switches and sliders for the options. The pin comes from the settings of the game,
// the other entries from the global settings.
SettingsPage::Panel ModalWindowControlsUI::PanelOf() {
    GameGlobalSettings& settings = UIContext()->GlobalSettingsManager()->GlobalSettings();
    GameSettingsBase& own = Given().Game->SettingsBase();
    // Uses the aliasing constructor of shared_ptr: the pointer leads to the toggle, but the
    // ownership it shares is that of the game. The toggle is never deleted through it.
    const auto pins = [this](IToggleEncapsulationV2Callbacks& toggle) { // they belong to the game: keep it alive
        return std::shared_ptr<IToggleEncapsulationV2Callbacks>(Given().Game, &toggle);
    };
    const Text pin = Texts().GetLocalizedString("habitatconfig.pin");
    SettingsPage::Panel panel;
    if (IsOfDives()) {
        auto& controls = settings.Habitats();
        panel.Switches = {{pin, pins(own.ToggleHabitatsStickyControllerEncapsulationCallbacksV2())},
                          {Texts().HabitatConfigInvertViewAxis(), controls.FlipViewAxisToggleEncapsulationV2()}};
        panel.Amounts = {
            {Texts().HabitatConfigVirtualStickSizeView(),
             controls.GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes::HabitatView)},
            {Texts().HabitatConfigVirtualStickSizeMove(),
             controls.GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes::HabitatMove)},
            {Texts().HabitatConfigSizeAction(), controls.ActionSizeSliderEncapsulationV2()},
            {Texts().HabitatConfigTransparency(), controls.TransparencyBetween0And1SliderEncapsulationV2()}};
    } else {
        auto& controls = settings.MiniGames();
        panel.Lines = {Texts().MiniGameConfigInfo()};
        // The mini game explains its keys in a line of the panel. For dives, ShowKeys puts them
        // beside the sticks instead.
        if (HasKeys()) panel.Lines.push_back(WithLetters(Texts(), "minigameconfig.keys"));
        panel.Switches = {{pin, pins(own.ToggleMiniGamesStickyControllerEncapsulationCallbacksV2())}};
        panel.Amounts = {
            {Texts().MiniGameConfigVirtualStickSize(),
             controls.GetVirtualStickSizeSliderEncapsulationV2(VirtualStickTypes::MiniGameControl)},
            {Texts().MiniGameConfigTransparency(), controls.TransparencyBetween0And1SliderEncapsulationV2()}};
    }
    return panel;
}

// Shows the on-screen controls at their places: two sticks and a button for dives, one stick for "Eat or be eaten".
void ModalWindowControlsUI::ShowControls() {
    // Runs at the opening and again whenever the placing changes, so it has to set both states of
    // a widget, shown and hidden, and can't rely on what an earlier call left.
    const auto placing = UIContext()->GlobalSettingsManager()->GlobalSettings().Habitats().ControlPlacing().Get();
    const bool dives = IsOfDives();
    TextLeft->Reconfigure(dives ? Texts().GetHabitatConfigLeftSide(placing) : DirectString::Empty());
    TextRight->Reconfigure(dives ? Texts().GetHabitatConfigRightSide(placing) : DirectString::Empty());
    ShowKeys();
    // The mini game uses only the right widget. For it, left_ is never filled and the left widget
    // stays hidden.
    StickLeft->Owner().SetActive(dives);
    if (dives) ShowStick(*StickLeft, left_, true);
    ShowStick(*StickRight, right_, false);
    Action->Owner().SetActive(dives);
    // The mini game has no button to place, so the rest concerns dives alone.
    if (!dives) return;
    // The operation is empty because the button is here to be moved and not to act. Input counts
    // only while this window is on top and fully shown, so dragging can't begin during its opening
    // or beneath another window.
    Action->Reconfigure({.Type = VirtualStickActionCallbacksTypes::Habitat,
                         .Operation = std::make_shared<OperationWithMethodAndPermission<>>(kt7::Action<>()),
                         .IconTypeV2 = IconTypesV2::Move,
                         .FuncDetermineIfInputHandled = Fn(this, [this] { return IsTopMost() && IsFullyShown(); }),
                         .OuterBoundsSetupOnly = OuterBounds});
}

void ModalWindowControlsUI::ShowKeys() {
    const bool areShown = IsOfDives() && HasKeys();
    KeysLeft->Owner().SetActive(areShown);
    KeysRight->Owner().SetActive(areShown);
    // Hidden texts need no content, so the work below is skipped.
    if (!areShown) return;
    const auto placing = UIContext()->GlobalSettingsManager()->GlobalSettings().Habitats().ControlPlacing().Get();
    // The texts change sides together with the sticks. If moving is on the left, KeysLeft names
    // the four letters and KeysRight explains the view; otherwise it is the other way round.
    const bool movesLeft = VirtualStickExtensions::IsLeft(VirtualStickTypes::HabitatMove, placing);
    (movesLeft ? KeysLeft : KeysRight)->Reconfigure(WithLetters(Texts(), "habitatconfig.keys.move"));
    (movesLeft ? KeysRight : KeysLeft)->Reconfigure(Texts().GetLocalizedString("habitatconfig.keys.view"));
}

// Puts a new stick into one of the two widgets. The caller's unique pointer owns the stick, while
// the widget only reaches it through a function.
void ModalWindowControlsUI::ShowStick(VirtualStickUISetup& shown, std::unique_ptr<VirtualStick>& stick, bool left) {
    const auto placing = UIContext()->GlobalSettingsManager()->GlobalSettings().Habitats().ControlPlacing().Get();
    using enum VirtualStickTypes;
    // True if this side is the one for moving. With moving on the left, the left side gives true
    // == true, so it moves, and the right side gives true == false, so it turns the view. With
    // moving on the right, the left side gives false == true and the right side false == false,
    // which reverses them. The mini game ignores the result.
    const bool moves = VirtualStickExtensions::IsLeft(HabitatMove, placing) == left;
    // The widget still has a function that returns the old stick's address, and the assignment
    // below destroys that stick.
    shown.Free(); // before the old stick is destroyed
    stick = std::make_unique<VirtualStick>(!IsOfDives() ? MiniGameControl
                                           : moves      ? HabitatMove
                                                        : HabitatView,
                                           true, true);
    // The function captures a plain pointer, which stays valid until the next call replaces the
    // stick; Free ends its use before that.
    shown.Reconfigure({.OuterBoundsSetupOnly = OuterBounds, .FuncVirtualStick = Fn([at = stick.get()] { return at; })});
}

// Returns the controls to the defaults supplied by the UI manager. Only the settings of the
// current kind, dives or mini game, are touched, and the switch for the pin keeps its state.
void ModalWindowControlsUI::Reset() {
    const IUIContext& ui = *UIContext();
    GameGlobalSettings& settings = ui.GlobalSettingsManager()->GlobalSettings();
    using enum VirtualStickTypes;
    if (!IsOfDives()) {
        auto& controls = settings.MiniGames();
        const IMiniGameControlSettings& usual = ui.UIManager()->MiniGameControlDefaults();
        controls.VirtualStick().SetPositionBetweenMinus1And2(usual.PositionBetweenMinus1And2VirtualStick());
        controls.Action().SetPositionBetweenMinus1And2(usual.PositionBetween0And1Action());
        // Sizes and transparency are set through the same objects that the sliders in the options
        // use, so there is one way to change them.
        controls.GetVirtualStickSizeSliderEncapsulationV2(MiniGameControl)
            ->SetAndReturnIfSet(usual.SizeBetween0And1VirtualStick());
        controls.TransparencyBetween0And1SliderEncapsulationV2()->SetAndReturnIfSet(usual.TransparencyBetween0And1());
        return;
    }
    auto& controls = settings.Habitats();
    const IHabitatControlSettings& usual = ui.UIManager()->HabitatControlDefaults();
    controls.VirtualStickMove().SetPositionBetweenMinus1And2(usual.PositionBetweenMinus1And2VirtualStickMove());
    controls.VirtualStickView().SetPositionBetweenMinus1And2(usual.PositionBetweenMinus1And2VirtualStickView());
    // The button's size before its place, since a change of the size may move the button.
    controls.ActionSizeSliderEncapsulationV2()->SetAndReturnIfSet(usual.SizeBetween0And1Action());
    controls.Action().SetPositionBetweenMinus1And2(usual.PositionBetween0And1Action());
    // A changed placing reaches ShowControls through the listener from Configure, so nothing here
    // calls it directly.
    controls.SetControlPlacing(usual.ControlPlacing());
    controls.GetVirtualStickSizeSliderEncapsulationV2(HabitatView)
        ->SetAndReturnIfSet(usual.SizeBetween0And1VirtualStickView());
    controls.GetVirtualStickSizeSliderEncapsulationV2(HabitatMove)
        ->SetAndReturnIfSet(usual.SizeBetween0And1VirtualStickMove());
    controls.TransparencyBetween0And1SliderEncapsulationV2()->SetAndReturnIfSet(usual.TransparencyBetween0And1());
    controls.FlipViewAxisToggleEncapsulationV2()->SetAndReturnIfSet(usual.FlipHabitatViewAxis());
}

// Until now the changes have been made only in the settings objects. Saving once at the end avoids
// a save for each movement of a slider.
void ModalWindowControlsUI::OnClosing() { SettingsPages::Save(*Given().Game, *UIContext()); }

} // namespace kt7
