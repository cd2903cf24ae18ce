#pragma once

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"
#include "game/items/ItemRecord.h"

#include <memory>
#include <utility>
#include <vector>

// Containers are saved like items: creation data that say how they are written, with the records of their items inside.
namespace kt7 {

// Of writing and reading alike.
inline constexpr AllowedLength MaxContainersEverPersisted{1000}; // of each kind
inline constexpr AllowedLength MaxCreaturesEverPersisted{1000};
inline constexpr AllowedLength MaxDecorationsEverPersisted{100};
inline constexpr AllowedLength MaxPlacedItemsEverPersisted{1}; // backgrounds, gravel, lights, scattered items

template <class TItemData>
std::vector<TItemData> ReadItems(IPersistableLoadHelper& helper, AllowedLength allowedLength) {
    return TItemData::Unpersist(
        helper.ReadPersistablesOrThrow<ItemPersisted<TItemData>>(allowedLength, PersistenceSystems::LocalDisk));
}
template <class TItemData>
void WriteItems(IPersistableSaveHelper& helper, const std::vector<TItemData>& items, AllowedLength allowedLength) {
    helper.WritePersistablesOrThrow(TItemData::Persist(items), allowedLength, PersistenceSystems::LocalDisk);
}

// A twin's block that is too long is left out: it must not stop the save.
inline void WriteGfxData(IPersistableSaveHelper& helper, const SharedBytes& gfxData) {
    helper.WriteBytesOrThrow(ItemRecords::WithinLimit(gfxData, MaxGfxData, "container"), MaxGfxData);
}

// Builds containers of one kind from one set of data.
template <class TContainer, class TCreationData>
class ContainerCreationParameters {
public:
    explicit ContainerCreationParameters(TCreationData creationData) : CreationData(std::move(creationData)) {}

    TCreationData CreationData;

    // For no collection yet.
    std::shared_ptr<TContainer> Create(GameBase& game) const { return TContainer::CreateInternal(game, CreationData); }
};

} // namespace kt7
