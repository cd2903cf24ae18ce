/*
 * Answers configuration lookups locally, with one GetValue overload per key enum, so the type of
 * the key decides the type of the result.
 */
#pragma once

#include "contracts/services/RemoteConfiguration.h"
#include "core/managers/ManagerBase.h"

namespace kt7 {

// A remote configuration that asks no server: returns built-in default values.
class BuiltInConfiguration : public ManagerBase<IRemoteConfigurationManager> {
public:
    double GetValue(IRemoteConfigurationManagerDoubleConfigs key, double fallback) override;
    bool GetValue(IRemoteConfigurationManagerBoolConfigs key, bool fallback) override;
    int64_t GetValue(IRemoteConfigurationManagerLongConfigs key, int64_t fallback) override;
    std::string GetValue(IRemoteConfigurationManagerStringConfigs key, const std::string& fallback) override;
    IRemoteConfigurationManagerJson GetValue(IRemoteConfigurationManagerJsonConfigs key,
                                             const IRemoteConfigurationManagerJson& fallback) override;

private:
    // DefaultsOf comes first and must be named by the caller, while K and V are deduced from `key`
    // and `fallback`; V is returned by value.
    template <auto DefaultsOf, class K, class V>
    V Find(K key, const V& fallback) const;
};

} // namespace kt7
