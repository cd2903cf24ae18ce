#pragma once

#include "game/settings/BuiltInConfiguration.h"
#include "services/device/IRemoteValues.h"

#include <any>
#include <map>
#include <memory>
#include <string>

namespace kt7 {

// Replaces built-in configuration values by remote ones. Remote values that are damaged or out of range are ignored,
// with a warning in the log.
class RemoteConfigurationManager final : public BuiltInConfiguration {
public:
    explicit RemoteConfigurationManager(std::shared_ptr<IRemoteValues> valuesOrNull);
    ~RemoteConfigurationManager() override;

    double GetValue(IRemoteConfigurationManagerDoubleConfigs key, double fallback) override;
    bool GetValue(IRemoteConfigurationManagerBoolConfigs key, bool fallback) override;
    int64_t GetValue(IRemoteConfigurationManagerLongConfigs key, int64_t fallback) override;
    std::string GetValue(IRemoteConfigurationManagerStringConfigs key, const std::string& fallback) override;
    IRemoteConfigurationManagerJson GetValue(IRemoteConfigurationManagerJsonConfigs key,
                                             const IRemoteConfigurationManagerJson& fallback) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    template <class K>
    void Take();
    template <class K, class V>
    V Find(K key, const V& fallback);

    const std::shared_ptr<IRemoteValues> values_;
    std::map<std::string, std::any> taken_; // valid remote values by name; each has the type of its key
};

} // namespace kt7
