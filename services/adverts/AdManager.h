#pragma once

#include "contracts/services/IAdManager.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObject.h"

#include <memory>
#include <optional>
#include <string_view>

namespace kt7 {

class AdHelperAdNetwork;
class AdTimers;
class GameBase;
class IAdNetwork;

// Markets by the store's currency, and by the region of the device where several share one.
namespace IAdManagerExentensions {
IAdManagerInferredMarkets GetMarketFromCurrencyCode(std::string_view currencyCode); // of several, the first
IAdManagerInferredMarkets GetMarketFromCulture(std::string_view language);          // such as "de-DE"
constexpr bool IsPremium(IAdManagerInferredMarkets market) { return market >= IAdManagerInferredMarkets::US; }
} // namespace IAdManagerExentensions

// Decides how often a player sees adverts, counts them, and shows a page of the game when the network has none.
class AdManager final : public ManagerBase<IAdManager> {
public:
    // None: this device has no adverts.
    explicit AdManager(std::shared_ptr<IAdNetwork> networkOrNull);
    ~AdManager() override;

    bool HasNetwork() override;
    IAdManagerAdFrequencies AdFrequency() override;
    IObservableObject<bool>& MayMeasure() override;
    int32_t AdsFromLevel() const { return adsFromLevel_; }
    IAdManagerInferredMarkets InferredMarket();
    IObservableObject<int32_t>& RewardedAdsWatched() { return *rewardedWatched_; }
    IObservableObject<int32_t>& InterstitialAdsShown() { return *interstitialsShown_; } // those of the network
    // Nothing shows it so far.
    IObservableObject<float>& GetSecondsToNextInterstitialAd(IAdManagerInterstitialAdTypes type);
    float RemoteSeconds(IRemoteConfigurationManagerLongConfigs key) const;

    void TimeProgressedGame(const ITimeProgressedGameInfo& info) override;
    IObservableObject<IAdManagerAdAvailabilities>& HasRewardedAd() override;
    IObservableObject<float>& GetSecondsToNextRewardedAd(IAdManagerRewardedAdTypes type) override;
    bool RewardedAdMightBeAvailable(IAdManagerRewardedAdTypes type) override;
    std::shared_ptr<IDelayedValue<Result<IAdManagerRewardedResults>>>
    ShowRewardedAd(const Action<>& onReward, IAdManagerRewardedAdTypes type) override;
    std::shared_ptr<IDelayedValue<IAdManagerNonRewardedResults>>
    PotentiallyShowInterstitialAd(IAdManagerInterstitialAdTypes type) override;
    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;
    void Destroy() override;
    bool NeedsPrivacyOptions() override;
    void ShowPrivacyOptionsIfNeeded() override;
    void ReportIdleAdBlockingUIOperation() override;

    Bytes Persist() override;
    Result<> Unpersist(const Bytes& persistedValue) override;
    Defaults<IRemoteConfigurationManagerLongConfigs, int64_t> DefaultLongs() const override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    using Counter = std::unique_ptr<WritableObservableObject<int32_t>>;

    void OnFrame();
    void Recalculate();
    void OnReward(IAdManagerRewardedAdTypes type);
    void OnInterstitialEnded(IAdManagerInterstitialAdTypes occasion, IAdManagerNonRewardedResults result);

    std::shared_ptr<IAdNetwork> network_; // until the helper has it
    std::unique_ptr<AdHelperAdNetwork> helper_;
    std::unique_ptr<AdTimers> timers_;
    GameBase* game_ = nullptr;
    Counter rewardedWatched_, interstitialsShown_;
    std::optional<IAdManagerInferredMarkets> market_;
    IAdManagerAdFrequencies frequency_ = IAdManagerAdFrequencies::NonGivingPlayerNonPremium;
    int32_t adsFromLevel_ = 2;
    double lastUpdate_ = -1, lastHeartbeat_ = -1; // seconds since start-up
    int timesUpdated_ = 0;
    bool isAnswering_ = false; // an interstitial is shown, or its page
    bool hasWaitedForConsent_ = false;
};

} // namespace kt7
