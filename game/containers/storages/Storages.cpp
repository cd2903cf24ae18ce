#include "game/containers/storages/Storages.h"

#include "contracts/gfx/IGfxContainers.h"
#include "contracts/gfx/IGfxGame.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"

#include <algorithm>
#include <array>

namespace kt7 {

template class ContainerCollection<StorageFamily>;

namespace {

const BuyTerms<Storages, StoragePrototype> StorageTerms{
    .ItemId = [](const StoragePrototype& prototype) { return "storage_" + prototype.Id().Id(); },
    .Check = &CheckLevelAndRoom};

} // namespace

static std::array<StoragePrototype*, 1> KindsOf(Storage& storage) { return {storage.StoragePrototype()}; }

IListOfLogicStoragesCallbacks* StorageFamily::SinkOf(GameBase& game) {
    IGfxGame* const gfx = game.GfxIfExists();
    return gfx ? gfx->ListOfStoragesCallbacks() : nullptr;
}

Storages::Storages(GameBase& game)
    : TradingContainerCollection(game), buyStorageContext_(*this, StorageTerms), sellStorageContext_(*this) {}
Storages::~Storages() = default;

void Storages::EnsureAutomaticallyAdded() {
    constexpr auto Default = ILogicStoragePrototypeStorageTypes::Default;
    const bool hasOne = std::ranges::any_of(
        TheItems(), [](const auto& storage) { return storage->StoragePrototype()->StorageType() == Default; });
    if (!hasOne) Items().Add(Create(GetTheOnePrototype(Default)->GetDefaultCreationParameters()));
}

Result<BuyResults> Storages::CanBuyPrototype(ILogicStoragePrototypeStorageTypes type) {
    if (!MayAdd()) return NotBuyable();
    return GetTheOnePrototype(type)->CanBuy(buyStorageContext_);
}
SimpleMonetaryValueStructBased Storages::GetPriceBuy(Storage& storage) {
    return storage.GetPriceBuy(buyStorageContext_);
}
SimpleMonetaryValueStructBased Storages::GetPriceSell(bool considerSkills, Storage& storage) {
    return storage.GetPriceSell(considerSkills, sellStorageContext_);
}

Creature* Storages::GetMate(Creature& creature, Storage* storageToConsiderOrNull) {
    const auto find = [&](Storage& storage) -> Creature* {
        for (const auto& mate : storage.Creatures().TheItems())
            if (mate.get() != &creature && BreedStateExtensions::CanBreedNow(mate->BreedState().Get()) &&
                MaturityStateExtensions::CanBreed(mate->MaturityState().Get()) &&
                mate->CreaturePrototype() == creature.CreaturePrototype())
                return mate.get();
        return nullptr;
    };
    if (storageToConsiderOrNull) return find(*storageToConsiderOrNull);
    for (const auto& storage : TheItems())
        if (Creature* const mate = find(*storage)) return mate;
    return nullptr;
}
bool Storages::HasMate(Creature& creature, Storage* storageToConsiderOrNull) {
    return GetMate(creature, storageToConsiderOrNull) != nullptr;
}

void Storages::CollectNotifications(Notifications& notifications) {
    for (const auto& storage : TheItems()) storage->CollectNotifications(notifications);
}

std::unique_ptr<IGfxStorage> Storages::CreateGfxStorage(ILogicStorage& storage, std::span<const uint8_t> gfxData) {
    return Game().Gfx().CreateNewStorage(storage, gfxData);
}
IGfxStoragePrototype* Storages::GetGfxStoragePrototype(ILogicStoragePrototype& prototype) {
    return Game().GfxPrototype().GetStoragePrototype(prototype.StorageType());
}

StoragesReal::StoragesReal(GameReal& game) : Storages(game) {}
StoragesSandbox::StoragesSandbox(GameSandbox& game) : Storages(game) {}

} // namespace kt7
