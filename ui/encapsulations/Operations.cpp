/*
 * Handles what surrounds an operation: the question before it, and the toast, report or error
 * after it. Finish in the header picks ShowSuccess or ShowRefusal by the result code, and the
 * code's type selects the overload, so a new type of result needs a ShowRefusal of its own.
 */
#include "ui/encapsulations/Operations.h"

#include "contracts/creatures/InstantGrowResults.h"
#include "contracts/creatures/PersonalizeResults.h"
#include "contracts/creatures/PostalDelivery.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

void Ask(const IUIContext& ui, const Question& question, const Func<bool>& onYes) {
    ui.UIManager()->ShowConfirmationMessageIfNeeded(question.Type, question.Message, question.Price, onYes, {},
                                                    question.Picture);
}

void ShowSuccess(const IUIContext& ui, const Outcome& outcome) {
    // Comes before ShowToast, or the sale's own toast would be hidden with the older ones.
    if (outcome.IsSale) ui.ToastManager()->HideAll();
    if (outcome.Toast) ui.ToastManager()->ShowToast(outcome.Toast);
    // Without a connection or a report this step is skipped, and Then still runs.
    if (IConnectionToGfx* const gfx = ui.ConnectionToGfx(); gfx && outcome.Report) outcome.Report(gfx->UI());
    outcome.Then();
}

// The window stays open (false) only for codes that a purchase of currency can help with, so the
// player can try again after buying. For other codes it may close. The four overloads below follow
// the same rule with their own error handlers.
bool ShowRefusal(const IUIContext& ui, BuyResults code, const SimpleMonetaryValueStructBased& price) {
    ui.UIManager()->HandleBuyError(code, price);
    return !BuyResultExtensions::CanBeHelpedWithIAP(code);
}
bool ShowRefusal(const IUIContext& ui, InstantGrowResults code, const SimpleMonetaryValueStructBased& price) {
    ui.UIManager()->HandleInstantGrowError(code, price);
    return !InstantGrowResultExtensions::CanBeHelpedWithIAP(code);
}
bool ShowRefusal(const IUIContext& ui, PersonalizeResults code, const SimpleMonetaryValueStructBased& price) {
    ui.UIManager()->HandlePlaceStickerError(code, price);
    return !PersonalizeResultExtensions::CanBeHelpedWithIAP(code);
}
bool ShowRefusal(const IUIContext& ui, PostalDeliveryResults code, const SimpleMonetaryValueStructBased& price) {
    ui.UIManager()->HandlePostalDeliveryError(code, price);
    return !PostalDeliveryResultExtensions::CanBeHelpedWithIAP(code);
}
bool ShowRefusal(const IUIContext& ui, RecolorResults code, const SimpleMonetaryValueStructBased& price) {
    ui.UIManager()->HandleRecolorError(code, price);
    return !RecolorResultExtensions::CanBeHelpedWithIAP(code);
}
// Money plays no part in removing an item, so the price is ignored and the window may always
// close. The overload for SellResults does the same.
bool ShowRefusal(const IUIContext& ui, RemoveResults code, const SimpleMonetaryValueStructBased&) {
    ui.UIManager()->ShowErrorMessage(RemoveResultExtensions::GetErrorString(code, ui));
    return true;
}
bool ShowRefusal(const IUIContext& ui, SellResults code, const SimpleMonetaryValueStructBased&) {
    ui.UIManager()->ShowErrorMessage(SellResultExtensions::GetErrorString(code, ui));
    return true;
}

} // namespace kt7
