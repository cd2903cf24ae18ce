#include "game/items/KindBase.h"

#include "core/texts/IString.h"
#include "game/modes/GameReal.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/Skills.h"

namespace kt7 {

namespace SkillValues {

Skills* SkillsIf(GameBase& game, bool considerSkills) {
    GameReal* const real = considerSkills ? game.AsReal() : nullptr;
    return real ? &real->Skills() : nullptr;
}

int AdjustGamePoints(GameBase& game, int original, bool considerSkills) {
    const Skills* const skills = SkillsIf(game, considerSkills);
    return skills ? skills->InvestorGamePointBoost().AdjustGamePoints(original, RoundingOptions::RoundUp) : original;
}

SimpleMonetaryValueStructBased AdjustPriceSell(GameBase& game, const SimpleMonetaryValueStructBased& original,
                                               SkillInvestorProfitBoostUseCases useCase, bool considerSkills) {
    const Skills* const skills = SkillsIf(game, considerSkills);
    return skills ? skills->InvestorProfitBoost().AdjustPriceSell(original, useCase, RoundingOptions::RoundUp)
                  : original;
}

} // namespace SkillValues

namespace kinds_detail {

std::shared_ptr<const IString> NoName() { return DirectString::Empty(); }
bool HasReachedLevel(GameBase& game, int level) { return game.HasReachedLevel(level); }

} // namespace kinds_detail

} // namespace kt7
