#pragma once

#include "contracts/managers/IAdManager.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/observables/ObservableObject.h"
#include "core/persistence/Bytes.h"

#include <array>
#include <memory>
#include <optional>

namespace kt7 {

class AdManager;
class GameBase;
class IInjectionManager;
class ITimeProgressedGameInfo;
struct IGameIPointsLevelChangedEvent;

// When adverts may come: a countdown for each occasion of an interstitial and each kind of reward. What shows them
// derives from it.
class AdHelperBase : public CallbackTarget {
public:
    using Occasions = IAdManagerInterstitialAdTypes;
    using Rewards = IAdManagerRewardedAdTypes;
    using Availabilities = IAdManagerAdAvailabilities;
    using NonRewarded = IAdManagerNonRewardedResults;
    using Rewarded = IAdManagerRewardedResults;

    static constexpr float NEXTAD_WHEN_DELAYED_DUE_TO_CONSENT = 30;
    static constexpr float NEXTAD_WHEN_DELAYED_DUE_TO_UIOP_IDLE = 5;
    static constexpr int32_t MaxLengthPersistedData = 1024;

    explicit AdHelperBase(AdManager& manager);
    virtual ~AdHelperBase();
    virtual void Destroy();

    void PlayGame(GameBase* game); // none: it ends
    void TimeProgressedGame(const ITimeProgressedGameInfo& info);

    // Interstitials
    IObservableObject<float>& GetSecondsToNextInterstitialAd(Occasions occasion);
    // Why none may come now; none: one may.
    std::optional<NonRewarded> WhyNotNow(Occasions occasion);
    void ShowInterstitial(const Action<NonRewarded>& onEnd);
    void OnInterstitialAdShown(NonRewarded result);
    void ReportIdleAdBlockingUIOperation(); // the player did something

    // Adverts that bring something
    IWritableObservableObject<Availabilities>& HasRewardedAd() { return hasRewarded_; }
    IObservableObject<float>& GetSecondsToNextRewardedAd(Rewards type);
    std::shared_ptr<IDelayedValue<Result<Rewarded>>> ShowRewardedAd(const Action<>& onReward, Rewards type);
    void WasRewardedNow(Rewards type);

    virtual void ShowPrivacyOptions() = 0; // asks again

    Bytes Persist() const;
    void Unpersist(const Bytes& persistedValue); // throws for what can't be read

protected:
    virtual void Heartbeat(); // once a second
    // Each reports once.
    virtual void InterstitialCodeConsideredAsConsentedAlready(const Action<NonRewarded>& report) = 0;
    virtual void RewardedCodeConsideredAsConsentedAlready(const Action<>& onReward, const Action<Rewarded>& report) = 0;
    virtual void ShowConsentForm(const Action<Rewarded>& report) = 0;

    GameBase* Game() const { return game_; }
    const IInjectionManager& Managers() const;
    IWritableObservableObject<Availabilities>& HasInterstitialAd() { return hasInterstitial_; }

private:
    using Timer = std::unique_ptr<WritableObservableObject<float>>;

    void OnFrame();
    void OnLevelChanged(const IGameIPointsLevelChangedEvent& change);
    bool IsAvailableDueToGameState(Occasions occasion);
    float InitialDelay() const;
    float BlockedSeconds(Occasions occasion) const;
    float SecondsToNextReward(Rewards type, const DateTimeReplacement& now);
    void UpdateRewards();
    void RaiseInterstitials(float leastSeconds);

    AdManager& manager_;
    GameBase* game_ = nullptr;
    WritableObservableObject<Availabilities> hasInterstitial_, hasRewarded_;
    std::array<Timer, 4> interstitials_; // by Occasions: seconds to go
    std::array<Timer, 13> rewards_;      // by Rewards
    std::array<DateTimeReplacement, 13> rewardedAt_;
    double lastUpdate_ = -1; // seconds since start-up
    bool asksForInterstitial_ = false;
};

} // namespace kt7
