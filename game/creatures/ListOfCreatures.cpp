#include "game/creatures/ListOfCreatures.h"

#include "game/creatures/Creature.h"
#include "game/creatures/CreatureSurroundings.h"

#include <algorithm>

namespace kt7 {

KT7_LIST_OF_ITEMS(, Creature, ILogicCreature)

ListOfCreatures::ListOfCreatures(Func<int> getMaxCapacity) : getMaxCapacity_(std::move(getMaxCapacity)) {}
ListOfCreatures::~ListOfCreatures() = default;

// What waits for its kind takes room in the save.
int ListOfCreatures::MaxCapacity() const {
    return std::min(getMaxCapacity_(), MaxCapacityEver - static_cast<int>(unknown_.size()));
}

void ListOfCreatures::TimeProgressedGame(const ITimeProgressedGameInfo& info, ContainerBase* container) {
    const CreatureSurroundings surroundings = CreatureSurroundings::Of(container);
    Tell("time of a creature", [&](Creature& creature) { creature.TimeProgressed(info, surroundings); });
}

void ListOfCreatures::Restore(const std::vector<CreatureCreationData>& creationData, GameBase& game,
                              IGfxGameCreationUseCases useCase, bool keepUnknown) {
    IListOfCallbacks<Creature>* const owner = Owner();
    SetCallbacks(nullptr);
    for (const CreatureCreationData& data : creationData) {
        if (auto creature = Creature::CreateInternal(game, data, useCase))
            Append(std::move(creature));
        else if (keepUnknown)
            unknown_.push_back(data);
    }
    SetCallbacks(owner);
}

std::vector<CreatureCreationData> ListOfCreatures::GetCreationData() const {
    std::vector<CreatureCreationData> creationData;
    for (const auto& creature : TheItems()) creationData.push_back(creature->GetCreationData());
    creationData.insert(creationData.end(), unknown_.begin(), unknown_.end());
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
