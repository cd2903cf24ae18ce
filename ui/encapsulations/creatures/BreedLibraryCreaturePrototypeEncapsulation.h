#pragma once

#include "game/creatures/BreedLibrary.h"
#include "ui/encapsulations/creatures/CreaturePrototypeEncapsulations.h"

namespace kt7 {

enum class BuyResults : int32_t;
enum class RemoveResults : int32_t;

// Facade of a hybrid: an entry of the breed library, or a possible result of a cross in the lab.
class BreedLibraryCreaturePrototypeEncapsulation final : public CrossedCreaturePrototypeEncapsulation {
public:
    using CrossedCreaturePrototypeEncapsulation::CrossedCreaturePrototypeEncapsulation;
    ~BreedLibraryCreaturePrototypeEncapsulation() override;

    void OpenInfoUIPrototype(const IUIContext& ui) override;

    RemoveResults CanRemoveFrom(BreedLibrary& library) { return library.Items().CanRemove(SharedKind().get()); }
    void RemoveFromWithUIIntegration(BreedLibrary& library, const Action<>& onRemoved, const IUIContext& ui);

    // Buying a hybrid means crossing its parents for `price`.
    BuyResults CanBuyFor(BreedLibrary& library, const SimpleMonetaryValueStructBased& price,
                         BreedLibraryBuyUseCases useCase);
    void BuyForWithUIIntegration(BreedLibrary& library, const SimpleMonetaryValueStructBased& price,
                                 BreedLibraryBuyUseCases useCase, const IUIContext& ui);
};

} // namespace kt7
