/*
 * Restores decorations from a save and collects their records for the next one, carrying along
 * those that can't be created.
 */
#include "game/decorations/ListOfDecorations.h"

#include "game/containers/base/ContainerRecord.h"
#include "game/core/GameBase.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/Decorations.h"

namespace kt7 {

KT7_LIST_OF_ITEMS(, Decoration, ILogicDecoration)

ListOfDecorations::ListOfDecorations(Func<int> getMaxCapacity)
    : getMaxCapacity_(std::move(getMaxCapacity)), kept_(MaxDecorationsEverPersisted) {}
ListOfDecorations::~ListOfDecorations() = default;

// The function is asked at each call, so the capacity may change during a game.
int ListOfDecorations::MaxCapacity() const { return kept_.Within(getMaxCapacity_()); }

void ListOfDecorations::Restore(const std::vector<DecorationCreationData>& creationData, GameBase& game,
                                IGfxGameCreationUseCases useCase) {
    IListOfCallbacks<Decoration>* const owner = Owner();
    // Without callbacks, the owner isn't told of restored decorations as if they were newly added.
    // It is set again at the end.
    SetCallbacks(nullptr);
    kept_.Restore(creationData, "a decoration of the save", [&](const DecorationCreationData& data) {
        // Returning false leaves the record with kept_ instead of creating a decoration.
        if (!game.Decorations().GetTheOnePrototype(data.Prototype)->GfxOnlyUseIfReallyNeeded()) return false;
        Append(Decoration::CreateInternal(game, data, useCase));
        return true;
    });
    SetCallbacks(owner);
}

std::vector<DecorationCreationData> ListOfDecorations::GetCreationData() const {
    std::vector<DecorationCreationData> creationData;
    for (const auto& decoration : TheItems()) creationData.push_back(decoration->GetCreationData());
    // Without this, decorations of kinds that have no graphics would disappear at the next save.
    kept_.AppendTo(creationData);
    return creationData;
}

} // namespace kt7
