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

// Over something in the water that can be chosen. What is chosen has its corners, and its tools in one row, which
// stands still; the rest goes meanwhile.
class EditHud : public TankHud {
public:
    platform::Ref<platform::SceneObject> WhileNothing, WhileChosen;
    platform::Ref<ChosenMark> Chosen;
    platform::Ref<HudButton> ButtonList, ButtonDeleteAll;
    platform::Ref<HudButton> ButtonSelectionInfo, ButtonSelectionDelete;
    platform::Ref<HudToggle> ToggleLockState; // none where nothing is locked
    platform::Ref<SliderReplacementV2> Used;  // how full it is: yellow when nothing more fits in

    ~EditHud() override;
    void BeforeBack() override { Unselect(); }
    void OnFrame() override;
    static void Describe(platform::Fields<EditHud>& fields);

protected:
    using Price = SimpleMonetaryValueStructBased;

    // A button with a price, which is shown anew only when it has changed.
    struct Priced {
        platform::Ref<HudButton> Button;
        std::string_view Name;
        GradientStylesV2 Gradient;
        ButtonEncapsulationV2Callbacks Logic;
        std::optional<Price> Last = {};
        void Show(const Price& price);
    };

    virtual std::optional<ScreenPosition> WhereChosen() = 0; // none: nothing is
    virtual std::shared_ptr<const IString> NameOfChosen() = 0;
    virtual void Unselect() = 0;
    virtual void RefreshPrices() = 0; // again and again: what is chosen grows
    virtual std::shared_ptr<IToggleEncapsulationV2Callbacks> NewLock() { return nullptr; } // for what is chosen
    virtual void OnLockChanged(bool isLocked); // also when another one is chosen, or none
    void ExplainLocked(std::initializer_list<HudPressable*> refused, bool isLocked); // a tap on a grey one tells it
    void Free() override;
    void OnChosen();                            // after each change of the selection
    void OnUncovered() override { OnChosen(); } // a window may have changed name and price
    void FlyFrom(HudButton& button, const Price& price);
    void ShowUsed(IconTypesV2 icon, int used, int maximum);
    void ExplainSellAll(int count, std::string_view nothingHere); // a tap on the grey button tells that phrase
    bool IsChosen() const { return isChosen_; }

private:
    void ShowLock();

    double pricesAgainAt_ = 0; // seconds since start-up
    bool isChosen_ = false;
};

} // namespace kt7
