#include "game/placed/PlacedFamilies.h"

#include "contracts/gfx/IGfxGamePrototype.h"
#include "game/core/GameBase.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/Gravels.h"
#include "game/placed/Lights.h"
#include "game/placed/Scattereds.h"

namespace kt7 {

IGfxBackgroundPrototype* BackgroundFamily::Find(IGfxGamePrototype& catalogue, const Identifier& identifier) {
    return catalogue.GetBackgroundPrototype(identifier);
}
IGfxGravelPrototype* GravelFamily::Find(IGfxGamePrototype& catalogue, const Identifier& identifier) {
    return catalogue.GetGravelPrototype(identifier);
}
IGfxLightPrototype* LightFamily::Find(IGfxGamePrototype& catalogue, const Identifier& identifier) {
    return catalogue.GetLightPrototype(identifier);
}
IGfxScatteredPrototype* ScatteredFamily::Find(IGfxGamePrototype& catalogue, const Identifier& identifier) {
    return catalogue.GetScatteredPrototype(identifier);
}

PlacedItemRegistry<BackgroundFamily>& BackgroundFamily::Registry(GameBase& game) { return game.Backgrounds(); }
PlacedItemRegistry<GravelFamily>& GravelFamily::Registry(GameBase& game) { return game.Gravels(); }
PlacedItemRegistry<LightFamily>& LightFamily::Registry(GameBase& game) { return game.Lights(); }
PlacedItemRegistry<ScatteredFamily>& ScatteredFamily::Registry(GameBase& game) { return game.Scattereds(); }

} // namespace kt7
