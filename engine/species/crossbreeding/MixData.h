#pragma once

#include <array>
#include <map>
#include <span>

#include "engine/fish/textures/TextureEnums.h"
#include "engine/maths/SeededRandom.h"

namespace Shoalcore {

class FishData;

// The recipe of a crossbreed: what comes from which parent. A seed always gives the same one.
class MixData {
public:
    // Limited: a pair has 8 or 12 variants, and the seed is reduced to the number of one. Free: everything is drawn.
    MixData(int seed, bool useLimitedVariants, FishData& parentA, FishData& parentB);

    static std::span<const float> AvailableMergeFactors(FishData& parentA, FishData& parentB);
    static int VariantCount(FishData& parentA, FishData& parentB);

    int seed() const { return seed_; }
    bool useLimitedVariants() const { return useLimitedVariants_; }

    float meshMergeFactor = 0; // of all that is blended: parent A at 0, B at 1
    bool useTailOfA = false, useUpperFinsOfA = false, useLowerFinsOfA = false;
    bool useTexAForGill = false;
    std::map<TextureTag, bool> stafUseOfA, stafUseOfB; // whose markings, by their group; may be both, or neither
    bool swapParentsForPattern = false;

    float RandomFloat(); // 0 to 1 in 1000 steps

private:
    void SetLimited(FishData& parentA, FishData& parentB);
    void DrawFree();
    bool Toss() { return random_.Next(2) == 0; }

    int seed_;
    bool useLimitedVariants_;
    SeededRandom random_;
};

} // namespace Shoalcore
