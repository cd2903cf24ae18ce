/*
 * Lets the player add decorations to a tank and move, rotate, resize or sell the chosen one, and
 * declares the variant used in a mission. The base class reaches the chosen decoration through
 * Selection and builds button logic for it with OfChosen, while what follows a resize or a sale
 * goes through two virtual hooks. The mission HUD has its own tank binding and empties both hooks,
 * so it shares the editing but not these effects.
 */
#pragma once

#include "ui/huds/EditHud.h"

namespace kt7 {

class EditDecorationEncapsulation;
class IContainerWithDecorations;
class MainMissionEncapsulation;
class TextReplacementV2;
class ThumbnailInUIV2;
class TooltipProviderTextOnlyConfigurable;
enum class IGfxDecorationGfxSelectionEditMode : int32_t;

class HudAquariumEditDecoration : public EditHud {
public:
    platform::Ref<HudButton> ButtonAdd;
    platform::Ref<HudToggle> ToggleSelectionEditModeMove, ToggleSelectionEditModeRotate;
    platform::Ref<HudButton> ButtonSelectionDecreaseSize, ButtonSelectionIncreaseSize;
    platform::Ref<TextReplacementV2> BeautyValue; // shown while nothing is selected
    platform::Ref<TooltipProviderTextOnlyConfigurable> TooltipProviderTextOnlyConfigurableBeautyValue;

    std::string_view Advice() override;
    static void Describe(platform::Fields<HudAquariumEditDecoration>& fields);

protected:
    void BindTank() override;
    std::optional<ScreenPosition> WhereChosen() override;
    std::shared_ptr<const IString> NameOfChosen() override;
    void Unselect() override;
    void RefreshPrices() override;
    std::shared_ptr<IToggleEncapsulationV2Callbacks> NewLock() override;
    void OnLockChanged(bool isLocked) override;
    virtual void OnResized();
    virtual void OnSold(HudButton& button, const Price& price) { FlyFrom(button, price); }

private:
    IContainerWithDecorations* Decorations() const;
    std::shared_ptr<EditDecorationEncapsulation> Selection();
    // Both parameters are plain function pointers, so a lambda passed here can't capture anything;
    // it gets the decoration, its container and the UI context as arguments.
    ButtonEncapsulationV2Callbacks
    OfChosen(void (*run)(EditDecorationEncapsulation& chosen, IContainerWithDecorations& in, const IUIContext& ui),
             bool (*can)(EditDecorationEncapsulation& chosen, IContainerWithDecorations& in));
    std::shared_ptr<IToggleEncapsulationV2Callbacks> ToggleTo(IGfxDecorationGfxSelectionEditMode mode);
    bool CanResize(bool larger);
    void Resize(bool larger);
    void Sell();
    void OnDecorationsChanged();

    Priced sell_;
};

// HUD of the mission to furnish a tank like the one in a picture.
class HudAquascapeMissionEditDecoration final : public HudAquariumEditDecoration {
public:
    platform::Ref<HudButton> ButtonCheck; // ends the mission
    platform::Ref<ThumbnailInUIV2> Sought;

    static void Describe(platform::Fields<HudAquascapeMissionEditDecoration>& fields);

protected:
    void BindTank() override;
    void Free() override;
    // This hook and the next have empty bodies, so a sale in the mission doesn't reach the FlyFrom
    // call of the base class.
    void OnResized() override {}
    void OnSold(HudButton&, const Price&) override {}

private:
    std::shared_ptr<MainMissionEncapsulation> Mission();
};

} // namespace kt7
