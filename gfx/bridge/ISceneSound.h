#pragma once

#include "engine/contract/scene/SceneEnums.h"

namespace kt7 {

class ISceneSound {
public:
    virtual ~ISceneSound();

    virtual void Play(Shoalcore::SfxType effect, float volume = 1) = 0;
    // Requests an effect. Only one of the queued effects is played per frame: the one with the highest SfxType.
    virtual void PlayQueued(Shoalcore::SfxType effect) = 0;
};

} // namespace kt7
