#pragma once

#include "contracts/services/Notifications.h"

#include <cstdint>
#include <memory>
#include <span>

namespace kt7 {

class DateTimeReplacement;
class GameContextImpl;
class IDiscountableIAP;
class IGameIPoints;

// Creates the notifications that don't belong to a container, such as that for the daily reward.
class GameNotifications {
public:
    explicit GameNotifications(GameContextImpl& gameContext) : gameContext_(gameContext) {}

    // Returns the notification that the daily reward is ready. It comes in the morning: tomorrow if `daysInFuture` is
    // 0, else that many days later.
    std::shared_ptr<INotificationAbstraction> GetNotificationDailyReward(int32_t daysInFuture);
    // Returns the notification that the next level is near, or null before 80 % of its points are reached. It comes
    // after about `daysInFuture` days; 0 means in a few hours.
    std::shared_ptr<INotificationAbstraction> GetNotificationLevelUpOrNull(IGameIPoints& gamePoints, int32_t level,
                                                                           int32_t daysInFuture);
    // Returns the notification about a discount, or null if no discount lasts for ten more minutes. It comes at most an
    // hour before the discount ends.
    std::shared_ptr<INotificationAbstraction> GetNotificationDiscounts(std::span<IDiscountableIAP* const> products,
                                                                       const DateTimeReplacement& utcNow);

    void Collect(INotificationCollector::Notifications& notifications, IGameIPoints& gamePoints, int32_t level,
                 const DateTimeReplacement& utcNow);

private:
    GameContextImpl& gameContext_;
};

} // namespace kt7
