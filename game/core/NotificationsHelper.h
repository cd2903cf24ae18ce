#pragma once

#include "contracts/services/Notifications.h"

#include <memory>

namespace kt7 {

class GameContextImpl;

// With the texts of its kind, in the player's language of now.
std::shared_ptr<INotificationAbstraction> CreateNotification(GameContextImpl& gameContext, NotificationTypes type,
                                                             double inSeconds);

namespace NotificationsHelper {

double SecondsToNextDay(); // until local midnight
// By chance, both ends included.
float GetRandomSeconds(float hourMin, float hourMax);

} // namespace NotificationsHelper

} // namespace kt7
