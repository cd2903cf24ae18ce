#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/menu/SettingsPages.h"
#include "ui/windows/missions/MissionRecords.h"

#include <memory>
#include <vector>

// The pause in a dive or in the mini game "Eat or be eaten", and the window for placing their controls.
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

// Closing this window continues the dive or game; ButtonExit ends it.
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
    int32_t Topic() const; // subtype for Help
    void OnBackupFailure(bool fails);
};

// Lets the player place the on-screen controls of dives or of the mini game "Eat or be eaten".
class ModalWindowControlsUI final : public ModalWindowUI<ControlsWindow> {
public:
    ModalWindowControlsUI();
    ~ModalWindowControlsUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<platform::RectTransform> OuterBounds; // the controls can't leave this area
    platform::Ref<SettingsPanelUI> Options;
    platform::Ref<TextReplacementV2> TextLeft, TextRight; // what the controls on each side do
    platform::Ref<TextReplacementV2> KeysLeft, KeysRight; // keys that do the same on a computer
    platform::Ref<VirtualStickUISetup> StickLeft, StickRight;
    platform::Ref<VirtualStickActionUISetup> Action;
    platform::Ref<ButtonReplacementV2> ButtonReset, ButtonSwap;
    static void Describe(platform::Fields<ModalWindowControlsUI>& fields);

protected:
    void Configure() override;
    bool HasHint() const override { return false; }
    void OnFullyShown() override { ShowControls(); }
    void OnClosing() override;
    // The controls are placed relative to the screen, so the window must not move.
    WindowMovements Movement() const override { return WindowMovements::None; }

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
