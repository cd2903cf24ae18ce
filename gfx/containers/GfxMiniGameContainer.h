#pragma once

#include "engine/contract/scene/IMiniGame.h"
#include "gfx/containers/GfxContainer.h"

namespace kt7 {

class ILogicMiniGameContainer;

// Shows the arena of "Eat or be eaten" in the 3D scene. Each stage starts a new mini game, which pauses while a window
// or the tutorial is open.
class GfxMiniGameContainer final : public GfxContainer,
                                   public virtual IGfxMiniGameContainer,
                                   public virtual QVMinGame::IConnectorMiniGame {
public:
    GfxMiniGameContainer(GfxParameters& parameters, ILogicMiniGameContainer& logicMinigame);
    ~GfxMiniGameContainer() override;

    void WorkOnContainer() override;
    void StopWorkingOnContainerOrPlayingGame() override;

    void SetConnected(QVMinGame::IMiniGame* miniGame) override;
    void GenerationDidFinish() override;
    platform::Vector2 GetMoveDir() const override;
    void FishEaten() override;
    void PlayerDestroyedByHunter() override;
    float Difficulty() const override;
    uint32_t Stage() const override;

private:
    void RefreshPause();
    void OnCurrentStage1BasedChanged();
    void StopListening();

    ILogicMiniGameContainer& logicMinigame_;
    QVMinGame::IMiniGame* miniGame_ = nullptr;
};

} // namespace kt7
