#pragma once

#include "game/items/ItemRecord.h"

#include <vector>

namespace kt7 {

// Which hint each window shows next.
struct HintsCreationData {
    static constexpr uint16_t LatestVersion = 1;
    static constexpr std::string_view RecordName = "hints";
    static constexpr AllowedLength MaxLocalWindowTypesEverPersisted{1000};

    int32_t NextCommonHintIndexToShow = 0; // kept for older saves; nothing reads it
    std::vector<int32_t> NextHintIndexesToShow;
    std::vector<int32_t> NextHintIndexesToShowModalWindowTypes; // of the same positions

    void Load(IPersistableLoadHelper& helper, uint16_t version);
    void Save(IPersistableSaveHelper& helper) const;
    bool operator==(const HintsCreationData&) const = default;
};
using HintsPersisted = ItemPersisted<HintsCreationData>;

} // namespace kt7
