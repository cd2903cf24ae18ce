#pragma once

#include "contracts/services/IAdManager.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/observables/ObservableObject.h"
#include "platform/base/EnumTable.h"
#include "services/adverts/IAdNetwork.h"

#include <array>
#include <memory>
#include <optional>

namespace kt7 {

class IInjectionManager;

// Loads and shows the adverts of an ad network. Starts the network only after the player has answered what data it may
// use. Keeps one loaded advert of each kind.
class AdHelperAdNetwork final : public CallbackTarget {
public:
    using Availabilities = IAdManagerAdAvailabilities;
    using NonRewarded = IAdManagerNonRewardedResults;
    using Rewarded = IAdManagerRewardedResults;

    static constexpr double SecondsBetweenLoads = 60, SecondsToKeep = 3600;
    // An advert that hasn't ended after so many calls of Heartbeat, one per second, counts as failed.
    static constexpr int MostHeartbeatsOfAdvert = 180;

    AdHelperAdNetwork(const IInjectionManager& managers, std::shared_ptr<IAdNetwork> networkOrNull);
    ~AdHelperAdNetwork();
    void Destroy();
    void SetPlaying(bool isPlaying) { isPlaying_ = isPlaying; } // without a game, no adverts are available
    void Heartbeat();                                           // must be called once a second

    bool HasNetwork() const { return network_ != nullptr; }
    IObservableObject<bool>& MayMeasure() { return mayMeasure_; }
    bool NeedsPrivacyOptions() const { return network_ && network_->Consent() != AdConsents::Unasked; }
    void ShowPrivacyOptions(); // shows the consent form again

    // ShowInterstitial and ShowRewarded show an advert if one is available, or the consent form if the player hasn't
    // answered it yet. They pass the result to `report`.
    IObservableObject<Availabilities>& HasInterstitialAd() { return hasInterstitial_; }
    void ShowInterstitial(const Action<NonRewarded>& report);
    IObservableObject<Availabilities>& HasRewardedAd() { return hasRewarded_; }
    void ShowRewarded(const Action<>& onReward, const Action<Rewarded>& report);

private:
    struct Slot {
        std::shared_ptr<IAd> Ad;
        std::optional<double> LastLoad; // both times are in seconds since the program started
        double ExpiresAt = 0;
        // The number of the advert that is being shown; 0 if there is none.
        int Shown = 0;
        Action<std::optional<AdEnds>> OnEnd;
        int Heartbeats = 0;
    };

    void ConsiderConsent();
    void ShowConsentForm(const Action<Rewarded>& report);
    void OnInitialized();
    Slot& SlotOf(AdKinds kind) { return slots_[static_cast<size_t>(kind)]; }
    void RecalculateAvailability(AdKinds kind, bool mayLoad);
    void Load(AdKinds kind, bool isForced);
    void OnLoaded(AdKinds kind, const std::shared_ptr<IAd>& ad);
    // Shows an advert in the next frame. Calls `onEnd` without a value if there is none to show.
    void ShowNextFrame(AdKinds kind, const Action<>& onReward, const Action<std::optional<AdEnds>>& onEnd);
    void EndShown(AdKinds kind, int number, AdEnds end);

    const IInjectionManager& managers_;
    const std::shared_ptr<IAdNetwork> network_;
    WritableObservableObject<bool> mayMeasure_;
    WritableObservableObject<Availabilities> hasInterstitial_, hasRewarded_;
    std::array<Slot, platform::ValueCount<AdKinds>> slots_;
    bool isPlaying_ = false, isStarted_ = false, isInitialized_ = false, isDestroyed_ = false;
    bool asksForInterstitial_ = false;
    int shownSoFar_ = 0;
};

} // namespace kt7
