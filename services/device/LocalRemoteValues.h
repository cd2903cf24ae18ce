#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/persistence/files/FileLayer.h"
#include "services/device/IRemoteValues.h"

#include <map>
#include <string>

namespace kt7 {

class IUIContext;

// Replaces the remote configuration for local tests: reads configuration.json in a folder, and again every 9 s.
class LocalRemoteValues final : public CallbackTarget, public IRemoteValues {
public:
    LocalRemoteValues(IFileLayer& files, const std::string& folder, const IUIContext& ui)
        : files_(files), path_(folder + "/configuration.json"), ui_(ui) {}
    ~LocalRemoteValues() override;

    void Fetch(const Action<>& onChanged) override;
    std::optional<std::string> Get(const std::string& name) override;

private:
    void OnFrame();
    void Read();

    IFileLayer& files_;
    const std::string path_;
    const IUIContext& ui_;
    Action<> onChanged_;
    Bytes bytes_; // content of the file when it was last read
    std::map<std::string, std::string> values_;
    double nextRead_ = 0;
};

} // namespace kt7
