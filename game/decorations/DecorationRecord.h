/*
 * Holds what is needed to create a decoration again, and is used for saves as well as for new
 * decorations.
 */
#pragma once

#include "contracts/items/LockStates.h"
#include "core/identifiers/Identifier.h"
#include "game/items/ItemRecord.h"

namespace kt7 {

class Decoration;

struct DecorationCreationData : ItemCreationData<DecorationCreationData> {
    // Load ignores the version that it gets, so a new layout would also need a distinction there.
    static constexpr uint16_t LatestVersion = 1;
    static constexpr std::string_view RecordName = "decoration";

    Identifier Prototype;
    SharedBytes GfxData, GfxVariantData;
    float VirtualSizeBetween0And1 = 0;
    LockStates LockState = LockStateExtensions::Default;

    void Load(IPersistableLoadHelper& helper, uint16_t version);
    void Save(IPersistableSaveHelper& helper) const;

    // Compares each member, including ones added later.
    bool operator==(const DecorationCreationData&) const = default;
};

using DecorationPersisted = ItemPersisted<DecorationCreationData>;
using DecorationCreationParameters = ItemCreationParameters<Decoration, DecorationCreationData>;

} // namespace kt7
