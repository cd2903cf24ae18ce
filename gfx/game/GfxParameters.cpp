/*
 * Answers each request by asking the connection or the game at the time of the call. Nothing is
 * cached, so a result can change when the logic connects or SetGame is called.
 */
#include "gfx/game/GfxParameters.h"

#include "contracts/game/ILogicGame.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "gfx/bridge/ConnectionToGfx.h"

namespace kt7 {

IConnectionFromGfx* GfxParameters::ConnectionFromGfx() const { return connectionToGfx_.ConnectionFromGfx(); }
IGfxScene& GfxParameters::Scene() const { return connectionToGfx_.Scene(); }
IItemSide& GfxParameters::Items() const { return connectionToGfx_.Items(); }
IPictures& GfxParameters::Pictures() const { return connectionToGfx_.Pictures(); }

// Needs only the connection to the logic, not a game, so it can already return the storage while
// LogicGame() is still null.
ITextureFileSystemStorage* GfxParameters::GetSharedStorageGlobalTextures() const {
    IConnectionFromGfx* const logic = ConnectionFromGfx();
    return logic ? &logic->Infrastructure().GetSharedStorageGlobalTextures() : nullptr;
}

ITextureFileSystemStorage* GfxParameters::GetStorageTextures() const {
    return logicGame_ ? &logicGame_->GetStorageTextures() : nullptr;
}

} // namespace kt7
