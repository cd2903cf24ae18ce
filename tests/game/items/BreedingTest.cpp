/*
 * Breeds creatures in a headless career and checks results, prices and rewards. The base fixture
 * provides coins, tanks with creatures ready to breed, and nurseries. BreedingRoadTest adds
 * bookkeeping: after each action, Step compares the game's figures with those of the step before,
 * so each change is tied to the action that caused it. The other tests check which obstacle is
 * reported first, and that a breeding that fails on payment is undone.
 */
#include "contracts/creatures/BreedResults.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/StartUp.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/missions/MissionsRecord.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "game/missions/daily/DailyMissions.h"
#include "game/modes/BubblesBank.h"
#include "game/skills/SkillBase.h"
#include "game/skills/Skills.h"
#include "platform/base/Log.h"
#include "support/game/OwnedTank.h"
#include "support/game/SpendingLog.h"

#include <gtest/gtest.h>

#include <fmt/core.h>
#include <fmt/ranges.h>

namespace kt7 {
namespace {

class BreedingTest : public testing::Test {
protected:
    BreedingTest() { SetCoins(10'000); }

    void SetCoins(int64_t coins) {
        // Pays out the whole balance first, so the player has exactly the given number of coins
        // afterwards, whatever was there before.
        game.Pay({Currencies::Coin, game.Funds().Coins().Get()}, "", true);
        game.Payout({Currencies::Coin, coins}, true, true);
    }
    // Creates a tank with adult creatures that can breed at once.
    Aquarium& Tank(const std::vector<std::string>& kinds) {
        AquariumCreationData data = tests::NewTankData(game);
        for (const std::string& kind : kinds) {
            data.Creatures.push_back(tests::CreatureData(game, kind));
            data.Creatures.back().BreedState = BreedStates::CanBreedNow;
            data.Creatures.back().CanBreedInSeconds = 0;
            data.Creatures.back().FedBetween0AndMax = 4;
        }
        return tests::OwnTank(game, data);
    }
    // Starts from the defaults of the rectangular nursery and replaces only water and creatures.
    // Ten eggs are enough to fill it.
    Nursery& OwnNursery(IndividualWaterTypes water, int eggs = 0) {
        NurseryCreationData data = game.Nurseries()
                                       .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                                       ->GetDefaultCreationParameters()
                                       .CreationData;
        data.WaterType = water;
        data.Creatures.assign(static_cast<size_t>(eggs), tests::CreatureData(game, "cpd1", MaturityStates::Egg));
        const auto nursery = Nursery::CreateInternal(game, data);
        // Puts the nursery into the game without a purchase. From here on the game's collection
        // keeps it alive, which the returned reference relies on once the local pointer is gone.
        game.Nurseries().Items().Restore(nursery);
        return *nursery;
    }

    // Must stay above the stage: the start-up callback hands out this log while the stage is being
    // built, so it has to exist by then.
    std::shared_ptr<tests::SpendingLog> spending = std::make_shared<tests::SpendingLog>();
    tests::CareerStage stage{
        {.Configure = [this](StartUp& startUp) { startUp.Use<IAnalyticsManager>([this] { return spending; }); }}};
    // Stays valid because no test here restarts the stage.
    GameReal& game = stage.Game();
};

// Follows one breeding through all its steps, and prints what each step costs, earns and counts for.
class BreedingRoadTest : public BreedingTest {
protected:
    // Holds either the current figures or the difference between two steps. A default one
    // therefore means that nothing has changed, and the generated comparison checks all fields at
    // once.
    struct Books {
        int64_t Coins = 0, Points = 0, Bubbles = 0, BredToday = 0, Raised = 0, Sold = 0;
        std::vector<std::string> Paid = {};
        bool operator==(const Books&) const = default;
    };
    // GoogleTest finds this function by its argument type, so failed comparisons and PrintToString
    // show the figures in words.
    friend void PrintTo(const Books& b, std::ostream* out) {
        *out << fmt::format("{} coins, {} points, {} bubbles; {} bred today, {} raised, {} sold; paid for [{}]",
                            b.Coins, b.Points, b.Bubbles, b.BredToday, b.Raised, b.Sold, fmt::join(b.Paid, " "));
    }

    BreedingRoadTest() {
        for (const ILogicSkillTypes skill : // each changes one of the prices, times or rewards below
             {ILogicSkillTypes::ScientistBreedBoost, ILogicSkillTypes::InvestorBreedDiscount,
              ILogicSkillTypes::InvestorProfitBoost, ILogicSkillTypes::InvestorGamePointBoost})
            game.Skills().GetSkill(skill)->SetCurrentLevelOneBased(4);
        MissionsCreationData data = game.Missions()->GetCreationData();
        // Makes breeding the active daily mission, so that the creatures bred can be counted.
        data.ActiveDailys = {static_cast<int32_t>(IDailyMissionTypes::BreedCreatures)};
        game.Missions()->MixInIgnoringUnknownEntries(data);
        // The set-up has moved coins and changed skills and missions. Emptying the log and taking
        // the first figures must come last, or the first step would report the set-up, too.
        spending->Take();
        last = Now();
    }
    // Leaves Paid empty, because the log is emptied when it is read, and only Step may do that.
    Books Now() {
        const auto whole = [](const BigInt& number) { return number.ToClamped<int64_t>(); };
        const auto achieved = [this](IAchievementMissionTypes type) {
            auto* const mission = game.Missions()->GetAchievementMission(type);
            // A cast to a reference throws if the mission doesn't count in whole numbers, so a
            // wrong type can't pass as zero.
            return dynamic_cast<AchievementMissionBaseWithIntNumber&>(*mission).TheActualNumber();
        };
        auto* const daily = game.Missions()->GetDailyMission(IDailyMissionTypes::BreedCreatures);
        return {whole(game.Funds().Coins().Get()),
                whole(game.GamePoints().Points().Get()),
                whole(game.BubblesBank().CurrentBubbles().Get()),
                dynamic_cast<DailyMissionBaseWithIntNumber&>(*daily).TheActualNumber(),
                achieved(IAchievementMissionTypes::RaiseCreatures),
                achieved(IAchievementMissionTypes::SellCreatures)};
    }
    // Returns what has changed since the last step.
    Books Step(std::string_view what) {
        // Has to be called after each action. If one is left out, its changes are added to those
        // of the next step.
        const Books now = Now();
        const Books change{now.Coins - last.Coins,
                           now.Points - last.Points,
                           now.Bubbles - last.Bubbles,
                           now.BredToday - last.BredToday,
                           now.Raised - last.Raised,
                           now.Sold - last.Sold,
                           spending->Take()};
        // The figures of this step become the base of the next one.
        last = now;
        platform::Log(platform::LogLevel::Info, fmt::format("breeding: {}: {}", what, testing::PrintToString(change)));
        return change;
    }

    // Prints the steps, as tests don't show log lines.
    platform::LogConnection story{[](platform::LogLevel, std::string_view text) {
        // Lets through only the lines that Step writes, which it marks with this prefix.
        if (text.starts_with("breeding: ")) fmt::print("{}\n", text);
    }};
    Books last;
};

TEST_F(BreedingRoadTest, LeadsFromTwoFishToTheSaleOfTheirYoung) {
    Aquarium& tank = Tank({"cpd1", "cpd1"});
    Nursery& nursery = OwnNursery(tank.CurrentWaterType());
    const auto parent = tank.Creatures().TheItems()[0], mate = tank.Creatures().TheItems()[1];
    // Asked for before breeding, as the state of the parent changes with it. The price must be in
    // coins, since Books has no field for another currency.
    const auto price = parent->GetPriceBreed(true);
    ASSERT_EQ(price.Currency, Currencies::Coin);
    EXPECT_EQ(Step("two fish in a tank"), Books());

    ASSERT_EQ(parent->Breed(&tank, nullptr).Value(), BreedResults::Success);
    EXPECT_EQ(Step("an egg lies in the nursery"), (Books{.Coins = -price.AmountAsInt(),
                                                         .Points = parent->GetGamePointsBreed(true),
                                                         .BredToday = 1,
                                                         .Paid = {"breed_cpd1"}}));
    // Only the creature that was asked to breed has to wait; its mate can breed again at once.
    EXPECT_EQ(parent->CanBreedInSecondsConsideringSkills().Get(), parent->GetBreedIntervalInSeconds(true));
    EXPECT_EQ(mate->BreedState().Get(), BreedStates::CanBreedNow);
    EXPECT_EQ(parent->Breed(&tank, nullptr).Value(), BreedResults::ErrorCurrentlyNotAllowed);
    EXPECT_EQ(Step("the parent has to wait"), Books());

    ASSERT_EQ(nursery.Creatures().Count(), 1);
    const auto young = nursery.Creatures().TheItems()[0];
    const std::string name = young->GivenName();
    EXPECT_EQ(young->CreaturePrototype(), parent->CreaturePrototype());
    EXPECT_EQ(young->MaturityState().Get(), MaturityStates::Egg);
    EXPECT_FALSE(name.empty());
    // One hour is enough for the egg to hatch, but not for the young fish to grow up. The hatching
    // is what counts as raising.
    nursery.TimeWarp(3600, ITimeWarpableContainerOptions::AdBlocked);
    EXPECT_EQ(young->MaturityState().Get(), MaturityStates::Juvenile);
    EXPECT_EQ(Step("it has hatched"), Books{.Raised = 1});

    // Moves a creature as the game's windows do it: creates a new one from its data.
    Aquarium& home = Tank({});
    const auto moved = young->GetCreationParameters().Create(game, home.UseCase());
    moved->PrepareForAddTo(home);
    // The new fish is added before the old one is removed, so for a moment there are two. The step
    // below checks that this counts neither as raised nor as sold.
    ASSERT_EQ(home.Creatures().Add(moved), AddResults::Success);
    ASSERT_EQ(nursery.Creatures().Remove(young.get()), RemoveResults::Success);
    EXPECT_EQ(moved->GivenName(), name);
    EXPECT_EQ(Step("the young fish swims in a tank of its own"), Books());

    // One meal is enough to grow up. The time steps go to this fish alone, so the rest of the game
    // stands still and the books must show no change.
    ASSERT_TRUE(moved->Feed(Food::Create(game.CurrentFoodType())).Success());
    while (moved->MaturityState().Get() != MaturityStates::Adult)
        moved->TimeProgressedGame(TimeProgressedGameInfo({}, 60, 0), &home);
    EXPECT_EQ(Step("it has grown up"), Books());

    const ISellableBaseContextBaseImpl& sale = ISellableBaseContextBaseImpl::Standard();
    // Worked out before the sale, while the fish is still in its tank. The sale must then bring
    // exactly what these functions promise.
    const Books earned{.Coins = moved->GetPriceSell(true, true, sale).AmountAsInt(),
                       .Points = moved->GetGamePointsSell(true, true, sale),
                       .Bubbles = moved->GetBubblesSell(true, true, sale),
                       .Sold = 1};
    // If the fish were worth nothing, a sale that forgets to pay would go unnoticed.
    EXPECT_GT(earned.Coins, 0);
    ASSERT_EQ(home.SellCreature(moved.get()).Value(), SellResults::Success);
    EXPECT_EQ(Step("it is sold"), earned);
    EXPECT_EQ(home.Creatures().Count(), 0);
}

TEST_F(BreedingTest, TellsWhatIsMissing) {
    using enum BreedResults;
    const auto parent = Tank({"cpd1"}).Creatures().TheItems()[0];
    // With null for both the tank and the nursery, the game searches for them itself.
    const auto can = [&] { return parent->CanBreed(nullptr, nullptr).Value(); };
    EXPECT_EQ(can(), ErrorNoMateFound);
    SetCoins(0);
    EXPECT_EQ(can(), ErrorInsufficientFunds); // the money is checked before the mate
    SetCoins(10'000);
    // The mate swims in a second tank and passes the check from here on, so the missing nursery is
    // the next thing to be reported.
    Aquarium& other = Tank({"cpd1"});
    EXPECT_EQ(parent->CanBreed(&other, nullptr).Value(), ErrorNoNurseryAtAll);

    // This kind can use nurseries with fresh or salt water, but not those for jellyfish.
    Nursery& jellies = OwnNursery(IndividualWaterTypes::Jelly);
    EXPECT_EQ(can(), ErrorNoNurseryAtAll);
    // Naming an unsuitable nursery gives the same answer as having none.
    EXPECT_EQ(parent->CanBreed(nullptr, &jellies).Value(), ErrorNoNurseryAtAll);
    // CanBreed stops at the first suitable nursery even if that is full, since the UI handles this result. Breed goes
    // on until the egg has found a place.
    Nursery& full = OwnNursery(IndividualWaterTypes::Fresh, 10);
    // Added after the full one, so that the search comes to the full one first.
    Nursery& free = OwnNursery(IndividualWaterTypes::Salt);
    EXPECT_EQ(can(), ErrorNoNurseryCapacity);
    // If a nursery is named, Breed tries no other, even though there is a free one. With null it
    // passes over the full one and puts the egg into the free one.
    EXPECT_EQ(parent->Breed(nullptr, &full).Value(), ErrorNoNurseryCapacity);
    EXPECT_EQ(parent->Breed(nullptr, nullptr).Value(), Success);
    EXPECT_EQ(full.Creatures().Count(), 10);
    EXPECT_EQ(free.Creatures().Count(), 1);
}

TEST_F(BreedingTest, TellsWhichNurseryWouldHelp) {
    using enum BreedResults;
    const auto saltwaterFish = Tank({"cpd10", "cpd10"}).Creatures().TheItems()[0];
    ASSERT_EQ(saltwaterFish->CreaturePrototype().SupportedWaterTypes(), MultipleWaterTypes::Salt);
    const auto can = [&] { return saltwaterFish->CanBreed(nullptr, nullptr).Value(); };
    // A freshwater nursery is of no use to this fish. As there is still room for another nursery,
    // the answer says that a saltwater one would help.
    OwnNursery(IndividualWaterTypes::Fresh);
    EXPECT_EQ(can(), ErrorNoSaltwaterNurseryAtAllHasSpaceForNewOne);
    while (game.Nurseries().Count() < game.Nurseries().GetMaxCapacity()) OwnNursery(IndividualWaterTypes::Fresh);
    // The last free place is now taken by a freshwater nursery, so the answer points to skills
    // instead of a new nursery.
    EXPECT_EQ(can(), ErrorNoSuitableNurseryFoundCanApplySkills);
}

TEST_F(BreedingTest, AnEggThatIsNotPaidForGoesAgain) {
    Aquarium& tank = Tank({"cpd1", "cpd1"});
    Nursery& nursery = OwnNursery(tank.CurrentWaterType());
    nursery.Creatures().Listen(Fn([this] { SetCoins(0); }), false); // the money is spent while the egg is being added
    const auto parent = tank.Creatures().TheItems()[0];
    const BigInt points = game.GamePoints().Points().Get();
    // The coins were there when breeding was checked, but are gone when it is to be paid for. All
    // that was done by then has to be taken back: the egg leaves the nursery, the parent can breed
    // again, and no points are given.
    EXPECT_EQ(parent->Breed(nullptr, nullptr).Value(), BreedResults::ErrorInsufficientFunds);
    EXPECT_EQ(nursery.Creatures().Count(), 0);
    EXPECT_EQ(parent->BreedState().Get(), BreedStates::CanBreedNow);
    EXPECT_EQ(game.GamePoints().Points().Get(), points);
}

} // namespace
} // namespace kt7
