#pragma once

#include "engine/contract/items/ScatteredSphere.h"

namespace Shoalcore {
class IScatteredHost;
}

namespace kt7 {

class ValueReader;
class ValueWriter;

// Saves the carpets (moss, plants and shells) that grow on decorations, ground and rock walls.

void WriteScattered(ValueWriter& writer, const Shoalcore::ScatteredPersistData& spheres);
// Reads the carpets from a save. If the data is damaged, returns those before the damage.
Shoalcore::ScatteredPersistData ReadScattered(ValueReader& reader);

// Returns the carpets that grow on `host` (a decoration, ground or rock wall) now, and those in `saved` whose kind is
// unknown to this version.
Shoalcore::ScatteredPersistData CollectScattered(const Shoalcore::IScatteredHost& host,
                                                 const Shoalcore::ScatteredPersistData& saved);

} // namespace kt7
