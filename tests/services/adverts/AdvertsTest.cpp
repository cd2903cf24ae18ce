/*
 * Plays AdManager against a scripted advert network inside a simulated career, and compares its
 * answers, waiting times and counters with what the network has recorded. A test steers the
 * network through its public fields, so a field has to be set before the request it is meant for.
 * The helpers send a request, let the stage play for a tenth of a second and return what has
 * arrived by then. The network belongs to the fixture, so its fields and counts outlast
 * stage.Restart().
 */
#include "core/async/IDelayedValue.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionTimeBasedHabitat.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealPoints.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "game/standins/SpokenUI.h"
#include "game/standins/UIStandIns.h"
#include "platform/maths/Random.h"
#include "services/adverts/AdManager.h"
#include "services/adverts/IAdNetwork.h"
#include "support/core/StandInEngine.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

#include <array>
#include <optional>

namespace kt7 {
namespace {

using Occasions = IAdManagerInterstitialAdTypes;
using Rewards = IAdManagerRewardedAdTypes;
using Results = IAdManagerNonRewardedResults;
using Rewarded = IAdManagerRewardedResults;

// An advert network with an advert of each kind. It fails the test if it is started or loads adverts before the player
// has answered whether he consents.
struct ScriptedNetwork final : IAdNetwork {
    // Refers to the network that made it instead of copying its settings, so a change there also
    // affects adverts that were loaded earlier. That is how an advert can expire before it is
    // shown.
    struct Advert final : IAd {
        explicit Advert(ScriptedNetwork& owner) : Owner(owner) {}
        bool CanShow() override { return Owner.CanShow; }
        void Show(const Action<>& onReward, const Action<AdEnds>& onEnded) override {
            ++Owner.Shown;
            // Shown has already been counted, but neither callback runs. Late keeps copies of
            // both, so a test can still call them after the manager has given up waiting.
            if (Owner.IsStuck) {
                Owner.Late = Fn([onReward, onEnded] {
                    onReward();
                    onEnded(AdEnds::Closed);
                });
                return;
            }
            for (int i = 0; i < Owner.Rewards; ++i) onReward();
            onEnded(Owner.End);
        }
        ScriptedNetwork& Owner;
    };

    AdConsents Consent() override { return Given; }
    void Ask(const Action<bool>& onDone) override {
        ++Asked;
        // A failing form leaves Given as it was and reports false. With Next = Unasked the form
        // reports true although there is no answer: the player has closed it.
        if (!FormFails) Given = Next;
        onDone(!FormFails);
    }
    void Start(const Action<>& onReady) override {
        EXPECT_NE(Given, AdConsents::Unasked);
        ++Started;
        onReady();
    }
    void Load(AdKinds, const Action<std::shared_ptr<IAd>>& onLoaded) override {
        EXPECT_NE(Given, AdConsents::Unasked);
        ++Loads;
        onLoaded(HasAdverts ? std::make_shared<Advert>(*this) : nullptr);
    }

    AdConsents Given = AdConsents::Unasked, Next = AdConsents::Yes;
    AdEnds End = AdEnds::Closed;
    int Rewards = 1; // how often an advert reports its reward
    bool FormFails = false, HasAdverts = true, CanShow = true, IsStuck = false;
    Action<> Late; // what the stuck advert reports in the end
    int Asked = 0, Started = 0, Loads = 0, Shown = 0;
};

struct AdvertsTest : testing::Test {
    // Raises the player to a level that has adverts, and lets the first waiting time pass.
    void PlayOn() {
        stage.Game().RealGamePoints().Set(BigInt(400), false);
        stage.Play(200, 10);
    }
    AdManager& Adverts() { return dynamic_cast<AdManager&>(*stage.Context().AdManager()); }
    // The callback writes into a local variable, so a request without an answer after 0.1 seconds
    // is returned as Cancelled.
    Results Show(Occasions occasion) {
        Results result = Results::Cancelled;
        Adverts().PotentiallyShowInterstitialAd(occasion)->Get(Fn([&](Results r) { result = r; }),
                                                               ExecutionModes::MainThreadNow);
        stage.Play(0.1);
        return result;
    }
    Rewarded Watch(Rewards type) {
        Rewarded result = Rewarded::Cancelled;
        Adverts()
            .ShowRewardedAd(Fn([this] { ++rewards; }), type)
            ->Get(Fn([&](const Result<Rewarded>& r) { result = r.Value(); }), ExecutionModes::MainThreadNow);
        stage.Play(0.1);
        return result;
    }
    GameReal& Game() { return stage.Game(); }
    void SetWindowOpen(bool open) {
        dynamic_cast<GameSessionManagerStandIn&>(*stage.Context().SessionManager()).IsWindowOpen = open;
    }
    float Wait(Occasions occasion) { return Adverts().GetSecondsToNextInterstitialAd(occasion).Get(); }

    // network and player have to stand before stage: members are built in the order of their
    // declaration and destroyed in reverse, and the Configure function given to stage uses both.
    std::shared_ptr<ScriptedNetwork> network = std::make_shared<ScriptedNetwork>();
    int rewards = 0;
    std::shared_ptr<SpokenUI> player;
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        SpokenUI::Installer(player)(startUp);
        startUp.Use<IAdManager>([this] { return std::make_shared<AdManager>(network); });
    }}};
};

// Whatever happens, in whatever order, the network must not be used before the player has answered.
TEST_F(AdvertsTest, NothingBeginsBeforeTheAnswer) {
    platform::Random chance(7);
    for (int round = 0; round < 12; ++round) {
        network->Given = AdConsents::Unasked; // like a new player
        network->Started = network->Loads = 0;
        stage.Restart();
        PlayOn();
        for (int step = 0; step < 8; ++step) {
            SCOPED_TRACE(testing::Message() << round << " " << step);
            network->FormFails = chance.Below(3) == 0;
            network->Next = chance.Below(2) == 0 ? AdConsents::Yes : AdConsents::No;
            const AdConsents before = network->Given;
            switch (chance.Below(5)) {
            case 0: Show(Occasions::ViewContainer); break;
            case 1: Watch(Rewards::TimeWarp); break;
            case 2: Adverts().ShowPrivacyOptionsIfNeeded(); break;
            case 3: stage.Restart(), PlayOn(); break;
            case 4: stage.Play(40, 10); break;
            }
            const bool hasAnswered = network->Given != AdConsents::Unasked;
            // Started isn't reset between steps. So it has to be 0 up to the answer and above 0
            // from then on, also after the restart in case 3.
            EXPECT_EQ(network->Started > 0, hasAnswered);
            EXPECT_EQ(Adverts().MayMeasure().Get(), network->Given == AdConsents::Yes);
            EXPECT_EQ(Adverts().NeedsPrivacyOptions(), hasAnswered);
            if (before == AdConsents::Unasked && !hasAnswered) {
                EXPECT_TRUE(IAdManagerExentensions::ConsentNeeded(Adverts().HasRewardedAd().Get()));
            }
        }
        network->Started = 0;
    }
    // Asked adds up over the 12 rounds. Without this check the random steps could pass while
    // hardly ever reaching the form.
    EXPECT_GT(network->Asked, 10);
}

TEST_F(AdvertsTest, AFormThatWasClosedIsNoFailure) {
    // The form reports success without an answer, so the result is that consent is still needed.
    // With FormFails it reports false, which gives an error. In neither case may the network
    // start.
    network->Next = AdConsents::Unasked;
    PlayOn();
    EXPECT_EQ(Watch(Rewards::TimeWarp), Rewarded::ConsentNeededShown);
    network->FormFails = true;
    EXPECT_EQ(Watch(Rewards::TimeWarp), Rewarded::ErrorShowingConsentForm);
    EXPECT_EQ(network->Started, 0);
}

TEST_F(AdvertsTest, InterstitialsKeepTheirDistance) {
    network->Given = AdConsents::No;
    stage.Restart();
    EXPECT_EQ(Wait(Occasions::ViewContainer), 120);
    stage.Play(130, 10);
    EXPECT_EQ(Show(Occasions::ViewContainer), Results::UnavailableDueToGameState); // level 1 has no adverts
    // The 130 seconds since the start were enough, but a new level begins a wait of its own, so
    // the reason changes from the state of the game to the timing.
    stage.Game().RealGamePoints().Set(BigInt(400), true);
    stage.Frame();
    EXPECT_EQ(Show(Occasions::ViewContainer), Results::UnavailableDueToTiming); // too soon after the new level
    stage.Tutorial().SetShown(true);
    // Long enough for the wait after the new level, which leaves the tutorial as the reason. Once
    // it is hidden, the same occasion shows its advert without a further wait.
    stage.Play(130, 10);
    EXPECT_EQ(Show(Occasions::ViewContainer), Results::UnavailableDueToGameState);
    stage.Tutorial().SetShown(false);
    EXPECT_EQ(Show(Occasions::ViewContainer), Results::Shown);
    // Adverts are rarer for players who haven't played for long, or who have paid.
    EXPECT_NEAR(Wait(Occasions::ViewContainer), 1200, 2);
    EXPECT_NEAR(Wait(Occasions::Idle), 2400, 2);
    // 86,400 seconds are a day. After six of them the player no longer counts as a newcomer, and
    // the spacing falls from 1200 to 300 seconds, also for the wait that is already running.
    for (int day = 0; day < 6; ++day) stage.Away(86'400), stage.Play(2);
    stage.Play(70, 10);
    EXPECT_EQ(Adverts().AdFrequency(), IAdManagerAdFrequencies::NonGivingPlayerNonPremium);
    EXPECT_LE(Wait(Occasions::ViewContainer), 300);
    stage.Play(310, 10);
    Adverts().ReportIdleAdBlockingUIOperation();
    EXPECT_EQ(Wait(Occasions::ViewContainer), 0);
    EXPECT_GE(Wait(Occasions::Idle), 5);

    // If no advert is available, a page of the game is shown instead, and only one, even if there are several
    // occasions.
    network->CanShow = false;
    player->Read();
    const int shown = Adverts().InterstitialAdsShown().Get();
    auto& adverts = Adverts();
    // Both requests are made before the stage plays on. The first one already takes the turn, so
    // the second is refused for its timing without a frame in between.
    const auto first = adverts.PotentiallyShowInterstitialAd(Occasions::ViewContainer);
    const auto second = adverts.PotentiallyShowInterstitialAd(Occasions::OpenFullscreenWindow);
    Results other = Results::Shown;
    second->Get(Fn([&](Results r) { other = r; }), ExecutionModes::MainThreadNow);
    EXPECT_EQ(other, Results::UnavailableDueToTiming);
    stage.Play(0.1);
    EXPECT_EQ(Adverts().InterstitialAdsShown().Get(), shown);
}

TEST_F(AdvertsTest, NobodyIsDisturbedInAMission) {
    network->Given = AdConsents::No;
    stage.Restart();
    // At level 1 the answer would be UnavailableDueToGameState anyway. With these levels paid out,
    // the refusal below comes from the dive.
    Game().Payout({Currencies::LevelInternalOnly, 30}, true, true);
    for (MainMissionTimeBased* const mission : Game().Missions()->MainMissionsTimeBased())
        if (auto* const dive = dynamic_cast<MainMissionTimeBasedHabitat*>(mission)) {
            dive->GetNewOrCurrentMissionHabitat()->AsHabitat().WorkOnContainer();
            stage.Play(130, 1);
            EXPECT_EQ(Show(Occasions::ViewContainer), Results::UnavailableDueToGameState);
            // One dive is enough. FAIL is reached only if no mission was of this kind, so the test
            // can't pass without having checked anything.
            return;
        }
    FAIL() << "there is no dive";
}

TEST_F(AdvertsTest, EachEarnedRewardRunsOnce) {
    network->Given = AdConsents::Yes;
    stage.Restart();
    stage.Play(3);
    network->Rewards = 2;
    EXPECT_EQ(Watch(Rewards::TimeWarp), Rewarded::ShownRewardedElsewhere);
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(Watch(Rewards::TimeWarp), Rewarded::UnavailableDueToTiming);
    EXPECT_TRUE(Adverts().RewardedAdMightBeAvailable(Rewards::AdditionalDailyReward));
    stage.Play(62, 10);
    network->Rewards = 0; // the player closes the advert too early
    // The result tells only that the advert was shown. That no reward was earned can be seen from
    // rewards, which stays at 1.
    EXPECT_EQ(Watch(Rewards::TimeWarp), Rewarded::ShownRewardedElsewhere);
    EXPECT_EQ(rewards, 1);
    network->Rewards = 1;
    network->End = AdEnds::NoFill;
    EXPECT_EQ(Watch(Rewards::OfflineEarningAdditionalHour), Rewarded::ErrorServerNoFill);
    network->CanShow = false; // the advert has expired since it was offered
    EXPECT_EQ(Watch(Rewards::OfflineEarningAdditionalHour), Rewarded::Unavailable);
    // Two for TimeWarp and the one that ended with NoFill. The request refused for its timing and
    // the expired advert never came as far as Advert::Show.
    EXPECT_EQ(network->Shown, 3);

    // If no advert can be loaded, the next attempt follows a minute later.
    network->HasAdverts = false;
    stage.Play(3);
    const int loads = network->Loads;
    // 119 seconds hold at most two attempts a minute apart, for each of the two kinds: 2 * 2 = 4.
    // The second check makes sure that the manager tries again at all.
    stage.Play(119, 10);
    EXPECT_LE(network->Loads, loads + 4); // for two kinds of adverts
    EXPECT_GT(network->Loads, loads);
}

TEST_F(AdvertsTest, OneThatNeverEndsStopsNoOther) {
    network->Given = AdConsents::Yes;
    stage.Restart();
    stage.Play(3);
    network->IsStuck = true;
    // Watch is of no use here: it returns after 0.1 seconds and would report its initial
    // Cancelled. The optional stays empty until there is an answer.
    std::optional<Rewarded> answer;
    Adverts()
        .ShowRewardedAd(Fn([this] { ++rewards; }), Rewards::TimeWarp)
        ->Get(Fn([&](const Result<Rewarded>& r) { answer = r.Value(); }), ExecutionModes::MainThreadNow);
    stage.Play(100, 10);
    EXPECT_FALSE(answer); // some adverts are long
    stage.Play(100, 10);
    EXPECT_EQ(answer, Rewarded::ErrorServerOther);
    network->IsStuck = false;
    EXPECT_EQ(Watch(Rewards::AdditionalDailyReward), Rewarded::ShownRewardedElsewhere);
    EXPECT_EQ(rewards, 1);
    // Late reports a reward and an end for a request that was already answered with an error. The
    // reward still counts, so rewards goes from 1, earned by the second advert, to 2.
    network->Late(); // the player has watched it, so he gets the reward
    EXPECT_EQ(rewards, 2);
}

// Simulates a week of random play, and checks by separate bookkeeping that no advert comes too soon or at a wrong
// moment.
TEST_F(AdvertsTest, AWeekNeverBringsTooMuch) {
    network->Given = AdConsents::No;
    stage.Restart();
    PlayOn();
    platform::Random chance(11);
    double played = 0; // seconds in the foreground
    // -1e9 stands for never: the distance to it is larger than every limit checked below.
    double lastShown = -1e9, lastLevel = 0, lastStart = 0, lastInput = -1e9;
    float spacingThen = 0;
    bool isTutorialShown = false, isWindowOpen = false;
    int shown = Adverts().InterstitialAdsShown().Get(), earned = 0;
    const auto spacing = [&] {
        using enum IAdManagerAdFrequencies;
        return Adverts().AdFrequency() == NonGivingPlayerNonPremium ? 300.f : 1200.f;
    };
    const auto note = [&] { lastShown = played, spacingThen = spacing(); };
    const auto check = [&](bool isIdle) { // call it when an advert was shown: checks that this was allowed
        // The smaller of the two spacings is the limit, because the frequency may have changed in
        // between: 1200 then and 300 now demand 300 seconds, or 600 when idle. The added 1 makes
        // room for the tenths of a second that Show and Watch play without adding them to played.
        EXPECT_GE(played - lastShown + 1, std::min(spacingThen, spacing()) * (isIdle ? 2 : 1));
        EXPECT_GE(played - std::max(lastLevel, lastStart) + 1, 120);
        EXPECT_FALSE(isTutorialShown || (isIdle && isWindowOpen));
        EXPECT_GE(played - (isIdle ? lastInput : -1e9) + 1, 5);
        ++shown;
        note();
    };
    const auto play = [&](int seconds) { // while the player is idle, the game may show adverts by itself
        // Goes second by second, so that an advert is judged by the time at which it appeared and
        // not by the end of the whole stretch.
        for (int before = network->Shown; seconds > 0; --seconds, before = network->Shown) {
            stage.Play(1, 1);
            ++played;
            if (network->Shown > before) check(true);
        }
    };
    for (int day = 0; day < 7; ++day) {
        for (int step = 0; step < 80; ++step) {
            SCOPED_TRACE(testing::Message() << "day " << day << ", step " << step);
            switch (chance.Below(40)) {
            case 0: Adverts().ReportIdleAdBlockingUIOperation(), lastInput = played; break;
            case 1: stage.Tutorial().SetShown(isTutorialShown = !isTutorialShown); break;
            case 2: SetWindowOpen(isWindowOpen = !isWindowOpen); break;
            case 3: Game().Payout({Currencies::LevelInternalOnly, 1}, true, true), lastLevel = played; break;
            case 4:
                stage.Restart();
                lastStart = played, isTutorialShown = isWindowOpen = false;
                break;
            // Sets the clock of the device back by ten minutes. played stays as it is, so no wait
            // may become shorter by this.
            case 5: stage.clock.SetUtcTicks(stage.clock.UtcTicks() - 600 * DeviceClock::TicksPerSecond); break;
            case 6: {
                network->Rewards = chance.Below(4);
                const int before = rewards, times = network->Shown;
                Watch(platform::EnumValues<Rewards>()[static_cast<size_t>(chance.Below(13))]);
                // The request may be refused, and then Rewards doesn't matter. Once the advert is
                // shown, 1, 2 or 3 reports all add exactly one reward.
                const bool pays = network->Shown > times && network->Rewards > 0;
                EXPECT_EQ(rewards, before + pays);
                // An earned reward counts for the spacing too, so the next interstitial has to
                // keep its distance from it.
                if (pays) ++earned, note();
                break;
            }
            default: play(chance.Below(120));
            }
            const auto occasion = platform::EnumValues<Occasions>()[static_cast<size_t>(chance.Below(3))];
            const int before = network->Shown;
            const Results result = Show(occasion);
            EXPECT_EQ(result == Results::Shown, network->Shown > before);
            if (result == Results::Shown) check(occasion == Occasions::Idle);
        }
        stage.Away(16 * 3600);
    }
    EXPECT_GT(shown, 5) << "of " << played << " s";
    EXPECT_GT(earned, 5);
    EXPECT_EQ(Adverts().RewardedAdsWatched().Get(), earned);
    EXPECT_EQ(Adverts().InterstitialAdsShown().Get(), shown);
}

TEST_F(AdvertsTest, RecordsOfAllVersionsAreRead) {
    // Builds a record as each version lays it out. 0 has one count, 1 adds a second one and a
    // further number, 2 adds timers, and 3 drops the further number again. 4 is laid out like 3
    // but is unknown to the manager.
    const auto record = [](uint8_t version) {
        ConverterToBytesBasedOnBinaryWriter writer;
        writer.WriteByteOrThrow(version);
        writer.WriteIntOrThrow(5);
        if (version > 0) writer.WriteIntOrThrow(6);
        if (version == 1 || version == 2) writer.WriteIntOrThrow(99);
        if (version < 2) return writer.GetBytesAndCleanup().Value();
        ConverterToBytesBasedOnBinaryWriter timers;
        timers.WriteByteOrThrow(0);
        timers.WriteIntsOrThrow(std::array{0, 1, 2, 77}, AllowedLength::Any);
        timers.WriteFloatsOrThrow(std::array{500.0f, NAN, 3.0f, 9.0f}, AllowedLength::Any);
        writer.WriteBytesOrThrow(timers.GetBytesAndCleanup().Value(), AllowedLength::Any);
        return writer.GetBytesAndCleanup().Value();
    };
    for (uint8_t version = 0; version <= 4; ++version) {
        SCOPED_TRACE(int{version});
        const bool isKnown = version < 4;
        // An unknown version is accepted but leaves both counts at 0. As version 3 was read just
        // before, this also shows that the old values are cleared.
        EXPECT_TRUE(Adverts().Unpersist(record(version)).Success());
        EXPECT_EQ(Adverts().RewardedAdsWatched().Get(), isKnown ? 5 : 0);
        EXPECT_EQ(Adverts().InterstitialAdsShown().Get(), isKnown && version > 0 ? 6 : 0);
        // 500 exceeds the 120 seconds of the start and therefore counts. For the idle occasion the
        // stored timer is shorter or no number, so 120 remains.
        EXPECT_EQ(Wait(Occasions::OpenFullscreenWindow), version == 2 || version == 3 ? 500 : 120);
        EXPECT_EQ(Wait(Occasions::Idle), 120);
    }
    const Bytes saved = Adverts().Persist();
    EXPECT_TRUE(Adverts().Unpersist(saved).Success());
    EXPECT_FALSE(Adverts().Unpersist({3, 1}).Success());
}

TEST(Markets, FollowTheStoreAndTheRegion) {
    using Markets = IAdManagerInferredMarkets;
    const auto shop = [](const std::string& currency) {
        return IAdManagerExentensions::GetMarketFromCurrencyCode(currency);
    };
    EXPECT_EQ(shop(""), Markets::Unknown);
    EXPECT_EQ(shop("EUR"), Markets::Germany);
    EXPECT_EQ(shop("CHF"), Markets::Other);
    // The region decides and not the language: de-AT is Other, and de alone has no region and
    // stays Unknown.
    EXPECT_EQ(IAdManagerExentensions::GetMarketFromCulture("fr-FR"), Markets::France);
    EXPECT_EQ(IAdManagerExentensions::GetMarketFromCulture("de-AT"), Markets::Other);
    EXPECT_EQ(IAdManagerExentensions::GetMarketFromCulture("de"), Markets::Unknown);
    EXPECT_TRUE(IAdManagerExentensions::IsPremium(Markets::Japan));
    EXPECT_FALSE(IAdManagerExentensions::IsPremium(Markets::Other));
}

} // namespace
} // namespace kt7
