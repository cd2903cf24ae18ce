/*
 * Offers interstitial and rewarded adverts of one network and publishes whether each kind can be
 * shown. Consent comes first: once the player has been asked, the network is started, and
 * OnInitialized loads an advert of each kind. Each kind has a slot that holds the loaded advert or
 * tracks the shown one. Heartbeat drives the rest: it renews missing or expired adverts and ends
 * those that never report back. Showing waits for the next frame on the main thread, and EndShown
 * then reports the result and loads a successor.
 */
#include "services/adverts/AdHelperAdNetwork.h"

#include "core/dates/DateTimeReplacement.h"
#include "core/managers/IInjectionManager.h"
#include "core/threading/IThreadingManager.h"

#include <utility>

namespace kt7 {

IAd::~IAd() = default;
IAdNetwork::~IAdNetwork() = default;

AdHelperAdNetwork::AdHelperAdNetwork(const IInjectionManager& managers, std::shared_ptr<IAdNetwork> networkOrNull)
    : managers_(managers),
      network_(std::move(networkOrNull)),
      mayMeasure_(false, ObservableObjectBaseContext(managers)),
      hasInterstitial_(Availabilities::NotAvailable, ObservableObjectBaseContext(managers)),
      hasRewarded_(Availabilities::NotAvailable, ObservableObjectBaseContext(managers)) {
    // Without a network nothing is started, so both kinds stay unavailable and Heartbeat does
    // nothing.
    if (network_) ConsiderConsent();
}
AdHelperAdNetwork::~AdHelperAdNetwork() = default;

void AdHelperAdNetwork::Destroy() {
    isDestroyed_ = true;
    // Drops the adverts and the callbacks of those being shown. Their numbers are reset to 0, so
    // EndShown ignores a late report.
    slots_ = {};
}

// Called at the start and after each consent form. The network is started after a refusal too;
// only measuring needs a Yes. `isStarted_` ensures that it is started just once.
void AdHelperAdNetwork::ConsiderConsent() {
    const AdConsents consent = network_->Consent();
    mayMeasure_.Set(consent == AdConsents::Yes);
    if (consent == AdConsents::Unasked) {
        hasRewarded_.Set(Availabilities::ConsentNeededFirst);
        hasInterstitial_.Set(Availabilities::ConsentNeededFirst);
    } else if (!std::exchange(isStarted_, true)) {
        // Replaces ConsentNeededFirst, so that a request during initialization reports Unavailable
        // instead of opening the form again.
        hasRewarded_.Set(Availabilities::NotAvailable);
        hasInterstitial_.Set(Availabilities::NotAvailable);
        network_->Start(Bind<&AdHelperAdNetwork::OnInitialized>(this));
    }
}

void AdHelperAdNetwork::ShowConsentForm(const Action<Rewarded>& report) {
    network_->Ask(Fn(this, [this, report](bool wasShown) {
        // Comes before the report, so that the caller already sees the new availability.
        ConsiderConsent();
        report(wasShown ? Rewarded::ConsentNeededShown : Rewarded::ErrorShowingConsentForm);
    }));
}
void AdHelperAdNetwork::ShowPrivacyOptions() {
    if (NeedsPrivacyOptions()) network_->Ask(Fn(this, [this](bool) { ConsiderConsent(); }));
}

void AdHelperAdNetwork::OnInitialized() {
    // Must precede the loop, since Load does nothing before initialization.
    isInitialized_ = true;
    for (const AdKinds kind : platform::EnumValues<AdKinds>()) Load(kind, false);
}

void AdHelperAdNetwork::Heartbeat() {
    if (!isInitialized_) return;
    for (const AdKinds kind : platform::EnumValues<AdKinds>()) {
        // Frees the slot if the network never reports an end. With a limit of 3, the fourth
        // heartbeat would end the advert as failed.
        if (Slot& slot = SlotOf(kind); slot.Shown != 0 && ++slot.Heartbeats > MostHeartbeatsOfAdvert)
            EndShown(kind, slot.Shown, AdEnds::Failed);
        RecalculateAvailability(kind, true);
    }
}

void AdHelperAdNetwork::RecalculateAvailability(AdKinds kind, bool mayLoad) {
    const Slot& slot = SlotOf(kind);
    // While an advert is shown, the availability stays as it is; EndShown updates it through Load.
    if (slot.Shown != 0 || isDestroyed_) return;
    const bool canShow = slot.Ad && DateTimeReplacement::SecondsSinceStartup() < slot.ExpiresAt && slot.Ad->CanShow();
    // Load calls this method again, but with `mayLoad` false, which prevents endless recursion.
    // Loading goes on even if `isPlaying_` is false; only the published availability depends on
    // it.
    if (!canShow && mayLoad) Load(kind, false);
    (kind == AdKinds::Rewarded ? hasRewarded_ : hasInterstitial_)
        .Set(canShow && isPlaying_ ? Availabilities::Available : Availabilities::NotAvailable);
}

void AdHelperAdNetwork::Load(AdKinds kind, bool isForced) {
    Slot& slot = SlotOf(kind);
    const double now = DateTimeReplacement::SecondsSinceStartup();
    // `isForced` skips only the waiting time, not the other conditions. If SecondsBetweenLoads
    // were 30, an unforced load would be possible again 30 seconds after the last attempt,
    // successful or not.
    if (isDestroyed_ || !isInitialized_ || (!isForced && slot.LastLoad && now - *slot.LastLoad < SecondsBetweenLoads))
        return;
    slot.Ad = nullptr;
    RecalculateAvailability(kind, false);
    slot.LastLoad = now;
    network_->Load(kind, Fn(this, [this, kind](const std::shared_ptr<IAd>& ad) { OnLoaded(kind, ad); }));
}

// Keeps the loaded advert until it is shown or too old. If none could be loaded, Heartbeat tries again.
void AdHelperAdNetwork::OnLoaded(AdKinds kind, const std::shared_ptr<IAd>& ad) {
    Slot& slot = SlotOf(kind);
    // An advert that arrives while another of its kind is shown is dropped; EndShown requests a
    // new one.
    if (!ad || slot.Shown != 0 || isDestroyed_) return;
    slot.Ad = ad;
    slot.ExpiresAt = DateTimeReplacement::SecondsSinceStartup() + SecondsToKeep;
    RecalculateAvailability(kind, false);
}

// Passes none to `onEnd` if no advert could be shown, otherwise the way it ended.
void AdHelperAdNetwork::ShowNextFrame(AdKinds kind, const Action<>& onReward,
                                      const Action<std::optional<AdEnds>>& onEnd) {
    // The flag is shared by all copies of the callback, so a reward reported twice is paid once.
    const Action<> onRewardOnce = Fn([onReward, isPaid = std::make_shared<bool>()] {
        if (!std::exchange(*isPaid, true)) onReward();
    });
    const auto show = [this, kind, onRewardOnce, onEnd] {
        Slot& slot = SlotOf(kind);
        // Keeps the advert alive during Show, even if it ends at once and Load clears the slot.
        const std::shared_ptr<IAd> ad = slot.Ad;
        // Checked only now, as things may have changed since the request. Of two requests in the
        // same frame, the second finds the slot taken.
        if (isDestroyed_ || slot.Shown != 0 || !ad || !ad->CanShow()) return onEnd(std::nullopt);
        slot.Shown = ++shownSoFar_;
        slot.OnEnd = onEnd;
        slot.Heartbeats = 0;
        ad->Show(onRewardOnce,
                 Fn(this, [this, kind, number = slot.Shown](AdEnds end) { EndShown(kind, number, end); }));
    };
    managers_.Get<IThreadingManager>()->ExecuteOnMainThreadNextFrame(Fn(this, show));
}

// Reports how an advert ended, and loads the next one. Ignores reports for an advert that has already ended, since the
// network may report twice, or very late.
void AdHelperAdNetwork::EndShown(AdKinds kind, int number, AdEnds end) {
    Slot& slot = SlotOf(kind);
    if (slot.Shown != number) return;
    // Must be reset before Load, because OnLoaded and RecalculateAvailability ignore a slot whose
    // advert is being shown.
    slot.Shown = 0;
    const auto onEnd = std::exchange(slot.OnEnd, {});
    Load(kind, true);
    // Called last, when the slot is ready again, since the callback may ask for another advert.
    onEnd(end);
}

void AdHelperAdNetwork::ShowInterstitial(const Action<NonRewarded>& report) {
    if (hasInterstitial_.Get() == Availabilities::NotAvailable) return report(NonRewarded::Unavailable);
    if (hasInterstitial_.Get() == Availabilities::ConsentNeededFirst) {
        // Opens one form at a time. The caller gets its report right away, without waiting for the
        // player's choice.
        if (!std::exchange(asksForInterstitial_, true))
            ShowConsentForm(Fn(this, [this](Rewarded) { asksForInterstitial_ = false; }));
        return report(NonRewarded::ErrorConsentNeeded);
    }
    ShowNextFrame(AdKinds::Interstitial, {}, Fn([report](const std::optional<AdEnds>& end) {
                      if (!end) return report(NonRewarded::Unavailable);
                      report(*end == AdEnds::Closed   ? NonRewarded::Shown
                             : *end == AdEnds::NoFill ? NonRewarded::ErrorServerNoFill
                                                      : NonRewarded::ErrorServerOther);
                  }));
}

void AdHelperAdNetwork::ShowRewarded(const Action<>& onReward, const Action<Rewarded>& report) {
    if (hasRewarded_.Get() == Availabilities::NotAvailable) return report(Rewarded::Unavailable);
    // Only the form is shown, and `report` tells how that went. The advert needs another call.
    if (hasRewarded_.Get() == Availabilities::ConsentNeededFirst) return ShowConsentForm(report);
    // The reward comes through `onReward` alone. ShownRewardedElsewhere means that the advert was
    // closed, not that a reward was paid.
    ShowNextFrame(AdKinds::Rewarded, onReward, Fn([report](const std::optional<AdEnds>& end) {
                      if (!end) return report(Rewarded::Unavailable);
                      report(*end == AdEnds::Closed   ? Rewarded::ShownRewardedElsewhere
                             : *end == AdEnds::NoFill ? Rewarded::ErrorServerNoFill
                                                      : Rewarded::ErrorServerOther);
                  }));
}

} // namespace kt7
