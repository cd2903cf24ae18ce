#pragma once

#include "engine/maths/MyRandom.h"

namespace QVPlantEditor {

// Creates the random generator of a plant, stem or leaf. MyRandom starts with similar numbers for neighbouring seeds,
// so the seed's bits are mixed and the first eight numbers skipped.
inline Shoalcore::MyRandom PlantRandom(int seed) {
    auto bits = static_cast<uint32_t>(seed);
    bits = (bits ^ bits >> 16) * 0x85EBCA6Bu;
    bits = (bits ^ bits >> 13) * 0xC2B2AE35u;
    Shoalcore::MyRandom random(static_cast<int32_t>(bits ^ bits >> 16));
    for (int i = 0; i < 8; ++i) random.NextUInt();
    return random;
}

} // namespace QVPlantEditor
