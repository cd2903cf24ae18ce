#pragma once

#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxCreature.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "gfx/items/ShownItems.h"

namespace kt7 {

// Returns the twin of a creature or item as a TShown, for example `TwinOf<IShownCreature>(creature)`. Null if `item` is
// null or its twin isn't a TShown.
template <class TShown, class TLogic>
TShown* TwinOf(TLogic* item) { // creates the twin if there is none yet
    return item ? dynamic_cast<TShown*>(item->GfxOnlyUseIfReallyNeeded()) : nullptr;
}
template <class TShown, class TLogic>
TShown* ExistingTwinOf(TLogic* item) {
    return item ? dynamic_cast<TShown*>(item->GfxIfExistsOnlyUseIfReallyNeeded()) : nullptr;
}

} // namespace kt7
