/*
 * Answers an advert manager's questions with fixed or test-controlled values. The constructor only
 * stores the first availability; the observables are made once the injection manager is set, and
 * their getters may be used from then on. Reports about games and passing time are ignored.
 */
#pragma once

#include "contracts/services/IAdManager.h"
#include "game/standins/SavedBlock.h"

#include <memory>

namespace tests {

// An advert manager that shows no adverts. Tests set whether rewarded ones are available.
class AdManagerStandIn : public kt7::SavedBlock<kt7::IAdManager> {
public:
    explicit AdManagerStandIn(AdAvailabilities has = AdAvailabilities::NotAvailable) : hasAtFirst_(has) {}
    ~AdManagerStandIn() override;

    // Read on each call of HasNetwork, so a test may change it at any time; the availability of
    // adverts does not follow it.
    bool Network = true;
    void SetHasRewardedAd(AdAvailabilities has);

    bool HasNetwork() override { return Network; }
    kt7::IAdManagerAdFrequencies AdFrequency() override { return kt7::IAdManagerAdFrequencies::None; }
    kt7::IObservableObject<bool>& MayMeasure() override { return *mayMeasure_; }
    void TimeProgressedGame(const kt7::ITimeProgressedGameInfo&) override {}
    kt7::IObservableObject<AdAvailabilities>& HasRewardedAd() override { return *hasRewardedAd_; }
    // The same value, 0, serves all types of advert.
    kt7::IObservableObject<float>& GetSecondsToNextRewardedAd(kt7::IAdManagerRewardedAdTypes) override {
        return *noSeconds_;
    }
    bool RewardedAdMightBeAvailable(kt7::IAdManagerRewardedAdTypes) override;
    std::shared_ptr<kt7::IDelayedValue<kt7::IAdManagerNonRewardedResults>>
    PotentiallyShowInterstitialAd(kt7::IAdManagerInterstitialAdTypes type) override;
    void PlayGame(kt7::IGame&) override {}
    void StopPlayingGame(kt7::IGame&) override {}
    void Destroy() override {}
    void ReportIdleAdBlockingUIOperation() override {}

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    // Used once, as the first value of hasRewardedAd_; later changes go through SetHasRewardedAd.
    const AdAvailabilities hasAtFirst_;
    std::unique_ptr<kt7::IWritableObservableObject<AdAvailabilities>> hasRewardedAd_;
    std::unique_ptr<kt7::IObservableObject<float>> noSeconds_;
    std::unique_ptr<kt7::IWritableObservableObject<bool>> mayMeasure_;
};

} // namespace tests
