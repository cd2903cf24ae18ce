#include "game/core/GameLoop.h"

#include "core/dates/DateTimeReplacement.h"
#include "core/dates/DeviceClock.h"
#include "core/events/IEventManager.h"
#include "core/persistence/SaveResults.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "support/game/AdManagerStandIn.h"
#include "support/game/OwnedTank.h"
#include "support/game/ScriptedGraphics.h"
#include "support/game/ServiceStandIns.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <utility>
#include <vector>

namespace kt7 {
namespace {

// Foreground and background seconds of each time step
using Steps = std::vector<std::pair<double, double>>;

struct HearingAdverts final : tests::AdManagerStandIn {
    explicit HearingAdverts(Steps& heard) : steps(heard) {}
    void TimeProgressedGame(const ITimeProgressedGameInfo& info) override {
        steps.emplace_back(info.SecondsProgressedForeground(), info.SecondsProgressedBackground());
    }
    Steps& steps;
};

struct FaultyTank final : GfxAquariumDummy {
    using GfxAquariumDummy::GfxAquariumDummy;
    double GetPassiveMultiplierGamePoints(int32_t) override { throw std::runtime_error("faulty tank"); }
};
struct RichTank final : GfxAquariumDummy {
    using GfxAquariumDummy::GfxAquariumDummy;
    double GetPassiveMultiplierCoins(int64_t) override { return 1.0 / 3600; } // earns its price within an hour
};

class GameLoopTest : public testing::Test {
protected:
    // Runs a frame of this length and returns its time steps. A frame of one second goes before it and makes the game
    // loop run, so the time since the last loop is exact.
    Steps After(double seconds) {
        stage.Frame(1);
        steps.clear();
        stage.Frame(seconds);
        return steps;
    }
    // Returns for how many seconds the tank's water has been in use.
    static double Aged(Aquarium& tank) {
        return tank.MaxWaterCleanInSeconds() - tank.WaterChangeNeededInSeconds().Get();
    }

    Steps steps;
    enum class Tanks { Usual, Faulty, Rich } next = Tanks::Usual;
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        startUp.Use<IAdManager>([this] { return std::make_shared<HearingAdverts>(steps); });
        startUp.Use<IConnectionToGfx>([this] {
            const auto graphics = std::make_shared<tests::ScriptedGraphics>();
            graphics->makeAquarium = [this](auto&&... creation) -> std::unique_ptr<IGfxAquarium> {
                switch (next) {
                case Tanks::Faulty: return std::make_unique<FaultyTank>(creation...);
                case Tanks::Rich: return std::make_unique<RichTank>(creation...);
                default: return std::make_unique<GfxAquariumDummy>(creation...);
                }
            };
            return graphics;
        });
    }}};
};

TEST_F(GameLoopTest, LongGapsCountAsAbsence) {
    EXPECT_EQ(After(0.5), Steps{});
    EXPECT_EQ(After(2), (Steps{{2, 0}}));
    EXPECT_EQ(After(2.5), (Steps{{1, 1.5}}));
    EXPECT_EQ(After(10'800), (Steps{{1, 10'799}}));

    // If the device's clock is set back by up to a day, no time passes in the game until it reaches the old time again.
    // Saving goes on meanwhile.
    stage.Frame(1);
    steps.clear();
    stage.Game().SetSaveMightBeDirty();
    stage.clock.SetUtcTicks(stage.clock.UtcTicks() - 3600 * DeviceClock::TicksPerSecond);
    stage.Play(11, 10);
    EXPECT_FALSE(stage.Game().SaveMightBeDirty());
    EXPECT_EQ(steps, Steps{});
    stage.Frame(3600 - 11 + 1.5);
    EXPECT_EQ(steps, (Steps{{1.5, 0}}));

    // If the clock was more than a day ahead, here by a year, the game goes on at once after the correction.
    constexpr int64_t Year = 365 * 86'400 * DeviceClock::TicksPerSecond;
    stage.clock.SetUtcTicks(stage.clock.UtcTicks() + Year);
    stage.Frame(1);
    stage.clock.SetUtcTicks(stage.clock.UtcTicks() - Year);
    stage.Frame(0);
    EXPECT_EQ(After(1.5), (Steps{{1.5, 0}}));
    EXPECT_EQ(stage.Game().Loop().Save().LastSimulatedDaysPlayedNeverGoingBackwards, 0);
}

TEST_F(GameLoopTest, DaysBeginAtLocalMidnight) {
    std::vector<int32_t> days;
    const Action<int32_t> add = Fn([&](int32_t day) { days.push_back(day); });
    stage.Context().EventManager()->AddListener(VariousLogicStandIn::EVENT_DAYCHANGED, add);
    stage.clock.SetOffsetHours(5); // the game began at 12:00 UTC, which is 17:00 in this time zone
    stage.Play(5, 10);
    stage.Frame(7 * 3600 - 7);
    stage.Play(1, 10);
    EXPECT_EQ(days, (std::vector<int32_t>{}));
    stage.Play(3, 10);
    EXPECT_EQ(days, (std::vector<int32_t>{1}));

    // A restored backup doesn't report the days that have passed since then.
    GameReal& game = stage.Game();
    game.StopPlayingGame();
    stage.Frame(2 * 86'400);
    game.PlayGame(stage.Host(), true);
    stage.Play(3, 10);
    EXPECT_EQ(days, (std::vector<int32_t>{1}));
    EXPECT_EQ(game.Loop().Save().LastSimulatedDaysPlayedNeverGoingBackwards, 3);
}

TEST_F(GameLoopTest, AFaultyTankHarmsNoOtherAndRepeatsNothing) {
    const tests::RecordingLog log;
    next = Tanks::Faulty;
    Aquarium& faulty = tests::OwnTank(stage.Game());
    faulty.GfxOnlyUseIfReallyNeeded();
    next = Tanks::Usual;
    Aquarium& sound = tests::OwnTank(stage.Game());
    stage.Frame(1);
    const double before = Aged(sound);
    stage.Frame(7200);
    stage.Play(2, 10);
    stage.Game().Loop().RunWaitingSteps();
    EXPECT_TRUE(log.Has("faulty tank"));
    EXPECT_NEAR(Aged(sound) - before, 7202, 1.5);
    EXPECT_NEAR(Aged(faulty), Aged(sound), 0.01);
}

TEST_F(GameLoopTest, SavesWaitForNoTank) {
    for (int i = 0; i < 3; ++i) tests::OwnTank(stage.Game());
    ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
    stage.Frame(1000);
    DelayedSimulationHelper& waiting = stage.Game().DelayedSimulation();
    ASSERT_GE(waiting.Count(), 3);
    ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
    EXPECT_EQ(waiting.Count(), 0);
    stage.Kill();
    stage.Start();
    for (const auto& tank : stage.Game().Aquariums().TheItems()) EXPECT_NEAR(Aged(*tank), 1000, 0.1);

    // A waiting step that saves the game can't run the steps after it, so the game must be saved again.
    GameReal& game = stage.Game();
    game.DelayedSimulation().AddDelayedSimulation(Fn([&] { static_cast<void>(game.SaveLocally()); }));
    game.Loop().RunWaitingSteps();
    EXPECT_TRUE(game.SaveMightBeDirty());
}

// With 50 tanks, slow devices have more steps to run than frames between two game loops. No tank may lose income by
// that.
TEST_F(GameLoopTest, SlowDevicesEarnAsMuch) {
    for (int i = 0; i < 50; ++i) tests::OwnTank(stage.Game());
    const auto earnedAt = [&](double framesPerSecond) {
        const auto worth = [&] {
            stage.Game().Loop().RunWaitingSteps();
            double coins = stage.Game().Funds().Coins().Get().ToDouble();
            for (const auto& tank : stage.Game().Aquariums().TheItems())
                coins += tank->HiddenProfit().CoinsForegroundAccumulated();
            return coins;
        };
        stage.Frame(1);
        const double before = worth();
        steps.clear();
        stage.Play(20, framesPerSecond);
        for (const auto& [foreground, background] : steps) EXPECT_EQ(background, 0);
        return worth() - before;
    };
    const double slow = earnedAt(15), quick = earnedAt(60);
    EXPECT_GT(slow, 0);
    EXPECT_NEAR(slow / quick, 1, 0.001);
}

TEST_F(GameLoopTest, TheReturningPlayerSeesWhatHeGets) {
    std::vector<BackgroundEarningsInfo> shown;
    const Action<BackgroundEarningsInfo> add = Fn([&](const BackgroundEarningsInfo& info) { shown.push_back(info); });
    stage.Context().EventManager()->AddListener(VariousLogicStandIn::EVENT_LARGEBACKGROUNDEARNINGS, add);
    next = Tanks::Rich;
    tests::OwnTank(stage.Game());
    stage.Frame(1);
    stage.Frame(1700); // too short for a message about earnings
    stage.Play(2, 10);
    EXPECT_TRUE(shown.empty());
    const BigInt before = stage.Game().Funds().Coins().Get();
    stage.Frame(10'800);
    const BigInt earned = stage.Game().Funds().Coins().Get() - before;
    stage.Play(0.1);
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(shown[0].Seconds, 10'799);
    EXPECT_EQ(shown[0].Coins, 50); // half of the tank's price, as only one hour counts
    EXPECT_NEAR(earned.ToDouble(), 50, 1);
    EXPECT_TRUE(stage.Game().DelayedSimulation().IsDelayable());
}

} // namespace
} // namespace kt7
