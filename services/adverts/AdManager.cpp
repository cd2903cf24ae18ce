#include "services/adverts/AdManager.h"

#include "contracts/game/DaysPlayed.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/services/IIAPManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/callbacks/Guard.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GameBase.h"
#include "services/adverts/AdHelperAdNetwork.h"
#include "services/adverts/AdTimers.h"

#include <algorithm>
#include <limits>

namespace kt7 {
namespace {

using Markets = IAdManagerInferredMarkets;
using AdTypes = IAdManagerInterstitialAdTypes;
using NonRewarded = IAdManagerNonRewardedResults;
using Rewarded = IAdManagerRewardedResults;

constexpr uint8_t AdvertsVersion = 3;
constexpr AllowedLength MostOfTimers(AdTimers::MaxLengthPersistedData);

struct MarketRow {
    Markets Market;
    std::string_view Currency, Region;
};
constexpr MarketRow MarketRows[] = {
    {Markets::US, "USD", "US"},      {Markets::Japan, "JPY", "JP"},  {Markets::SouthKorea, "KRW", "KR"},
    {Markets::Germany, "EUR", "DE"}, {Markets::Canada, "CAD", "CA"}, {Markets::Australia, "AUD", "AU"},
    {Markets::France, "EUR", "FR"},  {Markets::UK, "GBP", "GB"},
};

Markets MarketWith(std::string_view MarketRow::*member, std::string_view value) {
    if (value.empty()) return Markets::Unknown;
    const auto row = std::ranges::find(MarketRows, value, member);
    return row == std::end(MarketRows) ? Markets::Other : row->Market;
}

} // namespace

Markets IAdManagerExentensions::GetMarketFromCurrencyCode(std::string_view currencyCode) {
    return MarketWith(&MarketRow::Currency, currencyCode);
}
Markets IAdManagerExentensions::GetMarketFromCulture(std::string_view language) {
    const size_t region = language.find('-');
    return MarketWith(&MarketRow::Region, region == language.npos ? "" : language.substr(region + 1));
}

AdManager::AdManager(std::shared_ptr<IAdNetwork> networkOrNull) : network_(std::move(networkOrNull)) {}
AdManager::~AdManager() = default;

void AdManager::InjectionManagerSetCalledOnceOnly() {
    const ObservableObjectBaseContext context(*InjectionManager());
    rewardedWatched_ = std::make_unique<WritableObservableObject<int32_t>>(0, context);
    interstitialsShown_ = std::make_unique<WritableObservableObject<int32_t>>(0, context);
    helper_ = std::make_unique<AdHelperAdNetwork>(*InjectionManager(), std::move(network_));
    timers_ = std::make_unique<AdTimers>(*this);
    InjectionManager()->Get<IEngineManager>()->RegisterUpdateHandler(Bind<&AdManager::OnFrame>(this));
}

void AdManager::Destroy() {
    helper_->Destroy();
    InjectionManager()->Get<IEngineManager>()->DeregisterUpdateHandler(Bind<&AdManager::OnFrame>(this));
}

bool AdManager::HasNetwork() { return helper_->HasNetwork(); }
IObservableObject<bool>& AdManager::MayMeasure() { return helper_->MayMeasure(); }
bool AdManager::NeedsPrivacyOptions() { return helper_->NeedsPrivacyOptions(); }
void AdManager::ShowPrivacyOptionsIfNeeded() { helper_->ShowPrivacyOptions(); }
void AdManager::ReportIdleAdBlockingUIOperation() { timers_->ReportIdleAdBlockingUIOperation(); }
void AdManager::TimeProgressedGame(const ITimeProgressedGameInfo& info) { timers_->TimeProgressedGame(info); }

auto AdManager::DefaultLongs() const -> Defaults<IRemoteConfigurationManagerLongConfigs, int64_t> {
    using enum IRemoteConfigurationManagerLongConfigs;
    static constexpr std::pair<IRemoteConfigurationManagerLongConfigs, int64_t> Values[] = {
        {InterstitialAdFrequencyGivingPlayerPremiumInSeconds, 1200},
        {InterstitialAdFrequencyGivingPlayerNonPremiumInSeconds, 1200},
        {InterstitialAdFrequencyNonGivingPlayerPremiumInSeconds, 600},
        {InterstitialAdFrequencyNonGivingPlayerNonPremiumInSeconds, 300},
        {InterstitialAdInitialDelayInSeconds, 120},
        {InterstitialAdFromLevelPremium, 2},
        {InterstitialAdFromLevelNonPremium, 2}};
    return Values;
}

static int64_t RemoteValue(const IInjectionManager& managers, IRemoteConfigurationManagerLongConfigs key) {
    auto* const values = managers.Get<IRemoteConfigurationManager>();
    return values ? values->GetValue(key, int64_t{0}) : 0;
}
float AdManager::RemoteSeconds(IRemoteConfigurationManagerLongConfigs key) const {
    return static_cast<float>(std::max<int64_t>(RemoteValue(*InjectionManager(), key), 0));
}

// Once a second, updates the countdowns of rewarded adverts and loads adverts that are missing. Updates the frequency
// of adverts every 10 seconds at first, later every minute.
void AdManager::OnFrame() {
    const double now = DateTimeReplacement::SecondsSinceStartup();
    if (now - lastHeartbeat_ > 1) {
        lastHeartbeat_ = now;
        timers_->UpdateRewards();
        helper_->Heartbeat();
    }
    if (now - lastUpdate_ <= (timesUpdated_ < 3 ? 10 : 60)) return;
    lastUpdate_ = now;
    ++timesUpdated_;
    if (market_ == Markets::Unknown) market_.reset(); // tries again, as the store may know its currency now
    Recalculate();
}

Markets AdManager::InferredMarket() {
    if (market_) return *market_;
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    const std::string currency = shop ? shop->ISOCurrencyCodeEmptyForUninitialized() : "";
    Markets market = IAdManagerExentensions::GetMarketFromCurrencyCode(currency);
    const Markets region =
        IAdManagerExentensions::GetMarketFromCulture(InjectionManager()->Get<IEngineManager>()->GetSystemLanguage());
    if (market == Markets::US && region != Markets::US) market = Markets::Other;
    if (market == Markets::Germany)
        market = region == Markets::Germany || region == Markets::France ? region : Markets::Other;
    market_ = market;
    return market;
}

void AdManager::Recalculate() {
    using Keys = IRemoteConfigurationManagerLongConfigs;
    using Frequencies = IAdManagerAdFrequencies;
    if (!game_) return;
    const bool isPremium = IAdManagerExentensions::IsPremium(InferredMarket());
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    const bool gives =
        game_->GetDaysPlayedType(game_->UTCNowNeverGoingBackwards()) != GameBaseDayPlayedTypes::AdvancedPlayer ||
        (shop && shop->SpendingType() == IIAPManagerSpendingTypes::Spending);
    if (isPremium)
        frequency_ = gives ? Frequencies::GivingPlayerPremium : Frequencies::NonGivingPlayerPremium;
    else
        frequency_ = gives ? Frequencies::GivingPlayerNonPremium : Frequencies::NonGivingPlayerNonPremium;
    const int64_t level = RemoteValue(*InjectionManager(), isPremium ? Keys::InterstitialAdFromLevelPremium
                                                                     : Keys::InterstitialAdFromLevelNonPremium);
    adsFromLevel_ = static_cast<int32_t>(std::clamp<int64_t>(level, 0, std::numeric_limits<int32_t>::max()));
}

IAdManagerAdFrequencies AdManager::AdFrequency() { return HasNetwork() ? frequency_ : IAdManagerAdFrequencies::None; }

void AdManager::PlayGame(IGame& game) {
    game_ = dynamic_cast<GameBase*>(&game);
    isAnswering_ = false;
    helper_->SetPlaying(game_ != nullptr);
    timers_->PlayGame(game_);
    market_.reset();
    Recalculate();
}
void AdManager::StopPlayingGame(IGame& game) {
    if (game_ != dynamic_cast<GameBase*>(&game)) return;
    game_ = nullptr;
    isAnswering_ = false;
    helper_->SetPlaying(false);
    timers_->PlayGame(nullptr);
}

IObservableObject<IAdManagerAdAvailabilities>& AdManager::HasRewardedAd() { return helper_->HasRewardedAd(); }
IObservableObject<float>& AdManager::GetSecondsToNextRewardedAd(IAdManagerRewardedAdTypes type) {
    return timers_->GetSecondsToNextRewardedAd(type);
}
bool AdManager::RewardedAdMightBeAvailable(IAdManagerRewardedAdTypes type) {
    return IAdManagerExentensions::MightBeAvailable(HasRewardedAd().Get()) &&
           GetSecondsToNextRewardedAd(type).Get() <= 0;
}

std::shared_ptr<IDelayedValue<Result<Rewarded>>> AdManager::ShowRewardedAd(const Action<>& onReward,
                                                                           IAdManagerRewardedAdTypes type) {
    using Answer = Result<Rewarded>;
    const DelayedValueContext context(*InjectionManager());
    if (HasRewardedAd().Get() == AdAvailabilities::Available && GetSecondsToNextRewardedAd(type).Get() > 0)
        return std::make_shared<KnownDelayedValue<Answer>>(context, Answer::Of(Rewarded::UnavailableDueToTiming));
    const Action<> pay = Fn(this, [this, onReward, type] {
        OnReward(type);
        onReward();
    });
    const auto value = std::make_shared<DelayedValueWithCode<Answer>>(context, ExecutionModes::MainThreadNow);
    value->SetCode(Fn(this,
                      [this, pay](const DelayedReport<Answer>& report) {
                          helper_->ShowRewarded(pay, Fn([report](Rewarded result) { report(Answer::Of(result)); }));
                      }),
                   true);
    return value;
}

void AdManager::OnReward(IAdManagerRewardedAdTypes type) {
    rewardedWatched_->Set(rewardedWatched_->Get() + 1);
    if (!game_) return;
    if (auto* const analytics = InjectionManager()->Get<IAnalyticsManager>())
        analytics->LogRewardedAdRewarded(platform::EnumName(type));
    game_->OnRewardedAdWatched();
    timers_->WasRewardedNow(type);
}

IObservableObject<float>& AdManager::GetSecondsToNextInterstitialAd(AdTypes type) {
    return timers_->GetSecondsToNextInterstitialAd(type);
}

// Shows an interstitial if the timers and the state of the game allow it now.
std::shared_ptr<IDelayedValue<NonRewarded>> AdManager::PotentiallyShowInterstitialAd(AdTypes type) {
    const DelayedValueContext context(*InjectionManager());
    AdTypes occasion = type;
    if (Aquarium* const shown = game_ && type == AdTypes::Idle ? game_->AquariumWorkingOn() : nullptr)
        if (IGfxGameExtensions::IsPublishedTank(shown->UseCase()) || IGfxGameExtensions::IsFriendTank(shown->UseCase()))
            occasion = AdTypes::IdlePublished;
    const std::optional<NonRewarded> refused =
        isAnswering_ ? std::optional(NonRewarded::UnavailableDueToTiming) : timers_->WhyNotNow(occasion);
    if (refused) return std::make_shared<KnownDelayedValue<NonRewarded>>(context, *refused);

    isAnswering_ = true;
    const auto value = std::make_shared<DelayedValueWithCode<NonRewarded>>(context, ExecutionModes::MainThreadNow);
    value->SetCode(Fn(this,
                      [this](const DelayedReport<NonRewarded>& report) {
                          if (helper_->HasInterstitialAd().Get() == AdAvailabilities::Available)
                              // Starts the timers now, not only when the advert ends.
                              timers_->OnInterstitialAdShown(NonRewarded::Shown);
                          if (!Guarded("an interstitial", [&] { helper_->ShowInterstitial(report); }))
                              report(NonRewarded::ErrorUnknown);
                      }),
                   false);
    value->Get(Fn(this,
                  [this, occasion, asked = std::weak_ptr<GameBase>(game_ ? Hold(game_) : nullptr)](NonRewarded result) {
                      if (game_ && asked.lock().get() == game_) OnInterstitialEnded(occasion, result);
                  }),
               ExecutionModes::MainThreadLater);
    return value;
}

void AdManager::OnInterstitialEnded(AdTypes occasion, NonRewarded result) {
    isAnswering_ = false;
    if (result == NonRewarded::Shown) {
        interstitialsShown_->Set(interstitialsShown_->Get() + 1);
        timers_->OnInterstitialAdShown(result);
        if (auto* const analytics = InjectionManager()->Get<IAnalyticsManager>())
            analytics->LogInterstitialAd(platform::EnumName(occasion), "");
        return;
    }
    if (result == NonRewarded::ErrorConsentNeeded && !std::exchange(hasWaitedForConsent_, true))
        return timers_->OnInterstitialAdShown(NonRewarded::NotShownDueToConsentFirstTime);
    auto* const ui = InjectionManager()->Get<IUIManager>();
    if (!ui || !AdManagerResultExtensions::ShowFallback(result)) return;
    isAnswering_ = true;
    ui->ShowFallbackInterstitial(occasion, Fn(this, [this] {
                                     isAnswering_ = false;
                                     timers_->OnInterstitialAdShown(NonRewarded::ShownFallback);
                                 }));
}

Bytes AdManager::Persist() {
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteByteOrThrow(AdvertsVersion);
    writer.WriteIntOrThrow(rewardedWatched_->Get());
    writer.WriteIntOrThrow(interstitialsShown_->Get());
    writer.WriteBytesOrThrow(timers_->Persist(), MostOfTimers);
    return writer.GetBytesAndCleanup().Value();
}

Result<> AdManager::Unpersist(const Bytes& persistedValue) {
    return NoThrow(ErrorUseCases::GameStorage, [&] {
        int32_t watched = 0, shown = 0;
        Bytes timers;
        if (!persistedValue.empty() && persistedValue[0] <= AdvertsVersion) {
            const uint8_t version = persistedValue[0];
            ConverterFromBytesBasedOnBinaryWriter reader(persistedValue, 1);
            watched = reader.ReadIntOrThrow();
            if (version >= 1) shown = reader.ReadIntOrThrow();
            if (version == 1 || version == 2) reader.ReadIntOrThrow(); // skips a counter that isn't used any more
            if (version >= 2) timers = reader.ReadBytesOrThrow(MostOfTimers);
        }
        timers_->Unpersist(timers);
        rewardedWatched_->Set(std::max(watched, 0));
        interstitialsShown_->Set(std::max(shown, 0));
    });
}

} // namespace kt7
