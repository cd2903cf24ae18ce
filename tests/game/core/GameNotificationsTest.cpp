#include "game/core/GameNotifications.h"

#include "contracts/game/IGame.h"
#include "contracts/services/IIAPManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/observables/ObservableObjectDummy.h"
#include "game/core/GameContextImpl.h"
#include "platform/scene/World.h"
#include "support/contracts/TextIds.h"
#include "support/core/CoreManagers.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

// Points of a player whose level began at 1000 points and ends at 2000.
class PointsStandIn final : public IGameIPoints {
public:
    explicit PointsStandIn(int points) : points_(BigInt(points)) {}

    bool IsUsed() const override { return true; }
    IObservableObject<int32_t>& Level() override { return level_; }
    IObservableObject<BigInt>& Points() override { return points_; }
    // Neither amount depends on the level, so progress follows from the points alone: 1800 points
    // are (1800 - 1000) / 1000 = 80 percent of the way.
    BigInt GetTotalPointsRequiredForLevel(int32_t) override { return BigInt(1000); }
    BigInt GetAdditionalGamePointsForNextLevel(int32_t) override { return BigInt(1000); }
    void ListenForLevelChanged(const Action<IGameIPointsLevelChangedEvent>&) override {}
    void UnlistenForLevelChanged(const Action<IGameIPointsLevelChangedEvent>&) override {}

private:
    ObservableObjectDummy<int32_t> level_{2};
    ObservableObjectDummy<BigInt> points_;
};

class SaleStandIn final : public IDiscountableIAP {
public:
    explicit SaleStandIn(double secondsLeft) : secondsLeft_(secondsLeft) {}

    bool IsCurrentlyDiscounted(DateTimeReplacement) override { return secondsLeft_ > 0; }
    double GetDiscountedSecondsLeft(DateTimeReplacement) override { return secondsLeft_; }
    // A call would end the whole test program, so the notice must be chosen from the remaining
    // time, without touching the products themselves.
    IIAP& GetDiscountedIfSoOrUndiscounted(DateTimeReplacement) override { std::terminate(); }
    IIAP& Discounted() override { std::terminate(); }

private:
    double secondsLeft_;
};

struct GameNotificationsTest : testing::Test {
    // This body runs after the members below are constructed, so neither the context nor the
    // notifications can find the texts during their own construction.
    GameNotificationsTest() { managers.injection.Register<ILidManager>(std::make_shared<tests::TextIds>()); }

    tests::CoreManagers managers;
    platform::World world;
    std::unique_ptr<GameContextImpl> context = GameContextImpl::Create(managers.injection);
    GameNotifications notifications{*context};
};

TEST_F(GameNotificationsTest, TellOfTheRewardInTheMorningAndOfNearLevels) {
    managers.clock.SetOffsetHours(5);
    const int64_t localNow = DateTimeReplacement::LocalNowCachedCanBeCheated().DateTime().Ticks();
    // One point decides: at 80 percent of the level, six notifications join the other six.
    for (const auto& [points, levelUps] : {std::pair{1799, 0}, {1800, 6}}) {
        SCOPED_TRACE(points);
        PointsStandIn gamePoints(points);
        INotificationCollector::Notifications found;
        notifications.Collect(found, gamePoints, 2, {});
        ASSERT_EQ(found.size(), size_t(6 + levelUps));
        for (const auto& notification : found) {
            EXPECT_FALSE(notification->Title().empty());
            if (notification->NotificationType() != NotificationTypes::DailyReward) continue;
            // A second has 1e7 ticks and an hour 36e9. The remainder after whole days is the local
            // time of day, so 288e9 gives 8:00.
            const int64_t at = localNow + static_cast<int64_t>(notification->InSeconds() * 1e7);
            const double hour = static_cast<double>(at % 864'000'000'000) / 36e9;
            EXPECT_GE(hour, 7.999);
            EXPECT_LE(hour, 10.001);
        }
    }
}

TEST_F(GameNotificationsTest, TellOfASaleAnHourBeforeItEnds) {
    SaleStandIn none(0), tooShort(600), brief(601), day(7200);
    const auto inSeconds = [&](std::vector<IDiscountableIAP*> products) {
        const auto found = notifications.GetNotificationDiscounts(products, {});
        return found ? found->InSeconds() : -1;
    };
    EXPECT_EQ(inSeconds({&none, &tooShort}), -1);
    // The first product in the list with more than 600 seconds left decides, not the sale that
    // ends first. Below, 7200 - 3600 = 3600 wins because that product comes first.
    EXPECT_EQ(inSeconds({&none, &tooShort, &brief, &day}), 300);
    EXPECT_EQ(inSeconds({&day, &brief}), 3600);
}

} // namespace
} // namespace kt7
