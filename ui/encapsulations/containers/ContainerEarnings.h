#pragma once

#include "core/enums/RoundingOptions.h"

namespace kt7 {

class GameBase;
class IGameIHiddenProfit;

// What a container earns per hour without any help by the player.
struct ContainerEarnings {
    // Background: while the game is closed or paused. Foreground: while it runs.
    int CoinsBackgroundPerHour = 0, CoinsForegroundPerHour = 0;
    int GamePointsBackgroundPerHour = 0, GamePointsForegroundPerHour = 0;
    float SecondsBackground = 0; // how long it earns after the game was closed; 0 in a sandbox game

    static ContainerEarnings Of(GameBase& game, const IGameIHiddenProfit& profit, RoundingOptions rounding);
};

} // namespace kt7
