#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "core/persistence/Bytes.h"

namespace kt7 {

// The block in which decorations and rock walls keep the seed of their variant.
Bytes WriteSeed(int32_t seed);
std::optional<int32_t> ReadSeed(std::span<const uint8_t> data); // none when it is missing or damaged
int32_t DrawUnlimitedSeed();
// One step along all seeds, around at the ends.
int32_t NextSeed(int32_t seed, int step);

} // namespace kt7
