#pragma once

#include "core/dates/DateTimeReplacement.h"
#include "core/identifiers/Identifier.h"
#include "core/money/SimpleMonetaryValueStructBased.h"

#include <cstdint>

// What the missions around one kind of creature begin with. Only the kind and the times are saved; the rest comes from
// the content each time. An unset time means not yet.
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
