/*
 * Turns one xorshift state, which Reinitialise fills from the seed, into numbers of several kinds.
 * Most results are a draw divided by its power of two and scaled, so they stay below the upper
 * bound. The methods share the state, so the order of calls decides what each one returns.
 */
#include "engine/maths/MyRandom.h"

#include <chrono>
#include <stdexcept>

namespace Shoalcore {

namespace {

constexpr double PerInt = 4.656612873077393e-10;   // 1 / 2^31
constexpr double PerUInt = 2.3283064365386963e-10; // 1 / 2^32

} // namespace

MyRandom::MyRandom() {
    const auto ticks = std::chrono::steady_clock::now().time_since_epoch();
    Reinitialise(static_cast<int32_t>(std::chrono::duration_cast<std::chrono::milliseconds>(ticks).count()));
}

void MyRandom::Reinitialise(int32_t seed) {
    seed_ = seed;
    x_ = static_cast<uint32_t>(seed) * 44u % 321331573u * 2143u;
    y_ = 842502087u;
    z_ = 3579807591u;
    w_ = 273326509u;
    // Drops the bits left from the former seed, so that the next NextBool draws anew.
    mask_ = 1;
}

int32_t MyRandom::Next() {
    int32_t drawn = NextInt();
    while (drawn == 0x7FFFFFFF) drawn = NextInt();
    return drawn;
}

int32_t MyRandom::Next(int32_t upperBound) {
    if (upperBound < 0) throw std::out_of_range("upperBound must be >=0");
    return static_cast<int32_t>(NextInt() * PerInt * upperBound);
}

int32_t MyRandom::Next(int32_t lowerBound, int32_t upperBound) {
    if (upperBound < lowerBound) throw std::out_of_range("upperBound must be >=lowerBound");
    // From -2000000000 to 2000000000 the range is 4000000000: too large for int32_t, and for 31
    // random bits to reach every number.
    const int64_t range = int64_t{upperBound} - lowerBound;
    const double share = range <= 0x7FFFFFFF ? NextInt() * PerInt : Draw() * PerUInt;
    return static_cast<int32_t>(lowerBound + static_cast<int64_t>(share * static_cast<double>(range)));
}

double MyRandom::NextDouble() { return NextInt() * PerInt; }

void MyRandom::NextBytes(std::span<uint8_t> buffer) {
    uint32_t drawn = 0;
    for (size_t i = 0; i < buffer.size(); ++i, drawn >>= 8) {
        // Each draw serves four bytes, lowest first: five bytes take two draws.
        if (i % 4 == 0) drawn = Draw();
        buffer[i] = static_cast<uint8_t>(drawn);
    }
}

// Shifting the 64-bit product by 31 leaves a whole number from 0 to 100000.
float MyRandom::NextFloat() { return static_cast<float>((int64_t{NextInt()} * 100001) >> 31) * 0.00001f; }

bool MyRandom::NextBool() {
    if (mask_ == 1) {
        bits_ = Draw();
        mask_ = 0x80000000u;
    } else {
        mask_ >>= 1;
    }
    return (bits_ & mask_) == 0;
}

platform::Vector3 MyRandom::OnUnitSphere() {
    platform::Vector3 v;
    v.x = NextFloat() - 0.5f;
    v.y = NextFloat() - 0.5f;
    v.z = NextFloat() - 0.5f;
    return v.Normalized();
}

} // namespace Shoalcore
