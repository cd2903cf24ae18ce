/*
 * Plays achievements on a career stage and checks how counted progress turns into finished levels,
 * rewards, texts and reports to the platform. Progress completes the level in play, and claiming
 * its reward pays diamonds and brings up the next level. For the platform, a sign-in state and a
 * recording platform are connected to the server class, and the test controls sign-in, time and
 * answers. The last test converts platform ids back to achievement types and levels.
 */
#include "core/managers/ManagerBase.h"
#include "core/texts/IString.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "game/missions/achievements/AchievementsServer.h"
#include "game/modes/GameReal.h"
#include "game/texts/LidManager.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using AchievementTypes = IAchievementMissionTypes;
using AchievementStates = IAchievementMissionStates;

class AchievementsTest : public testing::Test {
protected:
    // The cast to a reference throws std::bad_cast if the type and the class don't belong
    // together, which fails the test at once.
    template <class T>
    T& Achievement(AchievementTypes type) {
        return dynamic_cast<T&>(*stage.Game().Missions()->GetAchievementMission(type));
    }

    tests::CareerStage stage;
};

TEST_F(AchievementsTest, ClaimingALevelBringsTheNextIntoPlay) {
    // This achievement has levels at 5, 25 and 100 recoloured creatures.
    auto& recolored = Achievement<AchievementMissionRecolorCreatures>(AchievementTypes::RecolorCreatures);
    // A reference to the observable rather than its value, so each Get below reads the present
    // balance.
    IObservableObject<BigInt>& diamonds = stage.Game().Funds().Diamonds();
    const BigInt before = diamonds.Get();
    // No level is done yet, so there is nothing to claim.
    EXPECT_FALSE(recolored.ClaimRewardAndUpdateState());
    for (int i = 0; i < 30; ++i) recolored.IncreaseNumber();
    EXPECT_EQ(recolored.DerivedStateOfLatestLevel().Get(), AchievementStates::DoneUnclaimed);
    // The 30 creatures are beyond both 5 and 25, but the first level stays in play until it is
    // claimed.
    EXPECT_EQ(recolored.LevelToBeConsideredIndex().Get(), 0);
    // A default date means not done. The second level gets its date only after the first has been
    // claimed, though its target is already reached.
    EXPECT_EQ(recolored.DateTimeDoneUTCs()[1], DateTimeReplacement());

    EXPECT_TRUE(recolored.ClaimRewardAndUpdateState());
    EXPECT_EQ(diamonds.Get(), before + 5);
    EXPECT_EQ(recolored.LevelToBeConsideredIndex().Get(), 1);
    // The 30 creatures also complete the second level.
    EXPECT_EQ(recolored.DerivedStateOfLatestLevel().Get(), AchievementStates::DoneUnclaimed);
    EXPECT_TRUE(recolored.ClaimRewardAndUpdateState());
    // The third level needs 100, so the claim is refused and pays nothing.
    EXPECT_FALSE(recolored.ClaimRewardAndUpdateState());
    // The first level paid 5 diamonds and the second 10.
    EXPECT_EQ(diamonds.Get(), before + 15);
    // Progress is measured from zero and not from the previous level: 30 of 100.
    EXPECT_FLOAT_EQ(recolored.ValueFrom0To1(), 0.3f);

    recolored.IncreaseNumber(200);
    EXPECT_TRUE(recolored.ClaimRewardAndUpdateState());
    EXPECT_EQ(diamonds.Get(), before + 30);
    // No level follows the third, so the index stays at 2 after the claim.
    EXPECT_EQ(recolored.LevelToBeConsideredIndex().Get(), 2);
    EXPECT_EQ(recolored.DerivedStateOfLatestLevel().Get(), AchievementStates::DoneClaimed);

    stage.Restart();
    // Fetched again after the restart, so that the checks read the loaded achievement and not the
    // earlier object.
    auto& loaded = Achievement<AchievementMissionRecolorCreatures>(AchievementTypes::RecolorCreatures);
    EXPECT_EQ(loaded.DerivedStateOfLatestLevel().Get(), AchievementStates::DoneClaimed);
    EXPECT_EQ(loaded.TheActualNumber(), 230);
}

TEST_F(AchievementsTest, DaysCountOneByOneHoweverManyHavePassed) {
    auto& days = Achievement<AchievementMissionPlayOnDays>(AchievementTypes::PlayOnDays);
    EXPECT_FLOAT_EQ(days.ValueFrom0To1(), 0.2f); // the first day of five
    // The absence of ten nights adds a single day, just like those of one night. With the day at
    // the start, the achievement needs four returns, so it is still open after these three.
    for (const int nights : {1, 10, 1}) {
        stage.Away(nights * 86400.0);
        stage.Play(2);
    }
    EXPECT_EQ(days.TheActualNumber(), 3);
    EXPECT_EQ(days.DerivedStateOfLatestLevel().Get(), AchievementStates::Todo);
    stage.Away(86400);
    stage.Play(2);
    EXPECT_EQ(days.DerivedStateOfLatestLevel().Get(), AchievementStates::DoneUnclaimed);
}

TEST(AchievementTextsTest, TargetsAreToldInTheirUnits) {
    // Puts in the text manager the descriptions are read from, as this test compares whole English
    // sentences.
    tests::CareerStage stage({.Configure = [](StartUp& startUp) {
        startUp.Use<ILidManager>(std::shared_ptr<ILidManager>(std::make_shared<LidManager>()));
    }});
    const auto describe = [&](AchievementTypes type) {
        return stage.Game().Missions()->GetAchievementMission(type)->GetDescription(stage.UIContext())->Value();
    };
    EXPECT_EQ(describe(AchievementTypes::PlayOnDays), "Play for 5\u00A0"
                                                      "days in total.");
    // The unit follows the number: singular for 1, plural for 24 below. A no-break space keeps
    // both on one line.
    EXPECT_EQ(describe(AchievementTypes::DiveForHours), "Dive for 1\u00A0hour.");
    auto& dived = dynamic_cast<AchievementMissionDiveForHours&>(
        *stage.Game().Missions()->GetAchievementMission(AchievementTypes::DiveForHours));
    dived.IncreaseNumber(20'000);
    // Both claims must succeed to bring the third level into play, whose target and name are
    // checked next.
    EXPECT_TRUE(dived.ClaimRewardAndUpdateState() && dived.ClaimRewardAndUpdateState());
    EXPECT_EQ(describe(AchievementTypes::DiveForHours), "Dive for 24\u00A0hours.");
    EXPECT_EQ(dived.GetName(stage.UIContext())->Value(), "Diver (gold)");
}

// The sign-in of the platform's game services. Tests set its state.
class SignIn final : public IAuthenticatable {
public:
    explicit SignIn(const ObservableObjectBaseContext& context) : state(States::NotAuthenticated, context) {}

    IObservableObject<IAuthenticatableStates>& AuthentificationState() override { return state; }
    std::shared_ptr<IDelayedValue<Result<IAuthenticatableStates>>> ManualAuthenticate() override { return nullptr; }
    std::shared_ptr<const IString> AuthenticateErrorMessage() override { return nullptr; }
    IconTypesV2 IconType() override { return IconTypesV2::GooglePlayGames; }

    // Public so that a test can sign in with Set, while the server sees the change through the
    // interface.
    WritableObservableObject<IAuthenticatableStates> state;
};

class Platform final : public ManagerBase<IPlatformAchievements> {
public:
    void UnlockAchievement(const std::string& id, const Action<bool>& onDone) override {
        unlocked.push_back(id);
        // Keeps the callback instead of calling it, so the test decides when the platform answers
        // and what. Only the callback of the latest request is kept.
        answer = onDone;
    }
    void LoadAchievements(const Action<std::optional<std::vector<PlatformAchievement>>>& onLoaded) override {
        ++loads;
        // Answers within the call. The second id belongs to no achievement, and the server has to
        // pass over it.
        onLoaded(std::vector<PlatformAchievement>{{"SellCreatures/0", true}, {"unknown", true}});
    }
    void ShowAchievementsUI() override {}

    std::vector<std::string> unlocked;
    Action<bool> answer;
    int loads = 0;
};

TEST_F(AchievementsTest, EachLevelGoesToThePlatformUntilItConfirms) {
    const auto& context = stage.Context().ObservableObjectContext();
    SignIn signIn(context);
    Platform platform;
    // Gets plain pointers to the sign-in and the platform. Both are declared before it and so are
    // destroyed after it.
    AchievementsGooglePlayGames server(context, {}, &signIn, &platform);
    server.Init(stage.Game());
    server.Init(stage.Game()); // Init is called whenever the game starts to play

    auto& sold = Achievement<AchievementMissionSellCreatures>(AchievementTypes::SellCreatures);
    auto& recolored = Achievement<AchievementMissionRecolorCreatures>(AchievementTypes::RecolorCreatures);
    sold.IncreaseNumber(1000);
    recolored.IncreaseNumber(5);
    // Lets time pass and then offers all levels that are done but not reported. It does so at
    // every step, so holding back repeated requests is up to the server.
    const auto step = [&](double seconds) {
        stage.Frame(seconds);
        for (AchievementMissionBase* each : stage.Game().Missions()->AchievementMissions())
            for (int level = 0; level < each->TotalLevels(); ++level)
                if (each->DateTimeDoneUTCs()[static_cast<size_t>(level)] != DateTimeReplacement() &&
                    !each->ReportedToServer(level))
                    server.ReportAchievementEarned(*each, level);
    };
    step(1);
    EXPECT_TRUE(platform.unlocked.empty()); // not signed in
    signIn.state.Set(IAuthenticatableStates::Authenticated);
    // One load although Init ran twice, so the second call hasn't registered for the sign-in
    // again.
    EXPECT_EQ(platform.loads, 1);
    EXPECT_TRUE(sold.ReportedToServer(0)); // the platform says that it is unlocked already

    step(1);
    // The sale achievement is missing here, because its first level counts as reported since the
    // load.
    EXPECT_EQ(platform.unlocked, std::vector<std::string>{"RecolorCreatures/0"});
    platform.answer(false);
    // After a refusal the server waits: nothing is sent after 299 seconds, but one second later,
    // at 300, it tries again.
    step(299);
    EXPECT_EQ(platform.unlocked.size(), 1u);
    step(1);
    EXPECT_EQ(platform.unlocked.size(), 2u);
    platform.answer(true);
    EXPECT_TRUE(recolored.ReportedToServer(0));
    // Once confirmed, the level isn't sent again, however much time passes.
    step(1000);
    EXPECT_EQ(platform.unlocked.size(), 2u);
}

TEST(AchievementKindsTest, IdsLeadBackToTheirLevel) {
    int ids = 0;
    for (const AchievementTypes type : platform::EnumValues<AchievementTypes>())
        for (int level = 0; level < MaxAchievementLevels; ++level) {
            const std::string google = AchievementMissionTypesExtensions::GetGoogleId(type, level);
            // This type has no id, so it is left out of the count and of the way back.
            if (type == AchievementTypes::UNUSED_KEEP_BreedCreatures) {
                EXPECT_EQ(google, "");
                continue;
            }
            ++ids;
            const AchievementMissionTypesExtensions::TypeAndLevel expected(type, level);
            EXPECT_EQ(AchievementMissionTypesExtensions::GetAchievement(google), expected);
            EXPECT_EQ(AchievementMissionTypesExtensions::GetAchievementApple(
                          AchievementMissionTypesExtensions::GetAppleId(type, level)),
                      expected);
        }
    // Has to be adapted when achievements or levels are added, which also guards against ids that
    // vanish unnoticed.
    EXPECT_EQ(ids, 45);
    // Apple ids count levels from 1, so level 2 ends in 3.
    EXPECT_EQ(AchievementMissionTypesExtensions::GetAppleId(AchievementTypes::PlayOnDays, 2), "kt7.persistent.3");
    EXPECT_FALSE(AchievementMissionTypesExtensions::GetAchievement(""));
}

} // namespace
} // namespace kt7
