#pragma once

namespace kt7 {

class IGameIHiddenProfit;
class IPersistableLoadHelper;
class IPersistableSaveHelper;

// What a container has earned but not paid out yet, with fractions
struct HiddenProfitCreationData {
    double HiddenProfitDiamonds = 0;
    double HiddenProfitCoinsForeground = 0;
    double HiddenProfitCoinsBackground = 0;
    double HiddenProfitGamePointsForeground = 0;
    double HiddenProfitGamePointsBackground = 0;

    void TakeHiddenProfit(const IGameIHiddenProfit& profit);

    // Load and save all fields except the diamonds: a later version added them, so each record has them in another
    // place.
    void LoadHiddenProfitBesidesDiamonds(IPersistableLoadHelper& helper);
    void SaveHiddenProfitBesidesDiamonds(IPersistableSaveHelper& helper) const;

    bool operator==(const HiddenProfitCreationData&) const = default;
};

} // namespace kt7
