#pragma once

#include "core/dates/DateTimeReplacement.h"
#include "core/identifiers/Identifier.h"
#include "core/money/SimpleMonetaryValueStructBased.h"

#include <cstdint>

// The data of missions to breed or to discover a kind of creature. Only `Target` and the times are saved.
namespace kt7 {

class ValueReader;
class ValueWriter;

struct CreatureCollectionMissionCreationData {
    Identifier Target;
    DateTimeReplacement DateTimeFirstBredUTC;
    DateTimeReplacement DateTimeRewardedUTC;
    SimpleMonetaryValueStructBased Reward;

    void Save(ValueWriter& writer) const;
    static CreatureCollectionMissionCreationData Load(ValueReader& reader, uint16_t missionsVersion);
    bool operator==(const CreatureCollectionMissionCreationData&) const = default;
};

struct CreatureDiscoveryMissionCreationData {
    Identifier Target;
    DateTimeReplacement DateTimeFirstDiscoveredUTC;
    DateTimeReplacement DateTimeRewardedUTC;
    SimpleMonetaryValueStructBased Reward;
    Identifier HabitatPrototype;

    void Save(ValueWriter& writer) const;
    static CreatureDiscoveryMissionCreationData Load(ValueReader& reader, uint16_t missionsVersion);
    bool operator==(const CreatureDiscoveryMissionCreationData&) const = default;
};

} // namespace kt7
