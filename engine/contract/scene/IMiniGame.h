#pragma once

#include "engine/contract/game/IConnectorBase.h"
#include "platform/maths/Vector.h"

#include <cstdint>

namespace QVMinGame {

class IConnectorMiniGame;

// A mini game, which the scene shows instead of a tank. It starts paused.
class IMiniGame {
public:
    virtual ~IMiniGame();

    virtual void CreateGame(IConnectorMiniGame* gfxMiniGame) = 0; // may be null
    virtual void PauseGame(bool pause) = 0;
    virtual void DestroyGame() = 0;
    virtual bool IsLoaded() const = 0;
    virtual bool IsPaused() const = 0;
    virtual float Difficulty() const = 0;
    virtual uint32_t Stage() const = 0; // starts at 1
    virtual bool ScaleDownMode() const = 0;
    virtual void SetScaleDownMode(bool on) = 0; // renders at a lower resolution
};

// Gives the mini game the player's steering and the difficulty, and is notified of events.
class IConnectorMiniGame : public virtual Shoalcore::IConnectorBase {
public:
    ~IConnectorMiniGame() override;

    virtual void SetConnected(IMiniGame* miniGame) = 0;
    virtual void GenerationDidFinish() = 0;
    virtual platform::Vector2 GetMoveDir() const = 0; // of length 1 or 0
    virtual void FishEaten() = 0;
    virtual void PlayerDestroyedByHunter() = 0;
    virtual float Difficulty() const = 0;
    virtual uint32_t Stage() const = 0; // starts at 1
};

} // namespace QVMinGame
