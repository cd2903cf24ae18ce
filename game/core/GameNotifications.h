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

// What the game itself reminds the player of; the rest comes from its containers. Days count from today.
class GameNotifications {
public:
    explicit GameNotifications(GameContextImpl& gameContext) : gameContext_(gameContext) {}

    std::shared_ptr<INotificationAbstraction> GetNotificationDailyReward(int32_t daysInFuture);
    // None before four fifths of the way to the next level.
    std::shared_ptr<INotificationAbstraction> GetNotificationLevelUpOrNull(IGameIPoints& gamePoints, int32_t level,
                                                                           int32_t daysInFuture);
    // An hour before the first sale ends that lasts long enough to be used; none without one.
    std::shared_ptr<INotificationAbstraction> GetNotificationDiscounts(std::span<IDiscountableIAP* const> products,
                                                                       const DateTimeReplacement& utcNow);

    void Collect(INotificationCollector::Notifications& notifications, IGameIPoints& gamePoints, int32_t level,
                 const DateTimeReplacement& utcNow);

private:
    GameContextImpl& gameContext_;
};

} // namespace kt7
