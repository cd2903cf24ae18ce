/*
 * Stands in for a skill where a display needs just its levels: the two numbers are set directly
 * and the activation state is computed from them at each call. The other answers are fixed, with
 * empty texts, no picture and no lock.
 */
#pragma once

#include "contracts/trade/TradeResults.h"
#include "contracts/windows/ISkillEncapsulation.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/IString.h"

#include <stdexcept>

namespace tests {

// A skill with only a current level (`Has`) and a number of levels (`Of`).
class TaughtSkill final : public kt7::ISkillEncapsulation {
    using Text = std::shared_ptr<const kt7::IString>;

public:
    // Keep `Has` at or below `Of`. Full activation is tested by equality, so 3 of 3 is full but 4
    // of 3 isn't. The default 0 of 0 counts as full although nothing is activated.
    uint8_t Has = 0, Of = 0;

    // clang-format off
    kt7::ILogicSkillTypes SkillType() override { return kt7::ILogicSkillTypes::None; }
    kt7::ILogicSkillGroupGroups Group() override { return {}; }
    uint8_t CurrentLevelOneBased() override { return Has; }
    uint8_t TotalLevels() override { return Of; }
    bool IsActivatableDueToDependency() override { return true; }
    bool IsActivatedAtAll() override { return Has > 0; }
    bool GetIsActivatedFully() override { return Has == Of; }
    kt7::SimpleMonetaryValueStructBased GetPriceBuyNextLevel(kt7::GameBase&) override { return {}; }
    // Success even at the last level, while buying below neither raises `Has` nor calls back.
    kt7::BuyResults CanBuyNextLevel(kt7::GameBase&) override { return kt7::BuyResults::Success; }
    void BuyNextLevelWithUIIntegration(kt7::GameReal&, const kt7::IUIContext&, const kt7::Action<kt7::ISkillEncapsulation&>&, bool) override {}
    Text GetDescriptionBasedOnCurrentLevel(const kt7::IUIContext&) override { return kt7::DirectString::Empty(); }
    // Has nothing to refer to, so it throws.
    kt7::SkillBase& ToSkill() override { throw std::logic_error("there is no skill"); }
    Text GetFixedName(const kt7::IUIContext&) override { return kt7::DirectString::Empty(); }
    std::shared_ptr<kt7::I2DThumbnailInfo> GetThumbnailInfo(const kt7::IUIContext&) override { return nullptr; }
    int GameLevelRequired() override { return 1; }
    bool IsLevelLocked() override { return false; }
    int DefaultSortingRank() override { return 0; }
    Text GetGameLevelRequired(const kt7::IUIContext&, bool) override { return kt7::DirectString::Empty(); }
    // clang-format on
};

} // namespace tests
