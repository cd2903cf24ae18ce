#pragma once

#include "game/items/ItemRecord.h"

#include <vector>

namespace kt7 {

// Which hint each window shows next.
struct HintsCreationData {
    static constexpr uint16_t LatestVersion = 1;
    static constexpr std::string_view RecordName = "hints";
    static constexpr AllowedLength MaxLocalWindowTypesEverPersisted{1000};

    int32_t NextCommonHintIndexToShow = 0; // unused, but part of the saved data
    std::vector<int32_t> NextHintIndexesToShow;
    std::vector<int32_t> NextHintIndexesToShowModalWindowTypes; // the window of each index above

    void Load(IPersistableLoadHelper& helper, uint16_t version);
    void Save(IPersistableSaveHelper& helper) const;
    bool operator==(const HintsCreationData&) const = default;
};
using HintsPersisted = ItemPersisted<HintsCreationData>;

} // namespace kt7
