/*
 * Lets the game make its usual calls for analytics, reviews, cloud backups and remote
 * configuration with little or nothing behind them. Most notifications have empty bodies, so
 * callers need no check for an absent service. For backups, a caller asks the backup manager for
 * an ICloudBackupable and works with whatever that returns. The sign-in state is a single object,
 * owned by its manager and lent out by reference.
 */
#pragma once

#include "contracts/managers/CloudBackups.h"
#include "contracts/managers/IReviewManager.h"
#include "contracts/managers/RemoteConfiguration.h"
#include "core/analytics/IAnalyticsManager.h"
#include "game/standins/SavedBlock.h"

#include <memory>

// The services of the device and of the maker's backend, until there are real ones.

namespace kt7 {

// Exceptions go to the log.
class AnalyticsManagerStandIn : public ManagerBase<IAnalyticsManager> {
public:
    void InitializeToBeCalledNotBeforeStart() override {}
    void ReportException(std::exception_ptr exception) override;
    // Events end here: the arguments are dropped, so neither their order nor repeats matter.
    void LogPlayGame(GameBase&) override {}
    void LogLevelUp(int32_t) override {}
    void LogAchievement(const std::string&) override {}
    void LogSpendCurrency(const SimpleMonetaryValueStructBased&, const std::string&) override {}
    void LogMissionEnd(const std::string&, bool) override {}
};

class ReviewManagerStandIn final : public SavedBlock<IReviewManager> {
public:
    // No reference to the game is kept, so these two calls don't have to come in pairs.
    void PlayGame(IGame&) override {}
    void StopPlayingGame(IGame&) override {}
};

// The player never signs in.
class GooglePlayGamesManagerStandIn : public ManagerBase<IGooglePlayGamesManager> {
public:
    ~GooglePlayGamesManagerStandIn() override;

    // state_ starts out null, so this must not be called before the pointer has been filled.
    IObservableObject<IAuthenticatableStates>& AuthentificationState() override { return *state_; }
    std::shared_ptr<IDelayedValue<Result<IAuthenticatableStates>>> ManualAuthenticate() override;
    std::shared_ptr<const IString> AuthenticateErrorMessage() override;
    IconTypesV2 IconType() override { return IconTypesV2::Backup; }

    std::shared_ptr<IDelayedValue<Result<ICloudBackupableLookupResult, std::vector<std::string>>>>
    LookupBackups() override;
    std::shared_ptr<IDelayedValue<Result<ICloudBackupableBackupResult>>> Backup(const std::vector<uint8_t>& data,
                                                                                const std::string& fileName) override;
    int32_t MaxBackupLength() const override { return 3'072'000; }
    std::shared_ptr<IDelayedValue<Result<ICloudBackupableRestoreResult, std::vector<uint8_t>>>>
    Restore(const std::string& fileName) override;
    std::shared_ptr<IDelayedValue<Result<ICloudBackupableDeleteResult>>> Delete(const std::string& fileName) override;
    std::shared_ptr<const IString> GetNoBackupsFoundMessage(const IUIContext& uiContext) override;
    // Names the real kind, so code that chooses by implementation takes its Google Play Games
    // branch with this class too.
    ICloudBackupableImplementations Implementation() const override {
        return ICloudBackupableImplementations::GooglePlayGames;
    }

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    // Callers hold references to this object, so replacing it would leave them with dangling ones.
    std::unique_ptr<IObservableObject<IAuthenticatableStates>> state_;
};

// Hands out whatever stands for the platform's game services.
class CloudBackupManagerStandIn final : public ManagerBase<ICloudBackupManager> {
public:
    // The result is a reference: callers don't test for null, and the object has to outlive their
    // use of it.
    ICloudBackupable& GetCloudBackupable() override;
};

// Answers the built-in defaults: its own, those of the adverts and those of the graphics side.
class RemoteConfigurationManagerStandIn final : public ManagerBase<IRemoteConfigurationManager> {
public:
    // The type of the key picks the overload, and with it the type of the value, so a double key
    // goes with a double fallback.
    double GetValue(IRemoteConfigurationManagerDoubleConfigs key, double fallback) override;
    bool GetValue(IRemoteConfigurationManagerBoolConfigs key, bool fallback) override;
    int64_t GetValue(IRemoteConfigurationManagerLongConfigs key, int64_t fallback) override;
    std::string GetValue(IRemoteConfigurationManagerStringConfigs key, const std::string& fallback) override;
    IRemoteConfigurationManagerJson GetValue(IRemoteConfigurationManagerJsonConfigs key,
                                             const IRemoteConfigurationManagerJson& fallback) override;

private:
    // DefaultsOf is a compile-time constant that the caller names, while K and V can be deduced
    // from the arguments. The result is a V by value, so it stays valid when the fallback was a
    // temporary.
    template <auto DefaultsOf, class K, class V>
    V Find(K key, const V& fallback) const;
};

} // namespace kt7
