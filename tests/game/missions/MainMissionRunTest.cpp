/*
 * Plays main missions from start to end and checks their states, prices, rewards, clocks and
 * counts of failures. The level based tests bring their own definition, whose rating they switch
 * by hand, while the time based ones use missions that the game already holds. A run begins with
 * playing, goes on with placing, cleaning or shooting, and may then be given up, continued for a
 * price, claimed or stopped. The order matters, because what is allowed or counted depends on what
 * happened before in the same run.
 */
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IContentCreation.h"
#include "contracts/gfx/IGfxMainMissionDefinitions.h"
#include "core/async/IDelayedValue.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/containers/habitats/Habitat.h"
#include "game/core/GameContextImpl.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "game/standins/UIStandIns.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using MainStates = IMainMissionStates;

class MainMissionRunTest : public testing::Test {
protected:
    GameReal& Game() { return stage.Game(); }
    // Picks the first time based mission whose dynamic type fits and throws if there is none,
    // which gives a clearer failure than a null pointer. The mission belongs to the current game,
    // so it has to be looked up again after a restart.
    template <class T>
    T& Mission() {
        for (MainMissionTimeBased* const mission : Game().Missions()->MainMissionsTimeBased())
            if (auto* const found = dynamic_cast<T*>(mission)) return *found;
        throw std::logic_error("there is no such mission");
    }
    BigInt Diamonds() { return Game().Funds().Diamonds().Get(); }

    tests::CareerStage stage;
};

// The definition of an aquascape mission with three stones. `isAlike` is the rating of the player's tank.
class ThreeStones final : public IGfxMainMissionAquascapeDefinition,
                          public IConnectionFromGfxIContentCreationIAquariumAbstration,
                          public std::enable_shared_from_this<ThreeStones> {
public:
    // The data is used twice. A tank is first created from it without the stones, because their
    // default parameters depend on the size of the container. Then three equal stones are added
    // and the data is moved into the target.
    explicit ThreeStones(GameReal& game) {
        AquariumCreationData data = tests::NewTankData(game);
        const auto tank = AquariumCreationParameters(data).Create(game);
        DecorationPrototype& stone = *game.Decorations().GetTheOnePrototype(Identifier("dpd1"));
        data.Decorations.assign(3, stone.GetDefaultCreationParameters(tank->ContainerSize(), nullptr).CreationData);
        target_ = std::make_shared<AquariumCreationParameters>(std::move(data));
    }

    IMainMissionLevelBasedLevelBasedTypes Type() override { return {}; }
    Identifier Id() override { return Identifier("three stones"); }
    int32_t LevelRequired() override { return 2; }
    SimpleMonetaryValueStructBased Reward1() override { return {Currencies::Diamond, 2}; }
    SimpleMonetaryValueStructBased PriceContinue() override { return {Currencies::Diamond, 1}; }
    // The same object is both the definition and the abstraction of its target. shared_from_this
    // needs an owning shared_ptr and throws std::bad_weak_ptr without one, so the tests create the
    // object with make_shared.
    std::shared_ptr<IConnectionFromGfxIContentCreationIAquariumAbstration> TargetAquariumAbstraction() override {
        return shared_from_this();
    }
    // These runs aren't expected to ask for a thumbnail, and throwing makes it known if one does.
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderTargetAquarium() override { throw std::logic_error("not seen"); }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { throw std::logic_error("not seen"); }
    // Doesn't look at the tank. If a comparison fails while `isAlike` is true, the mission itself
    // has refused the success.
    AquascapeRating GetRating(ILogicAquarium&, uint32_t timesFailedWithoutContinuePlacedAll) override {
        failures = timesFailedWithoutContinuePlacedAll;
        return {isAlike};
    }

    void AddCreatureCreatesGarbage(const Identifier&, MaturityStates) override {}
    // Hands out the same object on each call, so a caller that changed it would change the target
    // of later runs too.
    std::shared_ptr<AquariumCreationParameters> GetCreationParameters() override { return target_; }

    bool isAlike = false;
    uint32_t failures = 0; // the number that the last rating was given

private:
    std::shared_ptr<AquariumCreationParameters> target_;
};

// Takes one mission from being locked by its level through a lost and continued run to the claimed
// reward, after which it can't be played again.
TEST_F(MainMissionRunTest, AnAquascapeIsWonOnceAndForAll) {
    const auto stones = std::make_shared<ThreeStones>(Game());
    MainMissionLevelBasedAquascapeDefinition definition(stones);
    const auto mission = MainMissionLevelBased::Create(Game(), {}, definition, nullptr);
    auto& aquascape = dynamic_cast<MainMissionLevelBasedAquascape&>(*mission);
    EXPECT_EQ(aquascape.DerivedState().Get(), MainStates::CanBePlayedLaterWithLevel);
    // The definition requires level 2, and one level paid out is enough to reach it.
    ASSERT_TRUE(Game().Payout({Currencies::LevelInternalOnly, 1}, true, true));
    // The test created this mission itself, so it also hands over the time step before looking at
    // the new state.
    aquascape.TimeProgressedGame(TimeProgressedGameInfo({}, 1, 0));
    EXPECT_EQ(aquascape.DerivedState().Get(), MainStates::CanBePlayedNow);
    EXPECT_TRUE(aquascape.ConsiderAsNew());
    EXPECT_FALSE(aquascape.CompareScapes()); // the mission isn't being played

    aquascape.Play();
    auto& tank = dynamic_cast<MissionAquariumAquascape&>(*aquascape.GetCurrentMissionAquarium());
    EXPECT_EQ(Game().AquariumWorkingOn(), &tank);
    // From here on the rating alone would allow a success, so the failure that follows is due to
    // the missing stones.
    stones->isAlike = true;
    EXPECT_FALSE(aquascape.CompareScapes()->Rating.IsSuccess); // no decoration was placed yet
    // The stones to buy come from the target, so that in the end everything it asks for has been
    // placed.
    for (const auto& stone : tank.TargetAquarium()->Decorations().ToArray())
        EXPECT_EQ(tank.BuyDecoration(stone).Value1(), BuyResults::Success);
    EXPECT_TRUE(aquascape.PlacedAll());
    stones->isAlike = false;
    EXPECT_FALSE(aquascape.CompareScapes()->Rating.IsSuccess);
    // Giving up also ends the standing as a new mission, although it hasn't been won yet.
    aquascape.DoNotClaimReward();
    EXPECT_FALSE(aquascape.ConsiderAsNew());

    // Read before paying: continuing costs 1 diamond and the reward brings 2, so the balance must
    // end 1 higher, and the refused second claim must not add to it.
    const BigInt before = Diamonds();
    EXPECT_EQ(aquascape.BuyContinue(false).Value(), BuyResults::Success);
    stones->isAlike = true;
    EXPECT_TRUE(aquascape.CompareScapes()->Rating.IsSuccess);
    EXPECT_TRUE(aquascape.ClaimReward());
    EXPECT_FALSE(aquascape.ClaimReward());
    EXPECT_EQ(Diamonds(), before - 1 + 2);
    // Paying to continue takes the loss back, so the last rating was given 0 although all stones
    // had been placed when the run was lost.
    EXPECT_EQ(stones->failures, 0u);
    aquascape.Stop();
    EXPECT_EQ(Game().AquariumWorkingOn(), nullptr);
    EXPECT_EQ(aquascape.DerivedState().Get(), MainStates::AlreadyPlayed);
}

// Only runs count in which everything was placed, and which ended as lost.
TEST_F(MainMissionRunTest, LostAquascapesMakeTheComparisonLenient) {
    const auto stones = std::make_shared<ThreeStones>(Game());
    MainMissionLevelBasedAquascapeDefinition definition(stones);
    const auto mission = MainMissionLevelBased::Create(Game(), {}, definition, nullptr);
    auto& aquascape = dynamic_cast<MainMissionLevelBasedAquascape&>(*mission);
    // `Lost` gives the run up, `LostThenContinued` pays to go on after that, and `Left` turns to
    // another container without giving up.
    enum Ends { Lost, LostThenContinued, Left };
    const struct {
        bool PlacesAll;
        Ends End;
        uint32_t Counted; // including the runs before
    } runs[] = {{false, Lost, 0}, {true, Lost, 1}, {true, LostThenContinued, 1}, {true, Left, 2}, {false, Left, 2}};
    // The count goes 0, 1, 1, 2, 2. The first run lacks the stones, the second is lost with all of
    // them, the third has its loss taken back by the payment, the fourth counts although it was
    // merely left, and the fifth lacks the stones again.
    for (const auto& run : runs) {
        aquascape.Play();
        auto& tank = dynamic_cast<MissionAquariumAquascape&>(*aquascape.GetCurrentMissionAquarium());
        for (const auto& stone : tank.TargetAquarium()->Decorations().ToArray())
            if (run.PlacesAll) static_cast<void>(tank.BuyDecoration(stone));
        EXPECT_EQ(aquascape.PlacedAll(), run.PlacesAll);
        if (run.End != Left) aquascape.DoNotClaimReward();
        if (run.End == LostThenContinued) static_cast<void>(aquascape.BuyContinue(true));
        // Working on the player's own tank ends the run without a call to Stop, and such an end
        // has to be counted like a loss if everything was placed.
        if (run.End == Left)
            tests::OwnTank(Game()).WorkOnContainer();
        else
            aquascape.Stop();
        EXPECT_EQ(aquascape.TimesFailedWithoutContinuePlacedAll(), run.Counted);
    }
}

TEST_F(MainMissionRunTest, TheClockStandsBehindWindowsAndTheLastSecondCounts) {
    auto& clean = Mission<MainMissionTimeBasedHabitatClean>();
    // Asks for the mission's habitat at every piece instead of keeping it, so the helper serves
    // both runs of this test.
    const auto remove = [&clean](int items) {
        for (; items > 0; --items)
            clean.GetNewOrCurrentMissionHabitat()->AsHabitat().ReportGarbageCleaned(GfxCleanGarbageResult{true});
    };
    clean.Play();
    clean.Play(); // a second call doesn't start a second clock
    stage.Play(1.1);
    EXPECT_LT(clean.TimePlayedInSeconds(), 0.2) << "the place is being built";
    // Drops the fraction that ran after the building, as up to 0.2 seconds would exceed the
    // tolerance of the next check.
    clean.TheRuntimeData().TimePlayedInSeconds = 0;
    stage.Play(1);
    EXPECT_NEAR(clean.TimePlayedInSeconds(), 1, 0.01);
    auto& session = dynamic_cast<GameSessionManagerStandIn&>(*stage.Context().SessionManager());
    // First a window and then the tutorial is open for one second each. The time must stay near 1,
    // while a clock that ran on would show 3.
    session.IsWindowOpen = true;
    stage.Play(1);
    session.IsWindowOpen = false;
    stage.Tutorial().SetShown(true);
    stage.Play(1);
    stage.Tutorial().SetShown(false);
    EXPECT_NEAR(clean.TimePlayedInSeconds(), 1, 0.01);

    // The time runs out before the last pieces are removed. The player pays to continue and wins, but too late for the
    // bonus.
    MainMissionBaseRuntimeData& run = clean.TheRuntimeData();
    EXPECT_EQ(clean.GarbageCountLeft(), 5);
    // Two of the five pieces go in time and leave 3. Once the clock stands at the limit, three
    // more reports change nothing, so 3 stay.
    remove(2);
    // Reaching the allowed time exactly already means that it has run out.
    run.TimePlayedInSeconds = static_cast<double>(clean.AllowedTimeInSeconds());
    remove(3);
    EXPECT_EQ(clean.GarbageCountLeft(), 3);
    clean.DoNotClaimReward();
    // Giving up twice must count as one timeout only.
    clean.DoNotClaimReward();
    EXPECT_EQ(clean.TimesFailedWithTimeoutSinceLastRewardOrSkip(), 1u);
    EXPECT_FALSE(clean.ClaimReward());
    const BigInt before = Diamonds(), coins = Game().Funds().Coins().Get();
    EXPECT_EQ(clean.BuyContinue(false).Value(), BuyResults::Success);
    // Continuing costs 2 coins here and no diamonds, so the later check of the diamonds sees the
    // reward alone.
    EXPECT_EQ(Game().Funds().Coins().Get(), coins - 2);
    remove(3);
    EXPECT_FALSE(clean.QualifiesForBonus());
    EXPECT_TRUE(clean.ClaimReward());
    EXPECT_FALSE(clean.ClaimReward());
    EXPECT_EQ(Diamonds(), before + 1);
    clean.Stop();
    EXPECT_EQ(clean.DerivedState().Get(), MainStates::CanBePlayedLaterInTime);

    // The mission has to wait after its payout, so the second run is bought for 1 diamond.
    EXPECT_EQ(clean.BuyPlayNowOption1().Value(), BuyResults::Success);
    clean.Play();
    // Exactly the time allowed for the bonus is still early enough.
    clean.TheRuntimeData().TimePlayedInSeconds = static_cast<double>(clean.AllowedTimeInSecondsForBonus());
    remove(5);
    EXPECT_TRUE(clean.ClaimReward());
    // In this order: 1 for the first win, less 1 for playing at once, 1 for the second win and 2
    // as the bonus, which makes 3 more than before.
    EXPECT_EQ(Diamonds(), before + 1 - 1 + 1 + 2);
    clean.Stop();
}

TEST_F(MainMissionRunTest, PhotosUnderWayCountAndBelongToTheirRun) {
    auto& photo = Mission<MainMissionTimeBasedHabitatTakePicture>();
    int answers = 0;
    // The picture arrives later. Only an answer that isn't null adds 1, so shots that were refused
    // or dropped don't count.
    const auto shoot = [&] {
        photo.TakePictureDelayed({0, 0, 10, 10})
            ->Get(Fn([&answers](const std::shared_ptr<HabitatTakePictureResult>& shot) { answers += shot != nullptr; }),
                  ExecutionModes::MainThreadNow);
    };
    photo.Play();
    EXPECT_EQ(photo.ShotsLeft(), 3);
    // Four taps meet three shots. A shot counts as used while it is still under way, so the fourth
    // is refused before the first picture is ready.
    for (int taps = 0; taps < 4; ++taps) shoot();
    EXPECT_EQ(photo.ShotsLeft(), 0);
    EXPECT_FALSE(photo.CanTakePicture());
    stage.Play(0.5);
    EXPECT_EQ(answers, 3);
    EXPECT_EQ(photo.CurrentShotCount(), 3);

    EXPECT_EQ(photo.BuyContinue(true).Value(), BuyResults::Success);
    // This shot is still under way when its run stops. It must neither bring a picture nor be
    // counted in the run that starts right after.
    shoot();
    photo.Stop();
    photo.Play();
    stage.Play(0.5);
    EXPECT_EQ(answers, 3);
    EXPECT_EQ(photo.CurrentShotCount(), 0);

    shoot();
    stage.Restart(); // the current run isn't saved
    // Looked up anew because `photo` belongs to the game before the restart.
    EXPECT_EQ(Mission<MainMissionTimeBasedHabitatTakePicture>().DerivedState().Get(), MainStates::CanBePlayedNow);
    EXPECT_EQ(Game().HabitatWorkingOn(), nullptr);
}

} // namespace
} // namespace kt7
