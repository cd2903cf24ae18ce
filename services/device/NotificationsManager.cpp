/*
 * Schedules reminders when the game is paused and clears them when it resumes. The saved answer is
 * loaded into `status_` at the beginning, and later changes go through Answer, which writes the
 * file and then informs observers. On a pause, OnPause collects the notifications of the session,
 * lets SpaceOut correct their times and passes them on as plain reminders.
 */
#include "services/device/NotificationsManager.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/callbacks/Guard.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/files/FileLayer.h"
#include "core/ui/IUIContext.h"

#include <algorithm>
#include <map>

namespace kt7 {

using Statuses = INotificationsManagerPermissionStatus;

IReminders::~IReminders() = default;

NotificationsManager::NotificationsManager(std::shared_ptr<IReminders> reminders, IFileLayer& files)
    : reminders_(std::move(reminders)), files_(files) {}
NotificationsManager::~NotificationsManager() = default;

void NotificationsManager::InjectionManagerSetCalledOnceOnly() {
    // Stays Unknown if the file is missing, unreadable or holds no known name; the player is then
    // asked with the text for the first time.
    Statuses kept = Statuses::Unknown;
    Guarded("reading the answer about reminders", [&] {
        if (!files_.Exists(AnswerPath())) return;
        const Bytes bytes = files_.Read(AnswerPath());
        kept = platform::EnumFromName<Statuses>({reinterpret_cast<const char*>(bytes.data()), bytes.size()})
                   .value_or(Statuses::Unknown);
    });
    status_ =
        std::make_unique<WritableObservableObject<Statuses>>(kept, ObservableObjectBaseContext(*InjectionManager()));
    // Registered only now, as OnPause needs `status_`.
    InjectionManager()->Get<IEngineManager>()->RegisterApplicationPauseHandler(
        Bind<&NotificationsManager::OnPause>(this));
}

std::string NotificationsManager::AnswerPath() const {
    return InjectionManager()->Get<IEngineManager>()->GetSystemFolder(SystemFolders::Persistent) + "/reminders.txt";
}

// Saves whether the player allows reminders. If that fails, his answer is valid until the program ends.
void NotificationsManager::Answer(Statuses status) {
    Guarded("keeping the answer about reminders", [&] {
        // The file holds the name of the enum value, so renaming a value makes answers saved under
        // the old name unknown.
        const std::string name = platform::EnumName(status);
        ReplaceFile(files_, AnswerPath(), {reinterpret_cast<const uint8_t*>(name.data()), name.size()});
    });
    status_->Set(status);
}

void NotificationsManager::RequestPermissionsOrOpenSettings(const IUIContext& uiContext, bool includeOwnMessage) {
    if (Status().Get() == Statuses::Granted) return;
    // Without the game's own message, this call already counts as consent, as there is no system
    // dialog to ask.
    if (!includeOwnMessage) return TryRequestingPermissions();
    ILidManager& texts = *uiContext.LidManager();
    const bool isFirst = Status().Get() == Statuses::Unknown;
    uiContext.UIManager()->ShowChooseMessage(isFirst ? texts.NotificationsAskForFirst() : texts.NotificationsAskFor(),
                                             Action<>(Bind<&NotificationsManager::TryRequestingPermissions>(this)), {},
                                             texts.Yes(), texts.No(), {}, texts.NotificationsAskForTitle());
}

void NotificationsManager::OnPause(bool paused) {
    // Clears whatever the status is, so reminders from an earlier pause also go away if the player
    // has refused since.
    if (!paused) return reminders_->Clear();
    if (Status().Get() != Statuses::Granted) return;
    INotificationCollector::Notifications notifications;
    InjectionManager()->Get<IGameSessionManager>()->VariousLogic().CollectNotifications(notifications);
    // Must precede the copying below, as it changes both times and order.
    SpaceOut(notifications);
    std::vector<Reminder> reminders;
    for (const auto& each : notifications) reminders.push_back({each->Title(), each->Text(), each->InSeconds()});
    reminders_->Schedule(reminders);
}

// Walks through the notifications by time and moves each one that comes too early to the earliest
// time its kind allows. Three of one kind at 100, 200 and 8000 s end up at 100, 7300 and 14500 s.
void NotificationsManager::SpaceOut(INotificationCollector::Notifications& notifications) {
    const auto sort = [&] {
        std::ranges::stable_sort(notifications, {}, [](const auto& each) { return each->InSeconds(); });
    };
    sort();
    std::map<NotificationTypes, double> earliest; // earliest time for the next one of each kind
    for (const auto& each : notifications) {
        const NotificationTypes type = each->NotificationType();
        // Kinds that cannot wait keep their time and do not delay others.
        if (!NotificationTypeExtensions::CanPostpose(type)) continue;
        const auto next = earliest.find(type);
        if (next != earliest.end() && each->InSeconds() < next->second) each->ResetInSeconds(next->second);
        // Uses the time after a possible delay, so delays add up along a series.
        earliest[type] = each->InSeconds() + CorrectSameTypeMaxPerSeconds;
    }
    // Delays can change the order: with kind A at 100 and 200 s and B at 300 s, the second A moves
    // to 7300 s, behind B. The numbers below need the final order.
    sort();
    for (size_t i = 0; i < notifications.size(); ++i)
        notifications[i]->SetNotificationNumberOrderedStartingWith1(static_cast<int32_t>(i + 1));
}

} // namespace kt7
