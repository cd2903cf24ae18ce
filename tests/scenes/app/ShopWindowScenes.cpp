/*
 * Opens the windows in which a player buys, exchanges or receives something, each over a running
 * career with a furnished tank. Most functions pass a lambda to Open, which begins the career and
 * hands over its UI and first tank; those that need game time or the UI context begin it
 * themselves. What a window should show, such as a sale, a full tank or an available advert, is
 * set up before it opens. Scenes that change the game this way start a career of their own, while
 * the others share one with scenes of the same level.
 */
#include "contracts/services/IIAPManager.h"
#include "contracts/trade/TradeResults.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameContextImpl.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "game/modes/GameReal.h"
#include "game/shop/IAPManagerBase.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "support/game/AdManagerStandIn.h"
#include "support/game/OwnedTank.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/Windows.h"
#include "ui/windows/shop/ShopRecords.h"

#include <algorithm>

namespace scenes {

using namespace kt7;

namespace {

constexpr int Level = 4, HighLevel = 30; // at level 4 some things are unlocked, at 30 all

// Begins or reuses a career and runs the lambda on it at once. The level must be the one in the
// scene's CareerAtLevel, otherwise a reused career makes Begin throw.
template <class TOpen>
void Open(const TOpen& open, SupportedLanguages language = SupportedLanguages::English, int level = Level) {
    const ShownWindows shown = ShownWindows::Begin(language, level);
    open(shown.UI(), shown.Tank());
}

template <SupportedLanguages Language = SupportedLanguages::English>
void Creatures() {
    // Shows the shop for a second tank, not for the furnished first one. The new tank stays in the
    // career, which is why these scenes have no shared start.
    Open(
        [](IUIManager& ui, Aquarium& tank) {
            AquariumCreationData data = tests::NewTankData(tank.Game());
            // 12 * 5 = 60 cm long, 8 * 5 = 40 cm in both other directions.
            data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(12, 8, 8); // in units of 5 cm
            ui.ShowAddCreature(&tests::OwnTank(tank.Game(), data));
        },
        Language);
}
void FullTank() {
    Open([](IUIManager& ui, Aquarium& tank) {
        // The first kind on offer at this level; the list must not be empty here.
        const auto kind = tank.GetAvailableCreaturePrototypesShop().front();
        // Buys one juvenile after another until the game refuses. The loop needs no count of its
        // own, because any result other than Success ends it, whether room or money has run out.
        while (tank.BuyCreatureViaPrototype(*kind, MaturityStates::Juvenile, nullptr).Value1() == BuyResults::Success) {
        }
        ui.ShowAddCreature(&tank);
    });
}
void CreaturesOfTheSea() {
    // Level 60 is used by no other scene here, and the added habitat would stay in the career, so
    // this one isn't shared.
    Open(
        [](IUIManager& ui, Aquarium& tank) {
            Habitats& habitats = tank.Game().Habitats();
            // Makes a habitat from the default parameters of its prototype and adds it to the game
            // without a purchase, so neither price nor requirements matter.
            const auto sea = habitats.GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::OceanDeep)
                                 ->GetDefaultCreationParameters()
                                 .Create(tank.Game());
            habitats.Items().Restore(sea);
            ui.ShowAddCreature(sea.get());
        },
        SupportedLanguages::English, 60);
}
template <SupportedLanguages Language = SupportedLanguages::English>
void Decorations() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowAddDecoration(&tank); }, Language);
}
void DecorationsOfAMission() {
    const ShownWindows shown = ShownWindows::Begin(SupportedLanguages::English, Level);
    // Kept in a variable because std::ranges::find gives no usable iterator for a temporary
    // container that owns its elements.
    const auto missions = shown.Game().Missions()->MainMissions();
    // Searches by the value that Type() returns. The result is dereferenced without a comparison
    // with end(), so the game must have a mission of this type.
    const auto mission = std::ranges::find(missions, IMainMissionTypes::AquascapeLevelBased, &MainMissionBase::Type);
    MainMissionEncapsulation::Create(*mission)->PlayWithUIIntegration(shown.UIContext());
    // Gives the mission time to get under way before the shop opens. No tank is passed this time,
    // unlike in Decorations, since the pieces are to be those for the mission's tank.
    shown.Career().Play(5, 20);
    shown.UI().ShowAddDecoration();
}
void Backgrounds() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowSetBackground(&tank); });
}
void Gravels() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowSetGravel(&tank, 0); });
}
void Lights() {
    // HighLevel appears here and again in the scene's CareerAtLevel; change both together. The
    // same goes for Moss.
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowSetLight(&tank); }, SupportedLanguages::English, HighLevel);
}
void Moss() {
    Open([](IUIManager& ui, Aquarium& tank) { ui.ShowSetScattered(&tank, 0); }, SupportedLanguages::English, HighLevel);
}
void Packs() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowShopByClosingAllAboveOrCreatingNew(nullptr); });
}
// The cast is to a reference, so it throws std::bad_cast if the game runs with a manager of
// another kind. DiscountNow and Product are called through this class.
IAPManagerBase& Store(Aquarium& tank) { return dynamic_cast<IAPManagerBase&>(*tank.Game().GameContext().IAPManager()); }
// Starts a sale that lasts for another hour and a half.
void Discount(Aquarium& tank) { Store(tank).DiscountNow(5400); }

void PacksOnSale() {
    Open([](IUIManager& ui, Aquarium& tank) {
        // The sale must run before the window is asked for, as the call below shows a sale only if
        // there is one. It would go on in a shared career and change the prices in other scenes,
        // so this one has its own.
        Discount(tank);
        ui.ShowShopByClosingAllAboveOrCreatingNewSaleIfExists();
    });
}
template <SupportedLanguages Language = SupportedLanguages::English>
void MissingCoins() {
    Open(
        [](IUIManager& ui, Aquarium&) {
            // No purchase is tried. The UI gets the error directly, as if one had failed, with
            // 14,300 coins, which is more than the 12,480 that the career is paid at its start. So
            // the game stays as it was and can be shared.
            ui.HandleBuyError(BuyResults::ErrorInsufficientFunds, {Currencies::Coin, 14'300});
        },
        Language);
}
void OneOffer() {
    Open([](IUIManager& ui, Aquarium& tank) {
        // Needs a running sale too, and leaves it behind, hence no shared start.
        Discount(tank);
        ui.ShowDiscountedConsumableIfNeededOnlyOncePerColdStartedSession();
    });
}
template <SupportedLanguages Language = SupportedLanguages::English>
void Thanks() {
    const ShownWindows shown = ShownWindows::Begin(Language, Level);
    // Only the window is shown, for a product looked up in the store. Nothing is bought, so the
    // coins stay the same and the next scene can use the career.
    shown.UI().ShowPurchaseSucceeded(Hold(&Store(shown.Tank()).Product(IIAPManagerProducts::CoinsB)), true);
    shown.Career().Play(1, 20); // it opens a little later
}
template <SupportedLanguages Language = SupportedLanguages::English>
void WhileAway() {
    const ShownWindows shown = ShownWindows::Begin(Language);
    dynamic_cast<tests::AdManagerStandIn&>(*shown.UIContext().AdManager())
        .SetHasRewardedAd(IAdManagerAdAvailabilities::Available);
    shown.UI().WindowMakers().Show(OfflineEarningsWindow{Hold(&shown.Game()), 184, 62, 5000});
}
void OtherGame() {
    // Begins at the default level of 1, unlike most scenes here, and therefore names
    // CareerAtLevel<1> in the table.
    const ShownWindows shown = ShownWindows::Begin();
    shown.UI().WindowMakers().Show(InterstitialWindow{Hold(&shown.Game()), "https://example.com", {}});
}
template <SupportedLanguages Language = SupportedLanguages::English>
void Exchange() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowExchange(); }, Language);
}
void BreedLab() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowBreedLab(); });
}

} // namespace

std::span<const TestScene> ShopWindowScenes() {
    // A scene with a CareerAtLevel may get the career of the scene before it, so its function must
    // leave the game unchanged and begin at that very level. For example, Lights begins at 30 and
    // names CareerAtLevel<HighLevel>. A function that buys, adds a tank, starts a sale or begins a
    // mission must leave this field out.
    static constexpr TestScene scenes[] = {
        {"ShopCreatures",
         "the newest fish that he can have in the middle, right of it what comes next, and at which level", Creatures,
         60, 1200, 540},
        {"ShopCreaturesOnTablet", "the same cards, larger", Creatures, 60, 1280, 960, false},
        {"ShopCreaturesGerman", "long words fit", Creatures<SupportedLanguages::German>, 60, 1280, 960, false},
        {"ShopCreaturesRussian", "long words fit", Creatures<SupportedLanguages::Russian>, 60, 1200, 540, false},
        {"ShopCreaturesFull", "why nothing more fits, without reading", FullTank, 60, 1200, 540, false},
        {"ShopCreaturesOfTheSea", "sharks and whales with their prices, and how many have room", CreaturesOfTheSea, 60,
         1200, 540, false},
        {"ShopDecorations", "each piece, its size and how many shapes it has", Decorations, 60, 1200, 540, true,
         &CareerAtLevel<Level>},
        {"ShopDecorationsGerman", "the same on a tablet, in longer words", Decorations<SupportedLanguages::German>, 60,
         1280, 960, false, &CareerAtLevel<Level>},
        {"ShopDecorationsOfAMission", "the pieces of the tank that is rebuilt, all free", DecorationsOfAMission, 60,
         1200, 540, false},
        {"ShopBackgrounds", "the present one framed, what is his, what costs something", Backgrounds, 60, 1200, 540,
         false, &CareerAtLevel<Level>},
        {"ShopGravels", "the present one framed", Gravels, 60, 1200, 540, false, &CareerAtLevel<Level>},
        {"ShopLights", "each glows in its colour", Lights, 60, 1200, 540, false, &CareerAtLevel<HighLevel>},
        {"ShopMoss", "nothing there yet, so no frame", Moss, 60, 1200, 540, false, &CareerAtLevel<HighLevel>},
        {"ShopPacks", "packs with their prices, or one line that says why there are none", Packs, 60, 1200, 540, false,
         &CareerAtLevel<Level>},
        {"ShopPacksOnSale", "what is cheaper, by how much, and how long still", PacksOnSale, 60, 1200, 540, false},
        {"ShopMissingCoins", "which pack makes up for the missing coins", MissingCoins, 60, 1200, 540, false,
         &CareerAtLevel<Level>},
        {"ShopMissingCoinsGerman", "the same on a tablet, in longer words", MissingCoins<SupportedLanguages::German>,
         60, 1280, 960, false, &CareerAtLevel<Level>},
        {"ShopOneOffer", "the goods, what they are for, and how long they are cheaper", OneOffer, 60, 1200, 540, false},
        {"ShopThanks", "what was bought, and one green button", Thanks, 60, 1200, 540, false, &CareerAtLevel<Level>},
        {"ShopThanksGerman", "the same on a tablet, in longer words", Thanks<SupportedLanguages::German>, 60, 1280, 960,
         false, &CareerAtLevel<Level>},
        {"ShopExchange", "what becomes what; what he can't afford is grey", Exchange, 60, 1200, 540, false,
         &CareerAtLevel<Level>},
        {"ShopExchangeGerman", "the same on a tablet", Exchange<SupportedLanguages::German>, 60, 1280, 960, false,
         &CareerAtLevel<Level>},
        {"WhileAway", "what the tanks earned; green takes it, yellow brings more", WhileAway, 60, 1200, 540, false},
        {"WhileAwayGerman", "the same on a tablet, in longer words", WhileAway<SupportedLanguages::German>, 60, 1280,
         960, false},
        {"OtherGame", "its picture, one sentence, and when the cross comes", OtherGame, 60, 1200, 540, false,
         &CareerAtLevel<1>},
        {"BreedLab", "two slots with a plus between them; the empty one glows", BreedLab, 60, 1200, 540, false,
         &CareerAtLevel<Level>},
    };
    return scenes;
}

} // namespace scenes
