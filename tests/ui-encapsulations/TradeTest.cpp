/*
 * Drives purchases and sales through the UI encapsulations and checks the money, the callbacks and
 * what the player is told. The fixture holds one career with a tank, and a player whose Read()
 * returns the messages. Tests read once before an action to drop earlier messages, act, then read
 * again and compare Wealth() with its value before. The last test replaces the fixture's game by a
 * sandbox.
 */
#include "contracts/containers/HabitatTypes.h"
#include "contracts/containers/NurseryTypes.h"
#include "contracts/skills/SkillTypes.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/AvailablePrototypes.h"
#include "game/core/GameHost.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxRecord.h"
#include "game/placed/Backgrounds.h"
#include "support/game/OwnedTank.h"
#include "support/ui/TappingPlayer.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditHabitatEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/containers/EditStorageEncapsulation.h"
#include "ui/encapsulations/containers/EquipmentFilterLevelEncapsulation.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/placed/BackgroundEncapsulations.h"
#include "ui/encapsulations/placed/GravelEncapsulations.h"

#include <gtest/gtest.h>

#include <functional>

namespace kt7 {
namespace {

struct Trades : testing::Test {
    Trades() { game.Payout({Currencies::LevelInternalOnly, 30}, true, true); }

    // The player's coins and diamonds, combined into one number.
    BigInt Wealth() {
        IGameIFunds& funds = game.Funds();
        // A diamond counts as a million, so 500'000 coins and 5'000 diamonds give 5'000'500'000. A
        // change in one currency cannot hide behind the other as long as there are fewer than a
        // million coins.
        return funds.Coins().Get() + funds.Diamonds().Get() * 1'000'000;
    }
    void BecomePoor() {
        // Both amounts are read before the first payment, as the list is built once. A currency
        // already at 0 is skipped, so this also works on an empty purse.
        for (const auto& [currency, amount] : {std::pair(Currencies::Coin, game.Funds().Coins().Get()),
                                               std::pair(Currencies::Diamond, game.Funds().Diamonds().Get())})
            EXPECT_TRUE(amount == 0 || game.Pay({currency, amount}, {}, true));
    }
    void BecomeRich() {
        game.Payout({Currencies::Coin, 500'000}, true, true);
        game.Payout({Currencies::Diamond, 5'000}, true, true);
    }

    // The order of these members matters. The installer fills player while stage is being built,
    // so player must exist by then, and game, ui and tank all refer to what stage owns.
    std::shared_ptr<tests::TappingPlayer> player;
    tests::CareerStage stage{{.Configure = tests::TappingPlayer::Installer(player)}};
    GameReal& game = stage.Game();
    IUIContext& ui = stage.UIContext();
    Aquarium& tank = tests::OwnTank(game);
};

// Tries each purchase without and with enough money. Without it nothing may change, and a question must stay open. With
// it, the purchase must be paid and reported once.
TEST_F(Trades, APurchaseIsPaidAndToldOrNothingChanges) {
    // Shared by the callbacks of all purchases, so it must be back at 0 before the next one
    // starts.
    int calls = 0;
    const Action<> count = Fn([&] { ++calls; });
    // Makes a counting callback for the encapsulation type that a purchase hands back. The
    // argument only carries the type, so that T can be deduced.
    const auto counted = [&]<class T>(std::in_place_type_t<T>) {
        return Action<std::shared_ptr<T>>(Fn([&](const std::shared_ptr<T>&) { ++calls; }));
    };
    // Ends up with the last habitat whose kind cannot be used yet, because that leaves something
    // to buy. The first habitat is only the starting value, and stays if all kinds are usable.
    EditHabitatEncapsulation habitat(game.Habitats().TheItems()[0]);
    for (const auto& one : game.Habitats().TheItems())
        if (!EditHabitatEncapsulation(one).Kind().CanUse(game.Habitats())) habitat = EditHabitatEncapsulation(one);
    struct Purchase {
        const char* Name;
        // Runs twice, first without money and then with it. The aquarium and the nursery are
        // therefore planned anew inside the call.
        std::function<void()> Buy;
        bool StaysOpen; // whether a question is still open after a refusal; some purchases ask none
    };
    const Purchase purchases[] = {
        {"aquarium",
         [&] {
             const auto planned = AquariumCreationParameters(tests::NewTankData(game)).Create(game);
             EditAquariumEncapsulation(planned).AddToWithUIIntegration(
                 game.Aquariums(), ui, counted(std::in_place_type<EditAquariumEncapsulation>));
         },
         false},
        {"nursery",
         [&] {
             const auto planned = game.Nurseries()
                                      .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                                      ->GetDefaultCreationParameters()
                                      .Create(game);
             EditNurseryEncapsulation(planned).AddToWithUIIntegration(
                 game.Nurseries(), ui, counted(std::in_place_type<EditNurseryEncapsulation>));
         },
         false},
        {"habitat", [&] { habitat.Kind().BuyWithUIIntegration(game.Habitats(), ui, count); }, false},
        {"storage",
         [&] {
             EditStorageEncapsulation(game.Storages().TheItems()[0])
                 .UpgradeWithUIIntegration(ui, counted(std::in_place_type<EditStorageEncapsulation>));
         },
         true},
        {"filter",
         [&] {
             EquipmentFilterLevelEncapsulation(tank, ILogicEquipmentFilterLevelLevels::Sponge_1)
                 .BuyWithUIIntegration(ui, count);
         },
         false},
        {"copy",
         [&] {
             // This callback receives the new Aquarium itself and not an encapsulation, so it
             // counts on its own instead of using counted.
             EditAquariumEncapsulation(Hold(&tank)).ShowCloneAquariumUI(ui, Fn([&](const std::shared_ptr<Aquarium>&) {
                                                                            ++calls;
                                                                        }));
         },
         true},
    };
    // The skill is bought before the loop, which starts by taking all coins and diamonds away. Two
    // of the purchases, aquarium and copy, each end in another tank.
    game.Payout({Currencies::SkillPoint, 40}, true, true);
    BecomeRich();
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(game.BuyNextSkillLevel(ILogicSkillTypes::AquaristMoreTanks).Value(), BuyResults::Success);
    for (const auto& [name, buy, staysOpen] : purchases) {
        SCOPED_TRACE(name);
        BecomePoor();
        player->Read();
        // Set by hand, so that only a question opened by this purchase can turn it to false. A
        // purchase that asks nothing leaves it true.
        player->QuestionClosed = true;
        buy();
        const std::string refused = player->Read();
        EXPECT_NE(refused.find("refused: ErrorInsufficientFunds"), std::string::npos) << refused;
        EXPECT_EQ(refused.find("toast"), std::string::npos) << refused;
        EXPECT_EQ(player->QuestionClosed, !staysOpen);
        EXPECT_EQ(calls, 0);
        EXPECT_EQ(Wealth(), 0);

        BecomeRich();
        const BigInt before = Wealth();
        // Drops whatever was told up to here, so that the toast found below belongs to the
        // purchase.
        player->Read();
        buy();
        const std::string read = player->Read();
        EXPECT_NE(read.find("toast: "), std::string::npos) << read;
        // The exchange checks for exactly one call and resets the counter, on which the next
        // purchase's check for 0 relies.
        EXPECT_EQ(std::exchange(calls, 0), 1) << read;
        EXPECT_LT(Wealth(), before);
    }
}

// A kind is unlocked for money, once for all tanks. If this tank refuses it, the player must keep his money.
TEST_F(Trades, AKindThatTheTankRefusesCostsNothing) {
    BecomeRich();
    int refused = 0;
    for (ScatteredPrototype* const kind : game.Available().GetAvailableScatteredPrototypes()) {
        EditScatteredEncapsulation offer(kind);
        // Keeps only kinds that do not support the tank's water but could otherwise be bought.
        // With any other obstacle, the refusal might not be about the water.
        if (MultipleWaterTypesExtensions::Contains(kind->SupportedWaterTypes(), tank.CurrentWaterType()) ||
            offer.CanBuyFor(game) != BuyResults::Success)
            continue;
        ++refused;
        const BigInt before = Wealth();
        player->Read();
        offer.BuyForAndSetInWithUIIntegration(tank, ILogicScatteredIndex::One, ui, Fn([] { FAIL(); }));
        // Position 0 means that the refusal is the very first thing the player is told.
        EXPECT_EQ(player->Read().find("refused: ErrorIncompatible"), 0u);
        EXPECT_EQ(Wealth(), before);
    }
    // Without this the test would pass even if the loop had skipped every kind.
    EXPECT_GT(refused, 0);
}

// Sells the same tank twice. The second time must pay nothing and report no success.
TEST_F(Trades, ASaleThatIsRefusedIsNotCelebrated) {
    // The pointer keeps the tank alive after the first sale, so that a second one can be tried.
    const auto other = Hold(&tests::OwnTank(game));
    EditAquariumEncapsulation sold(other);
    sold.RemoveFromWithUIIntegration(game.Aquariums(), ui, {});
    // The tank of the fixture remains.
    EXPECT_EQ(game.Aquariums().Count(), 1);
    // Taken after the first sale, whose proceeds must not count as a gain of the second.
    const BigInt before = Wealth();
    player->Read();
    int calls = 0;
    sold.RemoveFromWithUIIntegration(game.Aquariums(), ui,
                                     Fn([&](const std::shared_ptr<EditAquariumEncapsulation>&) { ++calls; }));
    const std::string read = player->Read();
    EXPECT_EQ(read.find("toast"), std::string::npos) << read;
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(Wealth(), before);
    EXPECT_FALSE(sold.CanRemoveFrom(game.Aquariums()));
}

// In the sandbox everything is free, and nothing may be offered that would end in an error.
TEST_F(Trades, TheSandboxOffersWhatItCanDo) {
    const auto made = GameSandboxCreationParameters::CreateAsNew().Create(stage.Context(), GameHost::FILENAME_GAME);
    // The takeover is only requested here. The frame below carries it out, and only then does
    // TheGame() return the sandbox. The fixture's game and tank belong to the career before it and
    // are not used from here on.
    stage.Host().RequestTakeOverAsMainGame(made, false);
    stage.Frame();
    GameSandbox& sandbox = *stage.Host().TheGame()->AsSandbox();
    const auto planned = AquariumCreationParameters(tests::NewTankData(sandbox)).Create(sandbox);
    EditAquariumEncapsulation facade(planned);
    player->Read();
    facade.AddToWithUIIntegration(sandbox.Aquariums(), ui, {});
    EXPECT_TRUE(player->Read().starts_with("toast: "));
    Aquarium& here = *sandbox.Aquariums().TheItems()[0];

    const auto offers = BuyCreatureEncapsulation::Create(here.GetAvailableCreaturePrototypesShop(), {}, {},
                                                         MaturityStates::Juvenile, {}, {});
    int bought = 0;
    // Offers that this tank cannot take are passed over, and three purchases are enough. Each must
    // add exactly one creature, which the count below compares.
    for (const auto& offer : offers) {
        if (offer->CanBuyFor(here) != BuyResults::Success) continue;
        offer->BuyForWithUIIntegration(here, ui);
        if (++bought == 3) break;
    }
    EXPECT_GT(bought, 0);
    EXPECT_EQ(here.Creatures().Count(), bought);
    EditCreatureEncapsulation fish(here.Creatures().TheItems()[0]);
    EXPECT_EQ(fish.CanRecolorAtAllIn(&here), RecolorResults::ErrorNotSupported);
    player->Read();

    constexpr auto Back = ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium;
    for (const auto& kind : here.GetAvailableBackgroundPrototypesShop(true)) {
        BuyBackgroundEncapsulation offer(kind);
        if (!BuyResultExtensions::IsSuccess(offer.CanBuyForAndSetIn(here, Back))) continue;
        // Every kind goes to the same position, so a later one takes the place of an earlier one.
        // The counter starts anew for each, as the callback must come once per kind.
        int hung = 0;
        offer.BuyForAndSetInWithUIIntegration(here, Back, ui, Fn([&] { ++hung; }));
        EXPECT_EQ(hung, 1) << player->Read();
    }
    EXPECT_EQ(EditAquariumEncapsulation::CanIncreaseCount(sandbox.Aquariums()), false);
}

} // namespace
} // namespace kt7
