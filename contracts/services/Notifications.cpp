#include "contracts/services/Notifications.h"

#include <utility>

namespace kt7 {

int32_t NotificationTypeExtensions::GetPriority(NotificationTypes type) {
    constexpr int32_t Priorities[] = {10000, 500, 1000, 2000, 10, 10, 1, 20000};
    return platform::IsDefined(type) ? Priorities[int32_t(type)] : 0;
}

NotificationAbstractionBase::NotificationAbstractionBase(NotificationTypes type, std::string title, std::string text,
                                                         double inSeconds)
    : type_(type), title_(std::move(title)), text_(std::move(text)), inSeconds_(inSeconds) {}

NotificationAbstractionBase::~NotificationAbstractionBase() = default;

} // namespace kt7
