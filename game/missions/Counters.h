#pragma once

#include <cstdint>

namespace kt7 {

class ValueReader;
class ValueWriter;

// The saved counters of achievements and daily missions.
void SaveCounter(ValueWriter& writer, int32_t number);
void SaveCounter(ValueWriter& writer, float number);
// Damaged ones are mended: what isn't a number or lies below zero would hardly reach its target, what is at the limit
// would overflow.
void LoadCounter(ValueReader& reader, int32_t& number);
void LoadCounter(ValueReader& reader, float& number);

} // namespace kt7
