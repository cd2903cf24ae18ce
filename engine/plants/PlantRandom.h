#pragma once

#include "engine/maths/MyRandom.h"

namespace QVPlantEditor {

// The generator of a plant, stem or leaf. Near seeds begin almost alike there, and the first draws follow from each
// other: the seed's bits are mixed, and these draws left out.
inline Shoalcore::MyRandom PlantRandom(int seed) {
    auto bits = static_cast<uint32_t>(seed);
    bits = (bits ^ bits >> 16) * 0x85EBCA6Bu;
    bits = (bits ^ bits >> 13) * 0xC2B2AE35u;
    Shoalcore::MyRandom random(static_cast<int32_t>(bits ^ bits >> 16));
    for (int i = 0; i < 8; ++i) random.NextUInt();
    return random;
}

} // namespace QVPlantEditor
