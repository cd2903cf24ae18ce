#pragma once

#include "platform/base/EnumTable.h"
#include "services/adverts/AdHelperBase.h"
#include "services/adverts/IAdNetwork.h"

#include <array>
#include <memory>
#include <optional>

namespace kt7 {

// Shows the adverts of a network. It isn't started before the player has said what it may know, and keeps one loaded
// advert of each kind.
class AdHelperAdNetwork final : public AdHelperBase {
public:
    static constexpr double SecondsBetweenLoads = 60, SecondsToKeep = 3600;

    // None: this device has no adverts.
    AdHelperAdNetwork(AdManager& manager, std::shared_ptr<IAdNetwork> networkOrNull);
    ~AdHelperAdNetwork() override;
    void Destroy() override;

    bool HasNetwork() const { return network_ != nullptr; }
    IObservableObject<bool>& MayMeasure() { return mayMeasure_; }
    bool NeedsPrivacyOptions() const { return network_ && network_->Consent() != AdConsents::Unasked; }
    void ShowPrivacyOptions() override;

protected:
    void Heartbeat() override;
    void InterstitialCodeConsideredAsConsentedAlready(const Action<NonRewarded>& report) override;
    void RewardedCodeConsideredAsConsentedAlready(const Action<>& onReward, const Action<Rewarded>& report) override;
    void ShowConsentForm(const Action<Rewarded>& report) override;

private:
    struct Slot {
        std::shared_ptr<IAd> Ad;
        std::optional<double> LastLoad; // both in seconds since start-up
        double ExpiresAt = 0;
        bool IsShowing = false;
    };

    void ConsiderConsent();
    void OnInitialized();
    Slot& SlotOf(AdKinds kind) { return slots_[static_cast<size_t>(kind)]; }
    void RecalculateAvailability(AdKinds kind, bool mayLoad);
    void Load(AdKinds kind, bool isForced);
    void OnLoaded(AdKinds kind, const std::shared_ptr<IAd>& ad);
    // Ends with none when there was nothing to show.
    void ShowNextFrame(AdKinds kind, const Action<>& onReward, const Action<std::optional<AdEnds>>& onEnd);

    const std::shared_ptr<IAdNetwork> network_;
    WritableObservableObject<bool> mayMeasure_;
    std::array<Slot, platform::ValueCount<AdKinds>> slots_;
    bool isStarted_ = false, isInitialized_ = false, isDestroyed_ = false;
};

} // namespace kt7
