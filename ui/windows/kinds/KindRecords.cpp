/*
 * Turns the kinds in a SelectCreatureKindWindow into a sorted list of choices, each with its
 * texts, picture and callbacks. The callbacks share ownership of the encapsulation they use, but
 * hold the UI context by reference, so that context must outlive the choices.
 */
#include "ui/windows/kinds/KindRecords.h"

#include "contracts/missions/CreatureMissionStates.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/missions/collection/CreatureMissions.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/encapsulations/missions/MissionEncapsulation.h"

#include <algorithm>
#include <utility>

namespace kt7 {

Choices SelectCreatureKindWindow::All(const IUIContext& ui) const {
    std::vector<std::shared_ptr<CreaturePrototypeEncapsulation>> facades;
    for (const auto& kind : Kinds)
        if (kind != Exclusion) facades.push_back(std::make_shared<CreaturePrototypeEncapsulation>(kind));
    // The pair compares the required level first and the rank just within a level: level 3 with
    // rank 9 comes before level 5 with rank 1. Full ties keep the order of Kinds.
    std::ranges::stable_sort(facades, {}, [](const auto& facade) { // what he can have now first, then by level
        return std::pair(facade->GameLevelRequired(), facade->DefaultSortingRank());
    });
    Choices choices{.Present = Initial.get()};
    // Without an OnSelect, choosing returns true, which closes the window. Level stays null unless
    // the kind is locked.
    for (const auto& facade : facades)
        choices.All.push_back(
            {.Thing = &facade->Kind(),
             .Name = facade->GetFixedName(ui),
             .Details = facade->GetMaxSize(ui),
             .Picture = facade->GetThumbnailInfo(ui),
             .OnChoose = Fn([facade, choose = OnSelect] { return !choose || choose(facade->Kind()); }),
             .Level = facade->IsLevelLocked() ? facade->GetGameLevelRequired(ui, false) : nullptr,
             .Info = std::make_shared<OperationWithMethodAndPermission<>>(
                 Fn([facade, &ui] { facade->OpenInfoUIPrototype(ui); }), Fn([] { return true; }))});
    return choices;
}

} // namespace kt7
