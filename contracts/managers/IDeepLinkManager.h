#pragma once

#include "core/managers/IInjectable.h"

namespace kt7 {

class IGame;

// Opens what a link from outside points to.
class IDeepLinkManager : public IManager {
public:
    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;
};

} // namespace kt7
