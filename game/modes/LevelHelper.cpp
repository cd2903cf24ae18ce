#include "game/modes/LevelHelper.h"

#include "contracts/gfx/IGfxGame.h"
#include "core/money/IMonetaryValue.h"

#include <algorithm>

namespace kt7 {

int32_t LevelHelper::LevelOneBased() { return GetLevel(gamePoints_.Amount()); }

int32_t LevelHelper::GetLevel(const BigInt& gamePoints) {
    EnsureMapping(1);
    auto& thresholds = gamePointsNeededForLevel_;
    while (thresholds.back() < gamePoints && static_cast<int32_t>(thresholds.size()) < MaxLevels())
        EnsureMapping(static_cast<int32_t>(thresholds.size()) + 10);
    const auto reached = std::upper_bound(thresholds.begin(), thresholds.end(), gamePoints) - thresholds.begin();
    return std::max(static_cast<int32_t>(reached), 1);
}

BigInt LevelHelper::GetTotalPointsRequiredForLevel(int32_t levelOneBased) {
    const int32_t level = std::clamp(levelOneBased, 1, MaxLevels());
    EnsureMapping(level + 1);
    return gamePointsNeededForLevel_[static_cast<std::size_t>(level) - 1];
}

BigInt LevelHelper::GetAdditionalGamePointsForNextLevel(int32_t levelOneBased) {
    return gfxLevelHelper_.GetAdditionalGamePointsForNextLevel(levelOneBased);
}

int32_t LevelHelper::CurrentMaxLevel() { return gfxLevelHelper_.CurrentMaxLevel(); }

int32_t LevelHelper::MaxLevels() { return gfxLevelHelper_.MaxLevels(); }

void LevelHelper::EnsureMapping(int32_t levelOneBased) {
    auto& thresholds = gamePointsNeededForLevel_;
    const auto wanted = static_cast<std::size_t>(std::min(levelOneBased, MaxLevels()));
    while (thresholds.size() < wanted) {
        const BigInt before = thresholds.empty() ? BigInt() : thresholds.back();
        // GetAdditionalGamePointsForNextLevel(0) returns the points that level 1 requires.
        thresholds.push_back(before + GetAdditionalGamePointsForNextLevel(static_cast<int32_t>(thresholds.size())));
    }
}

} // namespace kt7
