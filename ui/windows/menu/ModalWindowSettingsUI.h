/*
 * Declares the settings window and the two components it is made of: a row for one option and a
 * panel that groups rows, lines and buttons. The window hands each panel its part of a
 * SettingsPage and shows the remaining buttons and the info itself. Which settings exist is
 * decided in SettingsPages, not here.
 */
#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/menu/MenuRecords.h"
#include "ui/windows/menu/SettingsPages.h"

#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageV2;
class ModalWindowFullscreenCommonUIV2;
class SliderReplacementV2;
class TabRow;
class TextReplacementV2;
class ToggleReplacementV2;
class ValueListReplacementV2;

// The name of an option, and beside it one of three widgets.
class SettingRowUI final : public ComponentExtensionBase {
public:
    platform::Ref<TextReplacementV2> Label;
    platform::Ref<ValueListReplacementV2> Choice;
    platform::Ref<ToggleReplacementV2> Switch;
    platform::Ref<SliderReplacementV2> Amount;
    static void Describe(platform::Fields<SettingRowUI>& fields);
};

class SettingsPanelUI final : public ComponentExtensionBase {
public:
    std::vector<platform::Ref<TextReplacementV2>> Lines;
    // The three lists differ in the widget their rows must carry, not in their type, so the
    // compiler won't notice a row in the wrong list.
    std::vector<platform::Ref<SettingRowUI>> Choices, Switches, Amounts;
    std::vector<platform::Ref<ButtonReplacementV2>> Ways;

    void Show(const SettingsPage::Panel& panel);
    static void Describe(platform::Fields<SettingsPanelUI>& fields);
};

// The settings, in four tabs.
class ModalWindowSettingsUI final : public ModalWindowUI<SettingsWindow> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<TabRow> Tabs;
    platform::Ref<ExtendedImageV2> ImageBackupErrors; // on the tab for backups
    platform::Ref<SettingsPanelUI> First, Second;
    platform::Ref<platform::SceneObject> Third;
    std::vector<platform::Ref<ButtonReplacementV2>> Apart, Last;
    platform::Ref<TextReplacementV2> Info;
    static void Describe(platform::Fields<ModalWindowSettingsUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
    void OnClosing() override;

private:
    // The index counts in SettingsPages::Tabs and isn't checked, so it has to be from 0 to 3.
    void Turn(size_t tab);
    void ShowPage();
    void OnBackupFailure(bool fails);

    ModalWindowSettingsUITabs tab_{};
    // Replaced as a whole by ShowPage. Editing it in place would change nothing on the screen.
    SettingsPage page_;
};

} // namespace kt7
