/*
 * Computes difficulty, energy gain and rewards of the fish eater from the stage, its replays and
 * the player's level, without keeping any state of its own.
 */
#include "gfx/missions/FishEaterRules.h"

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/modes/ZRConstants.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace kt7::FishEaterRules {
namespace {

struct Reward {
    Currencies Currency;
    float Factor;
};
// The list begins again after its end, each time worth more.
constexpr std::array<Reward, 9> rewards{{{Currencies::Coin, 1},
                                         {Currencies::GamePoint, 1},
                                         {Currencies::Coin, 1.25f},
                                         {Currencies::GamePoint, 1.25f},
                                         {Currencies::Coin, 1.5f},
                                         {Currencies::GamePoint, 1.5f},
                                         {Currencies::Coin, 1.75f},
                                         {Currencies::Diamond, 1},
                                         {Currencies::GamePoint, 1.75f}}};

} // namespace

float GetDifficultyByStage(uint32_t stage1Based, uint32_t replays, double adjustment) {
    if (stage1Based < 2) return 0;
    // Five replays take off a whole stage, fewer a fifth each: stage 5 after two replays gives 5 -
    // 0.4 - 1 = 3.6, so 0.36 with an adjustment of 1. There is no upper limit.
    const float base = static_cast<float>(stage1Based) - std::min(static_cast<float>(replays) / 5.0f, 1.0f) - 1.0f;
    return std::max(base / 10.0f * static_cast<float>(adjustment), 0.0f);
}

// Gains run from 0.075 to about 0.1, as difficulties above 1 count as 1.
float EnergyPerEatenFish(float difficulty) { return 0.075f + 0.024999999f * std::clamp(difficulty, 0.0f, 1.0f); }

SimpleMonetaryValueStructBased GetStageReward(uint32_t stage1Based, int32_t level) {
    // Stage 0 counts as stage 1, or the subtraction would wrap around. Stage 10 has index 9: entry
    // 0 in round 1, so coins with factor 2, which makes 20.
    const uint32_t index = std::max(stage1Based, 1u) - 1;
    const auto& [currency, share] = rewards[index % rewards.size()];
    const uint32_t round = index / static_cast<uint32_t>(rewards.size());
    const float factor = share * static_cast<float>(round + 1);
    // Diamonds ignore the factor: 2 on stage 8, 3 on stage 17.
    if (currency == Currencies::Diamond) return {currency, static_cast<int64_t>(round) + 2};
    const int32_t base = currency == Currencies::Coin ? 10
                                                      : ZRConstants::GetXpPerOpForLevel(level) *
                                                            ZRConstants::GetOpsPerLevel(level) / (3 * level + 15);
    return {currency, static_cast<int64_t>(std::llrint(static_cast<float>(base) * factor))};
}

SimpleMonetaryValueStructBased PriceContinue(uint32_t) { return {Currencies::Diamond, 1}; }

} // namespace kt7::FishEaterRules
