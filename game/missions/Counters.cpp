#include "game/missions/Counters.h"

#include "core/persistence/ValueReader.h"
#include "core/persistence/ValueWriter.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace kt7 {

void SaveCounter(ValueWriter& writer, int32_t number) { writer.WriteIntOrThrow(number); }
void SaveCounter(ValueWriter& writer, float number) { writer.WriteFloatOrThrow(number); }

void LoadCounter(ValueReader& reader, int32_t& number) {
    number = std::clamp(reader.ReadIntOrThrow(), 0, std::numeric_limits<int32_t>::max() / 2);
}
void LoadCounter(ValueReader& reader, float& number) {
    number = reader.ReadFloatOrThrow();
    if (!std::isfinite(number) || number < 0) number = 0;
}

} // namespace kt7
