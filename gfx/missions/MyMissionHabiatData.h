#pragma once

#include "contracts/pictures/IDynamicThumbnail.h"
#include "core/persistence/Bytes.h"
#include "engine/contract/tank/HabitatType.h"

#include <cstdint>
#include <set>
#include <span>
#include <string>

namespace kt7 {

// Where a habitat mission takes place, and what the player must find there. MyGfxRandomMissionManager saves it with the
// game. The mission's habitat also keeps an encoded copy, which its twin reads.
struct MyMissionHabiatData {
    static constexpr int MaxPersistDataLength = 800;
    static constexpr int GarbageItemCount = 20; // in each habitat; they are numbered from 0

    Shoalcore::HabitatType mainType = Shoalcore::HabitatType::Fresh_AmazonBasin;
    uint32_t missionId = 0; // how often the mission had been won when this place was chosen
    uint16_t version = 0;   // seed of the habitat's layout
    IDynamicThumbnailUIStates mapRotation = IDynamicThumbnailUIStates::Default;
    uint16_t itemCount = 1; // number of garbage items or creatures to find
    std::string creatureId; // the species to find; empty if it is garbage

    Bytes EncodeMissionHabitatData() const;
    // Returns the default values above if the data is damaged.
    static MyMissionHabiatData Decode(std::span<const uint8_t> data);

    // Chooses at random which garbage items are in the habitat: `itemCount` of them, or all if it is 0.
    std::set<int> DrawCleanItemIndices() const;

    friend bool operator==(const MyMissionHabiatData&, const MyMissionHabiatData&) = default;
};

} // namespace kt7
