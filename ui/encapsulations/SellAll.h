#pragma once

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/ui/IUIContext.h"
#include "game/lists/ListOfTradables.h"
#include "ui/encapsulations/Operations.h"

#include <functional>
#include <string_view>

namespace kt7 {

// The parameters of SellAll, which sells all items of one type in a container, except locked ones.
template <class T>
struct SellAllOperation {
    using Sale = Result<ISellableBaseSellAllResult<T>>;
    using Price = SimpleMonetaryValueStructBased;

    ConfirmationTypes Type;
    std::shared_ptr<const IString> (ILidManager::*Question)(int count, const Price& price);
    std::shared_ptr<const IString> (ILidManager::*Toast)(int count);
    bool CanSell;                // a quick check, which is made first
    std::function<Sale()> Check; // the exact check: returns what would be sold, and for how much
    std::function<Sale()> Sell;
    Action<IConnectionToGfxIUI&> Report = {};
    std::string_view ToastIfFree = {}; // id of the phrase that replaces Toast if the player got nothing for them
};

template <class T>
void SellAll(const IUIContext& ui, const SellAllOperation<T>& operation,
             const Action<SimpleMonetaryValueStructBased>& onSold) {
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    const auto check = operation.CanSell ? operation.Check() : typename SellAllOperation<T>::Sale();
    if (!check.Success()) return manager.ShowErrorMessage(texts.ErrorUnknown());
    if (check.Value().Sold.empty()) return manager.ShowErrorMessage(texts.GetLocalizedString("error.alllocked"));

    const SimpleMonetaryValueStructBased price = check.Value().PriceSold;
    Ask(ui, {operation.Type, (texts.*operation.Question)(check.Value().CountSold(), price), price},
        Fn([&ui, &texts, &manager, operation, onSold] {
            const auto sale = operation.Sell();
            if (!sale.Success()) {
                manager.ShowErrorMessage(texts.ErrorUnknown());
                return true;
            }
            const int count = sale.Value().CountSold();
            const bool isFree = sale.Value().PriceSold.IsZero() && !operation.ToastIfFree.empty();
            ShowSuccess(ui, {.Toast = isFree ? texts.GetLocalizedString(operation.ToastIfFree,
                                                                        {texts.GetIntegerAsFormattingParameter(count)})
                                             : (texts.*operation.Toast)(count),
                             .Report = operation.Report,
                             .Then = Fn([onSold, price = sale.Value().PriceSold] { onSold(price); }),
                             .IsSale = true});
            return true;
        }));
}

} // namespace kt7
