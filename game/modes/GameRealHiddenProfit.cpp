#include "game/modes/GameRealHiddenProfit.h"

#include "core/helpers/RoundingHelper.h"
#include "game/containers/base/HiddenProfitRecord.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace kt7 {

GameRealHiddenProfitImpl::GameRealHiddenProfitImpl(const HiddenProfitCreationData& start, double maxDiamonds)
    : coinsForeground_(start.HiddenProfitCoinsForeground),
      coinsBackground_(start.HiddenProfitCoinsBackground),
      gamePointsForeground_(start.HiddenProfitGamePointsForeground),
      gamePointsBackground_(start.HiddenProfitGamePointsBackground),
      diamonds_(start.HiddenProfitDiamonds),
      maxDiamonds_(maxDiamonds) {}

GameRealHiddenProfitImpl::GameRealHiddenProfitImpl(const HiddenProfitCreationData& start, Func<double> maxDiamonds)
    : GameRealHiddenProfitImpl(start, 0.0) {
    maxDiamondsFunc_ = std::move(maxDiamonds);
}

GameRealHiddenProfitImpl::~GameRealHiddenProfitImpl() = default;

GameRealHiddenProfitImpl::Store::Store(double accumulated)
    : Accumulated(std::isfinite(accumulated) && accumulated > 0 ? accumulated : 0) {}

bool GameRealHiddenProfitImpl::Store::Add(double perSecond, double seconds, double max) {
    PerSecond = perSecond;
    if (Accumulated > max) return false;
    const double earned = seconds * perSecond;
    if (std::isfinite(earned)) Accumulated = std::max(std::min(Accumulated + earned, max), 0.0);
    return true;
}

int32_t GameRealHiddenProfitImpl::Store::Take() {
    const int32_t whole = RoundingHelper::RoundToInt(Accumulated, RoundingOptions::RoundDown);
    Accumulated -= whole;
    return whole;
}

} // namespace kt7
