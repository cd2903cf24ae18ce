/*
 * Passes events and failures of the game to a measuring service, provided that the adverts manager
 * permits it. The path depends on state_: Off drops them, Waiting collects a limited number while
 * service_ starts, and On sends them directly. OnMayMeasureChanged switches to Off or Waiting, and
 * OnReady to On, sending what was collected. The methods for single occasions build a
 * MeasuredEvent and hand it to Log, which applies these states.
 */
#include "services/device/AnalyticsManager.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/services/IAdManager.h"
#include "contracts/services/IIAPManager.h"
#include "core/callbacks/Guard.h"
#include "core/managers/IInjectionManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/results/Failures.h"
#include "core/threading/IThreadingManager.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameBase.h"
#include "game/creatures/BreedLibrary.h"
#include "platform/base/Log.h"

#include <algorithm>

namespace kt7 {

IMeasuring::~IMeasuring() = default;
AnalyticsManager::~AnalyticsManager() = default;

void AnalyticsManager::InitializeToBeCalledNotBeforeStart() {
    auto* const adverts = InjectionManager()->Get<IAdManager>();
    // Without a service or an adverts manager nothing can be permitted or sent, so this takes the
    // path of a refusal, which also drops what was collected so far.
    if (!service_ || !adverts) return OnMayMeasureChanged(false);
    adverts->MayMeasure().Listen(Action<bool>(Bind<&AnalyticsManager::OnMayMeasureChanged>(this)), true);
}

void AnalyticsManager::OnMayMeasureChanged(bool may) {
    // Outdates the callback of an earlier Start. If permission is given in round 4, withdrawn in
    // round 5 and given again in round 6, the callback of round 4 finds 4 != 6 and does nothing.
    ++round_;
    if (!may) {
        ForgetMemory();
        // Forget is called on leaving Waiting or On, not for a refusal while already Off. service_
        // can be null here, because InitializeToBeCalledNotBeforeStart also calls this without a
        // service.
        if (std::exchange(state_, States::Off) != States::Off && service_) service_->Forget();
        return;
    }
    // Set before Start: if the service called back at once, a later assignment would overwrite the
    // On set by OnReady.
    state_ = States::Waiting;
    auto& threading = *InjectionManager()->Get<IThreadingManager>();
    service_->Start(Fn([this, &threading, round = round_] {
        // The round is compared on the main thread, directly before OnReady, so a withdrawal that
        // came in meanwhile still counts.
        threading.ExecuteOnMainThreadNow(Fn(this, [this, round] {
            if (round == round_) OnReady();
        }));
    }));
}

void AnalyticsManager::OnReady() {
    state_ = States::On;
    // std::exchange empties the list, so a failure isn't sent again if permission is renewed and
    // OnReady runs once more.
    for (const std::string& failure : std::exchange(failures_, {})) service_->ReportFailure(failure);
    // Sends kind by kind: the order of time is kept within a kind, but not between kinds.
    for (auto& events : events_)
        for (const MeasuredEvent& event : std::exchange(events, {})) Send(event);
}

void AnalyticsManager::ForgetMemory() {
    failures_.clear();
    for (auto& events : events_) events.clear();
}

void AnalyticsManager::Send(const MeasuredEvent& event) {
    // Set before each event, so an event that waited carries the count known when it is sent, not
    // when it was logged. Two purchases give "upto2", five give "3to5" and six give "over5"; a
    // negative number means that the count is unknown.
    service_->SetProperty("IAPCount", purchases_ < 0    ? "unknown"
                                      : purchases_ == 0 ? "none"
                                      : purchases_ < 3  ? "upto2"
                                      : purchases_ < 6  ? "3to5"
                                                        : "over5");
    service_->Log(event);
}

void AnalyticsManager::Log(Kinds kind, MeasuredEvent event) {
    // Each kind has its own list and so its own limit: many events of one kind can't displace
    // those of another. Once a list is full, further events of that kind are dropped, and the
    // earliest are kept.
    std::vector<MeasuredEvent>& waiting = events_[static_cast<size_t>(kind)];
    if (state_ == States::Waiting && waiting.size() < MemorizedExcetionsAndEventsLength)
        waiting.push_back(std::move(event));
    else if (state_ == States::On)
        Guarded("measuring", [&] { Send(event); });
}

void AnalyticsManager::ReportException(std::exception_ptr exception) {
    const std::string text = FailureMessage(exception);
    // Written to the log in every state, even if measuring is off. What follows obeys the same
    // states as Log, with one limited list for all failures.
    platform::Log(platform::LogLevel::Error, "reported exception: " + text);
    if (state_ == States::Waiting && failures_.size() < MemorizedExcetionsAndEventsLength)
        failures_.push_back(text);
    else if (state_ == States::On)
        Guarded("reporting a failure", [&] { service_->ReportFailure(text); });
}

void AnalyticsManager::LogPlayGame(GameBase& game) {
    Guarded("measuring", [&] {
        // Spares the counting below, whose result Log would drop anyway.
        if (state_ == States::Off) return;
        const auto whole = [](const BigInt& amount) {
            constexpr int64_t Most = std::numeric_limits<int64_t>::max();
            return amount > BigInt(Most) ? Most : static_cast<int64_t>(amount.ToDouble());
        };
        int64_t deep = 0, shallow = 0;
        for (const auto& habitat : game.Habitats().TheItems().AsVector()) {
            // The conditions add 1 or 0. A habitat of a kind that can be bought counts as deep;
            // one of a kind that is added automatically counts as shallow, but just if the game
            // can use its prototype.
            const auto kind = habitat->AbstractedType();
            deep += HabitatAbstractedTypeExtensions::CanBuy(kind);
            shallow += HabitatAbstractedTypeExtensions::AlwaysAddAutomatically(kind) &&
                       game.Habitats().CanUse(*habitat->HabitatPrototype());
        }
        IGame::IFunds& funds = game.Funds();
        Log(Kinds::PlayGame, {"kt7_start",
                              {{"level", int64_t{game.Level()}},
                               {"coins", whole(funds.Coins().Get())},
                               {"diamonds", whole(funds.Diamonds().Get())},
                               {"skillpoints", whole(funds.SkillPoints().Get())},
                               {"bubbles", whole(funds.Bubbles().Get())},
                               {"aquariums", int64_t{game.Aquariums().Count()}},
                               {"nurseries", int64_t{game.Nurseries().Count()}},
                               {"xlibrary", int64_t{game.BreedLibrary().Count()}},
                               {"hab_deep", deep},
                               {"hab_shall", shallow}}});
    });
}
void AnalyticsManager::LogLevelUp(int32_t newLevel) {
    Log(Kinds::LevelUp, {"level_up", {{"level", int64_t{newLevel}}}});
}
void AnalyticsManager::LogAchievement(const std::string& id) {
    Log(Kinds::Achievement, {"unlock_achievement", {{"achievement_id", id}}});
}
void AnalyticsManager::LogSpendCurrency(const SimpleMonetaryValueStructBased& price, const std::string& itemId) {
    MeasuredEvent event{
        "spend_virtual_currency",
        {{"virtual_currency_name", platform::EnumName(price.Currency)}, {"value", int64_t{price.AmountAsInt()}}}};
    // The item is optional: with an empty id the event has no "item_name" at all, rather than an
    // empty one.
    if (!itemId.empty()) event.Parameters.emplace_back("item_name", itemId);
    Log(Kinds::Spend, std::move(event));
}
void AnalyticsManager::LogMissionEnd(const std::string& missionId, bool success) {
    // LogLevelEnd sends the same event name but no "success". The outcome is given twice here: a
    // mission "m" yields "m_1" and 1 after a success, "m_0" and 0 otherwise.
    Log(Kinds::Mission,
        {"level_end", {{"level_name", missionId + (success ? "_1" : "_0")}, {"success", int64_t{success}}}});
}
void AnalyticsManager::LogTutorialBegin() { Log(Kinds::Begin, {"tutorial_begin"}); }
void AnalyticsManager::LogTutorialComplete() { Log(Kinds::Complete, {"tutorial_complete"}); }
void AnalyticsManager::LogLevelStart(const std::string& levelName) {
    // Shares its kind with LogLevelEnd, so start and end wait in one list and are sent in the
    // order in which they happened.
    Log(Kinds::Level, {"level_start", {{"level_name", levelName}}});
}
void AnalyticsManager::LogLevelEnd(const std::string& levelName) {
    Log(Kinds::Level, {"level_end", {{"level_name", levelName}}});
}
void AnalyticsManager::LogRewardedAdRewarded(const std::string& type) {
    Log(Kinds::Rewarded, {"rewarded_ad_op", {{"rewarded_ad_type", type}}});
}
void AnalyticsManager::LogInterstitialAd(const std::string& occasion, const std::string& shownAd) {
    Log(Kinds::Interstitial,
        {"interstitial_ad_op", {{"interstitial_ad_type", occasion}, {"interstitial_fallback_type", shownAd}}});
}
void AnalyticsManager::LogShare(const std::string& contentId, const std::string& method) {
    Log(Kinds::Share, {"share", {{"item_id", contentId}, {"method", method}}});
}

// Determines the number of purchases, which is sent with the events, but no id of the player: other players know the
// game's GUID, so the service uses a random id of its own.
void AnalyticsManager::DetermineUserIdAndProperties(GameBase&) {
    // Without a shop purchases_ keeps its value. The exact number stays here, since Send passes on
    // a range.
    if (auto* const shop = InjectionManager()->Get<IIAPManager>()) purchases_ = shop->PurchasesPaidOut();
}

} // namespace kt7
