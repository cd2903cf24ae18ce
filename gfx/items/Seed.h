#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "core/persistence/Bytes.h"

namespace kt7 {

// The saved variant of a decoration or rock wall: its seed.
Bytes WriteSeed(int32_t seed);
std::optional<int32_t> ReadSeed(std::span<const uint8_t> data); // none if the data is empty or damaged

int32_t DrawUnlimitedSeed();
// Returns seed + step. Beyond the largest number it goes on with the smallest, and the other way round.
int32_t NextSeed(int32_t seed, int step);

} // namespace kt7
