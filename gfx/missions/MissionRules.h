#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"

#include <cstdint>

namespace kt7 {

enum class MissionHardness { Easy, Medium, Hard };

// What a run of a main mission asks and pays. All of it follows from how often the mission was won so far.
namespace MissionRules {

// A value from 0 to 1 that looks like chance. Constant: one for each mission.
float GetMissionSeed(uint32_t timesRewardedSoFar, uint32_t constant);
constexpr MissionHardness GetMissionHardness(float seed) {
    return seed >= 0.9f ? MissionHardness::Hard : seed <= 0.3f ? MissionHardness::Medium : MissionHardness::Easy;
}

SimpleMonetaryValueStructBased GetXpReward(int32_t level, float factor);
SimpleMonetaryValueStructBased GetCoinReward(MissionHardness hardness, float factor);
SimpleMonetaryValueStructBased GetBonusReward(MissionHardness hardness); // a hint costs as much
// At first the player has more time.
int64_t GetMissionTimeInSeconds(int baseTime, uint32_t playedCount, MissionHardness hardness);

} // namespace MissionRules

} // namespace kt7
