#pragma once

#include "core/managers/IInjectable.h"

#include <string>

namespace kt7 {

class IGame;

// Opens what a link from outside points to.
class IDeepLinkManager : public IManager {
public:
    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;
    // To a published aquarium; empty where there are no links.
    virtual std::string GetDeepLink(const std::string& tankId) { return {}; }
};

} // namespace kt7
