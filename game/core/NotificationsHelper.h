#pragma once

#include "contracts/services/Notifications.h"

#include <memory>

namespace kt7 {

class GameContextImpl;

std::shared_ptr<INotificationAbstraction> CreateNotification(GameContextImpl& gameContext, NotificationTypes type,
                                                             double inSeconds);

namespace NotificationsHelper {

double SecondsToNextDay(); // until local midnight
// Returns a random time in seconds, from `hourMin` to `hourMax` hours.
float GetRandomSeconds(float hourMin, float hourMax);

} // namespace NotificationsHelper

} // namespace kt7
