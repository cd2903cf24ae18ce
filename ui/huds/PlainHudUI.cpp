/*
 * Fills the controls that lie over a container and adapts them as the player moves from place to
 * place. Reconfigure binds funds, points and buttons to a game, then listens to the container the
 * game is working on; OnContainerChanged passes each new container to the tank and diving controls
 * and decides which groups are visible. Mission controls get the game itself, since they look up
 * its mission on their own. A null game hides the whole view and drops the listener.
 */
#include "ui/huds/PlainHudUI.h"

#include "contracts/managers/IUIManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/core/GameBase.h"
#include "game/hints/GameCounts.h"
#include "platform/content/ComponentFields.h"
#include "ui/huds/DivingControls.h"
#include "ui/huds/HudControl.h"
#include "ui/huds/MissionControls.h"
#include "ui/huds/TankControls.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/windows/ModalWindowCommonHeaderUI.h"

namespace kt7 {

// Defined here because the header only declares AllowedInputObjectBlocking, and destroying the
// vector of unique pointers needs the complete type.
PlainHudUI::PlainHudUI() = default;
PlainHudUI::~PlainHudUI() = default;

void PlainHudUI::Describe(platform::Fields<PlainHudUI>& fields) {
    fields("UIFundsCoins", &PlainHudUI::UIFundsCoins);
    fields("UIFundsDiamonds", &PlainHudUI::UIFundsDiamonds);
    fields("UIPoints", &PlainHudUI::UIPoints);
    fields("Money", &PlainHudUI::Money);
    fields("Ways", &PlainHudUI::Ways);
    fields("Menu", &PlainHudUI::Menu);
    fields("Missions", &PlainHudUI::Missions);
    fields("Shop", &PlainHudUI::Shop);
    fields("Tank", &PlainHudUI::Tank);
    fields("Diving", &PlainHudUI::Diving);
    fields("Mission", &PlainHudUI::Mission);
}

void PlainHudUI::DestroyInternal() {
    // Must come before the reset, as the listener is removed through game_.
    ListenToContainer(false);
    game_.reset();
    blockers_.clear();
}

void PlainHudUI::Reconfigure(const std::shared_ptr<GameBase>& gameOrNull) {
    // Leaves the previous game while game_ still points to it; after the assignment its observable
    // could no longer be reached, and it would go on calling this view.
    ListenToContainer(false);
    game_ = gameOrNull;
    Owner().SetActive(game_ != nullptr);
    Mission->Reconfigure(game_);
    // Clears the tank and diving controls too, so that they do not hold on to a container of the
    // game that was left.
    if (!game_) return OnContainerChanged(nullptr);
    const IUIContext& ui = *UIContext();
    const auto add = [&ui](Currencies currency) { return ModalWindowCommonHeaderUI::AddOperation(ui, currency); };
    UIFundsCoins->Reconfigure(&game_->Funds(), UIFundsBaseFundTypes::Coins, add(Currencies::Coin));
    UIFundsDiamonds->Reconfigure(&game_->Funds(), UIFundsBaseFundTypes::Diamonds, add(Currencies::Diamond));
    UIPoints->Reconfigure(&game_->GamePoints(), add(Currencies::LevelInternalOnly));

    // Takes a plain function pointer, so the lambdas passed to it cannot capture; the UI manager
    // is looked up only when the button is pressed.
    const auto open = [&ui](void (*show)(IUIManager&)) {
        return ButtonEncapsulationV2Callbacks(Fn([&ui, show] { show(*ui.UIManager()); }), true);
    };
    Menu->Reconfigure(IconTypesV2::Menu, "hud.menu",
                      open([](IUIManager& to) { to.ShowMainMenuByClosingOtherWindows(); }));
    Missions->Reconfigure(IconTypesV2::Missions, "general.missions",
                          open([](IUIManager& to) { to.ShowMissionsByClosingAllAboveOrCreatingNew({}); }),
                          GradientStylesV2::BlueButton);
    Shop->Reconfigure(IconTypesV2::ShoppingCart, "general.shopiap",
                      open([](IUIManager& to) { to.ShowShopByClosingAllAboveOrCreatingNewSaleIfExists(); }),
                      GradientStylesV2::PurpleButton);
    // Registered once for the life of the view: the three widgets stay the same from game to game,
    // and a second call would block the same areas twice.
    if (blockers_.empty())
        for (platform::Component* const part :
             std::initializer_list<platform::Component*>{UIFundsCoins.Get(), UIFundsDiamonds.Get(), UIPoints.Get()}) {
            blockers_.push_back(std::make_unique<AllowedInputObjectBlocking>(
                dynamic_cast<platform::RectTransform*>(&part->Owner().Transform()), ui));
            blockers_.back()->Register();
        }
    ListenToContainer(true);
}

// Rewards that wait, on the way to them.
void PlainHudUI::OnFrame() {
    const double now = DateTimeReplacement::SecondsSinceStartup();
    if (!game_ || now < countsAgainAt_) return;
    // Counts at most once a second instead of every frame: after a count at 10.0 the next is due
    // at 11.0.
    countsAgainAt_ = now + 1;
    Missions->ShowCount(GameCounts::MissionsClaimable(*game_));
}

void PlainHudUI::ListenToContainer(bool listen) {
    // The same binding is built for both directions, so that Unlisten names the listener that
    // Listen added.
    const Action<std::shared_ptr<ContainerBase>> onChanged = Bind<&PlainHudUI::OnContainerChanged>(this);
    if (game_ && listen)
        game_->ContainerWorkingOn().Listen(onChanged, true);
    else if (game_)
        game_->ContainerWorkingOn().Unlisten(onChanged);
}

void PlainHudUI::OnContainerChanged(const std::shared_ptr<ContainerBase>& container) {
    // The two groups are judged separately: a habitat hides the ways but keeps the money, while a
    // minigame that is also a mission container hides both.
    const bool dives =
        std::dynamic_pointer_cast<Habitat>(container) || std::dynamic_pointer_cast<MiniGameContainer>(container);
    Money->SetActive(!std::dynamic_pointer_cast<IMissionContainer>(container));
    Ways->SetActive(!dives);
    Tank->Reconfigure(container);
    Diving->Reconfigure(container);
}

} // namespace kt7
