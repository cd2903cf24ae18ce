/*
 * Packs a seed into saved bytes behind a version number, reads it back in the same order, and
 * draws or steps seeds.
 */
#include "gfx/items/Seed.h"

#include "gfx/game/TwinBytes.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

namespace kt7 {

namespace {

constexpr uint16_t SeedVersion = 1;

} // namespace

Bytes WriteSeed(int32_t seed) {
    return WriteTwinBytes([seed](ValueWriter& writer) {
        writer.WriteUShortOrThrow(SeedVersion);
        writer.WriteIntOrThrow(seed);
    });
}

std::optional<int32_t> ReadSeed(std::span<const uint8_t> data) {
    std::optional<int32_t> seed;
    if (!data.empty())
        ReadTwinBytes(data, [&](ValueReader& reader) {
            reader.ReadUShortOrThrow(); // there has been only one version
            seed = reader.ReadIntOrThrow();
        });
    return seed;
}

int32_t DrawUnlimitedSeed() { return platform::World::Now().Chance().Int(-100000, 100000); }

int32_t NextSeed(int32_t seed, int step) {
    // Added as unsigned numbers, which wrap, since overflow of signed ones is undefined:
    // 2147483647 with step 1 gives -2147483648.
    return static_cast<int32_t>(static_cast<uint32_t>(seed) + static_cast<uint32_t>(step));
}

} // namespace kt7
