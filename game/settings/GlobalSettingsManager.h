#pragma once

#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/managers/ManagerBase.h"
#include "game/settings/GameGlobalSettingsCreationData.h"

#include <memory>
#include <optional>
#include <string>

namespace kt7 {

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
    std::optional<GameGlobalSettingsCreationData> saved_; // what the file and both backups contain, if that is known
};

} // namespace kt7
