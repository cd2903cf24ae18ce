#pragma once

#include "engine/contract/items/ScatteredSphere.h"

namespace Shoalcore {
class IScatteredHost;
}

namespace kt7 {

class ValueReader;
class ValueWriter;

// The carpets on decorations, gravel and rock walls, as their twins keep them in the save.

void WriteScattered(ValueWriter& writer, const Shoalcore::ScatteredPersistData& spheres);
// The first fault ends the reading; what came before counts.
Shoalcore::ScatteredPersistData ReadScattered(ValueReader& reader);

// What grows on the host now, and from the last save what is of no known kind.
Shoalcore::ScatteredPersistData CollectScattered(const Shoalcore::IScatteredHost& host,
                                                 const Shoalcore::ScatteredPersistData& saved);

} // namespace kt7
