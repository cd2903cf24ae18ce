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

// The player's market, guessed from the store's currency and the device's region, and whether it is a premium one.
namespace IAdManagerExentensions {
// Returns the first market with this currency, Other if there is none, Unknown if the text is empty.
IAdManagerInferredMarkets GetMarketFromCurrencyCode(std::string_view currencyCode);
IAdManagerInferredMarkets GetMarketFromCulture(std::string_view language); // `language` such as "de-DE"
constexpr bool IsPremium(IAdManagerInferredMarkets market) { return market >= IAdManagerInferredMarkets::US; }
} // namespace IAdManagerExentensions

// Decides how often a player sees adverts, and counts them. If an interstitial is due but can't be shown, usually shows
// one of the game's own pages instead.
class AdManager final : public ManagerBase<IAdManager> {
public:
    // `networkOrNull` is null if this device has no adverts.
    explicit AdManager(std::shared_ptr<IAdNetwork> networkOrNull);
    ~AdManager() override;

    bool HasNetwork() override;
    IAdManagerAdFrequencies AdFrequency() override;
    IObservableObject<bool>& MayMeasure() override;
    int32_t AdsFromLevel() const { return adsFromLevel_; }
    IAdManagerInferredMarkets InferredMarket();
    IObservableObject<int32_t>& RewardedAdsWatched() { return *rewardedWatched_; }
    // The number of interstitials shown so far, without the game's own pages that replace missing ones.
    IObservableObject<int32_t>& InterstitialAdsShown() { return *interstitialsShown_; }
    // Only tests call GetSecondsToNextInterstitialAd so far.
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

    std::shared_ptr<IAdNetwork> network_; // null after it was passed to `helper_`
    std::unique_ptr<AdHelperAdNetwork> helper_;
    std::unique_ptr<AdTimers> timers_;
    GameBase* game_ = nullptr;
    Counter rewardedWatched_, interstitialsShown_;
    std::optional<IAdManagerInferredMarkets> market_;
    IAdManagerAdFrequencies frequency_ = IAdManagerAdFrequencies::NonGivingPlayerNonPremium;
    int32_t adsFromLevel_ = 2;
    double lastUpdate_ = -1, lastHeartbeat_ = -1; // seconds since the program started
    int timesUpdated_ = 0;
    bool isAnswering_ = false; // an interstitial or a page of the game is open
    bool hasWaitedForConsent_ = false;
};

} // namespace kt7
