#pragma once

#include "engine/contract/scene/IMiniGame.h"

namespace QVMinGame {

// Shows one mini game at a time.
class IMiniGameManager {
public:
    virtual ~IMiniGameManager();

    virtual void SetCurrentGame(IConnectorMiniGame* gfxMiniGame) = 0; // destroys the previous one first
    virtual void DestroyMiniGame() = 0;
    virtual IMiniGame* currentGame() const = 0; // may be null
    virtual bool IsLoaded() const = 0;
};

} // namespace QVMinGame
