#pragma once

#include "gfx/containers/GfxContainer.h"

namespace kt7 {

// The twin of the player's storage. It has no scene.
class GfxStorage final : public GfxContainer, public virtual IGfxStorage {
public:
    using GfxContainer::GfxContainer;

    IListOfLogicDecorationsCallbacks* ListOfDecorationsCallbacks() override { return nullptr; }
    IListOfLogicCreaturesCallbacks* ListOfCreaturesCallbacks() override { return nullptr; }
};

} // namespace kt7
