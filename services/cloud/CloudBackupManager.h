#pragma once

#include "contracts/services/SignedOutCloud.h"

#include <memory>

namespace kt7 {

// Stands for iCloud, which this version doesn't support: the player is never signed in.
class AppleICloudManager final : public SignedOutCloud<IAppleICloudManager> {
public:
    ~AppleICloudManager() override;

    std::shared_ptr<const IString> AuthenticateErrorMessage() override;
    IconTypesV2 IconType() override { return IconTypesV2::GameCenter; }
    std::shared_ptr<const IString> GetNoBackupsFoundMessage(const IUIContext& uiContext) override;
    ICloudBackupableImplementations Implementation() const override { return ICloudBackupableImplementations::ICloud; }
};

// Used if there is no cloud service at all.
class CloudBackupDummyManager final : public SignedOutCloud<IAppleICloudManager> {
public:
    ~CloudBackupDummyManager() override;

    std::shared_ptr<const IString> AuthenticateErrorMessage() override;
    ICloudBackupableImplementations Implementation() const override { return ICloudBackupableImplementations::None; }
};

// Chooses the cloud service for backups: that of the platform, or the CloudBackupDummyManager if it has none.
class CloudBackupManager final : public ManagerBase<ICloudBackupManager> {
public:
    ICloudBackupable& GetCloudBackupable() override;
};

} // namespace kt7
