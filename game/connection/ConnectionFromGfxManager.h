#pragma once

#include "core/managers/ManagerBase.h"
#include "game/connection/ConnectionFromGfxContentCreation.h"
#include "game/connection/ConnectionFromGfxGlobalSettings.h"
#include "game/connection/ConnectionFromGfxParts.h"
#include "game/connection/ConnectionFromGfxSkills.h"

namespace kt7 {

class GameBase;

// Gives the graphics layer access to settings, the UI and services such as storage and threads.
class ConnectionFromGfxManager final : public ManagerBase<IConnectionFromGfxManager> {
public:
    ConnectionFromGfxManager(const IUIContext& uiContext, IPleaseWait& pleaseWait);

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;
    GameBase* CurrentGame() const { return currentGame_; } // null while no game is played
    // Call this if a container that the player has opened can't be shown. Shows an error message, leaves the container
    // and opens another aquarium, if the player has one.
    void LeaveFailedScene();

    ConnectionFromGfxManagerUIImpl& UI() override { return ui_; }
    ConnectionFromGfxManagerInputImpl& Input() override { return input_; }
    ConnectionFromGfxManagerInfrastructureImpl& Infrastructure() override { return infrastructure_; }
    ConnectionFromGfxManagerDeveloperImpl& Developer() override { return developer_; }
    ConnectionFromGfxManagerSkillsImpl& Skills() override { return skills_; }
    ConnectionFromGfxManagerSettingsImpl& Settings() override { return settings_; }
    ConnectionFromGfxManagerGlobalSettingsImpl& GlobalSettings() override { return globalSettings_; }
    ConnectionFromGfxManagerContentCreationImpl& ContentCreation() override { return contentCreation_; }

    Defaults<IRemoteConfigurationManagerDoubleConfigs, double> DefaultDoubles() const override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    ConnectionFromGfxManagerUIImpl ui_;
    ConnectionFromGfxManagerInfrastructureImpl infrastructure_;
    ConnectionFromGfxManagerInputImpl input_;
    ConnectionFromGfxManagerGlobalSettingsImpl globalSettings_;
    ConnectionFromGfxManagerDeveloperImpl developer_;
    ConnectionFromGfxManagerSkillsImpl skills_;
    ConnectionFromGfxManagerSettingsImpl settings_;
    ConnectionFromGfxManagerContentCreationImpl contentCreation_;
    GameBase* currentGame_ = nullptr;
};

} // namespace kt7
