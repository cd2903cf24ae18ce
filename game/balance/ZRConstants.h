#pragma once

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/values/BigInt.h"

#include <cstdint>
#include <vector>

namespace kt7 {

enum class GameEvolutions : int32_t;
enum class ILogicCreaturePrototypeSizeClasses : int32_t;

// How a career goes on by its level: what each asks for and brings, and what comes in by itself. An operation is a
// small fish raised and sold. Multiplications and additions round to single precision after each step: several prices
// depend on it.
namespace ZRConstants {

using SizeClasses = ILogicCreaturePrototypeSizeClasses;

inline constexpr int32_t CoinsPerAquaSlot = 100; // of a tank: for the room of a small fish

// A usual fish of that level. Nothing uses these so far: content/KT7CreatureData says what each kind costs.
float GetPurchasePriceLevelMuliplier(int32_t level);
int32_t GetPriceToBuyFish(SizeClasses sizeClass, int32_t level); // coins
int32_t GetPriceToSellFish(SizeClasses sizeClass, int32_t level);
float GetTimeLevelMuliplier(int32_t level);
int32_t GetMinutesToAdult(SizeClasses sizeClass, int32_t level);

int32_t GetXpPerOpForLevel(int32_t level);
int32_t GetBaseXPForFishOp(SizeClasses sizeClass, int32_t level); // nothing uses it so far
int32_t GetOpsPerLevel(int32_t level);
int32_t GetXPToNextLevel(int32_t level);
// The first level, through which the tutorial leads, has its own figure.
inline constexpr int32_t PointsOfFirstLevel = 851;
std::vector<SimpleMonetaryValueStructBased> GetRewardsLevelUp(int32_t newLevel);
// Shares of what everything brings. Above the last level that has something to buy, points come slowly.
constexpr float GetMultiplierGamePoints(int32_t level, int32_t lastLevelOfCatalogue) {
    return level > lastLevelOfCatalogue ? 0.1f : 1.0f;
}
constexpr float GetMultiplierBubbles(int32_t level) {
    return 100.0f / (100.0f + static_cast<float>(level / 10) * 20.0f);
}
SimpleMonetaryValueStructBased DailyReward(GameEvolutions evolution);

// Of an aquarium's worth, per second.
constexpr double AutoCoinsPerSecondValueMultiplier() { return 1.0 / 2'592'000; }
constexpr double AutoXPPerSecondValueMultiplier() { return 1.0 / 86'400; }
float GetLevelScaleFactorForAutoValues(int32_t level);
// Times the worth of all tanks in coins, and the points that selling them would bring: income per second.
double GetPassiveMultiplierCoins(int64_t worth, int32_t level);
double GetPassiveMultiplierGamePoints(int32_t level);

BigInt ReducedDiamondPriceForOversizeAndFilter(int32_t slots);
constexpr float GetMissionBaseSecondsBlocked(uint32_t timesRewardedOrSkippedSoFar) {
    return timesRewardedOrSkippedSoFar <= 3 ? 180.0f : 900.0f;
}

} // namespace ZRConstants

} // namespace kt7
