#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace platform {

// A WAV file as 16-bit stereo at 44,100 Hz. Throws for anything else.
std::vector<int16_t> DecodeWave(std::span<const uint8_t> file);
// One channel.
std::vector<uint8_t> EncodeWave(std::span<const int16_t> samples, int rate);

} // namespace platform
