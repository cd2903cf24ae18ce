#pragma once

#include "contracts/services/Notifications.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "services/device/IReminders.h"

#include <memory>
#include <string>

namespace kt7 {

class IFileLayer;

// When the game is minimised, schedules reminders for the player, if he allows them. As desktops have no settings for
// this, his answer is saved in a file on this device.
class NotificationsManager final : public ManagerBase<INotificationsManager> {
public:
    static constexpr double CorrectSameTypeMaxPerSeconds = 7200;

    NotificationsManager(std::shared_ptr<IReminders> reminders, IFileLayer& files);
    ~NotificationsManager() override;

    IObservableObject<INotificationsManagerPermissionStatus>& Status() override { return *status_; }
    bool CanTurnOff() override { return true; }
    void TurnOff() override { Answer(INotificationsManagerPermissionStatus::Denied); }
    void TryRequestingPermissions() override { Answer(INotificationsManagerPermissionStatus::Granted); }
    void TryOpeningPermissionSettings() override { TryRequestingPermissions(); }
    void RequestPermissionsOrOpenSettings(const IUIContext& uiContext, bool includeOwnMessage) override;

    // Sorts notifications by their time. Delays those that can wait: two of the same kind are two hours apart at least.
    static void SpaceOut(INotificationCollector::Notifications& notifications);

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    void OnPause(bool paused);
    void Answer(INotificationsManagerPermissionStatus status);
    std::string AnswerPath() const;

    const std::shared_ptr<IReminders> reminders_;
    IFileLayer& files_;
    std::unique_ptr<WritableObservableObject<INotificationsManagerPermissionStatus>> status_;
};

} // namespace kt7
