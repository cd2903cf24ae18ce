/*
 * Checks how passing time changes a creature, depending on the place it is in. The place is just a
 * CreatureSurroundings value built by the helpers, so no real tank or nursery is needed. A test
 * makes a creature with chosen size, happiness and food, hands it seconds through Pass and reads
 * the result from its properties. The long table covers the separate effects, and the tests after
 * it cover the splitting of time into steps, the wait for breeding and the post.
 */
#include "contracts/gfx/GfxGameEnums.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreatureSurroundings.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"

#include "Times.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace kt7 {
namespace {

// Kinds of the headless game hatch after 90 s and are full-grown 60 s later.
class CreatureLifeTest : public testing::Test {
protected:
    // Creatures grow and get hungry here. The argument is the time until dirty water starts to
    // cost happiness: 0 means from the beginning, and the default keeps the water out of the
    // calculation.
    static CreatureSurroundings Tank(float secondsUntilWaterHurts = Never) {
        CreatureSurroundings tank;
        tank.LetsLive = tank.LetsStarve = true;
        tank.SecondsUntilWaterHurts = secondsUntilWaterHurts;
        return tank;
    }
    static CreatureSurroundings AutomaticTank() {
        CreatureSurroundings tank = Tank();
        tank.AutomateFeeding = true;
        return tank;
    }
    // Eggs need IsForEggs to hatch, which Tank leaves unset. LetsStarve stays unset too, so a
    // hatched creature ends with the initial amount of food even after a whole day.
    static CreatureSurroundings Nursery() {
        CreatureSurroundings nursery;
        nursery.LetsLive = nursery.IsForEggs = true;
        nursery.AmountFedAfterwards = CreaturePrototype::InitialAmountFed;
        return nursery;
    }
    // LetsLive stays unset, so a creature doesn't grow here, but it is kept fed at 1 and becomes
    // happy.
    static CreatureSurroundings Gallery() {
        CreatureSurroundings gallery;
        gallery.AmountFedAfterwards = 1.0f;
        return gallery;
    }

    std::shared_ptr<Creature> Make(const CreatureCreationData& data) {
        return CreatureCreationParameters(data).Create(game, IGfxGameCreationUseCases::Standard);
    }
    // Starts from the kind's defaults for this maturity and replaces three values, so the cases
    // don't depend on the default size, happiness or food.
    std::shared_ptr<Creature> Make(MaturityStates state, float size, float happiness, float fed) {
        CreatureCreationData data = Kind().GetDefaultCreationParameters(state).CreationData;
        data.VirtualSizeBetween0And1 = size;
        data.HappinessBetween0And1 = happiness;
        data.FedBetween0AndMax = fed;
        return Make(data);
    }
    // The seconds before the surroundings pass while the game is open, those after them while it
    // is closed.
    void Pass(Creature& creature, double foreground, const CreatureSurroundings& surroundings, double background = 0) {
        creature.TimeProgressed(TimeProgressedGameInfo({}, foreground, background), surroundings);
    }
    CreaturePrototype& Kind() { return *game.Creatures().GetTheOnePrototype(Identifier("cpd1")); }

    tests::CareerStage stage;
    GameReal& game = stage.Game();
};

TEST_F(CreatureLifeTest, TimeDoesWhatThePlaceAllows) {
    using enum MaturityStates;
    struct State {
        MaturityStates Maturity;
        float Size, Happiness, Fed;
    };
    struct Case {
        std::string Name;
        State Before;
        CreatureSurroundings Place;
        // Food falls by 1 per HalfDay. Once it is used up, happiness falls by 1 in 172800 s, so a
        // day that starts with 1 fed has half a day of hunger and ends at 1 - 43200 / 172800 =
        // 0.75. Dirty water costs the same per second.
        float Seconds;
        State After;
        BreedStates Breeding;
    };
    const float initial = CreaturePrototype::InitialAmountFed;
    // Growth takes 60 s, so 15 s add 0.25 to the size. It pauses below a happiness of 0.9, which
    // rises by 1 in 600 s: in the sulking case 540 s pass until 0.9 is reached, and the last 15 s
    // bring the size from 0.5 to 0.75 and the happiness to 555 / 600 = 0.925.
    const std::vector<Case> cases = {
        {"grows up and can breed at once",
         {Juvenile, 0.5f, 1, 4},
         Tank(),
         100,
         {Adult, 1, 1, 4 - 100 / HalfDay},
         BreedStates::CanBreedNow},
        {"grows and isn't there yet",
         {Juvenile, 0.25f, 1, 4},
         Tank(),
         15,
         {Juvenile, 0.5f, 1, 4 - 15 / HalfDay},
         BreedStates::CannotBreed},
        {"doesn't grow while it starves",
         {Juvenile, 0.5f, 1, 0},
         Tank(),
         3600,
         {Juvenile, 0.5f, 1 - 3600.0f / 172800, 0},
         BreedStates::CannotBreed},
        {"is fed by itself", {Juvenile, 0.5f, 1, 0}, AutomaticTank(), Day, {Adult, 1, 1, 1}, BreedStates::CanBreedNow},
        {"runs out of food in the middle",
         {Adult, 1, 1, 1},
         Tank(),
         Day,
         {Adult, 1, 0.75f, 0},
         BreedStates::CanBreedNow},
        {"suffers from dirty water",
         {Adult, 1, 1, 4},
         Tank(0),
         HalfDay,
         {Adult, 1, 0.75f, 3},
         BreedStates::CanBreedNow},
        {"sulks until it is happy, then grows",
         {Juvenile, 0.5f, 0, 4},
         Tank(),
         555,
         {Juvenile, 0.75f, 0.925f, 4 - 555 / HalfDay},
         BreedStates::CannotBreed},
        {"hatches in a nursery and waits there",
         {Egg, 0, 0.3f, 0},
         Nursery(),
         Day,
         {Juvenile, 0, 1, initial},
         BreedStates::CannotBreed},
        {"never hatches elsewhere", {Egg, 0.5f, 1, 1}, Tank(), Day, {Egg, 0.5f, 1, 1}, BreedStates::CannotBreed},
        {"is only looked after in a gallery",
         {Juvenile, 0.5f, 0, 0},
         Gallery(),
         Day,
         {Juvenile, 0.5f, 1, 1},
         BreedStates::CannotBreed},
        {"doesn't change without a container",
         {Juvenile, 0.5f, 0.4f, 0.2f},
         {},
         Day,
         {Juvenile, 0.5f, 0.4f, 0.2f},
         BreedStates::CannotBreed}};
    for (const Case& c : cases)
        for (const bool away : {false, true}) { // time also counts while the game is closed
            SCOPED_TRACE(c.Name);
            // Has to be made anew for both runs, as the first one has already changed its
            // creature.
            const auto creature = Make(c.Before.Maturity, c.Before.Size, c.Before.Happiness, c.Before.Fed);
            Pass(*creature, away ? 0 : c.Seconds, c.Place, away ? c.Seconds : 0);
            EXPECT_EQ(creature->MaturityState().Get(), c.After.Maturity);
            EXPECT_NEAR(creature->VirtualSizeBetween0And1().Get(), c.After.Size, 0.001);
            EXPECT_NEAR(creature->HappinessBetween0And1().Get(), c.After.Happiness, 0.001);
            EXPECT_NEAR(creature->AmountFedBetween0AndMax().Get(), c.After.Fed, 0.001);
            EXPECT_EQ(creature->BreedState().Get(), c.Breeding);
        }
}

// The food of 0.05 lasts for 2160 of the 3600 s, so the hour contains growing up as well as the
// start of hunger, and from 0 or 0.7 also the end of sulking. One large step has to find these
// moments by itself to agree with 3600 small ones.
TEST_F(CreatureLifeTest, ManySmallStepsEndLikeOne) {
    for (const float happiness : {0.0f, 0.7f, 1.0f}) {
        const auto once = Make(MaturityStates::Juvenile, 0, happiness, 0.05f);
        const auto often = Make(MaturityStates::Juvenile, 0, happiness, 0.05f);
        Pass(*once, 3600, Tank());
        for (int second = 0; second < 3600; ++second) Pass(*often, 1, Tank());
        EXPECT_EQ(once->MaturityState().Get(), often->MaturityState().Get());
        EXPECT_NEAR(once->HappinessBetween0And1().Get(), often->HappinessBetween0And1().Get(), 0.001);
        EXPECT_NEAR(once->AmountFedBetween0AndMax().Get(), often->AmountFedBetween0AndMax().Get(), 0.001);
        EXPECT_EQ(once->BreedState().Get(), often->BreedState().Get());
    }
}

TEST_F(CreatureLifeTest, WaitingToBreedPausesWhileUnhappy) {
    CreatureCreationData data = Kind().GetDefaultCreationParameters(MaturityStates::Adult).CreationData;
    data.CanBreedInSeconds = 100;
    data.HappinessBetween0And1 = 0.4f;
    data.FedBetween0AndMax = 0;
    const auto creature = Make(data);
    // Starts with no food, so the day costs 0.5 happiness, more than the 0.4 there is. The
    // countdown must still stand at 100 afterwards.
    Pass(*creature, Day, Tank());
    EXPECT_EQ(creature->BreedState().Get(), BreedStates::CannotBreedUnhappy);
    EXPECT_EQ(creature->CanBreedInSecondsConsideringSkills().Get(), 100);

    // Food is needed along with happiness, or the creature would go hungry again during the next
    // steps.
    creature->MakeHappier(1, true);
    creature->SetAmountBeingFedSafely(4);
    Pass(*creature, 1, Tank());
    EXPECT_EQ(creature->BreedState().Get(), BreedStates::CanBreedWaitingNeeded);
    // Together with the second before, this makes 100 s, and the state still says waiting. It has
    // to change by 102 s, so the test doesn't expect the switch at exactly 100.
    Pass(*creature, 99, Tank());
    EXPECT_EQ(creature->BreedState().Get(), BreedStates::CanBreedWaitingNeeded);
    Pass(*creature, 2, Tank());
    EXPECT_EQ(creature->BreedState().Get(), BreedStates::CanBreedNow);
}

TEST_F(CreatureLifeTest, PostMovesOnOnlyInAStorage) {
    CreatureSurroundings storage;
    storage.DeliversPost = true;
    const auto creature = Make(MaturityStates::Adult, 1, 1, 1);
    creature->StartPostalDelivery(); // takes half an hour
    // A whole day in a tank is far more than the 1800 s needed, yet it must not shorten the
    // delivery.
    Pass(*creature, Day, Tank());
    EXPECT_EQ(creature->RemainingPostalDeliveryTimeInSecondsConsideringSkills().Get(), 1800);
    Pass(*creature, 1000, storage);
    EXPECT_EQ(creature->PostalDeliveryState().Get(), PostalDeliveryStates::InDelivery);
    // The first 1000 s in the storage leave 800, so the second 1000 run past the end and must stop
    // at Delivered.
    Pass(*creature, 1000, storage);
    EXPECT_EQ(creature->PostalDeliveryState().Get(), PostalDeliveryStates::Delivered);
}

} // namespace
} // namespace kt7
