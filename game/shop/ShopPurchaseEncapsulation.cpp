#include "game/shop/ShopPurchaseEncapsulation.h"

#include "contracts/lists/ShopMarkers.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/Await.h"
#include "core/base/Shared.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/threading/IThreadingManager.h"
#include "game/core/GameBase.h"

namespace kt7 {
namespace {

void ShowOutcome(const IUIContext& ui, const std::shared_ptr<IIAP>& product, const IIAPPurchaseResult& outcome,
                 bool cancelled, const Action<>& onBought) {
    IUIManager& windows = *ui.UIManager();
    if (PurchaseResultExtensions::IsSuccess(outcome.Result)) { // even if the player cancelled: he has paid
        windows.ShowPurchaseSucceeded(product, true);
        return ui.ThreadingManager()->ExecuteOnMainThreadNextFrame(onBought);
    }
    if (cancelled || PurchaseResultExtensions::TreatAsSuccessInUI(outcome.Result)) return;
    if (PurchaseResultExtensions::IsNotConnected(outcome.Result)) return windows.HandleOfflineError();
    windows.ShowErrorMessage(ui.LidManager()->GetErrorIAPFailed(PurchaseResultExtensions::GetErrorCode(outcome.Result),
                                                                outcome.PotentialDetails));
}

FilterResults InIf(bool in) { return in ? FilterResults::In : FilterResults::Out; }

} // namespace

ShopPurchaseEncapsulation::~ShopPurchaseEncapsulation() = default;
ShopPurchaseEncapsulationConsumableWithMonetaryValue::~ShopPurchaseEncapsulationConsumableWithMonetaryValue() = default;
ShopPurchaseEncapsulationConsumableWithMonetaryValues::~ShopPurchaseEncapsulationConsumableWithMonetaryValues() =
    default;

std::shared_ptr<IShopPurchaseEncapsulation> ShopPurchaseEncapsulation::Create(IIAP& product, GameBase& game) {
    auto offer = product.AsNewEncapsulation(game);
    if (auto* const pack = dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValues*>(offer.get()))
        pack->SetDiscountedInfoProvider(game.GetAnyDiscountedConsumable());
    return offer;
}

// Buys the product. Shows the result one frame after the store has answered, when the waiting window has closed.
void ShopPurchaseEncapsulation::BuyWithUIIntegration(const IUIContext& ui, const Action<>& onBought) {
    const std::shared_ptr<IIAP> product = Watch(&product_).lock();
    Await<IIAPPurchaseResult>(
        ui, true, [product] { return product ? product->TryPurchase() : nullptr; },
        {IIAPPurchaseResults::NotConnected, {}},
        [&ui, product, onBought](const Result<IIAPPurchaseResult>& answer, bool cancelled) {
            const IIAPPurchaseResult outcome = answer.Success() ? answer.Value() : IIAPPurchaseResult();
            ui.ThreadingManager()->ExecuteOnMainThreadNextFrame(
                Fn([=, &ui] { ShowOutcome(ui, product, outcome, cancelled, onBought); }));
        });
}

ShopPurchaseEncapsulation::Text ShopPurchaseEncapsulation::GetDiscountedFrom0To1Text(const IUIContext& ui) {
    return ui.LidManager()->GetIAPDiscountedRate(DiscountFrom0To1());
}
double ShopPurchaseEncapsulation::GetDiscountedSecondsLeft() {
    return product_.GetDiscountedSecondsLeft(game_.UTCNowNeverGoingBackwards());
}
std::string ShopPurchaseEncapsulation::GetDiscountedSecondsLeft(const IUIContext& ui) {
    return ui.LidManager()->GetAllComponentsFromSeconds(static_cast<float>(GetDiscountedSecondsLeft()),
                                                        ILidManager::TimeUnitOptions::None,
                                                        ILidManager::ZeroOptions::ReplaceByEnded);
}
void ShopPurchaseEncapsulation::ShowDescription(const IUIContext& ui) {
    if (CanShowDescription()) ui.UIManager()->ShowSimpleShop(Watch(&product_).lock());
}

FilterResults ShopPurchaseEncapsulationConsumableWithMonetaryValue::FilteredBy(ShopMarkers marker) {
    return InIf(marker == ShopMarkers::Consumables || marker == pack_.Shelf() ||
                (marker == ShopMarkers::Sale && IsDiscounted()));
}
FilterResults ShopPurchaseEncapsulationConsumableWithMonetaryValues::FilteredBy(ShopMarkers marker) {
    return InIf(marker == ShopMarkers::Sale && IsDiscounted());
}

} // namespace kt7
