#include "game/settings/BuiltInConfiguration.h"

#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/services/IAdManager.h"
#include "core/managers/IInjectionManager.h"

namespace kt7 {
namespace {

// The default values that no manager provides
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
V BuiltInConfiguration::Find(K key, const V& fallback) const {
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

double BuiltInConfiguration::GetValue(IRemoteConfigurationManagerDoubleConfigs key, double fallback) {
    return Find<&Provider::DefaultDoubles>(key, fallback);
}
bool BuiltInConfiguration::GetValue(IRemoteConfigurationManagerBoolConfigs key, bool fallback) {
    return Find<&Provider::DefaultBools>(key, fallback);
}
int64_t BuiltInConfiguration::GetValue(IRemoteConfigurationManagerLongConfigs key, int64_t fallback) {
    return Find<&Provider::DefaultLongs>(key, fallback);
}
std::string BuiltInConfiguration::GetValue(IRemoteConfigurationManagerStringConfigs key, const std::string& fallback) {
    return Find<&Provider::DefaultStrings>(key, fallback);
}
IRemoteConfigurationManagerJson BuiltInConfiguration::GetValue(IRemoteConfigurationManagerJsonConfigs key,
                                                               const IRemoteConfigurationManagerJson& fallback) {
    return Find<&Provider::DefaultJsons>(key, fallback);
}

} // namespace kt7
