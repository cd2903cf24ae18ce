#pragma once

#include "game/creatures/BreedLibrary.h"
#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"

namespace kt7 {

enum class BuyResults : int32_t;
enum class RemoveResults : int32_t;

// A crossed kind: an entry of the breed library, or what a cross in the lab may bring.
class BreedLibraryCreaturePrototypeEncapsulation final : public CrossedCreaturePrototypeEncapsulation {
public:
    using CrossedCreaturePrototypeEncapsulation::CrossedCreaturePrototypeEncapsulation;
    ~BreedLibraryCreaturePrototypeEncapsulation() override;

    void OpenInfoUIPrototype(const IUIContext& ui) override;

    RemoveResults CanRemoveFrom(BreedLibrary& library) { return library.Items().CanRemove(SharedKind().get()); }
    void RemoveFromWithUIIntegration(BreedLibrary& library, const Action<>& onRemoved, const IUIContext& ui);

    // Into the library, at the price of the cross.
    BuyResults CanBuyFor(BreedLibrary& library, const SimpleMonetaryValueStructBased& price,
                         BreedLibraryBuyUseCases useCase);
    void BuyForWithUIIntegration(BreedLibrary& library, const SimpleMonetaryValueStructBased& price,
                                 BreedLibraryBuyUseCases useCase, const IUIContext& ui);
};

} // namespace kt7
