#include "ui/huds/PlainHudUI.h"

#include "contracts/items/CatchCreature.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/core/GameBase.h"
#include "game/modes/GameSettingsBase.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/content/ComponentFields.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/sticks/VirtualStickActionUI.h"
#include "ui/sticks/VirtualStickUI.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/windows/ModalWindowCommonHeaderUI.h"

namespace kt7 {

using enum GameUIModes;

// Diving

void DivingControls::Describe(platform::Fields<DivingControls>& fields) {
    fields("Move", &DivingControls::Move);
    fields("View", &DivingControls::View);
    fields("MoveArea", &DivingControls::MoveArea);
    fields("ViewArea", &DivingControls::ViewArea);
    fields("Action", &DivingControls::Action);
    fields("LeftHalf", &DivingControls::LeftHalf);
    fields("RightHalf", &DivingControls::RightHalf);
    fields("Crosshair", &DivingControls::Crosshair);
}

void DivingControls::Reconfigure(const std::shared_ptr<ContainerBase>& containerOrNull) {
    container_ = containerOrNull;
    const auto callbacks = [this](VirtualStick* (*stickOf)(ContainerBase&)) {
        VirtualStickCallbacks made;
        made.FuncDetermineIfInputHandled = Fn(
            this, [this] { return UIContext()->ModalWindowManager()->OpeningOrOpenOrClosingModalWindowCount() == 0; });
        made.FuncVirtualStick = Fn(this, [this, stickOf]() -> VirtualStick* {
            const std::shared_ptr<ContainerBase> shown = container_.lock();
            return shown ? stickOf(*shown) : nullptr;
        });
        made.FuncDetermineSticky = Fn(this, [this] {
            const std::shared_ptr<ContainerBase> shown = container_.lock();
            return shown && shown->Game().SettingsBase().HabitatsStickyController();
        });
        return made;
    };
    const VirtualStickCallbacks move = callbacks([](ContainerBase& shown) -> VirtualStick* {
        if (auto* const habitat = dynamic_cast<Habitat*>(&shown)) return &habitat->VirtualStickMove();
        auto* const eater = dynamic_cast<MiniGameContainer*>(&shown);
        return eater ? &eater->VirtualStick() : nullptr;
    });
    const VirtualStickCallbacks view = callbacks([](ContainerBase& shown) -> VirtualStick* {
        auto* const habitat = dynamic_cast<Habitat*>(&shown);
        return habitat ? &habitat->VirtualStickViewDirection() : nullptr;
    });
    Move->Reconfigure(move);
    MoveArea->Reconfigure(move);
    View->Reconfigure(view);
    ViewArea->Reconfigure(view);
    View->Owner().SetActive(view.FuncVirtualStick() != nullptr);

    VirtualStickActionCallbacks action;
    action.IconTypeV2 = IconTypesV2::Fishing;
    action.Operation = catching_ = std::make_shared<OperationWithMethodAndPermission<>>(
        Fn(this, [this] { Catch(); }), Fn(this, [this] { return InFocus() != nullptr; }));
    Action->Reconfigure(action);
    ListenToPlacing(false);
    ListenToPlacing(true);
}

void DivingControls::DestroyInternal() { ListenToPlacing(false); }

void DivingControls::ListenToPlacing(bool listen) {
    using Placings = GameGlobalSettingsControlPlacings;
    IGlobalSettingsManager* const options = UIContext() ? UIContext()->GlobalSettingsManager() : nullptr;
    if (!options) return;
    const kt7::Action<Placings> onChanged = Bind<&DivingControls::OnPlacingChanged>(this);
    IObservableObject<Placings>& placing = options->GlobalSettings().Habitats().ControlPlacing();
    if (listen)
        placing.Listen(onChanged, true);
    else
        placing.Unlisten(onChanged);
}

void DivingControls::OnPlacingChanged(GameGlobalSettingsControlPlacings placing) {
    const bool moveLeft = placing == GameGlobalSettingsControlPlacings::LeftMoveRightRotate;
    const auto put = [](platform::Component& area, platform::RectTransform& half) {
        area.Owner().Transform().SetParent(&half, platform::Keep::Local);
    };
    put(*MoveArea, moveLeft ? *LeftHalf : *RightHalf);
    put(*ViewArea, moveLeft ? *RightHalf : *LeftHalf);
}

std::shared_ptr<ILogicCreature> DivingControls::InFocus() {
    return UIContext()->SessionManager()->UIData().HabitatCatchMode().State().Get().CreatureInFocus.lock();
}

void DivingControls::Catch() {
    const auto habitat = std::dynamic_pointer_cast<Habitat>(container_.lock());
    const std::shared_ptr<ILogicCreature> creature = InFocus();
    if (habitat && creature) habitat->ReportCreatureCaught(GfxCatchCreatureResult{creature.get(), habitat.get()});
}

void DivingControls::OnFrame() {
    IGameSessionManagerIUIData& session = UIContext()->SessionManager()->UIData();
    const GameUIModes mode = session.UIMode().Mode().Get();
    const bool aims = mode == HabitatCatch || mode == HabitatMissionCatch;
    Crosshair->Owner().SetActive(aims);
    Action->Owner().SetActive(aims);
    if (!aims) return;
    session.HabitatCatchMode().SetScreenRectCrosshair(RectTransformExtensions::GetRectInScreenCoordinates(
        *Crosshair, UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale()));
    if (catching_) catching_->Recalculate(); // follows what the crosshair holds
}

// All

void PlainHudUI::Describe(platform::Fields<PlainHudUI>& fields) {
    fields("UIFundsCoins", &PlainHudUI::UIFundsCoins);
    fields("UIFundsDiamonds", &PlainHudUI::UIFundsDiamonds);
    fields("UIPoints", &PlainHudUI::UIPoints);
    fields("ButtonMenu", &PlainHudUI::ButtonMenu);
    fields("ButtonMissions", &PlainHudUI::ButtonMissions);
    fields("ButtonShop", &PlainHudUI::ButtonShop);
    fields("ToggleFeed", &PlainHudUI::ToggleFeed);
    fields("ToggleKnock", &PlainHudUI::ToggleKnock);
    fields("ToggleNight", &PlainHudUI::ToggleNight);
    fields("ToggleDisplay", &PlainHudUI::ToggleDisplay);
    fields("ButtonCreatures", &PlainHudUI::ButtonCreatures);
    fields("ButtonDecorations", &PlainHudUI::ButtonDecorations);
    fields("ButtonAim", &PlainHudUI::ButtonAim);
    fields("Tank", &PlainHudUI::Tank);
    fields("Diving", &PlainHudUI::Diving);
}

void PlainHudUI::DestroyInternal() {
    ListenToContainer(false);
    game_.reset();
    blockers_.clear();
}

void PlainHudUI::Reconfigure(const std::shared_ptr<GameBase>& gameOrNull) {
    ListenToContainer(false);
    game_ = gameOrNull;
    Owner().SetActive(game_ != nullptr);
    if (!game_) return;
    const IUIContext& ui = *UIContext();
    const auto add = [&ui](Currencies currency) { return ModalWindowCommonHeaderUI::AddOperation(ui, currency); };
    UIFundsCoins->Reconfigure(&game_->Funds(), UIFundsBaseFundTypes::Coins, add(Currencies::Coin));
    UIFundsDiamonds->Reconfigure(&game_->Funds(), UIFundsBaseFundTypes::Diamonds, add(Currencies::Diamond));
    UIPoints->Reconfigure(&game_->GamePoints(), add(Currencies::LevelInternalOnly));

    const auto button = [&ui](ButtonReplacementV2& made, IconTypesV2 icon, void (*open)(IUIManager&)) {
        made.Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(
            icon, ui, ButtonEncapsulationV2Callbacks(Fn([&ui, open] { open(*ui.UIManager()); }), true)));
    };
    button(*ButtonMenu, IconTypesV2::Menu, [](IUIManager& to) { to.ShowMainMenuByClosingOtherWindows(); });
    button(*ButtonMissions, IconTypesV2::Missions,
           [](IUIManager& to) { to.ShowMissionsByClosingAllAboveOrCreatingNew({}); });
    button(*ButtonShop, IconTypesV2::ShoppingCart,
           [](IUIManager& to) { to.ShowShopByClosingAllAboveOrCreatingNewSaleIfExists(); });
    button(*ButtonCreatures, IconTypesV2::Fish, [](IUIManager& to) { to.ShowAddCreature(); });
    button(*ButtonDecorations, IconTypesV2::Deco, [](IUIManager& to) { to.ShowAddDecoration(); });
    ButtonAim->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(
        IconTypesV2::Fishing, ui,
        ButtonEncapsulationV2Callbacks(Fn([&ui] {
                                           IUIMode& mode = ui.SessionManager()->UIData().UIMode();
                                           const bool aims = mode.Mode().Get() == HabitatCatch;
                                           mode.Request(aims ? HabitatGeneral : HabitatCatch);
                                       }),
                                       true)));
    if (blockers_.empty())
        for (platform::Component* const part : std::initializer_list<platform::Component*>{
                 UIFundsCoins.Get(), UIFundsDiamonds.Get(), UIPoints.Get(), ButtonMenu.Get(), ButtonMissions.Get(),
                 ButtonShop.Get(), ButtonCreatures.Get(), ButtonDecorations.Get(), ButtonAim.Get()}) {
            blockers_.push_back(std::make_unique<AllowedInputObjectBlocking>(
                dynamic_cast<platform::RectTransform*>(&part->Owner().Transform()), ui));
            blockers_.back()->Register();
        }
    ListenToContainer(true);
}

void PlainHudUI::ListenToContainer(bool listen) {
    const Action<std::shared_ptr<ContainerBase>> onChanged = Bind<&PlainHudUI::OnContainerChanged>(this);
    if (game_ && listen)
        game_->ContainerWorkingOn().Listen(onChanged, true);
    else if (game_)
        game_->ContainerWorkingOn().Unlisten(onChanged);
}

void PlainHudUI::OnContainerChanged(const std::shared_ptr<ContainerBase>& container) {
    const bool isTank = std::dynamic_pointer_cast<Aquarium>(container) != nullptr;
    const bool isHabitat = std::dynamic_pointer_cast<Habitat>(container) != nullptr;
    Tank->SetActive(isTank);
    Diving->Owner().SetActive(isHabitat || std::dynamic_pointer_cast<MiniGameContainer>(container));
    ButtonAim->Owner().SetActive(isHabitat);
    Diving->Reconfigure(container);
    if (!isTank) return;
    // New ones each time: what is permitted depends on the tank.
    IGameSessionManagerIUIData& session = UIContext()->SessionManager()->UIData();
    const auto toggle = [this](ToggleReplacementV2& made, IconTypesV2 icon,
                               std::shared_ptr<IToggleEncapsulationV2Callbacks> logic) {
        made.Reconfigure(IconTypesV2Extensions::AsToggleReplacementCallbacks(icon, *UIContext(), std::move(logic)));
    };
    toggle(*ToggleFeed, IconTypesV2::Eat, session.UIMode().GetNewToggleEncapsulationCallbackFeedModeV2());
    toggle(*ToggleKnock, IconTypesV2::Knock, session.UIMode().GetNewToggleEncapsulationCallbackKnockModeV2());
    toggle(*ToggleNight, IconTypesV2::Moon, session.LightingMode().GetNewToggleEncapsulationCallbackNightModeV2());
    toggle(*ToggleDisplay, IconTypesV2::ThreeD, session.GfxDisplayMode().GetNewToggleEncapsulationV2Callback());
}

} // namespace kt7
