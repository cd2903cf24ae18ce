#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/menu/SettingsPages.h"
#include "ui/windows/missions/MissionRecords.h"

#include <memory>
#include <vector>

// The break in a dive or in a game, and where their controls lie.
namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageV2;
class ModalWindowFullscreenCommonUIV2;
class ModalWindowPopupCommonUIV2;
class SettingsPanelUI;
class TextReplacementV2;
class VirtualStick;
class VirtualStickActionUISetup;
class VirtualStickUISetup;

// Closing it goes on with the dive; the way out has a button of its own.
class ModalWindowPauseUI final : public ModalWindowUI<PauseWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ButtonReplacementV2> ButtonContinue, ButtonSetupHabitatControls, ButtonSettings, ButtonInfo,
        ButtonExit;
    platform::Ref<ExtendedImageV2> ImageBackupErrors;
    static void Describe(platform::Fields<ModalWindowPauseUI>& fields);

protected:
    void Configure() override;

private:
    int32_t Topic() const; // of the help
    void OnBackupFailure(bool fails);
};

// Sticks and button as they lie in a dive, or in the fish eater.
class ModalWindowControlsUI final : public ModalWindowUI<ControlsWindow> {
public:
    ModalWindowControlsUI();
    ~ModalWindowControlsUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<platform::RectTransform> OuterBounds; // the controls stay inside
    platform::Ref<SettingsPanelUI> Options;
    platform::Ref<TextReplacementV2> TextLeft, TextRight; // what each side does
    platform::Ref<TextReplacementV2> KeysLeft, KeysRight; // that do the same on a computer
    platform::Ref<VirtualStickUISetup> StickLeft, StickRight;
    platform::Ref<VirtualStickActionUISetup> Action;
    platform::Ref<ButtonReplacementV2> ButtonReset, ButtonSwap;
    static void Describe(platform::Fields<ModalWindowControlsUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
    void OnFullyShown() override { ShowControls(); }
    void OnClosing() override;
    WindowMovements Movement() const override { return WindowMovements::None; } // controls lie by the screen

private:
    bool IsOfDives() const { return Given().Kind == ModalWindowTypes::HabitatControls; }
    SettingsPage::Panel PanelOf();
    void ShowControls();
    void ShowKeys();
    void ShowStick(VirtualStickUISetup& shown, std::unique_ptr<VirtualStick>& stick, bool left);
    void Reset();

    std::unique_ptr<VirtualStick> left_, right_;
};

} // namespace kt7
