#include "game/placed/PlacedFamilies.h"

#include "contracts/gfx/IGfxGamePrototype.h"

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

} // namespace kt7
