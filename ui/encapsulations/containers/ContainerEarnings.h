#pragma once

#include "core/enums/RoundingOptions.h"

namespace kt7 {

class GameBase;
class IGameIHiddenProfit;

// What a container earns by itself, as lists show it.
struct ContainerEarnings {
    int CoinsBackgroundPerHour = 0, CoinsForegroundPerHour = 0;
    int GamePointsBackgroundPerHour = 0, GamePointsForegroundPerHour = 0;
    float SecondsBackground = 0; // for so long after the game was closed; none in a sandbox game

    static ContainerEarnings Of(GameBase& game, const IGameIHiddenProfit& profit, RoundingOptions rounding);
};

} // namespace kt7
