/*
 * Creates the observable values of an advert manager that shows nothing, and answers requests for
 * adverts at once.
 */
#include "support/game/AdManagerStandIn.h"

#include "core/async/DelayedValue.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/ObservableObject.h"

namespace tests {

using namespace kt7;

AdManagerStandIn::~AdManagerStandIn() = default;

// The values need the injection manager, so they are made here and not in the constructor. Before
// this call the getters and SetHasRewardedAd have no object to work on.
void AdManagerStandIn::InjectionManagerSetCalledOnceOnly() {
    const auto make = [this]<class T>(T value) {
        return std::make_unique<WritableObservableObject<T>>(value, ObservableObjectBaseContext(*InjectionManager()));
    };
    hasRewardedAd_ = make(hasAtFirst_);
    noSeconds_ = make(0.0f);
    mayMeasure_ = make(false);
}

bool AdManagerStandIn::RewardedAdMightBeAvailable(IAdManagerRewardedAdTypes) {
    return IAdManagerExentensions::MightBeAvailable(HasRewardedAd().Get());
}
void AdManagerStandIn::SetHasRewardedAd(AdAvailabilities has) { hasRewardedAd_->Set(has); }

std::shared_ptr<IDelayedValue<IAdManagerNonRewardedResults>>
AdManagerStandIn::PotentiallyShowInterstitialAd(IAdManagerInterstitialAdTypes) {
    // The result is known from the start, so callers needn't wait for an advert.
    return std::make_shared<KnownDelayedValue<IAdManagerNonRewardedResults>>(DelayedValueContext(*InjectionManager()),
                                                                             IAdManagerNonRewardedResults::Unavailable);
}

} // namespace tests
