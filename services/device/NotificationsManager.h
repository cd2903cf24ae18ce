#pragma once

#include "contracts/services/Notifications.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "services/device/IReminders.h"

#include <memory>
#include <string>

namespace kt7 {

class IFileLayer;

// Hands over, whenever the game is minimised, what it should remind the player of, if he wants that. A computer has no
// page for his answer: it is kept here, on this device.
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

    // In the order of their times; two of a kind that can wait lie at least two hours apart.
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
