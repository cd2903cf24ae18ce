#include "game/core/NotificationsHelper.h"

#include "contracts/texts/ILidManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "game/core/GameContextImpl.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

namespace kt7 {

std::shared_ptr<INotificationAbstraction> CreateNotification(GameContextImpl& gameContext, NotificationTypes type,
                                                             double inSeconds) {
    ILidManager* texts = gameContext.LidManager();
    const std::string title = texts ? texts->GetNotificationTitle(type)->Value() : "";
    const std::string text = texts ? texts->GetNotificationText(type)->Value() : "";
    return std::make_shared<NotificationAbstractionBase>(type, title, text, inSeconds);
}

double NotificationsHelper::SecondsToNextDay() {
    constexpr int64_t TicksPerDay = 864'000'000'000;
    const int64_t now = DateTimeReplacement::LocalNowCachedCanBeCheated().DateTime().Ticks();
    return TimeSpan{TicksPerDay - now % TicksPerDay}.TotalSeconds();
}

float NotificationsHelper::GetRandomSeconds(float hourMin, float hourMax) {
    return platform::World::Now().Chance().Float(hourMin * 3600, hourMax * 3600);
}

} // namespace kt7
