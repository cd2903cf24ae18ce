#pragma once

#include "core/values/BigInt.h"

#include <cstdint>

namespace kt7 {

enum class ILogicCreaturePrototypeSizeClasses : int32_t;

// The balance of the career. Multiplications and additions round to single precision after each step: several prices
// depend on it.
namespace ZRConstants {

using SizeClasses = ILogicCreaturePrototypeSizeClasses;

inline constexpr int32_t CoinsPerAquaSlot = 100;

float GetPurchasePriceLevelMuliplier(int32_t level);
int32_t GetPriceToBuyFish(SizeClasses sizeClass, int32_t level); // coins
int32_t GetPriceToSellFish(SizeClasses sizeClass, int32_t level);
float GetTimeLevelMuliplier(int32_t level);
int32_t GetMinutesToAdult(SizeClasses sizeClass, int32_t level);

int32_t GetXpPerOpForLevel(int32_t level);
int32_t GetBaseXPForFishOp(SizeClasses sizeClass, int32_t level);
int32_t GetOpsPerLevel(int32_t level);
int32_t GetXPToNextLevel(int32_t level);

// Of an aquarium's worth, per second.
constexpr double AutoCoinsPerSecondValueMultiplier() { return 1.0 / 2'592'000; }
constexpr double AutoXPPerSecondValueMultiplier() { return 1.0 / 86'400; }
float GetLevelScaleFactorForAutoValues(int32_t level);

BigInt ReducedDiamondPriceForOversizeAndFilter(int32_t slots);
constexpr float GetMissionBaseSecondsBlocked(uint32_t timesRewardedOrSkippedSoFar) {
    return timesRewardedOrSkippedSoFar <= 3 ? 180.0f : 900.0f;
}

} // namespace ZRConstants

} // namespace kt7
