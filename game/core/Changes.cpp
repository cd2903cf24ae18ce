#include "game/core/Changes.h"

#include "game/containers/base/ContainerBase.h"
#include "game/core/GameBase.h"

namespace kt7 {

void MarkChanged(GameBase& game) { game.SetSaveMightBeDirty(); }
void MarkChanged(ContainerBase& container) { MarkChanged(container.Game()); }

bool MarkedIf(bool hasChanged, GameBase& game) {
    if (hasChanged) MarkChanged(game);
    return hasChanged;
}

} // namespace kt7
