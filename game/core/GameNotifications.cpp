#include "game/core/GameNotifications.h"

#include "contracts/game/IGame.h"
#include "contracts/services/IIAPManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "game/core/GameContextImpl.h"
#include "game/core/NotificationsHelper.h"

#include <algorithm>

namespace kt7 {

using NotificationsHelper::GetRandomSeconds;

namespace {

constexpr double SecondsPerDay = 86'400;

}

std::shared_ptr<INotificationAbstraction> GameNotifications::GetNotificationDailyReward(int32_t daysInFuture) {
    return CreateNotification(gameContext_, NotificationTypes::DailyReward,
                              NotificationsHelper::SecondsToNextDay() + daysInFuture * SecondsPerDay +
                                  GetRandomSeconds(8, 10));
}

std::shared_ptr<INotificationAbstraction>
GameNotifications::GetNotificationLevelUpOrNull(IGameIPoints& gamePoints, int32_t level, int32_t daysInFuture) {
    const BigInt gained = gamePoints.Points().Get() - gamePoints.GetTotalPointsRequiredForLevel(level);
    const double progress = gained.ToDouble() / gamePoints.GetAdditionalGamePointsForNextLevel(level).ToDouble();
    if (!(progress >= 0.8)) return nullptr;
    return CreateNotification(gameContext_, NotificationTypes::LeveledUpSoon,
                              daysInFuture == 0 ? GetRandomSeconds(1, 3)
                                                : GetRandomSeconds(-1, 1) + daysInFuture * SecondsPerDay);
}

std::shared_ptr<INotificationAbstraction>
GameNotifications::GetNotificationDiscounts(std::span<IDiscountableIAP* const> products,
                                            const DateTimeReplacement& utcNow) {
    constexpr double SecondsAtLeast = 300;
    for (IDiscountableIAP* const product : products) {
        if (!product->IsCurrentlyDiscounted(utcNow)) continue;
        const double left = product->GetDiscountedSecondsLeft(utcNow);
        if (left > 2 * SecondsAtLeast)
            return CreateNotification(gameContext_, NotificationTypes::Discount, std::max(SecondsAtLeast, left - 3600));
    }
    return nullptr;
}

void GameNotifications::Collect(INotificationCollector::Notifications& notifications, IGameIPoints& gamePoints,
                                int32_t level, const DateTimeReplacement& utcNow) {
    const auto add = [&](std::shared_ptr<INotificationAbstraction> notification) {
        if (notification) notifications.push_back(std::move(notification));
    };
    for (const int32_t days : {0, 1, 2, 5, 6, 13}) add(GetNotificationDailyReward(days));
    for (const int32_t days : {0, 1, 2, 3, 7, 12}) add(GetNotificationLevelUpOrNull(gamePoints, level, days));
    if (IIAPManager* purchases = gameContext_.IAPManager())
        add(GetNotificationDiscounts(purchases->DiscountableConsumables(), utcNow));
}

} // namespace kt7
