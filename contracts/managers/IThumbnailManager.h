#pragma once

#include "core/managers/IInjectable.h"

namespace kt7 {

// Keeps generated pictures for reuse.
class IThumbnailManager : public IManager {
public:
    virtual void PlayGame() = 0;
    virtual void StopPlayingGame() = 0;
};

} // namespace kt7
