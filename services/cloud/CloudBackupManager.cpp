/*
 * Supplies the messages of the two signed-out cloud services and picks the service that backups
 * use. The pick is made anew at each call, from what the injection manager has at that moment.
 */
#include "services/cloud/CloudBackupManager.h"

#include "contracts/texts/ILidManager.h"

namespace kt7 {

AppleICloudManager::~AppleICloudManager() = default;
CloudBackupDummyManager::~CloudBackupDummyManager() = default;

std::shared_ptr<const IString> AppleICloudManager::AuthenticateErrorMessage() {
    return InjectionManager()->Get<ILidManager>()->ErrorSignInToICloud();
}
std::shared_ptr<const IString> AppleICloudManager::GetNoBackupsFoundMessage(const IUIContext&) {
    return InjectionManager()->Get<ILidManager>()->NoCloudBackupsFoundICloud();
}
std::shared_ptr<const IString> CloudBackupDummyManager::AuthenticateErrorMessage() {
    return InjectionManager()->Get<ILidManager>()->ErrorNoCloud();
}

ICloudBackupable& CloudBackupManager::GetCloudBackupable() {
    // Null means that there is no Google Play Games service. The dummy isn't tested for null, so
    // it must be available wherever that service may be absent.
    if (auto* const services = InjectionManager()->Get<IGooglePlayGamesManager>()) return *services;
    return *InjectionManager()->Get<CloudBackupDummyManager>();
}

} // namespace kt7
