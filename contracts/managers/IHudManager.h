#pragma once

#include "core/managers/IInjectable.h"

namespace kt7 {

class IGame;

// Shows the controls that belong to the current mode.
class IHudManager : public IManager {
public:
    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;
};

} // namespace kt7
