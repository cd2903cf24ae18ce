#pragma once

#include <cstdint>

namespace kt7 {

class SimpleMonetaryValueStructBased;

// The balance of the fish eater as far as the game decides it. Difficulty grows by a tenth with each stage; energies
// are shares of a full bar.
namespace FishEaterRules {

// Replays make a stage easier, by one stage at most. Adjustment: set remotely.
float GetDifficultyByStage(uint32_t stage1Based, uint32_t replays, double adjustment);
float EnergyPerEatenFish(float difficulty);
constexpr float EnergyLossPerSecond(float difficulty) { return 0.01f + 0.01f * difficulty; }
constexpr float InitialEnergy(float) { return 0.5f; }
SimpleMonetaryValueStructBased GetStageReward(uint32_t stage1Based, int32_t level);
SimpleMonetaryValueStructBased PriceContinue(uint32_t stage1Based);

} // namespace FishEaterRules

} // namespace kt7
