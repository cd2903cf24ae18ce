#include "game/connection/ConnectionFromGfxManager.h"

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

void ConnectionFromGfxManager::PlayGame(IGame& game) {
    currentGame_ = dynamic_cast<GameBase*>(&game);
    skills_.Follow(currentGame_ ? currentGame_->AsReal() : nullptr);
}

void ConnectionFromGfxManager::StopPlayingGame(IGame& game) {
    if (!currentGame_ || dynamic_cast<GameBase*>(&game) != currentGame_) return; // another one goes on
    skills_.Follow(nullptr);
    currentGame_ = nullptr;
}

ConnectionFromGfxManager::Defaults<IRemoteConfigurationManagerDoubleConfigs, double>
ConnectionFromGfxManager::DefaultDoubles() const {
    static constexpr std::pair<IRemoteConfigurationManagerDoubleConfigs, double> Doubles[] = {
        {IRemoteConfigurationManagerDoubleConfigs::MaxDifficultyMissionEat, 1.0}};
    return Doubles;
}

} // namespace kt7
