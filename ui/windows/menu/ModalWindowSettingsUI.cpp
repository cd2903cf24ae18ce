/*
 * Puts the pages that SettingsPages builds into the widgets of the settings window. Configure
 * picks the tab, draws its page and starts to follow outside states; Turn switches the tab. Both
 * end in ShowPage, which builds the whole page anew instead of patching single widgets, and so do
 * changes of the notification status or of the cloud sign-in. A panel has a fixed set of widgets,
 * and what a page doesn't need is hidden. Closing the window saves the settings.
 */
#include "ui/windows/menu/ModalWindowSettingsUI.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/services/CloudBackups.h"
#include "contracts/services/Notifications.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/windows/IUIManager.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/values/ValueListReplacementV2.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"

#include <algorithm>

namespace kt7 {

namespace {

using SessionData = ModalWindowSettingsSessionData;

// Shows each element in a widget of its own and hides the remaining widgets.
template <class TWidget, class T, class F>
void ShowEach(std::vector<platform::Ref<TWidget>>& widgets, const std::vector<T>& shown, F&& show) {
    // With five widgets and three elements, widgets 0 to 2 are filled and 3 and 4 are hidden. No
    // widgets are created, so the content needs at least as many as the longest page uses: the
    // second panel of the graphics tab alone takes 13 switches.
    for (size_t i = 0; i < widgets.size(); ++i) {
        widgets[i]->Owner().SetActive(i < shown.size());
        if (i < shown.size()) show(*widgets[i], shown[i]);
    }
}

void ShowButtons(std::vector<platform::Ref<ButtonReplacementV2>>& buttons,
                 const std::vector<SettingsPage::Button>& shown, const IUIContext& ui) {
    ShowEach(buttons, shown, [&ui](ButtonReplacementV2& button, const SettingsPage::Button& model) {
        button.Reconfigure(
            ButtonReplacementV2Callbacks(ui, model.Icon, model.Name, model.Run->AsButtonEncapsulationV2Callbacks(ui)));
    });
}

template <class TObservable, class TAction>
void Follow(TObservable& value, const TAction& changed) {
    // Removing the action first keeps it from being registered twice if the window is configured
    // again.
    value.Unlisten(changed);
    value.Listen(changed, false);
}

} // namespace

void SettingRowUI::Describe(platform::Fields<SettingRowUI>& fields) {
    fields("Label", &SettingRowUI::Label);
    // A row has just the widget for its kind of option, so the other two may be missing.
    // SettingsPanelUI::Show doesn't test for them: a row listed in Choices needs a Choice, one in
    // Switches a Switch and one in Amounts an Amount.
    fields("Choice", &SettingRowUI::Choice).Optional();
    fields("Switch", &SettingRowUI::Switch).Optional();
    fields("Amount", &SettingRowUI::Amount).Optional();
}

void SettingsPanelUI::Describe(platform::Fields<SettingsPanelUI>& fields) {
    fields("Lines", &SettingsPanelUI::Lines);
    fields("Choices", &SettingsPanelUI::Choices);
    fields("Switches", &SettingsPanelUI::Switches);
    fields("Amounts", &SettingsPanelUI::Amounts);
    fields("Ways", &SettingsPanelUI::Ways);
}

// Goes through all five lists even if the panel leaves some empty, since that is what hides the
// widgets of the tab shown before.
void SettingsPanelUI::Show(const SettingsPage::Panel& panel) {
    // The row's Label already shows the name, so the toggle and the slider get an empty text of
    // their own.
    const auto nothing = DirectString::Empty();
    ShowEach(Lines, panel.Lines,
             [](TextReplacementV2& line, const SettingsPage::Text& text) { line.Reconfigure(text); });
    ShowEach(Choices, panel.Choices, [](SettingRowUI& row, const auto& option) {
        row.Label->Reconfigure(option.Name);
        row.Choice->Reconfigure(ValueListReplacementV2Callbacks::WithCallbacks(option.Model));
    });
    ShowEach(Switches, panel.Switches, [&nothing](SettingRowUI& row, const auto& option) {
        row.Label->Reconfigure(option.Name);
        row.Switch->Reconfigure(ToggleReplacementV2Callbacks(nothing, option.Model));
    });
    ShowEach(Amounts, panel.Amounts, [&nothing](SettingRowUI& row, const auto& option) {
        row.Label->Reconfigure(option.Name);
        row.Amount->Reconfigure(SliderReplacementV2Callbacks(nothing, option.Model));
    });
    ShowButtons(Ways, panel.Buttons, *UIContext());
}

void ModalWindowSettingsUI::Describe(platform::Fields<ModalWindowSettingsUI>& fields) {
    fields("Commons", &ModalWindowSettingsUI::Commons);
    fields("Tabs", &ModalWindowSettingsUI::Tabs);
    fields("ImageBackupErrors", &ModalWindowSettingsUI::ImageBackupErrors);
    fields("First", &ModalWindowSettingsUI::First);
    fields("Second", &ModalWindowSettingsUI::Second);
    fields("Third", &ModalWindowSettingsUI::Third);
    fields("Apart", &ModalWindowSettingsUI::Apart);
    fields("Last", &ModalWindowSettingsUI::Last);
    fields("Info", &ModalWindowSettingsUI::Info);
}

void ModalWindowSettingsUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    // Null if no tab was remembered for this window; it then starts with the general settings.
    const auto open = ui.SessionManager()->WindowData().Get<SessionData>(WindowType());
    tab_ = open ? open->Tab : ModalWindowSettingsUITabs::General;
    // The position in SettingsPages::Tabs is also the position in the row of names below, so both
    // must keep the same order. The tab UI, for instance, is at index 2 and appears under the name
    // for confirmations.
    const auto* const at = std::ranges::find(SettingsPages::Tabs, tab_);
    Tabs->Show({Texts().SettingsGeneral(), Texts().SettingsGraphics(), Texts().SettingsConfirmations(),
                Texts().SettingsBackup()},
               static_cast<size_t>(at - std::begin(SettingsPages::Tabs)), Bind<&ModalWindowSettingsUI::Turn>(this));
    ShowPage();

    // The toggle for notifications and the button to sign in depend on states that can change
    // while the window is open, so a change draws the current page again.
    const Action<> changed = Bind<&ModalWindowSettingsUI::ShowPage>(this);
    if (INotificationsManager* const notifications = ui.NotificationsManager())
        Follow(notifications->Status(), changed);
    if (ICloudBackupManager* const clouds = Given().Game->GameContext().CloudBackupManager())
        Follow(clouds->GetCloudBackupable().AuthentificationState(), changed);
    ImageBackupErrors->Reconfigure(IconTypesV2::Warning);
    // May be null, in which case the warning stays hidden and nothing is followed. Otherwise the
    // current value is shown once by hand before the listener is added.
    IObservableObject<bool>* const failure = ui.UIManager()->HasNetworkBackupFailure();
    OnBackupFailure(failure && failure->Get());
    if (failure) Follow(*failure, Bind<&ModalWindowSettingsUI::OnBackupFailure>(this));
}

void ModalWindowSettingsUI::Turn(size_t tab) {
    tab_ = SettingsPages::Tabs[tab];
    // Configure reads this record, so the window opens on the same tab next time.
    UIContext()->SessionManager()->WindowData().Remember(WindowType(), std::make_shared<SessionData>(tab_));
    ShowPage();
}

void ModalWindowSettingsUI::ShowPage() {
    // The page is stored in a member so that its models and operations live at least until the
    // next page replaces them.
    page_ = SettingsPages::PageOf(tab_, Given().Game, *UIContext());
    First->Show(page_.First);
    Second->Show(page_.Second);
    // Hides the whole area if neither group has buttons, as on the tab for confirmations.
    Third->SetActive(!page_.Apart.empty() || !page_.Last.empty());
    ShowButtons(Apart, page_.Apart, *UIContext());
    ShowButtons(Last, page_.Last, *UIContext());
    // The graphics page sets no info, so an empty text has to replace the one left by the former
    // tab.
    Info->Reconfigure(page_.Info ? page_.Info : DirectString::Empty());
}

void ModalWindowSettingsUI::OnBackupFailure(bool fails) { ImageBackupErrors->Owner().SetActive(fails); }

// Needs a game to be present, since the pointer is dereferenced without a test.
void ModalWindowSettingsUI::OnClosing() { SettingsPages::Save(*Given().Game, *UIContext()); }

} // namespace kt7
