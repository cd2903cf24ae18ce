#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/RectTransform.h"

#include <memory>
#include <vector>

namespace kt7 {

class AllowedInputObjectBlocking;
class ButtonReplacementV2;
class ContainerBase;
class GameBase;
class ILogicCreature;
class ToggleReplacementV2;
class UIFunds;
class UIPoints;
class VirtualStick;
class VirtualStickActionUIControl;
class VirtualStickFingerPlacementUI;
class VirtualStickUIControl;
enum class GameGlobalSettingsControlPlacings : int32_t;
template <class... P>
class OperationWithMethodAndPermission;

// The sticks of a diver, each with the half of the screen in which a finger brings it, and what he aims with.
class DivingControls final : public ComponentExtensionBase {
public:
    platform::Ref<VirtualStickUIControl> Move, View;
    platform::Ref<VirtualStickFingerPlacementUI> MoveArea, ViewArea;
    platform::Ref<VirtualStickActionUIControl> Action;
    platform::Ref<platform::RectTransform> LeftHalf, RightHalf, Crosshair;

    // Of the shown container; sticks without a diver take no input.
    void Reconfigure(const std::shared_ptr<ContainerBase>& containerOrNull);

    void OnFrame() override;
    static void Describe(platform::Fields<DivingControls>& fields);

protected:
    void DestroyInternal() override;

private:
    void ListenToPlacing(bool listen);
    void OnPlacingChanged(GameGlobalSettingsControlPlacings placing);
    std::shared_ptr<ILogicCreature> InFocus(); // what the crosshair holds
    void Catch();

    std::weak_ptr<ContainerBase> container_;
    std::shared_ptr<OperationWithMethodAndPermission<>> catching_;
};

// The controls over every container: funds and points, the way to the windows, and what to do here.
class PlainHudUI final : public ComponentExtensionBase {
public:
    platform::Ref<UIFunds> UIFundsCoins, UIFundsDiamonds;
    platform::Ref<kt7::UIPoints> UIPoints;
    platform::Ref<ButtonReplacementV2> ButtonMenu, ButtonMissions, ButtonShop;
    platform::Ref<ToggleReplacementV2> ToggleFeed, ToggleKnock, ToggleNight, ToggleDisplay; // of tanks
    platform::Ref<ButtonReplacementV2> ButtonCreatures, ButtonDecorations;                  // of tanks, too
    platform::Ref<ButtonReplacementV2> ButtonAim;                                           // of habitats
    platform::Ref<platform::SceneObject> Tank;
    platform::Ref<DivingControls> Diving;

    void Reconfigure(const std::shared_ptr<GameBase>& gameOrNull);
    static void Describe(platform::Fields<PlainHudUI>& fields);

protected:
    void DestroyInternal() override;

private:
    void ListenToContainer(bool listen);
    void OnContainerChanged(const std::shared_ptr<ContainerBase>& container);

    std::shared_ptr<GameBase> game_;
    std::vector<std::unique_ptr<AllowedInputObjectBlocking>> blockers_; // no finger on a button steers a stick
};

} // namespace kt7
