#include "game/creatures/CreaturePrototypeHelper.h"

#include "game/creatures/Creatures.h"

namespace kt7 {

CreaturePrototypeHelper::Kinds
CreaturePrototypeHelper::GetMatchingPureCreaturePrototypes(GetCreaturePrototypeUseCases useCases) {
    using UseCases = GetCreaturePrototypeUseCases;
    if (!all_) {
        all_.emplace();
        for (IGfxPureCreaturePrototype* const gfx : fromGfx_())
            if (auto prototype = creatures_.GetTheOnePurePrototype(gfx->Identifier()))
                all_->push_back(std::move(prototype));
    }
    const auto known = selections_.find(useCases);
    if (known != selections_.end()) return known->second;

    Kinds selection;
    for (const auto& prototype : *all_)
        if (prototype->FulfillsUseCase(useCases)) selection.push_back(prototype);
    // The player discovers creatures while the game runs, so selections that depend on discoveries aren't kept.
    const bool canChange =
        useCases != UseCases::All && HasAny(useCases, UseCases::DiscoveryDiscovered | UseCases::DiscoveryNotDiscovered);
    if (!canChange) selections_.emplace(useCases, selection);
    return selection;
}

} // namespace kt7
