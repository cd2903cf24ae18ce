#include "game/creatures/ListOfCreatures.h"

#include "game/containers/base/ContainerRecord.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreatureSurroundings.h"

namespace kt7 {

KT7_LIST_OF_ITEMS(, Creature, ILogicCreature)

ListOfCreatures::ListOfCreatures(Func<int> getMaxCapacity)
    : getMaxCapacity_(std::move(getMaxCapacity)), kept_(MaxCreaturesEverPersisted) {}
ListOfCreatures::~ListOfCreatures() = default;

int ListOfCreatures::MaxCapacity() const { return kept_.Within(getMaxCapacity_()); }

void ListOfCreatures::TimeProgressedGame(const ITimeProgressedGameInfo& info, ContainerBase* container) {
    const CreatureSurroundings surroundings = CreatureSurroundings::Of(container);
    Tell("time of a creature", [&](Creature& creature) { creature.TimeProgressed(info, surroundings); });
}

void ListOfCreatures::Restore(const std::vector<CreatureCreationData>& creationData, GameBase& game,
                              IGfxGameCreationUseCases useCase, bool keepUnknown) {
    IListOfCallbacks<Creature>* const owner = Owner();
    SetCallbacks(nullptr);
    kept_.Restore(creationData, "a creature of the save", [&](const CreatureCreationData& data) {
        auto creature = Creature::CreateInternal(game, data, useCase);
        if (creature) Append(creature);
        return creature != nullptr;
    });
    if (!keepUnknown) kept_.Clear();
    SetCallbacks(owner);
}

std::vector<CreatureCreationData> ListOfCreatures::GetCreationData() const {
    std::vector<CreatureCreationData> creationData;
    for (const auto& creature : TheItems()) creationData.push_back(creature->GetCreationData());
    kept_.AppendTo(creationData);
    return creationData;
}

Result<ListOfCreatures::SellAllResult> ListOfCreatures::CanSellAll(ISellableBaseIContext& context,
                                                                   PostalDeliveryStates postalDeliveryState) {
    return CanSellAllWhere(
        context, [=](Creature& creature) { return creature.PostalDeliveryState().Get() == postalDeliveryState; });
}
Result<ListOfCreatures::SellAllResult> ListOfCreatures::SellAll(ISellableBaseIContext& context,
                                                                PostalDeliveryStates postalDeliveryState) {
    return SellAllWhere(
        context, [=](Creature& creature) { return creature.PostalDeliveryState().Get() == postalDeliveryState; });
}

} // namespace kt7
