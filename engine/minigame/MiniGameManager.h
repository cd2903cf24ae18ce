#pragma once

#include "engine/contract/scene/IMiniGameManager.h"
#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace QVMinGame {

// Starts and ends the scene's mini game.
class MiniGameManager : public platform::Component, public virtual IMiniGameManager {
public:
    void SetCurrentGame(IConnectorMiniGame* gfxMiniGame) override;
    void DestroyMiniGame() override;
    IMiniGame* currentGame() const override { return currentGame_; }
    bool IsLoaded() const override { return currentGame_ && currentGame_->IsLoaded(); }

    void OnStart() override;
    static void Describe(platform::Fields<MiniGameManager>& f);

private:
    bool autoStart_ = false; // starts the game with the scene, without an IConnectorMiniGame
    IMiniGame* currentGame_ = nullptr;
};

} // namespace QVMinGame
