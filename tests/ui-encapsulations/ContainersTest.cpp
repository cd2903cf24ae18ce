/*
 * Buys, moves, copies and sells containers, filters and skills through the facades behind the user
 * interface, and compares funds, counts and messages. The stage runs a game whose questions go to
 * a TappingPlayer: SaysYes decides his answer, and Read() hands over the log of questions, toasts
 * and refusals and starts a new one. Tests therefore often call Read() just to drop earlier
 * entries before the step they check. Money is paid out or spent beforehand, so that a purchase
 * meets enough or too little of it.
 */
#include "contracts/containers/HabitatTypes.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/water/EquipmentFilterLevels.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/placed/Gravel.h"
#include "game/placed/ListOfGravels.h"
#include "game/skills/Skills.h"
#include "support/game/OwnedTank.h"
#include "support/ui/TappingPlayer.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/containers/EditStorageEncapsulation.h"
#include "ui/encapsulations/containers/EquipmentFilterLevelEncapsulation.h"
#include "ui/encapsulations/containers/HabitatPrototypeEncapsulation.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

class ContainerFacades : public testing::Test {
protected:
    // Reading the log here keeps the messages of this payout out of the first comparison in a
    // test.
    ContainerFacades() {
        game.Payout({Currencies::LevelInternalOnly, 30}, true, true);
        player->Read();
    }
    void Spend(Currencies currency, const BigInt& amount) { EXPECT_TRUE(game.Pay({currency, amount}, {}, true)); }

    // The order of these members matters. Installer(player) fills the pointer for the stage, so
    // player must be constructed before stage, and game and ui are taken from the finished stage.
    std::shared_ptr<tests::TappingPlayer> player;
    tests::CareerStage stage{{.Configure = tests::TappingPlayer::Installer(player)}};
    GameReal& game = stage.Game();
    IUIContext& ui = stage.UIContext();
};

TEST_F(ContainerFacades, ATankIsBoughtMovedAndSold) {
    game.Payout({Currencies::Coin, 100'000}, true, true);
    Aquariums& aquariums = game.Aquariums();
    // Creating the tank does not yet put it into the player's list; AddToWithUIIntegration does
    // that and takes the price.
    const auto planned = AquariumCreationParameters(tests::NewTankData(game)).Create(game);
    EditAquariumEncapsulation facade(planned);
    const auto price = facade.GetCurrentPrice(aquariums);
    const BigInt coins = game.Funds().Coins().Get();
    int calls = 0;
    // Adds 1 only if the facade handed back stands for the same tank, so a call with a wrong one
    // would leave the count short.
    const EditAquariumEncapsulation::Callback count = Fn([&](const std::shared_ptr<EditAquariumEncapsulation>& same) {
        calls += same->ConsiderSameUnderlyingModel(&facade);
    });
    facade.AddToWithUIIntegration(aquariums, ui, count);
    EXPECT_EQ(player->Read(), "toast: GetAquariumAddedMessage");
    EXPECT_EQ(game.Funds().Coins().Get(), coins - price.Amount);

    // A second tank gives the first one a place to move to: it starts leftmost, and after one step
    // to the right it can go left again.
    tests::OwnTank(game);
    EXPECT_FALSE(facade.CanMoveLeft(aquariums));
    facade.MoveRightWithUIIntegration(aquariums, ui, count);
    EXPECT_TRUE(facade.CanMoveLeft(aquariums));
    EXPECT_EQ(calls, 2);

    // After a no, both tanks stay and the callback is not run: calls goes from 2 to 3 only with
    // the later yes.
    player->SaysYes = false;
    facade.RemoveFromWithUIIntegration(aquariums, ui, count);
    EXPECT_EQ(aquariums.Count(), 2);
    player->SaysYes = true;
    player->Read();
    facade.RemoveFromWithUIIntegration(aquariums, ui, count);
    EXPECT_EQ(aquariums.Count(), 1);
    EXPECT_EQ(calls, 3);
    EXPECT_TRUE(player->Read().ends_with("in 4 parts)\ntoast: aquarium.remove.success"));
}

TEST_F(ContainerFacades, ACopyThatFailsTakesNoMoney) {
    game.Payout({Currencies::Coin, 1'000'000}, true, true);
    game.Payout({Currencies::Diamond, 1'000}, true, true);
    Aquarium& tank = tests::OwnTank(game);
    std::shared_ptr<Aquarium> copy;
    const Action<std::shared_ptr<Aquarium>> take = Fn([&](const std::shared_ptr<Aquarium>& made) { copy = made; });

    const BigInt coins = game.Funds().Coins().Get(), diamonds = game.Funds().Diamonds().Get();
    EditAquariumEncapsulation facade(Hold(&tank));
    facade.ShowCloneAquariumUI(ui, take);
    ASSERT_TRUE(copy) << player->Read();
    EXPECT_NE(copy->Id(), tank.Id());
    EXPECT_EQ(copy->Creatures().Count(), 0);
    EXPECT_TRUE(copy->CanUse(copy->Gravels().TheItems()[0]->GetGravelPrototype(ILogicGravelIndex::One)));
    // The price may be in coins or in diamonds. The sum falls in either case, so the test need not
    // know which.
    EXPECT_LT(game.Funds().Coins().Get() + game.Funds().Diamonds().Get(), coins + diamonds);

    // If there is no room for a copy, the game offers to buy more room.
    copy = nullptr;
    player->SaysYes = false;
    player->Read();
    facade.ShowCloneAquariumUI(ui, take);
    EXPECT_TRUE(player->Read().starts_with("asked: confirmation.aquarium.buyslots.long"));
    // Selling the copy, the tank at index 1, makes room again, so the next attempt gets as far as
    // the payment. The funds are emptied only after this sale, as it may bring in money.
    game.Aquariums().Sell(game.Aquariums().TheItems()[1].get()).Success();
    player->SaysYes = true;
    Spend(Currencies::Coin, game.Funds().Coins().Get());
    Spend(Currencies::Diamond, game.Funds().Diamonds().Get());
    player->Read();
    facade.ShowCloneAquariumUI(ui, take);
    EXPECT_FALSE(copy);
    EXPECT_NE(player->Read().find("refused: ErrorInsufficientFunds"), std::string::npos);
    EXPECT_EQ(game.Aquariums().Count(), 1);
}

TEST_F(ContainerFacades, TheStorageGrowsForDiamondsOnly) {
    EditStorageEncapsulation storage(game.Storages().TheItems()[0]);
    const int slots = storage.MaxSlotCount();
    if (game.Funds().Diamonds().Get() > 0) Spend(Currencies::Diamond, game.Funds().Diamonds().Get());
    storage.UpgradeWithUIIntegration(ui, {});
    // Without diamonds the upgrade fails and its question stays open; with them the storage gains
    // 10 slots.
    EXPECT_FALSE(player->QuestionClosed);
    game.Payout({Currencies::Diamond, 1'000}, true, true);
    player->Read();
    storage.UpgradeWithUIIntegration(ui, {});
    EXPECT_EQ(storage.MaxSlotCount(), slots + 10);
    EXPECT_TRUE(player->Read().ends_with("\ntoast: storage.upgraded.confirmation"));
}

TEST_F(ContainerFacades, ANurseryForWaterWithoutATankAsksFirst) {
    const auto nursery = game.Nurseries()
                             .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::RectFirstBuy)
                             ->GetDefaultCreationParameters()
                             .Create(game);
    EditNurseryEncapsulation facade(nursery);
    // The player owns no tank at all here, so none has jelly water, and the purchase asks first. A
    // no leaves the list empty, and the same facade can be used again for the yes.
    facade.ResetWaterType(IndividualWaterTypes::Jelly);
    player->SaysYes = false;
    facade.AddToWithUIIntegration(game.Nurseries(), ui, {});
    EXPECT_EQ(player->Read(), "asked: nursery.confirmation.buyjellywater");
    EXPECT_EQ(game.Nurseries().Count(), 0);
    player->SaysYes = true;
    facade.AddToWithUIIntegration(game.Nurseries(), ui, {});
    EXPECT_EQ(game.Nurseries().Count(), 1);
}

// The game must ask before a player without a tank spends the money that he needs for one. Otherwise he might have to
// wait for days until he can afford a tank.
TEST_F(ContainerFacades, WhoHasNoTankIsAskedBeforeHeSpendsTheMoneyForOne) {
    Habitats& habitats = game.Habitats();
    const HabitatPrototypeEncapsulation site(
        *habitats.GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::Reef_Caribbean));
    const SimpleMonetaryValueStructBased price =
        habitats.GetPriceBuy(*habitats.GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::Reef_Caribbean));
    // The helper below sets coins only, so with a price in another currency the amounts would
    // prove nothing.
    ASSERT_EQ(price.Currency, Currencies::Coin);
    // Sets the coins to exactly the given amount by first spending what is there, and drops the
    // log.
    const auto have = [this](const BigInt& coins) {
        Spend(Currencies::Coin, game.Funds().Coins().Get());
        game.Payout({Currencies::Coin, coins}, true, true);
        player->Read();
    };
    have(10);
    const auto nursery = game.Nurseries()
                             .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::RectFirstBuy)
                             ->GetDefaultCreationParameters()
                             .Create(game);
    EditNurseryEncapsulation(nursery).AddToWithUIIntegration(game.Nurseries(), ui, {});
    EXPECT_EQ(player->Read().find("buy.notankleft"), std::string::npos) << "the first one is free";
    EXPECT_EQ(game.Nurseries().Count(), 1);
    player->SaysYes = false;
    // Enough for the habitat, but only 10 coins would remain, so the player is asked, and his no
    // stops the purchase.
    have(price.Amount + 10);
    site.BuyWithUIIntegration(habitats, ui, {});
    EXPECT_EQ(player->Read(), "asked: buy.notankleft");
    EXPECT_FALSE(site.CanUse(habitats));
    have(price.Amount - 1); // this refusal comes before any question
    site.BuyWithUIIntegration(habitats, ui, {});
    EXPECT_NE(player->Read().find("refused: ErrorInsufficientFunds"), std::string::npos);
    // With a tank and the same balance as in the first attempt, the purchase goes through although
    // SaysYes is still false: nothing was asked.
    tests::OwnTank(game);
    have(price.Amount + 10);
    site.BuyWithUIIntegration(habitats, ui, {});
    EXPECT_EQ(player->Read(), "toast: habitat.add.confirmation");
    EXPECT_TRUE(site.CanUse(habitats));
}

TEST_F(ContainerFacades, FiltersAndSkillsAreBoughtLevelByLevel) {
    Aquarium& tank = tests::OwnTank(game);
    game.Payout({Currencies::Coin, 100'000}, true, true);
    game.Payout({Currencies::Diamond, 1'000}, true, true);
    EquipmentFilterLevelEncapsulation first(tank, ILogicEquipmentFilterLevelLevels::Sponge_1);
    EquipmentFilterLevelEncapsulation second(tank, ILogicEquipmentFilterLevelLevels::ActiveCarbon_2);
    player->Read();
    // The second level is tried first and refused, and buying the first level does not enable the
    // second along with it.
    second.BuyWithUIIntegration(ui, {});
    EXPECT_TRUE(player->Read().starts_with("refused: "));
    first.BuyWithUIIntegration(ui, {});
    EXPECT_EQ(player->Read(), "toast: equipmentfilter.add.success");
    EXPECT_TRUE(first.IsEnabled() && !second.IsEnabled());

    SkillEncapsulation skill(game.Skills().GetSkill(ILogicSkillTypes::AquaristMoreTanks));
    const auto price = skill.GetPriceBuyNextLevel(game);
    // Pays out the price of the next level in its own currency, so the purchase cannot fail for
    // lack of money.
    game.Payout(price, true, true);
    player->Read();
    skill.BuyNextLevelWithUIIntegration(game, ui, {}, false);
    EXPECT_EQ(skill.CurrentLevelOneBased(), 1);
    EXPECT_TRUE(player->Read().starts_with("asked: confirmation.aquarium.buyslots ("));
}

} // namespace
} // namespace kt7
