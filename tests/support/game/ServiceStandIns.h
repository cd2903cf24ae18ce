#pragma once

#include "contracts/managers/IDeveloperManager.h"
#include "contracts/services/IDeepLinkManager.h"
#include "contracts/services/IReviewManager.h"
#include "contracts/services/SignedOutCloud.h"
#include "core/analytics/IAnalyticsManager.h"
#include "game/standins/SavedBlock.h"

namespace kt7 {
class StartUp;
}

namespace tests {

// Registers stand-ins for device services and for the backend, so that a game runs without the layers above it. Tests
// can replace each of them afterwards.
void UseServiceStandIns(kt7::StartUp& startUp);

// Writes exceptions to the log and ignores all events.
class AnalyticsManagerStandIn : public kt7::ManagerBase<kt7::IAnalyticsManager> {
public:
    void InitializeToBeCalledNotBeforeStart() override {}
    void ReportException(std::exception_ptr exception) override;
    void LogPlayGame(kt7::GameBase&) override {}
    void LogLevelUp(int32_t) override {}
    void LogAchievement(const std::string&) override {}
    void LogSpendCurrency(const kt7::SimpleMonetaryValueStructBased&, const std::string&) override {}
    void LogMissionEnd(const std::string&, bool) override {}
};

class ReviewManagerStandIn final : public kt7::SavedBlock<kt7::IReviewManager> {
public:
    void PlayGame(kt7::IGame&) override {}
    void StopPlayingGame(kt7::IGame&) override {}
};

class GooglePlayGamesManagerStandIn : public kt7::SignedOutCloud<kt7::IGooglePlayGamesManager> {
public:
    int32_t MaxBackupLength() const override { return 3'072'000; }
    kt7::ICloudBackupableImplementations Implementation() const override {
        return kt7::ICloudBackupableImplementations::GooglePlayGames;
    }
};

class CloudBackupManagerStandIn final : public kt7::ManagerBase<kt7::ICloudBackupManager> {
public:
    kt7::ICloudBackupable& GetCloudBackupable() override;
};

class DeepLinkManagerStandIn final : public kt7::ManagerBase<kt7::IDeepLinkManager> {
public:
    void PlayGame(kt7::IGame&) override {}
    void StopPlayingGame(kt7::IGame&) override {}
};

// Writes output lines to the log. Commands are never called.
class DeveloperManagerStandIn final : public kt7::ManagerBase<kt7::IDeveloperManager> {
public:
    void AddOutputLine(const std::string& line) override;
    bool RegisterCommand(const std::string&, kt7::IDeveloperManagerIHandler&) override { return true; }
    bool UnregisterCommand(const std::string&) override { return true; }
    void PlayGame(kt7::IGame&) override {}
    void StopPlayingGame(kt7::IGame&) override {}
};

} // namespace tests
