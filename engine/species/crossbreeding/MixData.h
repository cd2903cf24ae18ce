#pragma once

#include <array>
#include <map>
#include <span>

#include "engine/fish/textures/TextureEnums.h"
#include "engine/maths/SeededRandom.h"

namespace Shoalcore {

class FishData;

// Decides what a hybrid inherits from which parent. The same seed always gives the same result.
class MixData {
public:
    // With limited variants, a pair of parents has only 8 or 12 hybrids, and `seed` is reduced to the number of one of
    // them. Otherwise random numbers from `seed` decide.
    MixData(int seed, bool useLimitedVariants, FishData& parentA, FishData& parentB);

    static std::span<const float> AvailableMergeFactors(FishData& parentA, FishData& parentB);
    static int VariantCount(FishData& parentA, FishData& parentB);

    int seed() const { return seed_; }
    bool useLimitedVariants() const { return useLimitedVariants_; }

    float meshMergeFactor = 0; // for everything that is blended; 0: parent A, 1: parent B
    bool useTailOfA = false, useUpperFinsOfA = false, useLowerFinsOfA = false;
    bool useTexAForGill = false;
    // Whether the hybrid inherits a group of markings from parent A, and whether from parent B. Only Patt can come from
    // both.
    std::map<TextureTag, bool> stafUseOfA, stafUseOfB;
    bool swapParentsForPattern = false;

    float RandomFloat(); // one of 1000 values from 0 to 1

private:
    void SetLimited(FishData& parentA, FishData& parentB);
    void DrawFree();
    bool Toss() { return random_.Next(2) == 0; }

    int seed_;
    bool useLimitedVariants_;
    SeededRandom random_;
};

} // namespace Shoalcore
