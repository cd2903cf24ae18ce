#include "game/core/TimeProgressedGameInfo.h"

#include "game/modes/GameReal.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/Skills.h"

#include <algorithm>

namespace kt7 {

TimeProgressedGameInfo::TimeProgressedGameInfo(const DateTimeReplacement& utcNowNeverGoingBackwards,
                                               double secondsForeground, double secondsBackground)
    : now_(utcNowNeverGoingBackwards), secondsForeground_(secondsForeground), secondsBackground_(secondsBackground) {}

TimeProgressedGameInfo::TimeProgressedGameInfo(const ITimeProgressedGameInfo& info)
    : now_(info.UtcNowNeverGoingBackwards()),
      secondsForeground_(info.SecondsProgressedForeground()),
      secondsBackground_(info.SecondsProgressedBackground()),
      earningSecondsBackground_(info.EarningSecondsProgressedBackground()),
      earningMultiplierBackground_(info.EarningMultiplierBackground()),
      passiveIncomeMultiplier_(info.PassiveIncomeMultiplier()),
      passiveGamePointsMultiplier_(info.PassiveGamePointsMultiplier()) {}

TimeProgressedGameInfo TimeProgressedGameInfo::Create(GameBase& game,
                                                      const DateTimeReplacement& utcNowNeverGoingBackwards,
                                                      double secondsForeground, double secondsBackground) {
    TimeProgressedGameInfo info(utcNowNeverGoingBackwards, secondsForeground, secondsBackground);
    double earningSeconds = game.EarningSecondsBackgroundDefault();
    info.earningMultiplierBackground_ = game.EarningMultiplierBackgroundDefault();
    if (GameReal* real = game.AsReal()) {
        const Skills& skills = real->Skills();
        earningSeconds = skills.InvestorSilentTimeBoost().GetTotalSeconds(false);
        info.earningMultiplierBackground_ = skills.InvestorSilentProfitBoost().GetTotalMultiplier(false);
        info.passiveIncomeMultiplier_ = skills.InvestorPassiveIncome().GetMultiplier(false);
        info.passiveGamePointsMultiplier_ = skills.InvestorPassiveGamePoints().GetMultiplier(false);
    }
    info.earningSecondsBackground_ = std::min(secondsBackground, earningSeconds);
    return info;
}

} // namespace kt7
