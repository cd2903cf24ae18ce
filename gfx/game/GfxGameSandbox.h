/*
 * Adds the sandbox interface to GfxGame, reuses its constructors, and changes nothing when an
 * older save is loaded.
 */
#pragma once

#include "gfx/game/GfxGame.h"

namespace kt7 {

class GfxGameSandbox final : public GfxGame, public virtual IGfxGameSandbox {
public:
    using GfxGame::GfxGame;

    void ApplyPotentialUpdate(ILogicGameSandboxUpdateHandler&, uint16_t, uint16_t) override {}
};

} // namespace kt7
