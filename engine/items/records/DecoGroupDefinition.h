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

// A part of a group, as it stands at the group's authored size.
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
    float size = 1; // that the parts are given for

    static void Describe(platform::Fields<DecoGroupDefinition>& f);
};

// Prototypes that a filling draws from.
struct DecoItemCollection : platform::Record {
    std::vector<const DecoBaseData*> prototypes;
    bool doNotUseVariants = false;

    static void Describe(platform::Fields<DecoItemCollection>& f);
};

} // namespace Shoalcore
