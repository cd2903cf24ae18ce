#pragma once

#include "game/settings/BuiltInConfiguration.h"
#include "services/device/IRemoteValues.h"

#include <any>
#include <map>
#include <memory>
#include <string>

namespace kt7 {

// Puts what the maker has changed over the built-in values. Whatever can't be read or lies outside the range of its
// name changes nothing.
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
    std::map<std::string, std::any> taken_; // by their names, each in the type of its kind
};

} // namespace kt7
