#include "game/containers/base/HiddenProfitRecord.h"

#include "contracts/game/IGame.h"
#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"

namespace kt7 {

void HiddenProfitCreationData::TakeHiddenProfit(const IGameIHiddenProfit& profit) {
    HiddenProfitDiamonds = profit.DiamondsAccumulated();
    HiddenProfitCoinsForeground = profit.CoinsForegroundAccumulated();
    HiddenProfitCoinsBackground = profit.CoinsBackgroundAccumulated();
    HiddenProfitGamePointsForeground = profit.GamePointsForegroundAccumulated();
    HiddenProfitGamePointsBackground = profit.GamePointsBackgroundAccumulated();
}

void HiddenProfitCreationData::LoadHiddenProfitBesidesDiamonds(IPersistableLoadHelper& helper) {
    HiddenProfitCoinsBackground = helper.ReadDoubleOrThrow();
    HiddenProfitCoinsForeground = helper.ReadDoubleOrThrow();
    HiddenProfitGamePointsBackground = helper.ReadDoubleOrThrow();
    HiddenProfitGamePointsForeground = helper.ReadDoubleOrThrow();
}

void HiddenProfitCreationData::SaveHiddenProfitBesidesDiamonds(IPersistableSaveHelper& helper) const {
    helper.WriteDoubleOrThrow(HiddenProfitCoinsBackground);
    helper.WriteDoubleOrThrow(HiddenProfitCoinsForeground);
    helper.WriteDoubleOrThrow(HiddenProfitGamePointsBackground);
    helper.WriteDoubleOrThrow(HiddenProfitGamePointsForeground);
}

} // namespace kt7
