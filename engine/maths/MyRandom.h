#pragma once

#include <cstdint>
#include <span>

#include "platform/maths/Vector.h"

namespace Shoalcore {

// The numbers behind everything generated that isn't a creature: plants, rocks, gravel, layouts. A stored seed gives
// the same content for ever, so no constant and no order of steps here may change.
class MyRandom {
public:
    MyRandom(); // seeded by the clock
    explicit MyRandom(int32_t seed) { Reinitialise(seed); }
    void Reinitialise(int32_t seed);

    int32_t seed() const { return seed_; }

    int32_t Next();                                       // below 2147483647
    int32_t Next(int32_t upperBound);                     // [0, upperBound); throws std::out_of_range when negative
    int32_t Next(int32_t lowerBound, int32_t upperBound); // [lower, upper); throws when they are exchanged
    // Nothing uses these two so far.
    double NextDouble(); // [0, 1)
    void NextBytes(std::span<uint8_t> buffer);

    uint32_t NextUInt() { return Draw(); }
    int32_t NextInt() { return static_cast<int32_t>(Draw() & 0x7FFFFFFF); }
    float NextFloat();                // [0, 1] in steps of 0.00001
    bool NextBool();                  // takes a draw for 32 answers
    platform::Vector3 OnUnitSphere(); // even over a cube's directions; hardly ever zero

private:
    uint32_t Draw() {
        const uint32_t t = x_ ^ (x_ << 11);
        x_ = y_, y_ = z_, z_ = w_;
        return w_ = w_ ^ (w_ >> 19) ^ t ^ (t >> 8);
    }

    uint32_t x_ = 0, y_ = 0, z_ = 0, w_ = 0;
    int32_t seed_ = 0;
    uint32_t bits_ = 0;
    uint32_t mask_ = 1; // of the bit given out last; 1: all are
};

} // namespace Shoalcore
