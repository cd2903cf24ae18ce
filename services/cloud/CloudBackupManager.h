#pragma once

#include "contracts/services/SignedOutCloud.h"

#include <memory>

namespace kt7 {

// The other platform's cloud: nobody is signed in there.
class AppleICloudManager final : public SignedOutCloud<IAppleICloudManager> {
public:
    ~AppleICloudManager() override;

    std::shared_ptr<const IString> AuthenticateErrorMessage() override;
    IconTypesV2 IconType() override { return IconTypesV2::GameCenter; }
    std::shared_ptr<const IString> GetNoBackupsFoundMessage(const IUIContext& uiContext) override;
    ICloudBackupableImplementations Implementation() const override { return ICloudBackupableImplementations::ICloud; }
};

// Answers where there is no cloud at all. It says so to whoever asks.
class CloudBackupDummyManager final : public SignedOutCloud<IAppleICloudManager> {
public:
    ~CloudBackupDummyManager() override;

    std::shared_ptr<const IString> AuthenticateErrorMessage() override;
    ICloudBackupableImplementations Implementation() const override { return ICloudBackupableImplementations::None; }
};

// Hands out the platform's game services, if there are any.
class CloudBackupManager final : public ManagerBase<ICloudBackupManager> {
public:
    ICloudBackupable& GetCloudBackupable() override;
};

} // namespace kt7
