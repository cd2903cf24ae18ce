#pragma once

#include "contracts/pictures/IDynamicThumbnail.h"
#include "core/persistence/Bytes.h"
#include "engine/contract/tank/HabitatType.h"

#include <cstdint>
#include <set>
#include <span>
#include <string>

namespace kt7 {

// Where a run of a mission is played: a copy of one of the real habitats, and what is looked for there. Saved with the
// game, and with the run's habitat as the bytes of its twin.
struct MyMissionHabiatData {
    static constexpr int MaxPersistDataLength = 800;
    static constexpr int GarbageItemCount = 20; // in every habitat, numbered from 0

    Shoalcore::HabitatType mainType = Shoalcore::HabitatType::Fresh_AmazonBasin;
    uint32_t missionId = 0; // how often the mission had been won
    uint16_t version = 0;   // of the layout
    IDynamicThumbnailUIStates mapRotation = IDynamicThumbnailUIStates::Default;
    uint16_t itemCount = 1; // garbage or creatures to find
    std::string creatureId; // the species; empty for garbage

    Bytes EncodeMissionHabitatData() const;
    // Damaged bytes give the values above.
    static MyMissionHabiatData Decode(std::span<const uint8_t> data);

    // As many of the garbage items as are looked for, by chance; all for 0.
    std::set<int> DrawCleanItemIndices() const;

    friend bool operator==(const MyMissionHabiatData&, const MyMissionHabiatData&) = default;
};

} // namespace kt7
