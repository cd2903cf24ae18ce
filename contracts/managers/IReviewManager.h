#pragma once

#include "core/persistence/IPersistingManager.h"

namespace kt7 {

class IGame;

// Asks the player for a review at suitable moments.
class IReviewManager : public IPersistingManager {
public:
    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;
};

} // namespace kt7
