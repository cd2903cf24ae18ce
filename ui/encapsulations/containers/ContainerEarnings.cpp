/*
 * Turns a container's profit rates per second into whole hourly figures and adds how long a real
 * game goes on earning in the background.
 */
#include "ui/encapsulations/containers/ContainerEarnings.h"

#include "contracts/game/IGame.h"
#include "core/helpers/RoundingHelper.h"
#include "game/modes/GameReal.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/Skills.h"

namespace kt7 {

ContainerEarnings ContainerEarnings::Of(GameBase& game, const IGameIHiddenProfit& profit, RoundingOptions rounding) {
    // Rounding comes after the multiplication so that small rates survive: when rounding down,
    // 0.001 per second becomes 3.6 and then 3, not 0.
    const auto perHour = [rounding](double perSecond) {
        return RoundingHelper::RoundToInt(perSecond * 3600, rounding);
    };
    ContainerEarnings earnings{perHour(profit.CoinsBackgroundPerSecond()), perHour(profit.CoinsForegroundPerSecond()),
                               perHour(profit.GamePointsBackgroundPerSecond()),
                               perHour(profit.GamePointsForegroundPerSecond())};
    // If AsReal gives null, SecondsBackground keeps its default of 0.
    if (GameReal* const career = game.AsReal())
        earnings.SecondsBackground =
            static_cast<float>(career->Skills().InvestorSilentTimeBoost().GetTotalSeconds(false));
    return earnings;
}

} // namespace kt7
