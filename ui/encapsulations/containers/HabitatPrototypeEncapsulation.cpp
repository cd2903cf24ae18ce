/*
 * Answers whether a kind of habitat can be used or bought, and buys it for the player. The
 * habitats of the game are passed to each call rather than stored, so the facade holds nothing but
 * the kind.
 */
#include "ui/encapsulations/containers/HabitatPrototypeEncapsulation.h"

#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameBase.h"
#include "ui/encapsulations/containers/ContainerTrade.h"

namespace kt7 {

ILogicHabitatPrototypeHabitatTypes HabitatPrototypeEncapsulation::HabitatType() const { return kind_.HabitatType(); }

// Adds the sizes of two separate lists, discoveries and non-discoveries: 3 of the former and 2 of
// the latter give 5.
int HabitatPrototypeEncapsulation::GetKindCount() const {
    return static_cast<int>(kind_.GetAvailableCreaturePrototypesAutomaticallyAddedDiscoveriesOnly().size() +
                            kind_.GetAvailableCreaturePrototypesAutomaticallyAddedNonDiscoveriesOnly().size());
}

bool HabitatPrototypeEncapsulation::CanUse(Habitats& habitats) const { return habitats.CanUse(kind_); }
BuyResults HabitatPrototypeEncapsulation::CanBuy(Habitats& habitats) const { return CodeOf(habitats.CanBuy(kind_)); }

void HabitatPrototypeEncapsulation::BuyWithUIIntegration(Habitats& habitats, const IUIContext& ui,
                                                         const Action<>& onSuccess) const {
    // Read before the purchase, so that the price reported to Finish is the one the player was
    // shown.
    const SimpleMonetaryValueStructBased price = habitats.GetPriceBuy(kind_);
    // The purchase is in a callback, so KeepMoneyForATank decides whether it goes ahead. The
    // callback refers to the kind itself and not to this facade, which may be gone by then;
    // `habitats` and `ui` are captured by reference and must still exist.
    KeepMoneyForATank(
        ui, habitats.Game(), price, Fn(&habitats.Game(), [&habitats, &kind = kind_, &ui, price, onSuccess] {
            Finish(ui, habitats.Buy(kind),
                   {.Toast = ui.LidManager()->GetHabitatAddedMessage(), .Then = onSuccess, .Price = price});
        }));
}

} // namespace kt7
