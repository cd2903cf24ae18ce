#include "core/identifiers/SavedCounters.h"

#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace kt7 {

uint64_t SavedCounters::Next(int32_t type) {
    const uint64_t number = counters_.GetOr(type, 1);
    counters_.Set(type, number + 1);
    return number;
}

void SavedCounters::RaiseAbove(int32_t type, uint64_t used) {
    if (used >= counters_.GetOr(type, 1) && used < std::numeric_limits<uint64_t>::max()) counters_.Set(type, used + 1);
}

Bytes SavedCounters::Persist() const {
    const auto [types, numbers] = counters_.AsArrays();
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteByteOrThrow(latestVersion);
    writer.WriteIntsOrThrow(types, maxLengthPersistedDictionary);
    writer.WriteULongsOrThrow(numbers, maxLengthPersistedDictionary);
    return writer.GetBytesAndCleanup().Value();
}

Result<> SavedCounters::Unpersist(const Bytes& persisted) {
    if (persisted.empty() || persisted[0] != latestVersion) {
        counters_.Clear();
        return Result<>::SUCCESS;
    }
    return NoThrow(ErrorUseCases::IO, [&] {
        ConverterFromBytesBasedOnBinaryWriter reader(persisted);
        reader.ReadByteOrThrow();
        const std::vector<int32_t> types = reader.ReadIntsOrThrow(maxLengthPersistedDictionary);
        const std::vector<uint64_t> numbers = reader.ReadULongsOrThrow(maxLengthPersistedDictionary);
        counters_.Clear();
        for (size_t i = 0; i < std::min(types.size(), numbers.size()); ++i) counters_.Set(types[i], numbers[i]);
    });
}

} // namespace kt7
