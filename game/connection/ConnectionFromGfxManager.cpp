#include "game/connection/ConnectionFromGfxManager.h"

#include "contracts/windows/IUIManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/texts/IPhrases.h"
#include "core/threading/IThreadingManager.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/missions/main/MainMissionBase.h"
#include "game/modes/GameReal.h"

namespace kt7 {

ConnectionFromGfxManager::ConnectionFromGfxManager(const IUIContext& uiContext, IPleaseWait& pleaseWait)
    : ui_(uiContext, pleaseWait),
      input_(uiContext),
      globalSettings_(uiContext),
      developer_(uiContext),
      skills_(uiContext),
      contentCreation_(*this) {}

void ConnectionFromGfxManager::InjectionManagerSetCalledOnceOnly() {
    infrastructure_.SetInjectionManager(*InjectionManager());
    settings_.SetInjectionManager(*InjectionManager());
}

// Waits for the next frame, as the scene is still reporting its failure. If the player has gone elsewhere by then, he
// stays there.
void ConnectionFromGfxManager::LeaveFailedScene() {
    if (!currentGame_) return;
    const std::weak_ptr<ContainerBase> place = currentGame_->ContainerWorkingOn().Get();
    infrastructure_.ThreadingManager().ExecuteOnMainThreadNextFrame(Fn(this, [this, place] {
        const auto failed = place.lock();
        if (!currentGame_ || currentGame_->ContainerWorkingOn().Get() != failed) return;
        const UIContextImpl ui(*InjectionManager());
        ui.UIManager()->ShowErrorMessage(ui.Phrases()->GetLocalizedString("error.scenefailed"));
        GameReal* const career = currentGame_->AsReal();
        if (auto* const mission = dynamic_cast<MainMissionBase*>(career ? career->CurrentMissionOrNull() : nullptr))
            mission->Stop();
        else
            currentGame_->WorkOnContainer(nullptr);
        for (const auto& tank : currentGame_->Aquariums().TheItems().AsVector())
            if (tank != failed) return tank->WorkOnContainer();
    }));
}

void ConnectionFromGfxManager::PlayGame(IGame& game) {
    currentGame_ = dynamic_cast<GameBase*>(&game);
    ui_.SetGame(currentGame_);
    skills_.Follow(currentGame_ ? currentGame_->AsReal() : nullptr);
}

void ConnectionFromGfxManager::StopPlayingGame(IGame& game) {
    if (!currentGame_ || dynamic_cast<GameBase*>(&game) != currentGame_) return; // another game is already being played
    skills_.Follow(nullptr);
    ui_.SetGame(nullptr);
    currentGame_ = nullptr;
}

ConnectionFromGfxManager::Defaults<IRemoteConfigurationManagerDoubleConfigs, double>
ConnectionFromGfxManager::DefaultDoubles() const {
    static constexpr std::pair<IRemoteConfigurationManagerDoubleConfigs, double> Doubles[] = {
        {IRemoteConfigurationManagerDoubleConfigs::MaxDifficultyMissionEat, 1.0}};
    return Doubles;
}

} // namespace kt7
