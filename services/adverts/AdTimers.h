#pragma once

#include "contracts/services/IAdManager.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/observables/ObservableObject.h"
#include "core/persistence/Bytes.h"
#include "platform/base/EnumTable.h"

#include <array>
#include <memory>
#include <optional>

namespace kt7 {

class AdManager;
class GameBase;
class IInjectionManager;
class ITimeProgressedGameInfo;
struct IGameIPointsLevelChangedEvent;

// Countdowns until the next advert: one for each occasion of an interstitial, and one for each kind of reward.
class AdTimers final : public CallbackTarget {
public:
    using Occasions = IAdManagerInterstitialAdTypes;
    using Rewards = IAdManagerRewardedAdTypes;
    using NonRewarded = IAdManagerNonRewardedResults;

    static constexpr float NEXTAD_WHEN_DELAYED_DUE_TO_CONSENT = 30;
    static constexpr float NEXTAD_WHEN_DELAYED_DUE_TO_UIOP_IDLE = 5;
    static constexpr int32_t MaxLengthPersistedData = 1024;

    explicit AdTimers(AdManager& manager);
    ~AdTimers();

    void PlayGame(GameBase* game); // null: no game is played any more
    void TimeProgressedGame(const ITimeProgressedGameInfo& info);
    void UpdateRewards(); // must be called once a second

    IObservableObject<float>& GetSecondsToNextInterstitialAd(Occasions occasion);
    // Returns the reason why no interstitial may be shown now, or none if one may.
    std::optional<NonRewarded> WhyNotNow(Occasions occasion);
    void OnInterstitialAdShown(NonRewarded result);
    void ReportIdleAdBlockingUIOperation(); // delays the interstitials that are shown when the player is idle

    IObservableObject<float>& GetSecondsToNextRewardedAd(Rewards type);
    void WasRewardedNow(Rewards type);

    Bytes Persist() const;
    void Unpersist(const Bytes& persistedValue); // throws if the data is damaged

private:
    using Timer = std::unique_ptr<WritableObservableObject<float>>;

    const IInjectionManager& Managers() const;
    void OnLevelChanged(const IGameIPointsLevelChangedEvent& change);
    bool IsAvailableDueToGameState(Occasions occasion);
    float InitialDelay() const;
    float BlockedSeconds(Occasions occasion) const;
    float SecondsToNextReward(Rewards type, const DateTimeReplacement& now);
    void RaiseInterstitials(float leastSeconds);

    AdManager& manager_;
    GameBase* game_ = nullptr;
    std::array<Timer, platform::ValueCount<Occasions>> interstitials_; // seconds until the next interstitial
    std::array<Timer, platform::ValueCount<Rewards>> rewards_;
    std::array<DateTimeReplacement, platform::ValueCount<Rewards>> rewardedAt_;
};

} // namespace kt7
