#pragma once

#include "platform/content/Record.h"
#include "platform/maths/Vector.h"

#include <string>
#include <vector>

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

struct DecoBaseData;
struct ScatteredData;

// A part of a group. Its size and position are scaled with the group.
struct DecoGroupData {
    std::string decoIdentifier; // a prototype's id
    int seed = 0;
    float size = 1; // cm
    platform::Vector3 position, eulerAngles;

    static void Describe(platform::Fields<DecoGroupData>& f);
};

// Several decorations that are placed as one.
struct DecoGroupDefinition : platform::Record {
    std::vector<DecoGroupData> parts;
    float size = 1; // the group's size for which the parts are given

    static void Describe(platform::Fields<DecoGroupDefinition>& f);
};

// Carpets on a part of a DecoAggregateDefinition.
struct DecoGroupScatteredData {
    std::vector<const ScatteredData*> scatteredData;
    float scatteredSize = 0.5f, scatteredDensity = 0.5f; // 0 to 1: from the least to the most that the kind allows
    float placementRadius = 0;                           // cm
    platform::Vector3 placementDirection;

    bool IsUsed() const { return !scatteredData.empty(); }
    static void Describe(platform::Fields<DecoGroupScatteredData>& f);
};

// A part of a DecoAggregateDefinition: which kinds it may be, and how it leans on the other parts.
struct DecoAggregatePart {
    std::vector<const DecoBaseData*> prototypes; // one of them is chosen
    float discardProbability = 0;
    bool doNotUseVariants = false;
    float size = 1;              // cm
    float penetrationAmount = 0; // how deep it sits in what it leans on
    float minAngle = 0, maxAngle = 360;
    platform::Vector3 placeDir, targetPoint;
    DecoGroupScatteredData scatteredData;

    static void Describe(platform::Fields<DecoAggregatePart>& f);
};

// A random heap of decorations that lean on each other. Nothing uses DecoAggregateDefinition so far.
struct DecoAggregateDefinition : platform::Record {
    std::vector<DecoAggregatePart> parts;
    float approxResultSize = 10; // cm

    static void Describe(platform::Fields<DecoAggregateDefinition>& f);
};

// Prototypes from which the automatic filling of a tank chooses.
struct DecoItemCollection : platform::Record {
    std::vector<const DecoBaseData*> prototypes;
    bool doNotUseVariants = false;

    static void Describe(platform::Fields<DecoItemCollection>& f);
};

} // namespace Shoalcore
