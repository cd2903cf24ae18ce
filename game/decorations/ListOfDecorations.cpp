#include "game/decorations/ListOfDecorations.h"

#include "game/core/GameBase.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"

#include <algorithm>

namespace kt7 {

KT7_LIST_OF_ITEMS(, Decoration, ILogicDecoration)

ListOfDecorations::ListOfDecorations(Func<int> getMaxCapacity) : getMaxCapacity_(std::move(getMaxCapacity)) {}
ListOfDecorations::~ListOfDecorations() = default;

// What waits for its kind takes room in the save.
int ListOfDecorations::MaxCapacity() const {
    return std::min(getMaxCapacity_(), MaxCapacityEver - static_cast<int>(unknown_.size()));
}

void ListOfDecorations::Restore(const std::vector<DecorationCreationData>& creationData, GameBase& game,
                                IGfxGameCreationUseCases useCase) {
    IListOfCallbacks<Decoration>* const owner = Owner();
    SetCallbacks(nullptr);
    for (const DecorationCreationData& data : creationData)
        if (game.Decorations().GetTheOnePrototype(data.Prototype)->GfxOnlyUseIfReallyNeeded())
            Append(Decoration::CreateInternal(game, data, useCase));
        else
            unknown_.push_back(data);
    SetCallbacks(owner);
}

std::vector<DecorationCreationData> ListOfDecorations::GetCreationData() const {
    std::vector<DecorationCreationData> creationData;
    for (const auto& decoration : TheItems()) creationData.push_back(decoration->GetCreationData());
    creationData.insert(creationData.end(), unknown_.begin(), unknown_.end());
    return creationData;
}

} // namespace kt7
