#pragma once

#include "core/enums/GradientStylesV2.h"
#include "core/enums/IconTypesV2.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/huds/TankHud.h"

#include <initializer_list>
#include <optional>
#include <string_view>

namespace kt7 {

class ChosenMark;
class HudPressable;
class IString;
class SliderReplacementV2;
struct ScreenPosition;

// Base of the HUDs for editing creatures or decorations. The selected one is marked, and a row of buttons for it
// replaces the general buttons.
class EditHud : public TankHud {
public:
    platform::Ref<platform::SceneObject> WhileNothing, WhileChosen;
    platform::Ref<ChosenMark> Chosen;
    platform::Ref<HudButton> ButtonList, ButtonDeleteAll;
    platform::Ref<HudButton> ButtonSelectionInfo, ButtonSelectionDelete;
    platform::Ref<HudToggle> ToggleLockState; // null in HUDs without locking
    platform::Ref<SliderReplacementV2> Used;  // how full the tank is; looks different once nothing more fits in

    ~EditHud() override;
    void BeforeBack() override { Unselect(); }
    void OnFrame() override;
    static void Describe(platform::Fields<EditHud>& fields);

protected:
    using Price = SimpleMonetaryValueStructBased;

    // A button with a price. Show changes the button only if the price has changed.
    struct Priced {
        platform::Ref<HudButton> Button;
        std::string_view Name;
        GradientStylesV2 Gradient;
        ButtonEncapsulationV2Callbacks Logic;
        std::optional<Price> Last = {};
        void Show(const Price& price);
    };

    virtual std::optional<ScreenPosition> WhereChosen() = 0; // none if nothing is selected
    virtual std::shared_ptr<const IString> NameOfChosen() = 0;
    virtual void Unselect() = 0;
    virtual void RefreshPrices() = 0; // called repeatedly during a selection, as creatures grow
    virtual std::shared_ptr<IToggleEncapsulationV2Callbacks> NewLock() { return nullptr; }
    virtual void OnLockChanged(bool isLocked); // also called when the selection changes
    // If `isLocked` is true, a tap on one of the disabled buttons in `refused` tells the player why it is disabled.
    void ExplainLocked(std::initializer_list<HudPressable*> refused, bool isLocked);
    void Free() override;
    void OnChosen();                            // after each change of the selection
    void OnUncovered() override { OnChosen(); } // a window may have changed name and price
    // Lets coins or diamonds worth `price` fly from the button to the money display.
    void FlyFrom(HudButton& button, const Price& price);
    void ShowUsed(IconTypesV2 icon, int used, int maximum);
    // While `count` is 0, a tap on the button that sells everything shows the phrase with the id `nothingHere`.
    void ExplainSellAll(int count, std::string_view nothingHere);
    bool IsChosen() const { return isChosen_; }

private:
    void ShowLock();

    double pricesAgainAt_ = 0; // seconds since start-up
    bool isChosen_ = false;
};

} // namespace kt7
