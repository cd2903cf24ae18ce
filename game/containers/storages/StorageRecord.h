#pragma once

#include "contracts/containers/StorageTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/identifiers/Identifier.h"
#include "game/containers/base/ContainerRecord.h"
#include "game/creatures/CreatureRecord.h"
#include "game/decorations/DecorationRecord.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace kt7 {

class Storage;

struct StorageCreationData : ItemCreationData<StorageCreationData> {
    static constexpr uint16_t LatestVersion = 2;
    static constexpr std::string_view RecordName = "storage";

    Identifier Prototype;
    SharedBytes GfxData;
    IndividualWaterTypes WaterType = IndividualWaterTypes::None;
    std::optional<std::string> GivenName; // none: the game chooses a name
    ILogicStorageLevelLevels Level = ILogicStorageLevelLevels::One;
    std::vector<CreatureCreationData> Creatures;
    std::vector<DecorationCreationData> Decorations;

    void Load(IPersistableLoadHelper& helper, uint16_t version);
    void Save(IPersistableSaveHelper& helper) const;

    bool operator==(const StorageCreationData&) const = default;
};

using StorageCreationParameters = ContainerCreationParameters<Storage, StorageCreationData>;

} // namespace kt7
