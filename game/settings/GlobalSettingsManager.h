#pragma once

#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/managers/ManagerBase.h"

#include <memory>
#include <string>

namespace kt7 {

struct GameGlobalSettingsCreationData;

class IGlobalSettingsManagerSettings : public IManagerSettings {
public:
    virtual const std::string& FileName() const = 0;
};

class GlobalSettingsManagerSettings final : public ManagerSettingsBase<IGlobalSettingsManagerSettings> {
public:
    explicit GlobalSettingsManagerSettings(std::string fileName) : fileName_(std::move(fileName)) {}
    const std::string& FileName() const override { return fileName_; }

private:
    const std::string fileName_;
};

// Holds the player's settings: the device's defaults until a file is loaded.
class GlobalSettingsManager final : public ManagerBase<IGlobalSettingsManager> {
public:
    GlobalSettingsManager();
    ~GlobalSettingsManager() override;

    GameGlobalSettings& GlobalSettings() override { return *globalSettings_; }
    SaveResults Save() override;
    LoadResults Load() override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    std::unique_ptr<GameGlobalSettings> globalSettings_;
    // What the file and both backups contain; null if that isn't known
    std::unique_ptr<const GameGlobalSettingsCreationData> saved_;
};

} // namespace kt7
