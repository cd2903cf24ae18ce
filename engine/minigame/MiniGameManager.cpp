/*
 * Keeps a pointer to the scene's one mini game, which it doesn't own, and ends the running game
 * before it starts another.
 */
#include "engine/minigame/MiniGameManager.h"

#include "engine/contract/scene/Single.h"
#include "engine/minigame/MiniGameFishEater.h"
#include "platform/content/Fields.h"

#include <utility>

namespace QVMinGame {

void MiniGameManager::SetCurrentGame(IConnectorMiniGame* gfxMiniGame) {
    DestroyMiniGame();
    currentGame_ = Shoalcore::Single<MiniGameFishEater>();
    if (currentGame_) currentGame_->CreateGame(gfxMiniGame);
}

void MiniGameManager::DestroyMiniGame() {
    if (IMiniGame* const game = std::exchange(currentGame_, nullptr)) game->DestroyGame();
}

void MiniGameManager::OnStart() {
    if (!autoStart_) return;
    SetCurrentGame(nullptr);
    // CreateGame leaves the game paused, and without a connector nobody else would resume it.
    if (currentGame_) currentGame_->PauseGame(false);
}

void MiniGameManager::Describe(platform::Fields<MiniGameManager>& f) { f("autoStart", &MiniGameManager::autoStart_); }

} // namespace QVMinGame
