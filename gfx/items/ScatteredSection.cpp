/*
 * Writes, reads and gathers the carpets of a host. The format is a count of kinds, then for each
 * kind its name, a count and that many spheres. When saving, CollectScattered joins what grows now
 * with the saved carpets of unknown kinds, and WriteScattered stores the result; ReadScattered
 * turns it back into the same structure.
 */
#include "gfx/items/ScatteredSection.h"

#include "core/persistence/ValueReader.h"
#include "core/persistence/ValueWriter.h"
#include "engine/contract/items/IScatteredHost.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "platform/base/Log.h"

#include <cmath>
#include <exception>
#include <string>

namespace kt7 {

using Shoalcore::ScatteredPersistData;
using Shoalcore::ScatteredSpherePersistData;

namespace {

// The order of the fields is the file format and must match WriteScattered; a change on one side
// only would shift all values that follow.
ScatteredSpherePersistData ReadSphere(ValueReader& reader) {
    ScatteredSpherePersistData sphere;
    sphere.localPosition = reader.ReadVector3OrThrow();
    sphere.radius = reader.ReadFloatOrThrow();
    sphere.density = reader.ReadFloatOrThrow();
    sphere.seed = reader.ReadIntOrThrow();
    sphere.algaeSize = reader.ReadFloatOrThrow();
    sphere.localNormal = reader.ReadVector3OrThrow();
    const platform::Vector3 &at = sphere.localPosition, &way = sphere.localNormal;
    // Damaged bytes can still form a float that is NaN or infinite, which reading alone doesn't
    // notice. The seed is an integer and needs no such check.
    for (const float number : {at.x, at.y, at.z, way.x, way.y, way.z, sphere.radius, sphere.density, sphere.algaeSize})
        if (!std::isfinite(number)) throw std::runtime_error("a sphere without place or size");
    return sphere;
}

} // namespace

void WriteScattered(ValueWriter& writer, const ScatteredPersistData& spheres) {
    // One kind with two spheres is written as 1, the name, 2 and the two spheres.
    writer.WriteIntOrThrow(static_cast<int32_t>(spheres.size()));
    for (const auto& [kind, list] : spheres) {
        writer.WriteStringOrThrow(kind);
        writer.WriteIntOrThrow(static_cast<int32_t>(list.size()));
        for (const ScatteredSpherePersistData& sphere : list) {
            writer.WriteVector3OrThrow(sphere.localPosition);
            writer.WriteFloatOrThrow(sphere.radius);
            writer.WriteFloatOrThrow(sphere.density);
            writer.WriteIntOrThrow(sphere.seed);
            writer.WriteFloatOrThrow(sphere.algaeSize);
            writer.WriteVector3OrThrow(sphere.localNormal);
        }
    }
}

// Reserves no memory in advance, as the counts in the data may be wrong.
ScatteredPersistData ReadScattered(ValueReader& reader) {
    ScatteredPersistData spheres;
    try {
        for (int32_t kinds = reader.ReadIntOrThrow(); kinds > 0; --kinds) {
            const std::string kind = reader.ReadStringOrThrow();
            // A count of zero or less reads no sphere and adds no entry for the kind.
            for (int32_t count = reader.ReadIntOrThrow(); count > 0; --count)
                spheres[kind].push_back(ReadSphere(reader));
        }
    } catch (const std::exception& damage) {
        // The exception ends here, so the rest of the save can still load. If the second of three
        // spheres is damaged, the first is kept, and the third and the kinds after it are dropped.
        platform::Log(platform::LogLevel::Warning, std::string("carpets in the save: ") + damage.what());
    }
    return spheres;
}

ScatteredPersistData CollectScattered(const Shoalcore::IScatteredHost& host, const ScatteredPersistData& saved) {
    // Works on a copy, so removing entries below doesn't change the host.
    ScatteredPersistData spheres = host.scatteredSpheres();
    std::erase_if(spheres, [](const auto& kind) { return kind.second.empty(); });
    // Saved carpets of known kinds are left out, as the host has their current state: moss that
    // was removed since loading would otherwise return. The host can't show unknown kinds, so they
    // are carried over and survive the next save. emplace doesn't replace an entry that the host
    // already has.
    for (const auto& [kind, list] : saved)
        if (!Shoalcore::GetScatteredData(kind)) spheres.emplace(kind, list);
    return spheres;
}

} // namespace kt7
