// Converts the layout of a tank (RectAquariumComparatorData) to bytes and back: first the sizes and the numbers of
// cells, then the cells.
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "platform/base/Log.h"

#include <limits>
#include <utility>

namespace Shoalcore {

using platform::Vector3;

// Writes sampleSize, the centre, the full size, the counts and last the cells.
// DeserializeRectAquariumComparatorData reads in the same order, and nothing in the bytes names a
// field, so both methods must change together.
std::vector<uint8_t>
ConnectorManagerKT7::SerializeRectAquariumComparatorData(const RectAquariumComparatorData& data) const {
    kt7::ConverterToBytesBasedOnBinaryWriter to;
    for (const Vector3 v : {data.sampleSize, data.aquariumBounds.Center, data.aquariumBounds.Size()})
        to.WriteVector3OrThrow(v);
    for (const int count : data.counts) to.WriteIntOrThrow(count);
    std::vector<uint8_t> cells;
    // One byte per cell: a sample value above 255 would lose its upper bits here.
    for (const AquariumComparatorDataSampleType sample : data.samples) cells.push_back(static_cast<uint8_t>(sample));
    to.WriteBytesOrThrow(cells, kt7::AllowedLength::Any);
    return to.GetBytesAndCleanup().Value();
}

std::optional<RectAquariumComparatorData>
ConnectorManagerKT7::DeserializeRectAquariumComparatorData(std::span<const uint8_t> bytes) const {
    // The OrThrow readers report short input by throwing; the catch below turns that into the same
    // log entry and empty result as counts that don't fit.
    try {
        kt7::ConverterFromBytesBasedOnBinaryWriter from(bytes);
        RectAquariumComparatorData data;
        data.sampleSize = from.ReadVector3OrThrow();
        data.aquariumBounds.Center = from.ReadVector3OrThrow();
        // The bytes hold the full size, a Box holds half of it: a stored width of 8 becomes an
        // extent of 4.
        data.aquariumBounds.Extents = from.ReadVector3OrThrow() * 0.5f;

        int64_t product = 1;
        bool sound = true;
        for (int& count : data.counts) {
            count = from.ReadIntOrThrow();
            // Dividing first keeps the product within 32 bits. Counts of 2000, 2000 and 2000 reach
            // 4000000, which exceeds 2147483647 / 2000 = 1073741, so the third is refused. A count
            // of 0 skips the division and makes the product 0, which then demands an empty cell
            // list.
            sound = sound && count >= 0 && (count == 0 || product <= std::numeric_limits<int32_t>::max() / count);
            if (sound) product *= count;
        }
        const std::vector<uint8_t> cells = from.ReadBytesOrThrow(kt7::AllowedLength::Any);
        if (sound && std::cmp_equal(cells.size(), product)) {
            for (const uint8_t cell : cells)
                data.samples.push_back(static_cast<AquariumComparatorDataSampleType>(cell));
            return data;
        }
    } catch (const std::exception&) { // too few bytes
    }
    platform::Log(platform::LogLevel::Error, "Invalid peristed data?");
    return std::nullopt;
}

} // namespace Shoalcore
