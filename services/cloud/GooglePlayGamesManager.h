/*
 * Presents an IGameServices as a cloud for backups, with a sign-in state that can be observed.
 * Operations return delayed values, so a call comes back before its outcome is known. The
 * injection manager must be set before use, since that creates the state and starts a first
 * sign-in.
 */
#pragma once

#include "contracts/services/CloudBackups.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"
#include "services/cloud/IGameServices.h"

#include <functional>
#include <memory>
#include <type_traits>

namespace kt7 {

// Stores backups by the platform's game services.
class GooglePlayGamesManager final : public ManagerBase<IGooglePlayGamesManager> {
public:
    template <class... T>
    using Value = std::shared_ptr<IDelayedValue<Result<T...>>>;
    using Names = std::vector<std::string>;

    explicit GooglePlayGamesManager(std::shared_ptr<IGameServices> services);
    ~GooglePlayGamesManager() override;

    // Dereferences state_, which is null until InjectionManagerSetCalledOnceOnly has run.
    IObservableObject<IAuthenticatableStates>& AuthentificationState() override { return *state_; }
    Value<IAuthenticatableStates> ManualAuthenticate() override;
    std::shared_ptr<const IString> AuthenticateErrorMessage() override;
    IconTypesV2 IconType() override { return IconTypesV2::GooglePlayGames; }

    Value<ICloudBackupableLookupResult, Names> LookupBackups() override;
    Value<ICloudBackupableBackupResult> Backup(const Bytes& data, const std::string& fileName) override;
    // Backup doesn't compare its data with this limit, so callers have to heed it.
    int32_t MaxBackupLength() const override { return 3'072'000; }
    Value<ICloudBackupableRestoreResult, Bytes> Restore(const std::string& fileName) override;
    Value<ICloudBackupableDeleteResult> Delete(const std::string& fileName) override;
    std::shared_ptr<const IString> GetNoBackupsFoundMessage(const IUIContext& uiContext) override;
    ICloudBackupableImplementations Implementation() const override {
        return ICloudBackupableImplementations::GooglePlayGames;
    }

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    // Runs `code` in the next frame. If it throws, the operation fails with ErrorUnknown.
    template <class... T>
    Value<T...> Begin(std::type_identity_t<std::function<void(const DelayedReport<Result<T...>>&)>> code);
    // The silent attempt at the start and ManualAuthenticate both come through here, so after its
    // creation state_ is set in one place.
    void SignIn(bool mayAsk, const Action<IAuthenticatableStates>& onDone);

    // Used without a test for null, so the constructor needs an actual object.
    const std::shared_ptr<IGameServices> services_;
    std::unique_ptr<WritableObservableObject<IAuthenticatableStates>> state_;
};

} // namespace kt7
