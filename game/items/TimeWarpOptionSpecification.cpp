#include "game/items/TimeWarpOptionSpecification.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/windows/IBlockedOperation.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "game/balance/Prices.h"
#include "game/containers/base/ContainerBase.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

#include <fmt/core.h>

namespace kt7 {

TimeWarpOptionSpecification::TimeWarpOptionSpecification(ContainerBase& container, SimpleMonetaryValueStructBased price,
                                                         int seconds)
    : container_(Hold(&container)), price_(std::move(price)), seconds_(seconds) {}

TimeWarpOptionSpecification TimeWarpOptionSpecification::GetOption(TimeWarpOptions option, ContainerBase& container) {
    Prices::TimeWarp warp = Prices::OfTimeWarp(option);
    return {container, std::move(warp.Price), warp.Seconds};
}

IAdManager* TimeWarpOptionSpecification::AdManager() const {
    const std::shared_ptr<ContainerBase> container = container_.lock();
    return container ? container->Game().GameContext().AdManager() : nullptr;
}
IObservableObject<int32_t>* TimeWarpOptionSpecification::FreeTimeWarpsLeft() const {
    const std::shared_ptr<ContainerBase> container = container_.lock();
    return container ? &container->FreeTimeWarpsLeft() : nullptr;
}

BuyResults TimeWarpOptionSpecification::CanDoDetailed() const {
    const std::shared_ptr<ContainerBase> container = container_.lock();
    if (!container) return BuyResults::ErrorNull;
    const PermissionResults permission = container->Permissions().CanTimeWarp();
    if (!PermissionResultExtensions::Has(permission))
        return PermissionResultExtensions::CanFix(permission) ? BuyResults::ErrorCurrentlyNotAllowed
                                                              : BuyResults::ErrorNotSupported;
    if (price_.IsWatchAd()) {
        IAdManager* const adverts = container->Game().GameContext().AdManager();
        return adverts && adverts->RewardedAdMightBeAvailable(IAdManagerRewardedAdTypes::TimeWarp)
                   ? BuyResults::Success
                   : BuyResults::ErrorCurrentlyNotAllowed;
    }
    if (price_.IsZero())
        return container->FreeTimeWarpsLeft().Get() < 1 ? BuyResults::ErrorCurrentlyNotAllowed : BuyResults::Success;
    return container->Game().CanAfford(price_) ? BuyResults::Success : BuyResults::ErrorInsufficientFunds;
}
bool TimeWarpOptionSpecification::CanDo() const { return BuyResultExtensions::IsSuccess(CanDoDetailed()); }

void TimeWarpOptionSpecification::Do(const IUIContext& uiContext, const Action<>& doneAction) const {
    ILidManager& texts = *uiContext.LidManager();
    IUIManager& ui = *uiContext.UIManager();
    const BuyResults result = CanDoDetailed();
    if (result == BuyResults::ErrorInsufficientFunds) return ui.HandleBuyError(result, price_);
    if (!BuyResultExtensions::IsSuccess(result)) return ui.ShowErrorMessage(texts.ErrorTimeWarp());

    const auto warp = [offer = *this, &uiContext, doneAction](ITimeWarpableContainerOptions option) {
        return offer.Warp(uiContext, option, doneAction);
    };
    if (price_.IsWatchAd()) {
        const auto blocked = ui.GetNewBlockedOperation(Fn([warp] { warp(ITimeWarpableContainerOptions::AdBlocked); }));
        if (blocked) blocked->RequireRewardedAd(uiContext, IAdManagerRewardedAdTypes::TimeWarp);
    } else if (price_.IsZero()) {
        warp(ITimeWarpableContainerOptions::Free);
    } else {
        ui.ShowConfirmationMessageIfNeeded(ConfirmationTypes::TimeWarpOperation, texts.TimeWarpQuestion(), price_,
                                           Fn([warp] { return warp(ITimeWarpableContainerOptions::NormalPrice); }), {});
    }
}

// Returns whether the time warp succeeded. Otherwise a question that Do has asked stays open.
bool TimeWarpOptionSpecification::Warp(const IUIContext& uiContext, ITimeWarpableContainerOptions option,
                                       const Action<>& doneAction) const {
    ILidManager& texts = *uiContext.LidManager();
    const std::shared_ptr<ContainerBase> container = container_.lock();
    const bool costs = option == ITimeWarpableContainerOptions::NormalPrice;
    bool done = container && (!costs || container->Game().Pay(price_, fmt::format("timewarp_{}", seconds_), true));
    if (done && !container->TimeWarp(seconds_, option)) {
        if (costs) container->Game().Payout(price_, true, false);
        done = false;
    }
    if (!done) {
        uiContext.UIManager()->ShowErrorMessage(texts.ErrorTimeWarp());
        return false;
    }
    if (IConnectionToGfx* const gfx = uiContext.ConnectionToGfx()) gfx->UI().ReportTimeWarped(*container, seconds_);
    uiContext.ToastManager()->ShowToast(texts.TimeWarpSuccess());
    if (doneAction) doneAction();
    return true;
}

std::shared_ptr<OperationWithMethodAndPermission<const IUIContext*>>
TimeWarpOptionSpecification::GetOperation(const Action<>& doneAction) const {
    return std::make_shared<OperationWithMethodAndPermission<const IUIContext*>>(
        Fn([offer = *this, doneAction](const IUIContext* uiContext) { offer.Do(*uiContext, doneAction); }),
        Fn([offer = *this](const IUIContext*) { // also true if it is too expensive: Do then offers the shop
            return BuyResultExtensions::TreatAsSuccessInUI(offer.CanDoDetailed());
        }));
}

} // namespace kt7
