/*
 * Plays main missions in a windowed game through taps, the back key and reported game events, then
 * compares balances, mission counters and open windows with what the player should have. The
 * fixture starts the game, closes its windows and pays in both currencies. A test then usually
 * starts a mission with Begin, brings it to an end through Fulfil, Catch or a changed clock, and
 * lets AwaitEnd run frames until the closing window appears. Several rounds often share one game,
 * so counters are compared with values read beforehand, and a round closes its windows before the
 * next begins.
 */
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/screen/IHudManager.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/screen/Screenshots.h"
#include "contracts/windows/IModalWindowManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/ui/IUIContext.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "platform/ui/Image.h"
#include "support/game/AdManagerStandIn.h"
#include "support/ui/CoveredTexts.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/startup/SetupComponent.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/windows/ModalWindowManager.h"
#include "ui/windows/missions/MissionRunWindows.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <memory>
#include <random>
#include <set>
#include <string>
#include <utility>

// Plays main missions to every end that players can bring about. Windows open with an animation, so the player also
// leaves them while they still move.
namespace kt7 {
namespace {

using Runs = IMainMissionTypes;
using Types = ModalWindowTypes;
using Photo = MainMissionTimeBasedHabitatTakePicture;

// An advert is always available. It runs until the test calls `End`.
class LastingAdverts final : public tests::AdManagerStandIn {
public:
    LastingAdverts() : AdManagerStandIn(AdAvailabilities::Available) {}

    // Empties the stored action before running it, so one advert can be ended only once. It needs
    // an advert that has been shown, because ShowRewardedAd's code is what fills end_.
    void End() { std::exchange(end_, {})(); }

    // The returned value gets no answer when the advert starts. Its code merely stores an action
    // in end_, and the answer arrives when the test runs that action, which leaves time to change
    // the game while the advert is running.
    std::shared_ptr<IDelayedValue<Result<IAdManagerRewardedResults>>>
    ShowRewardedAd(const Action<>& onReward, IAdManagerRewardedAdTypes) override {
        using Answer = Result<IAdManagerRewardedResults>;
        const auto value = std::make_shared<DelayedValueWithCode<Answer>>(DelayedValueContext(*InjectionManager()),
                                                                          ExecutionModes::MainThreadNow);
        value->SetCode(Fn([this, onReward](const DelayedReport<Answer>& report) {
                           end_ = Fn([onReward, report] {
                               // The reward comes before the report, so whoever waits for the
                               // result is told after onReward has returned.
                               onReward();
                               report(Answer::Of(IAdManagerRewardedResults::ShownRewardedElsewhere));
                           });
                       }),
                       false);
        return value;
    }

private:
    Action<> end_;
};

class MissionRuns : public testing::Test {
protected:
    MissionRuns() {
        // Windows left from the start would be counted by Open and could cover the ones a test
        // wants to tap.
        career.Windows().CloseAllModalWindows();
        Settle();
        // Both currencies are needed, because the price for going on may be in coins or in
        // diamonds.
        for (const Currencies currency : {Currencies::Coin, Currencies::Diamond})
            static_cast<void>(Game().Payout({currency, 1'000}, true, true));
    }

    GameReal& Game() { return career.stage.Game(); }
    BigInt Coins() { return Game().Funds().Coins().Get(); }
    BigInt Diamonds() { return Game().Funds().Diamonds().Get(); }
    // Counts a window from the moment it begins to open. AwaitEnd relies on this to stop while the
    // animation still runs.
    int Open() { return career.Windows().OpeningOrOpenModalWindowCount(); }
    // Asks for every window type in turn. If none is topmost, the result is the enumeration's zero
    // value, so use Open to find out whether there is a window at all.
    ModalWindowTypes Top() {
        for (const ModalWindowTypes type : platform::EnumValues<ModalWindowTypes>())
            if (career.Windows().IsTopmost(type)) return type;
        return {};
    }
    // Runs until no window moves and the place is loaded.
    void Settle() { career.Play(1.5, 30); }

    template <class T>
    T& Mission() {
        // Takes the first mission that has the wanted type or derives from it. The reference
        // points into the present game and must not be used once another game has replaced it.
        for (MainMissionBase* const each : Game().Missions()->MainMissions())
            if (auto* const found = dynamic_cast<T*>(each)) return *found;
        throw std::logic_error("there is no such mission");
    }
    // Any type other than catching and cleaning ends up at the photo mission, so a further type
    // needs its own line here.
    MainMissionTimeBased& Dive(IMainMissionTypes type) {
        if (type == Runs::CatchTimeBased) return Mission<MainMissionTimeBasedHabitatCatch>();
        if (type == Runs::CleanTimeBased) return Mission<MainMissionTimeBasedHabitatClean>();
        return Mission<Photo>();
    }
    // Starts a mission from its window. If the player would have to wait for it, he pays.
    void Begin(MainMissionBase& mission) {
        // The waiting time belongs to another interface of the same object. For a mission that
        // lacks it, this cast throws std::bad_cast.
        auto& waits = dynamic_cast<IMainMissionTimeBased&>(mission);
        // This may cost money. Tests therefore read their starting balances after Begin, not
        // before it.
        if (waits.CanPlayInSecondsConsideringSkills().Get() > 0) static_cast<void>(waits.BuyPlayNowOption1());
        career.UI().ShowMainMissionInfoOrStartScreenIfAlreadyStarted(mission);
        Settle();
        career.Tap("ButtonStartOrContinue");
        Settle();
        // A failed ASSERT leaves only this helper. The test that called Begin carries on, so later
        // failures may merely follow from this one.
        ASSERT_EQ(Game().CurrentMissionOrNull(), &mission);
        ASSERT_EQ(Open(), 0);
    }
    // Runs until the window at the mission's end begins to open.
    void AwaitEnd() {
        // A pause window on top does not count as the end, because a player who exits through it
        // still has it in front of him for a while. After 200 frames the loop gives up without a
        // failure, and the checks of the test have to notice.
        for (int i = 0; i < 200 && (Open() == 0 || Top() == Types::PauseMission); ++i) career.Frame();
    }
    // Chooses the way to win by the mission's real type. Whatever is neither cleaning nor photo
    // must be a catching mission, or the last cast throws.
    void Fulfil(MainMissionTimeBased& mission) {
        if (auto* const clean = dynamic_cast<MainMissionTimeBasedHabitatClean*>(&mission)) {
            Habitat& sea = clean->GetNewOrCurrentMissionHabitat()->AsHabitat();
            // The number left is read once, before the first report, so a counter that falls
            // during the loop cannot shorten it: 3 pieces left lead to 3 reports.
            for (int i = clean->GarbageCountLeft(); i > 0; --i) sea.ReportGarbageCleaned(GfxCleanGarbageResult{true});
        } else if (auto* const photo = dynamic_cast<Photo*>(&mission)) {
            // Every try settles twice for 1.5 seconds, so 40 tries can take 120 seconds of play.
            // Putting the clock back before a try keeps the dive from running out of time and
            // keeps a slow dive slow, and a quick one quick.
            const double seconds = photo->TimePlayedInSeconds();
            for (int i = 0; i < 40 && !photo->LastSuccessfulShot(); ++i) { // chance decides whether a photo is good
                photo->TheRuntimeData().TimePlayedInSeconds = seconds;
                // Goes on while one shot is still left, so that a series of bad photos cannot use
                // up the shots and end the dive.
                if (photo->ShotsLeft() <= 1) static_cast<void>(photo->BuyContinue(true));
                career.Tap("Action");
                Settle();
                // Tapped only if this window is on top. If the good photo has already brought up
                // another window, that one is left for the test.
                if (Top() == Types::MissionTakePictureTaken) career.Tap("ButtonContinue");
                Settle();
            }
        } else {
            auto& hunt = dynamic_cast<MainMissionTimeBasedHabitatCatch&>(mission);
            for (int i = hunt.CatchCountLeft(); i > 0; --i) Catch(hunt, true);
        }
    }
    // Reports the first creature whose species matches the required one, or with right = false the
    // first that does not match. The early return keeps it to one creature for each call, and FAIL
    // is reached only if none fits.
    void Catch(MainMissionTimeBasedHabitatCatch& mission, bool right) {
        Habitat& sea = mission.GetNewOrCurrentMissionHabitat()->AsHabitat();
        for (const auto& one : sea.Creatures().ToArray())
            if ((one->CreaturePrototype().Id() == mission.RequiredCreaturePrototype()->Id()) == right)
                return sea.ReportCreatureCaught(GfxCatchCreatureResult{one.get(), &sea});
        FAIL() << "nobody like that lives there";
    }

    // Must be declared before career: members are initialised in this order, and career's
    // Configure function hands this object to the game.
    const std::shared_ptr<LastingAdverts> adverts = std::make_shared<LastingAdverts>();
    static constexpr platform::Vector2Int LongPhone{1200, 540};
    tests::WindowedCareer career{
        {.Configure =
             [this](StartUp& startUp) {
                 startUp.Use<IAdManager>(std::shared_ptr<IAdManager>(adverts));
                 // A factory puts off reading career's canvases until the settings are asked for.
                 // Configure is itself one of the arguments career is constructed from, so reading
                 // them directly here would be too early.
                 startUp.Use<IModalWindowManagerSettings>(
                     [this] { return std::make_shared<ModalWindowManagerSettings>(career.Canvases().Window.Canvas); });
             },
         .Screen = LongPhone,
         .SafeArea = tests::SafeAreaOf(LongPhone)}};
};

// Measures how many diamonds the player gets while this object exists, and how many of them he sees flying.
class Income {
public:
    // Takes its starting values on construction, so create it after Begin, which may spend money,
    // and before the reward is paid.
    Income(GameReal& game, const IUIContext& ui) : funds_(game.Funds()), particles_(*ui.ParticleManager()) {
        particles_.DiamondsFlying().Listen(onFlying_, false);
    }
    // The listener holds a pointer to this object, so it has to be removed before the object is
    // gone.
    ~Income() { particles_.DiamondsFlying().Unlisten(onFlying_); }

    // This is a difference of balances. Diamonds spent in the meantime lower it.
    BigInt Diamonds() const { return funds_.Diamonds().Get() - before_; }
    int64_t Flown() const { return flown_; }

private:
    // The two references must stay above before_ and last_, whose initialisers already read
    // through them.
    IGameIFunds& funds_;
    IParticleManager& particles_;
    const BigInt before_ = funds_.Diamonds().Get();
    int64_t last_ = particles_.DiamondsFlying().Get(), flown_ = 0;
    const Action<int64_t> onFlying_ = Fn([this](const int64_t& now) {
        // Adds up the rises and ignores the falls, which come when diamonds have landed. If the
        // number flying goes 0, 30, 10, 25, the sum is 30 + 0 + 15 = 45.
        flown_ += std::max<int64_t>(now - last_, 0);
        last_ = now;
    });
};

// In a slow frame, the key for catching can be pressed twice. The creature must count only once, although it leaves the
// water only in the next frame.
TEST_F(MissionRuns, AQuickHandCatchesEachFishOnce) {
    auto& hunt = Mission<MainMissionTimeBasedHabitatCatch>();
    Begin(hunt);
    Habitat& sea = hunt.GetNewOrCurrentMissionHabitat()->AsHabitat();
    const int count = sea.Creatures().Count();
    for (const auto& fish : sea.Creatures().ToArray()) {
        // Only a fish of the required species will do, as a wrong one would end the dive. The
        // break below stops after the first.
        if (fish->CreaturePrototype().Id() != hunt.RequiredCreaturePrototype()->Id()) continue;
        // Puts this fish into the state of the catch mode by hand, so that the key has a target
        // without anybody swimming there.
        career.stage.UIContext().SessionManager()->UIData().HabitatCatchMode().ReportState({1, true, fish});
        // No frame runs between the two calls, which makes them two presses within one slow frame.
        for (int presses = 0; presses < 2; ++presses) career.stage.UIContext().HudManager()->Act();
        break;
    }
    // Checked before any frame has run, so the second press must have been refused at once and not
    // tidied up later.
    EXPECT_EQ(hunt.CreaturesCaughtCount(), 1);
    career.Play(0.1);
    EXPECT_EQ(sea.Creatures().Count(), count - 1);
}

TEST_F(MissionRuns, AWonDiveIsPaidOnceWhateverLeadsOut) {
    // What the player uses to leave the window (empty: the back key), and how many frames after it began to open. After
    // 60 frames it is open.
    const std::pair<const char*, int> ways[] = {{"ButtonOkay", 60}, {"ButtonClose", 60}, {"", 0}, {"", 5}, {"", 60}};
    // Runs on across both loops, so the nine dives share the five ways: catching uses numbers 0 to
    // 2, cleaning 3, 4 and 0, and photos 1 to 3. Every way is used at least once.
    size_t next = 0;
    for (const IMainMissionTypes type : {Runs::CatchTimeBased, Runs::CleanTimeBased, Runs::TakePictureTimeBased})
        for (const bool isQuick : {true, false, true}) {
            const auto& [button, frames] = ways[next++ % std::size(ways)];
            SCOPED_TRACE(std::string(platform::EnumName(type)) + (isQuick ? ", quick, " : ", slow, ") + button +
                         std::to_string(frames));
            MainMissionTimeBased& mission = Dive(type);
            Begin(mission);
            // One second past the limit for the bonus is enough to lose it. The time must stay
            // below the whole time allowed, or the dive would be lost instead of merely slow.
            if (!isQuick)
                mission.TheRuntimeData().TimePlayedInSeconds =
                    static_cast<double>(mission.AllowedTimeInSecondsForBonus()) + 1;
            // Read before the win, so that nothing the win changes in the mission can alter what
            // is expected.
            const int64_t reward = mission.Reward1().Amount.ToClamped<int64_t>(),
                          bonus = isQuick ? mission.AdditionalRewardBonus().Amount.ToClamped<int64_t>() : 0;
            const uint32_t won = mission.TimesRewardedOrSkipped();
            const Income income(Game(), career.stage.UIContext());

            Fulfil(mission);
            AwaitEnd();
            // Turns frames into seconds: 0 presses in the very frame in which the window begins to
            // open, 5 after a twelfth of a second, 60 after one second.
            career.Play(frames / 60.0);
            if (*button != 0)
                career.Tap(button);
            else
                career.PressBack();
            Settle();
            EXPECT_EQ(Top(), Types::Missions);
            EXPECT_EQ(Open(), 1);
            EXPECT_EQ(Game().CurrentMissionOrNull(), nullptr);
            // The balance and the flying diamonds are checked apart. A reward booked twice breaks
            // the first check, and an animation that shows too many or too few breaks the second.
            EXPECT_EQ(income.Diamonds(), reward + bonus);
            EXPECT_EQ(income.Flown(), reward + bonus);
            EXPECT_EQ(mission.TimesRewardedOrSkipped(), won + 1);
            // Compares two yes-or-no values: a mission with a blocking time must now make the
            // player wait, and one without must be playable again at once.
            EXPECT_EQ(mission.CanPlayInSecondsConsideringSkills().Get() > 0,
                      mission.SecondsBlockedConsideringSkills() > 0);
            career.Windows().CloseAllModalWindows();
            Settle();
        }
}

TEST_F(MissionRuns, ALostDiveCostsOnlyWhatThePlayerPaysToGoOn) {
    // The dive is lost because its time is used up, because the player exits through the pause
    // window, or because he catches a fish of another species.
    enum class Ends { Time, Exit, WrongFish };
    // Pay and Advert continue the dive. Exit, Cross and BackAtOnce leave it, the last while the
    // window is still opening. AdvertTooLate stops the mission during the advert, and OtherGame
    // replaces the whole game while the window is open.
    enum class Ways { Exit, Cross, BackAtOnce, Pay, Advert, AdvertTooLate, OtherGame };
    // WrongFish may be combined only with the catching mission, because the cast that serves it
    // throws for the others.
    constexpr struct {
        IMainMissionTypes Type;
        Ends End;
        Ways Way;
    } cases[] = {
        {Runs::CatchTimeBased, Ends::WrongFish, Ways::Pay},   {Runs::CatchTimeBased, Ends::Time, Ways::AdvertTooLate},
        {Runs::CatchTimeBased, Ends::Time, Ways::BackAtOnce}, {Runs::CleanTimeBased, Ends::Time, Ways::Advert},
        {Runs::CleanTimeBased, Ends::Exit, Ways::Exit},       {Runs::TakePictureTimeBased, Ends::Exit, Ways::Cross},
        {Runs::TakePictureTimeBased, Ends::Time, Ways::Pay},  {Runs::CleanTimeBased, Ends::Time, Ways::OtherGame}};
    for (const auto& one : cases) {
        const IMainMissionTypes type = one.Type;
        const Ends end = one.End;
        const Ways way = one.Way;
        SCOPED_TRACE(std::string(platform::EnumName(type)) + ", end " + std::to_string(static_cast<int>(end)) +
                     ", way " + std::to_string(static_cast<int>(way)));
        MainMissionTimeBased& mission = Dive(type);
        Begin(mission);
        // Earlier rounds have already changed these counters, so the checks below look for a
        // difference and not for a fixed number.
        const uint32_t lost = mission.TimesFailedSinceLastRewardOrSkip(),
                       late = mission.TimesFailedWithTimeoutSinceLastRewardOrSkip();
        const BigInt coins = Coins(), diamonds = Diamonds();
        // Moves the clock to the limit instead of playing that long. The dive then ends in the
        // frames that follow.
        if (end == Ends::Time)
            mission.TheRuntimeData().TimePlayedInSeconds = static_cast<double>(mission.AllowedTimeInSeconds());
        if (end == Ends::WrongFish) Catch(dynamic_cast<MainMissionTimeBasedHabitatCatch&>(mission), false);
        // No question gets in the way here, because the dive has just begun and nothing has been
        // found yet.
        if (end == Ends::Exit) {
            career.Tap("ButtonBack");
            career.Tap("ButtonExit");
        }
        // The window has to open while there is no advert. One appears later, so the window must
        // notice the change while it is open.
        adverts->SetHasRewardedAd(IAdManagerAdAvailabilities::NotAvailable);
        AwaitEnd();
        if (way == Ways::BackAtOnce)
            career.PressBack();
        else
            Settle();

        // Copied before anything is bought, since the checks of the balances need the price that
        // was really asked.
        const SimpleMonetaryValueStructBased price = mission.ContinuePaidPrice();
        if (way == Ways::Exit) career.Tap("ButtonExit");
        if (way == Ways::Cross) career.Tap("ButtonClose");
        if (way == Ways::Pay) {
            // Takes away the whole balance in the currency of the price, so the first attempt to
            // buy must fail. The same amount is paid back below, so a balance of 1,000 goes to 0,
            // back to 1,000, and then down by the price once.
            static_cast<void>(
                Game().Pay({price.Currency, price.Currency == Currencies::Coin ? coins : diamonds}, {}, true));
            career.Tap("ButtonBuyContinueMoney"); // without enough money the window stays open
            Settle();
            EXPECT_EQ(Game().CurrentMissionOrNull(), &mission);
            career.PressBack(); // closes the shop
            Settle();
            static_cast<void>(
                Game().Payout({price.Currency, price.Currency == Currencies::Coin ? coins : diamonds}, true, true));
            career.Tap("ButtonBuyContinueMoney");
        }
        if (way == Ways::Advert || way == Ways::AdvertTooLate) {
            adverts->SetHasRewardedAd(IAdManagerAdAvailabilities::Available); // an advert has become available
            career.Frame();
            career.Tap("ButtonBuyContinueAd");
            Settle();
            // The dive ends while the advert is still running. The reward that End delivers
            // afterwards must not bring it back, which the check of the current mission below
            // would show.
            if (way == Ways::AdvertTooLate) mission.Stop();
            adverts->End();
        }
        if (way == Ways::OtherGame) {
            // After this, mission belongs to the replaced game. Only the new game is looked at,
            // and the checks of counters and balances are skipped.
            career.stage.Host().RequestStartNewGame();
            career.Windows().CloseAllModalWindows();
            Settle();
            EXPECT_EQ(Game().CurrentMissionOrNull(), nullptr);
            continue; // must be the last case: the old game is gone
        }
        Settle();

        const bool goesOn = way == Ways::Pay || way == Ways::Advert;
        EXPECT_EQ(mission.TimesFailedSinceLastRewardOrSkip(), lost + 1);
        // The comparison adds 1 for a dive that ran out of time and 0 for the other ends.
        EXPECT_EQ(mission.TimesFailedWithTimeoutSinceLastRewardOrSkip(), late + (end == Ends::Time));
        // Gives the price for the currency it was paid in and 0 otherwise. With a price of 10
        // diamonds, the coins must be unchanged and the diamonds 10 fewer.
        const auto paid = [&](Currencies currency) {
            return way == Ways::Pay && price.Currency == currency ? price.Amount : BigInt(0);
        };
        EXPECT_EQ(Coins(), coins - paid(Currencies::Coin));
        EXPECT_EQ(Diamonds(), diamonds - paid(Currencies::Diamond));
        EXPECT_EQ(Game().CurrentMissionOrNull(), goesOn ? &mission : nullptr);
        EXPECT_EQ(Open(), goesOn ? 0 : 1);
        if (goesOn) {
            // Matters most after a timeout: the clock stood at the limit, so going on must have
            // added time, or the dive would end again at once.
            EXPECT_GT(mission.TimeLeftInSeconds(), 0);
            const Income income(Game(), career.stage.UIContext());
            Fulfil(mission); // the dive can still be won
            Settle();
            career.Tap("ButtonOkay");
            Settle();
            EXPECT_GT(income.Diamonds(), 0);
        }
        career.Windows().CloseAllModalWindows();
        Settle();
    }
}

TEST_F(MissionRuns, WhoWouldLoseSomethingIsAskedBeforeHeLeaves) {
    auto& mission = Mission<MainMissionTimeBasedHabitatClean>();
    // Either 11 seconds of diving or a single piece of garbage is reason enough to ask. With
    // neither, the player may leave without a question.
    constexpr struct {
        double Seconds;
        int Found;
        bool IsAsked;
    } cases[] = {{0, 0, false}, {11, 0, true}, {0, 1, true}};
    for (const auto& [seconds, found, isAsked] : cases) {
        SCOPED_TRACE(fmt::format("{} s, {} found", seconds, found));
        Begin(mission);
        mission.TheRuntimeData().TimePlayedInSeconds = seconds;
        for (int i = 0; i < found; ++i)
            mission.GetNewOrCurrentMissionHabitat()->AsHabitat().ReportGarbageCleaned(GfxCleanGarbageResult{true});
        // The question must come on both ways out: here with the back key, and below through the
        // pause window. Answering with continue must lead back into the dive with no window left
        // over.
        if (isAsked) {
            career.PressBack();
            Settle();
            EXPECT_EQ(career.TopMessage(), "mission.exitconfirmation.message");
            career.Tap("general.continue");
            Settle();
            EXPECT_EQ(Open(), 0);
        }
        career.Tap("ButtonBack");
        career.Tap("ButtonExit");
        Settle();
        if (isAsked) career.Tap("general.exit");
        Settle();
        // Leaving of one's own accord also ends in the window for a lost dive, and the next tap is
        // meant for that window.
        ASSERT_EQ(Top(), Types::MissionCleanGarbageEndLost);
        career.Tap("ButtonExit");
        Settle();
        career.Windows().CloseAllModalWindows();
        Settle();
    }
}

TEST_F(MissionRuns, TheFishEaterIsNeverLeftWithoutAQuestion) {
    // Nothing has been eaten and no time is set, yet the question must come. The cleaning dive
    // would let the player go in this state.
    Mission<MainMissionStageBasedMiniGameContainerEat>().Play();
    career.Windows().CloseAllModalWindows();
    Settle();
    career.PressBack();
    Settle();
    EXPECT_EQ(career.TopMessage(), "mission.exitconfirmation.message");
}

// The player asks to leave in the same frame in which he catches a wrong fish, which ends the dive. The question stays
// open, but answering it later must have no effect.
TEST_F(MissionRuns, AQuestionThatOutlastsItsDiveEndsNoOther) {
    auto& mission = Mission<MainMissionTimeBasedHabitatCatch>();
    Begin(mission);
    // Long enough for the back key to raise the question and not leave at once.
    mission.TheRuntimeData().TimePlayedInSeconds = 11;
    Catch(mission, false);
    // No frame has run since the catch, so the key still meets the dive and the question is
    // raised. The window for the lost dive then opens above it.
    career.PressBack();
    Settle();
    ASSERT_EQ(Top(), Types::MissionCatchCreatureEndLost);
    career.Tap("ButtonExit");
    Settle();
    career.PressBack(); // closes the list of missions
    Settle();
    ASSERT_EQ(career.TopMessage(), "mission.exitconfirmation.message");
    career.Tap("general.exit");
    Settle();
    // This window would sell more time for a dive that is over.
    EXPECT_FALSE(career.Windows().IsOpen(Types::MissionCatchCreatureEndLost));
}

TEST_F(MissionRuns, AGreySkipSaysWhenItCanBeUsed) {
    MainMissionTimeBased& mission = Dive(Runs::CatchTimeBased);
    // Loses by timeout until skipping is allowed. The limit of ten losses keeps a mission that
    // never allows it from running forever.
    for (int lost = 0; !mission.CanSkip(); ++lost) {
        ASSERT_LT(lost, 10);
        Begin(mission);
        mission.TheRuntimeData().TimePlayedInSeconds = static_cast<double>(mission.AllowedTimeInSeconds());
        AwaitEnd();
        Settle();
        // Leaves the loop while the window for the lost dive is still open, because ButtonSkip
        // below is tapped there. The loop's own condition is tested only after the windows are
        // closed.
        if (mission.CanSkip()) break;
        career.Tap("ButtonWhy");
        EXPECT_TRUE(career.stage.UIContext().ToastManager()->IsShown());
        career.Tap("ButtonExit");
        Settle();
        career.Windows().CloseAllModalWindows();
        Settle();
    }
    career.Tap("ButtonSkip");
    Settle();
    EXPECT_EQ(Game().CurrentMissionOrNull(), nullptr);
    // The mission has not been won in this game, so the skip alone must account for the 1.
    EXPECT_EQ(mission.TimesRewardedOrSkipped(), 1);
}

// Wins and loses stages at random. No stage may be skipped or paid twice, and each window must be about the present
// stage.
TEST_F(MissionRuns, TheFishEaterGoesUpStageByStage) {
    auto& mission = Mission<MainMissionStageBasedMiniGameContainerEat>();
    // The seed is fixed and the standard defines this generator exactly, so every run plays the
    // same sequence and a failing step can be repeated.
    std::minstd_rand chance(7);
    // The stage the test expects, counted from 1. Zero means that no run is going on and the next
    // step has to start one.
    uint32_t stage = 0;
    for (int i = 0; i < 40; ++i) {
        SCOPED_TRACE("step " + std::to_string(i) + ", stage " + std::to_string(stage));
        if (stage == 0) {
            if (mission.CanPlayInSecondsConsideringSkills().Get() > 0) static_cast<void>(mission.BuyPlayNowOption1());
            career.UI().ShowMainMissionInfoOrStartScreenIfAlreadyStarted(mission);
            Settle();
            career.Tap("ButtonStartOrContinue"); // the first stage begins at once
            stage = 1;
        } else {
            // Reached after a won stage and after a paid continuation. Both lead to the window
            // that announces a stage, which is the next one in the first case and the same one in
            // the second.
            Settle();
            ASSERT_EQ(Top(), Types::MissionEatCreatureGetReady);
            career.Tap("ButtonContinue");
        }
        Settle();
        ASSERT_EQ(mission.CurrentStage1Based().Get(), stage);
        ASSERT_EQ(Open(), 0);

        // Read while the stage is being played, because after a win the mission already stands at
        // the next stage.
        const BigInt reward = mission.Reward1().Amount, price = mission.ContinuePaidPrice().Amount;
        const BigInt before = Diamonds();
        const auto arena = Game().MiniGameContainerWorkingOn();
        const bool leavesAtOnce = chance() % 3 == 0; // while the window is still opening
        if (chance() % 2 == 0) {
            arena->ReportCreatureEaten(GfxEatCreatureResult{true, 1});
            AwaitEnd();
            if (!leavesAtOnce) Settle();
            // Both ways out of the window for a won stage lead on to the next stage. The back key
            // does not end the run here, so stage rises in either case.
            leavesAtOnce ? career.PressBack() : career.Tap("ButtonOkay");
            ++stage;
            // Checked without settling first: the reward must be booked at once, not when an
            // animation has finished.
            EXPECT_EQ(Diamonds(), before + reward);
        } else {
            arena->ReportEatenMyself(GfxEatCreatureEatenMySelfResult{true});
            // The bite comes after the player has been eaten, in the same frame. It must neither
            // save him nor earn the reward.
            if (chance() % 2 == 0) arena->ReportCreatureEaten(GfxEatCreatureResult{true, 1}); // both bite at once
            AwaitEnd();
            if (!leavesAtOnce) Settle();
            // The second number is drawn only if the player does not leave at once, so a change to
            // this condition shifts all later random decisions.
            const bool goesOn = !leavesAtOnce && chance() % 3 != 0;
            if (goesOn)
                career.Tap("ButtonBuyContinueMoney");
            else
                career.PressBack();
            // Going on is free in the first stage and costs the price from the second on. With 100
            // diamonds and a price of 5, 100 remain after stage 1 and 95 after stage 2.
            EXPECT_EQ(Diamonds(), goesOn && stage > 1 ? before - price : before);
            if (goesOn) continue;
            stage = 0;
            Settle();
            EXPECT_EQ(Top(), Types::Missions);
            EXPECT_EQ(Game().CurrentMissionOrNull(), nullptr);
        }
    }
}

// A photo stays in memory only as long as a window shows it. Here the last photo fails, so the window shows an earlier,
// successful one.
TEST_F(MissionRuns, PhotosLiveAsLongAsTheyAreSeen) {
    using Shot = std::shared_ptr<HabitatTakePictureResult>;
    auto& mission = Mission<Photo>();
    for (const bool saves : {true, false}) {
        Begin(mission);
        // Weak pointers let the test see which photos still exist without keeping them alive
        // itself.
        std::vector<std::weak_ptr<IScreenshot>> all;
        // Takes one photo and runs frames until the callback has delivered it. Its screenshot is
        // noted in all, good or bad, so that the count below covers every photo of this round.
        const auto take = [&] {
            if (mission.ShotsLeft() <= 1) static_cast<void>(mission.BuyContinue(true));
            Shot taken;
            mission.TakePictureDelayed({0, 0, 100, 100})
                ->Get(Fn([&taken](const Shot& shot) { taken = shot; }), ExecutionModes::MainThreadNow);
            for (int i = 0; i < 100 && !taken; ++i) career.Frame();
            all.push_back(taken->Screenshot);
            return taken;
        };
        while (!mission.LastSuccessfulShot()) take(); // chance decides whether a photo is good
        // Goes on until a photo fails. A further success on the way becomes the last successful
        // shot, so best is read only after this loop.
        Shot last = take();
        while (last->Rating.IsSuccess()) last = take();
        std::shared_ptr<IScreenshot> best = mission.LastSuccessfulShot()->Screenshot;
        // Opened directly, with the failed photo as the last result. The test gives up its own
        // reference to that photo on the next line, so that it cannot distort the count.
        career.UI().ShowMainMissionTakePictureEndScreen(mission, last.get());
        last = nullptr;
        Settle();
        const auto* const shown = career.Canvas().GetInChildren<ModalWindowMissionWonUI>();
        ASSERT_TRUE(shown);
        EXPECT_EQ(tests::TextsBelowControls(shown->Owner()), std::set<std::string>());
        const auto* const image = shown->Facts->Picture->Owner().GetInChildren<platform::Image>();
        EXPECT_EQ(image->Shown().Picture.Get(), best->Texture());
        const std::weak_ptr<IScreenshot> watched = best;
        // The test held best only to compare the textures. From here on, a photo that is alive is
        // held by the game or its windows.
        best.reset();
        EXPECT_EQ(std::ranges::count_if(all, [](const auto& one) { return !one.expired(); }), 1);
        if (saves) career.Tap("ButtonSave");
        career.PressBack(); // while the photo is still being saved
        Settle();
        career.Windows().CloseAllModalWindows();
        // A mission that is still running keeps its last successful shot, so it has to end before
        // the photo can be expected to be gone.
        if (Game().CurrentMissionOrNull()) mission.Stop();
        Settle();
        EXPECT_TRUE(watched.expired());
    }
}

} // namespace
} // namespace kt7
