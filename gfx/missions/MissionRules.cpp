/*
 * Computes a mission's seed, rewards and time limit. The functions keep no state, so a mission's
 * seed can be computed again from its win count instead of being saved.
 */
#include "gfx/missions/MissionRules.h"

#include "game/modes/ZRConstants.h"

#include <algorithm>
#include <cmath>

namespace kt7::MissionRules {
namespace {

// Exact halves go to the even neighbour.
int64_t Rounded(float value) { return std::llrint(value); }

} // namespace

// Unsigned multiplication wraps modulo 2^32. The mask keeps 31 bits, and the cast to float can
// round the largest values up, so exactly 1 is possible.
float GetMissionSeed(uint32_t timesRewardedSoFar, uint32_t constant) {
    uint32_t x = timesRewardedSoFar ^ constant ^ 0x9e3779b9u;
    x ^= x >> 16;
    x *= 0x85ebca6bu;
    x ^= x >> 13;
    x *= 0xc2b2ae35u;
    x = (x ^ x >> 16) & 0x7fffffffu;
    return static_cast<float>(x) * 0x1p-31f;
}

SimpleMonetaryValueStructBased GetXpReward(int32_t level, float factor) {
    // The integer division drops the fraction before the factor is applied.
    const int32_t base = ZRConstants::GetXpPerOpForLevel(level) * ZRConstants::GetOpsPerLevel(level) / (2 * level + 15);
    return {Currencies::GamePoint, Rounded(static_cast<float>(base) * factor)};
}

SimpleMonetaryValueStructBased GetCoinReward(MissionHardness hardness, float factor) {
    const float base = hardness == MissionHardness::Easy ? 20 : hardness == MissionHardness::Medium ? 50 : 150;
    return {Currencies::Coin, Rounded(base * factor)};
}

SimpleMonetaryValueStructBased GetBonusReward(MissionHardness hardness) {
    return {Currencies::Diamond, hardness == MissionHardness::Easy ? 1 : hardness == MissionHardness::Medium ? 2 : 5};
}

int64_t GetMissionTimeInSeconds(int baseTime, uint32_t playedCount, MissionHardness hardness) {
    const float practice = std::min(static_cast<float>(playedCount) / 20.0f, 1.0f);
    const float factor = hardness == MissionHardness::Easy     ? 4.0f - 3.0f * practice
                         : hardness == MissionHardness::Medium ? 3.0f - 2.0f * practice
                                                               : 2.0f - practice;
    // Rounds to whole steps of 5 seconds. With a base of 60, an easy mission starts at 4 * 60 / 5
    // = 48 steps, or 240 seconds, and falls to 60 seconds once playedCount reaches 20.
    return 5 * Rounded(factor * static_cast<float>(baseTime) / 5.0f);
}

} // namespace kt7::MissionRules
