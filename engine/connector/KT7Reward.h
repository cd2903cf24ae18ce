/*
 * Pairs a kind of reward with an amount: a default one is zero coins, and two are equal only if
 * both match.
 */
#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/content/Fields.h"

namespace Shoalcore {

PLATFORM_ENUM(KT7RewardType, int32_t, Coin, Diamond, XP, SkillPoint)

struct KT7Reward {
    using RewardType = KT7RewardType;

    RewardType rewardType = RewardType::Coin;
    int amount = 0;

    static void Describe(platform::Fields<KT7Reward>& f);
    friend bool operator==(const KT7Reward&, const KT7Reward&) = default;
};

} // namespace Shoalcore
