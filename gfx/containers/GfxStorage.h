#pragma once

#include "gfx/containers/GfxContainer.h"

namespace kt7 {

// Represents the player's storage in the graphics layer. It has no 3D scene.
class GfxStorage final : public GfxContainer, public virtual IGfxStorage {
public:
    using GfxContainer::GfxContainer;

    IListOfLogicDecorationsCallbacks* ListOfDecorationsCallbacks() override { return nullptr; }
    IListOfLogicCreaturesCallbacks* ListOfCreaturesCallbacks() override { return nullptr; }
};

} // namespace kt7
