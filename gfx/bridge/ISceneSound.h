#pragma once

#include "engine/contract/scene/SceneEnums.h"

namespace kt7 {

// The scene's effects.
class ISceneSound {
public:
    virtual ~ISceneSound();

    virtual void Play(Shoalcore::SfxType effect, float volume = 1) = 0;
    virtual void PlayQueued(Shoalcore::SfxType effect) = 0; // the highest of a frame is heard
};

} // namespace kt7
