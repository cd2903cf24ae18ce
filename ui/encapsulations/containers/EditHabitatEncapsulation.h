/*
 * Declares the facade that windows use for a single habitat, from its name and creature counts to
 * its diamonds, purchase and sale. The static functions concern the player's habitats as a whole
 * and need no instance. Methods that deal with buying or selling take the Habitats collection as a
 * parameter, because the facade holds only the habitat itself.
 */
#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "ui/encapsulations/containers/EditContainerEncapsulation.h"
#include "ui/encapsulations/containers/HabitatPrototypeEncapsulation.h"

namespace kt7 {

// Only declared here, so code that calls GetCreationParameters has to include the definition
// itself.
class HabitatCreationParameters;
class Habitats;

class EditHabitatEncapsulation final : public EditContainerEncapsulation {
public:
    using Callback = Action<std::shared_ptr<EditHabitatEncapsulation>>;

    explicit EditHabitatEncapsulation(std::shared_ptr<Habitat> habitat);
    ~EditHabitatEncapsulation() override;

    static void AddNewHabitatWithUIIntegration(const IUIContext& ui, const Callback& onAdded);
    static bool CanIncreaseCount(Habitats& habitats);
    static void IncreaseCountWithUIIntegration(const IUIContext& ui, Habitats& habitats, const Action<>& onIncreased);

    HabitatPrototypeEncapsulation Kind() const;
    ILogicHabitatPrototypeHabitatTypes HabitatType() const { return Kind().HabitatType(); }

    Habitat* ToHabitat() const override { return habitat_.get(); }
    Text GetNameToBeShown(const IUIContext& ui); // the given name of deep habitats, else that of the kind
    ILogicCreaturePrototypeSizeClassesAmounts CurrentCreatures();
    ILogicCreaturePrototypeSizeClassesAmounts
    GetMaxCreatures(IContainerWithCreaturesCreatureAmountsFilterOptions filterOption, bool includeSkills);
    Text GetMaxCreatures(const IUIContext& ui, IContainerWithCreaturesCreatureAmountsFilterOptions filterOption,
                         bool includeSkills);
    void ShowCreaturesUI(const IUIContext& ui);
    // Nothing calls the next two so far.
    const ExtendedList<std::shared_ptr<Creature>>& Creatures();
    HabitatCreationParameters GetCreationParameters();

    int GetCurrentDiamonds();
    int GetMaxDiamonds();
    int GetDiamondsPerDay();
    // Returns a reference to a member, so a caller that needs the operation for longer than the
    // facade must copy the pointer.
    const OperationWithMethodAndPermission<>::Pointer& PayoutDiamondsOperation();

    Price GetCurrentPrice(Habitats& habitats);
    void AddToWithUIIntegration(Habitats& habitats, const IUIContext& ui, const Callback& onSuccess);
    bool CanRemoveFrom(Habitats& habitats);
    void RemoveFromWithUIIntegration(Habitats& habitats, const IUIContext& ui, const Callback& onSuccess);

private:
    // The same object as container_ in the base, kept with its concrete type so that no cast is
    // needed.
    std::shared_ptr<Habitat> habitat_;
    // Empty until PayoutDiamondsOperation is called for the first time.
    OperationWithMethodAndPermission<>::Pointer payoutDiamonds_;
};

} // namespace kt7
