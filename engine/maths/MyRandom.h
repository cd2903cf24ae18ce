#pragma once

#include <cstdint>
#include <span>

#include "platform/maths/Vector.h"

namespace Shoalcore {

// A random generator for things that are generated from a seed, such as plants, rock walls and the layout of a tank.
// Seeds are saved and must always give the same results, so never change a constant or the order of the steps here.
class MyRandom {
public:
    MyRandom(); // seeded by the clock
    explicit MyRandom(int32_t seed) { Reinitialise(seed); }
    void Reinitialise(int32_t seed);

    int32_t seed() const { return seed_; }

    int32_t Next();                   // 0 to 2147483646
    int32_t Next(int32_t upperBound); // 0 to upperBound - 1; throws std::out_of_range if it is negative
    int32_t Next(int32_t lowerBound, int32_t upperBound); // below upperBound; throws if upperBound < lowerBound
    // Nothing calls NextDouble so far, and only a test calls NextBytes.
    double NextDouble(); // 0 to 1, without 1
    void NextBytes(std::span<uint8_t> buffer);

    uint32_t NextUInt() { return Draw(); }
    int32_t NextInt() { return static_cast<int32_t>(Draw() & 0x7FFFFFFF); }
    float NextFloat();                // 0 to 1, both included, in steps of 0.00001
    bool NextBool();                  // only every 32nd call draws a new number
    platform::Vector3 OnUnitSphere(); // unit vector; diagonal directions are a little more frequent

private:
    uint32_t Draw() {
        const uint32_t t = x_ ^ (x_ << 11);
        x_ = y_, y_ = z_, z_ = w_;
        return w_ = w_ ^ (w_ >> 19) ^ t ^ (t >> 8);
    }

    uint32_t x_ = 0, y_ = 0, z_ = 0, w_ = 0;
    int32_t seed_ = 0;
    uint32_t bits_ = 0;
    uint32_t mask_ = 1; // bit of bits_ that NextBool returned last; 1: all are used up
};

} // namespace Shoalcore
