#include "contracts/services/IAdManager.h"

#include "contracts/texts/ILidManager.h"
#include "core/ui/IUIContext.h"

namespace kt7 {

std::shared_ptr<IDelayedValue<Result<IAdManagerRewardedResults>>>
IAdManager::ShowRewardedAd(const Action<>&, IAdManagerRewardedAdTypes) {
    return nullptr;
}

namespace AdManagerResultExtensions {

// Whether the game shows its own page, as the advert couldn't be shown.
bool ShowFallback(NonRewarded result) {
    using enum IAdManagerNonRewardedResults;
    return result == ErrorUnknown || result == Cancelled || result == Unavailable || result == ErrorServerNoFill ||
           result == ErrorServerOther || result == ErrorConsentNeeded;
}

bool IsErrorShowMessage(Rewarded result) {
    return result != Rewarded::Cancelled && result != Rewarded::ShownRewardedElsewhere &&
           result != Rewarded::ConsentNeededShown;
}

std::shared_ptr<const IString> GetErrorString(Rewarded result, const IUIContext& uiContext) {
    ILidManager& texts = *uiContext.LidManager();
    switch (result) {
    case Rewarded::Unavailable:
    case Rewarded::ErrorServerNoFill:
    case Rewarded::UnavailableDueToTiming: return texts.ErrorNoAdAvailable();
    case Rewarded::ErrorShowingConsentForm: return texts.ErrorShowingConsentForm();
    default: return texts.ErrorUnknown();
    }
}

} // namespace AdManagerResultExtensions

} // namespace kt7
