#pragma once

#include "contracts/water/EquipmentFilterLevels.h"
#include "contracts/water/WaterTypes.h"
#include "core/identifiers/Identifier.h"
#include "game/containers/base/ContainerRecord.h"
#include "game/creatures/CreatureRecord.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace kt7 {

// Contains no size, since that depends on the type of nursery.
struct NurseryCreationData : ItemCreationData<NurseryCreationData> {
    static constexpr uint16_t LatestVersion = 2;
    static constexpr std::string_view RecordName = "nursery";

    Identifier Prototype;
    SharedBytes GfxData;
    IndividualWaterTypes WaterType = IndividualWaterTypes::None;
    std::optional<std::string> GivenName; // none: the game chooses a name
    ILogicEquipmentFilterLevelLevels EquipmentFilterLevel = ILogicEquipmentFilterLevelLevels::None;
    std::vector<CreatureCreationData> Creatures;

    void Load(IPersistableLoadHelper& helper, uint16_t version);
    void Save(IPersistableSaveHelper& helper) const;

    bool operator==(const NurseryCreationData&) const = default;
};

} // namespace kt7
