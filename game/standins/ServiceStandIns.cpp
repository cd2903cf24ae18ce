#include "game/standins/ServiceStandIns.h"

#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/managers/IAdManager.h"
#include "core/async/DelayedValue.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/ObservableObject.h"
#include "core/results/Failures.h"
#include "core/texts/IString.h"
#include "platform/base/Log.h"

namespace kt7 {
namespace {

template <class T>
std::shared_ptr<IDelayedValue<T>> Known(const IManager& manager, T value) {
    return std::make_shared<KnownDelayedValue<T>>(DelayedValueContext(*manager.InjectionManager()), std::move(value));
}

template <class T>
std::unique_ptr<IObservableObject<T>> Constant(const IManager& manager, T value) {
    return std::make_unique<WritableObservableObject<T>>(std::move(value),
                                                         ObservableObjectBaseContext(*manager.InjectionManager()));
}

} // namespace

void AnalyticsManagerStandIn::ReportException(std::exception_ptr exception) {
    platform::Log(platform::LogLevel::Error, "reported exception: " + FailureMessage(exception));
}

GooglePlayGamesManagerStandIn::~GooglePlayGamesManagerStandIn() = default;

void GooglePlayGamesManagerStandIn::InjectionManagerSetCalledOnceOnly() {
    state_ = Constant(*this, IAuthenticatableStates::NotAuthenticated);
}

std::shared_ptr<IDelayedValue<Result<IAuthenticatableStates>>> GooglePlayGamesManagerStandIn::ManualAuthenticate() {
    return Known(*this, Result<IAuthenticatableStates>::Of(IAuthenticatableStates::NotAuthenticated));
}

std::shared_ptr<const IString> GooglePlayGamesManagerStandIn::AuthenticateErrorMessage() { return AsDirectString(""); }

std::shared_ptr<IDelayedValue<Result<ICloudBackupableLookupResult, std::vector<std::string>>>>
GooglePlayGamesManagerStandIn::LookupBackups() {
    using Answer = Result<ICloudBackupableLookupResult, std::vector<std::string>>;
    return Known(*this, Answer::OfFirst({ICloudBackupableLookupResults::ErrorNotAuthenticated}));
}

std::shared_ptr<IDelayedValue<Result<ICloudBackupableBackupResult>>>
GooglePlayGamesManagerStandIn::Backup(const std::vector<uint8_t>&, const std::string&) {
    return Known(*this,
                 Result<ICloudBackupableBackupResult>::Of({ICloudBackupableBackupResults::ErrorNotAuthenticated}));
}

std::shared_ptr<IDelayedValue<Result<ICloudBackupableRestoreResult, std::vector<uint8_t>>>>
GooglePlayGamesManagerStandIn::Restore(const std::string&) {
    using Answer = Result<ICloudBackupableRestoreResult, std::vector<uint8_t>>;
    return Known(*this, Answer::OfFirst({ICloudBackupableRestoreResults::ErrorNotAuthenticated}));
}

std::shared_ptr<IDelayedValue<Result<ICloudBackupableDeleteResult>>>
GooglePlayGamesManagerStandIn::Delete(const std::string&) {
    return Known(*this,
                 Result<ICloudBackupableDeleteResult>::Of({ICloudBackupableDeleteResults::ErrorNotAuthenticated}));
}

std::shared_ptr<const IString> GooglePlayGamesManagerStandIn::GetNoBackupsFoundMessage(const IUIContext&) {
    return AsDirectString("");
}

ICloudBackupable& CloudBackupManagerStandIn::GetCloudBackupable() {
    return *InjectionManager()->Get<IGooglePlayGamesManager>();
}

namespace {

// The first of the three providers.
class TestRemoteConfigs final : public IRemoteConfigurationDefaultsProvider {
public:
    Defaults<IRemoteConfigurationManagerDoubleConfigs, double> DefaultDoubles() const override {
        static constexpr std::pair<IRemoteConfigurationManagerDoubleConfigs, double> Values[] = {
            {IRemoteConfigurationManagerDoubleConfigs::TestDouble, 0.4}};
        return Values;
    }
    Defaults<IRemoteConfigurationManagerLongConfigs, int64_t> DefaultLongs() const override {
        static constexpr std::pair<IRemoteConfigurationManagerLongConfigs, int64_t> Values[] = {
            {IRemoteConfigurationManagerLongConfigs::TestLong, 98}};
        return Values;
    }
    Defaults<IRemoteConfigurationManagerBoolConfigs, bool> DefaultBools() const override {
        static constexpr std::pair<IRemoteConfigurationManagerBoolConfigs, bool> Values[] = {
            {IRemoteConfigurationManagerBoolConfigs::TestBool, false}};
        return Values;
    }
    Defaults<IRemoteConfigurationManagerStringConfigs, std::string> DefaultStrings() const override {
        static const std::pair<IRemoteConfigurationManagerStringConfigs, std::string> Values[] = {
            {IRemoteConfigurationManagerStringConfigs::TestString, "as"}};
        return Values;
    }
    Defaults<IRemoteConfigurationManagerJsonConfigs, IRemoteConfigurationManagerJson> DefaultJsons() const override {
        static const std::pair<IRemoteConfigurationManagerJsonConfigs, IRemoteConfigurationManagerJson> Values[] = {
            {IRemoteConfigurationManagerJsonConfigs::SaleIAP, IRemoteConfigurationManagerSaleConfig::None()},
            {IRemoteConfigurationManagerJsonConfigs::MessageTest, IRemoteConfigurationManagerMessageConfig::None()}};
        return Values;
    }
};

} // namespace

template <auto DefaultsOf, class K, class V>
V RemoteConfigurationManagerStandIn::Find(K key, const V& fallback) const {
    static const TestRemoteConfigs tests;
    const IRemoteConfigurationDefaultsProvider* const providers[] = {
        &tests, InjectionManager()->Get<IAdManager>(), InjectionManager()->Get<IConnectionFromGfxManager>()};
    for (const auto* provider : providers) {
        if (!provider) continue;
        for (const auto& [name, value] : (provider->*DefaultsOf)())
            if (name == key) return value;
    }
    return fallback;
}

using Provider = IRemoteConfigurationDefaultsProvider;

double RemoteConfigurationManagerStandIn::GetValue(IRemoteConfigurationManagerDoubleConfigs key, double fallback) {
    return Find<&Provider::DefaultDoubles>(key, fallback);
}
bool RemoteConfigurationManagerStandIn::GetValue(IRemoteConfigurationManagerBoolConfigs key, bool fallback) {
    return Find<&Provider::DefaultBools>(key, fallback);
}
int64_t RemoteConfigurationManagerStandIn::GetValue(IRemoteConfigurationManagerLongConfigs key, int64_t fallback) {
    return Find<&Provider::DefaultLongs>(key, fallback);
}
std::string RemoteConfigurationManagerStandIn::GetValue(IRemoteConfigurationManagerStringConfigs key,
                                                        const std::string& fallback) {
    return Find<&Provider::DefaultStrings>(key, fallback);
}
IRemoteConfigurationManagerJson
RemoteConfigurationManagerStandIn::GetValue(IRemoteConfigurationManagerJsonConfigs key,
                                            const IRemoteConfigurationManagerJson& fallback) {
    return Find<&Provider::DefaultJsons>(key, fallback);
}

} // namespace kt7
