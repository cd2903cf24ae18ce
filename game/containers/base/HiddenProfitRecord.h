#pragma once

namespace kt7 {

class IGameIHiddenProfit;
class IPersistableLoadHelper;
class IPersistableSaveHelper;

// What a container has earned and not yet paid out, in fractions: a base of its creation data.
struct HiddenProfitCreationData {
    double HiddenProfitDiamonds = 0;
    double HiddenProfitCoinsForeground = 0;
    double HiddenProfitCoinsBackground = 0;
    double HiddenProfitGamePointsForeground = 0;
    double HiddenProfitGamePointsBackground = 0;

    void TakeHiddenProfit(const IGameIHiddenProfit& profit);

    // The diamonds came with a later version and stand elsewhere in each record.
    void LoadHiddenProfitBesidesDiamonds(IPersistableLoadHelper& helper);
    void SaveHiddenProfitBesidesDiamonds(IPersistableSaveHelper& helper) const;

    bool operator==(const HiddenProfitCreationData&) const = default;
};

} // namespace kt7
