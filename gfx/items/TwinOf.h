#pragma once

#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxCreature.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "gfx/items/ShownItems.h"

namespace kt7 {

// The twin of a logic item as containers use it: TwinOf<IShownCreature>(creature). None for none.
template <class TShown, class TLogic>
TShown* TwinOf(TLogic* item) { // makes it
    return item ? dynamic_cast<TShown*>(item->GfxOnlyUseIfReallyNeeded()) : nullptr;
}
template <class TShown, class TLogic>
TShown* ExistingTwinOf(TLogic* item) {
    return item ? dynamic_cast<TShown*>(item->GfxIfExistsOnlyUseIfReallyNeeded()) : nullptr;
}

} // namespace kt7
