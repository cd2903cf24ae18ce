#include "game/core/GameCloudBackups.h"

#include "core/async/DelayedValueWithCode.h"
#include "core/events/IEventManager.h"
#include "core/persistence/BytePersister.h"
#include "core/persistence/SaveResults.h"
#include "core/persistence/files/File.h"
#include "core/persistence/storages/IStorageContext.h"
#include "core/threading/IThreadingManager.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "game/core/TypedGamePersisted.h"
#include "game/modes/GameRealPoints.h"
#include "game/modes/GameRealRecord.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "game/standins/UIStandIns.h"
#include "support/game/OwnedTank.h"
#include "support/game/ServiceStandIns.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace kt7 {
namespace {

using BackupResults = ICloudBackupableBackupResults;
using LookupResults = ICloudBackupableLookupResults;
using RestoreResults = ICloudBackupableRestoreResults;

// A cloud whose results the test sets.
struct Cloud final : tests::GooglePlayGamesManagerStandIn {
    IObservableObject<IAuthenticatableStates>& AuthentificationState() override { return *state; }
    std::shared_ptr<IDelayedValue<Result<ICloudBackupableBackupResult>>> Backup(const Bytes& data,
                                                                                const std::string& fileName) override {
        ++attempts;
        if (backupResult == BackupResults::Success) {
            std::erase_if(backups, [&fileName](const auto& backup) { return backup.first == fileName; });
            backups.emplace_back(fileName, data);
        }
        return Known(Result<ICloudBackupableBackupResult>::Of(
            {fileName == unanswered ? BackupResults::ErrorTimeout : backupResult}));
    }
    int32_t MaxBackupLength() const override { return maxLength; }
    std::shared_ptr<IDelayedValue<Result<ICloudBackupableLookupResult, std::vector<std::string>>>>
    LookupBackups() override {
        std::vector<std::string> names;
        for (const auto& [name, bytes] : backups) names.push_back(name);
        return Known(Result<ICloudBackupableLookupResult, std::vector<std::string>>::Of({lookupResult}, names));
    }
    // Returns the bytes of a backup. Reports a timeout if it has none.
    std::shared_ptr<IDelayedValue<Result<ICloudBackupableRestoreResult, Bytes>>>
    Restore(const std::string& fileName) override {
        const auto backup = std::ranges::find(backups, fileName, &std::pair<std::string, Bytes>::first);
        if (backup == backups.end())
            return Known(Result<ICloudBackupableRestoreResult, Bytes>::OfFirst({RestoreResults::ErrorNoDataFound}));
        const RestoreResults result = backup->second.empty() ? RestoreResults::ErrorTimeout : restoreResult;
        return Known(Result<ICloudBackupableRestoreResult, Bytes>::Of({result}, backup->second));
    }

    void InjectionManagerSetCalledOnceOnly() override {
        state = std::make_unique<WritableObservableObject<IAuthenticatableStates>>(
            IAuthenticatableStates::NotAuthenticated, ObservableObjectBaseContext(*InjectionManager()));
    }
    template <class T>
    std::shared_ptr<IDelayedValue<T>> Known(T value) const {
        const DelayedValueContext context(*InjectionManager());
        if (seconds == 0) return std::make_shared<KnownDelayedValue<T>>(context, std::move(value));
        const auto later = std::make_shared<DelayedValueWithCode<T>>(context, ExecutionModes::MainThreadNow);
        later->SetCode(Fn([this, value](const DelayedReport<T>& report) {
                           InjectionManager()->Get<IThreadingManager>()->ExecuteOnMainThreadLater(
                               Fn([report, value] { report(value); }), seconds);
                       }),
                       true);
        return later;
    }

    std::unique_ptr<WritableObservableObject<IAuthenticatableStates>> state;
    std::vector<std::pair<std::string, Bytes>> backups;
    BackupResults backupResult = BackupResults::Success;
    LookupResults lookupResult = LookupResults::SuccessDataFound;
    int32_t maxLength = 3'072'000;
    RestoreResults restoreResult = RestoreResults::Success;
    std::string unanswered; // name of a backup that arrives although its answer gets lost
    float seconds = 0;      // until an answer arrives
    int attempts = 0;
};

class GameCloudBackupsTest : public testing::Test {
protected:
    GameCloudBackupsTest() { stage.Tutorial().CloudBackupGame = true; }

    GameCloudBackups& Backups() { return stage.Game().CloudBackups(); }
    void SaveAfter(double seconds) {
        stage.Frame(seconds);
        ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
    }
    void Fail(BackupResults result) {
        cloud->backupResult = result;
        SaveAfter(10'800);
    }
    void SignIn() {
        cloud->state->Set(IAuthenticatableStates::NotAuthenticated);
        cloud->state->Set(IAuthenticatableStates::Authenticated);
        stage.Play(0.1);
    }
    // Ends the program without saving and starts it again with the same cloud.
    void KillAndStart() {
        const auto backups = cloud->backups;
        stage.Kill();
        stage.Start();
        cloud->backups = backups;
        stage.Tutorial().CloudBackupGame = true;
    }
    // Another device with the same game sends a state that has one point more. Returns its bytes.
    Bytes SendFromOtherDevice() {
        const auto others = stage.Game().Persist();
        others->Real->CreationData.GamePoints += 1;
        return cloud->backups[0].second = Persister().SaveNoThrow(*others, PersistenceSystems::Cloud).Value();
    }
    // Signs in to a cloud in which the automatic search has this result. Returns whether the game has searched.
    // `isOffered`: the search has found more than the game's own backup, so the player is asked.
    bool SignInOnce(LookupResults result = LookupResults::SuccessNoDataFound, bool isOffered = false) {
        const auto hasSearched = std::make_shared<bool>(false);
        const Action<Action<ICloudBackupableLookupResult>> search =
            Fn([this, hasSearched, result, isOffered](const Action<ICloudBackupableLookupResult>& report) {
                *hasSearched = true;
                report({result});
                if (isOffered) Backups().NoteOffer();
            });
        stage.Context().EventManager()->AddListener(VariousLogicStandIn::EVENT_AUTOLOOKUPNETWORKBACKUPS, search);
        SignIn();
        return *hasSearched;
    }
    BytePersister Persister() {
        return {stage.Context().StorageContext().BytePersisterContext, PersistenceOptions::ZipThenEncrypt};
    }
    template <class T>
    T Answer(const std::shared_ptr<IDelayedValue<T>>& value) {
        std::optional<T> answer;
        value->Get(Fn([&](const T& found) { answer = found; }), ExecutionModes::MainThreadNow);
        for (int i = 0; i < 10'000 && !answer; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            stage.Frame();
        }
        return answer.value();
    }

    std::shared_ptr<Cloud> cloud;
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        cloud = std::make_shared<Cloud>();
        startUp.Use<IGooglePlayGamesManager>(std::shared_ptr<IGooglePlayGamesManager>(cloud));
    }}};
};

TEST_F(GameCloudBackupsTest, SavesSendACopyEveryThreeHours) {
    tests::OwnTank(stage.Game(), tests::NewTankDataWithPicture(stage.Game()));
    const Identifier picture = stage.Game().Persist()->Real->CreationData.Aquariums[0].Backgrounds[0].Prototype;
    SaveAfter(0); // the first save only starts the interval
    SaveAfter(10'799);
    EXPECT_EQ(cloud->attempts, 0);
    SaveAfter(1);
    SaveAfter(1);
    EXPECT_EQ(cloud->attempts, 1);
    ASSERT_EQ(cloud->backups.size(), 1u);
    EXPECT_EQ(cloud->backups[0].first, stage.Game().GameGuid().ToString());

    // Pictures that the player has chosen as backgrounds aren't sent.
    const auto sent = Persister().LoadNoThrow<TypedGamePersisted>(cloud->backups[0].second, PersistenceSystems::Cloud);
    ASSERT_TRUE(sent.Success());
    EXPECT_EQ(sent.Value()->Guid(), stage.Game().GameGuid());
    for (const auto& background : sent.Value()->Real->CreationData.Aquariums[0].Backgrounds)
        EXPECT_NE(background.Prototype, picture);
    EXPECT_EQ(stage.Game().Persist()->Real->CreationData.Aquariums[0].Backgrounds[0].Prototype, picture);
}

// The player may continue an older state of his game than the cloud has: an old copy, for example, or what was saved
// before the disk was full. The newest state must survive whatever fails then, and also if he does that again.
TEST_F(GameCloudBackupsTest, ANewerStateIsKeptAndOffered) {
    SignInOnce();
    SaveAfter(0);
    const auto old = stage.Game().Persist();
    const std::string name = stage.Game().GameGuid().ToString();
    static_cast<void>(stage.Game().Payout({Currencies::Coin, 1000}, true, true));
    stage.Game().RealGamePoints().Add(1);
    SaveAfter(10'800);
    for (const char* const unanswered : {name.c_str(), ""}) {
        old->Unpersist(stage.Context(), File::None).Value()->TakeOverAsMainGame(stage.Game(), true, false);
        SaveAfter(60);
        KillAndStart();
        EXPECT_TRUE(Backups().HasLookedUpNetworkBackedUpGamesAutomatically());
        cloud->restoreResult = RestoreResults::ErrorTimeout;
        for (int i = 0; i < 5; ++i) SaveAfter(10'800);
        EXPECT_EQ(Backups().NetworkAutoBackupFailReasons(), SavedNumber(BackupResults::ErrorTimeout));
        cloud->restoreResult = RestoreResults::Success;
        cloud->unanswered = unanswered;
        SaveAfter(10'800);
        cloud->unanswered.clear();
        for (int i = 0; i < 2; ++i) SaveAfter(10'800);
        EXPECT_EQ(Backups().HasLookedUpNetworkBackedUpGamesAutomatically(), !*unanswered); // is offered once

        std::vector<std::pair<bool, BigInt>> copies; // whether it has the name of the current game, and its coins
        for (const auto& game : Answer(Backups().GetAllNetworkBackedUpGames(true, true)).Games)
            copies.emplace_back(game->Guid() == stage.Game().GameGuid(), game->GetQuickInfo().Coins);
        EXPECT_EQ(copies, (std::vector<std::pair<bool, BigInt>>{{false, 2500}, {true, 1500}}));
    }

    // After a long time, the player is asked again.
    stage.Game().RealGamePoints().Add(2);
    SaveAfter(40 * 86'400.0);
    old->Unpersist(stage.Context(), File::None).Value()->TakeOverAsMainGame(stage.Game(), true, false);
    SaveAfter(60);
    KillAndStart();
    for (int i = 0; i < 2; ++i) SaveAfter(10'800);
    EXPECT_FALSE(Backups().HasLookedUpNetworkBackedUpGamesAutomatically());
}

// The player goes on with an older copy, which was sent while the device's clock was ahead.
TEST_F(GameCloudBackupsTest, AStateWithMorePointsIsKeptWhateverTheClockSays) {
    const int64_t present = stage.clock.UtcTicks();
    SaveAfter(0);
    SaveAfter(400 * 86'400.0);
    SaveAfter(10'800);
    const auto old = stage.Game().Persist();
    stage.clock.SetUtcTicks(present);
    SaveAfter(0);
    stage.Game().RealGamePoints().Add(1);
    SaveAfter(10'800);
    old->Unpersist(stage.Context(), File::None).Value()->TakeOverAsMainGame(stage.Game(), true, false);
    for (int i = 0; i < 3; ++i) SaveAfter(10'800);
    EXPECT_EQ(cloud->backups.size(), 2u);
}

// The player has moved to another device with all data, but also goes on with the old one. Neither program ends.
TEST_F(GameCloudBackupsTest, WhatAnotherDeviceHasSentIsKept) {
    SaveAfter(0);
    SaveAfter(10'800);
    const Bytes sent = SendFromOtherDevice();
    for (int i = 0; i < 2; ++i) SaveAfter(10'800);
    ASSERT_EQ(cloud->backups.size(), 2u);
    EXPECT_EQ(cloud->backups[0].second, sent);
}

// Phones often end a program right after it was saved and sent. The next start must not take its own state in the cloud
// for that of another device: it would replace the copy of the other device's state.
TEST_F(GameCloudBackupsTest, WhatIsKeptIsOfferedEvenIfTheProgramEndsAtOnce) {
    SignInOnce();
    SaveAfter(0);
    for (int i = 0; i < 2; ++i) SaveAfter(10'800);
    stage.Play(60, 1);
    const Bytes sent = SendFromOtherDevice();
    stage.Game().RealGamePoints().Add(2);
    cloud->seconds = 1;
    SaveAfter(10'800);
    stage.Play(5);
    KillAndStart();
    EXPECT_FALSE(Backups().HasLookedUpNetworkBackedUpGamesAutomatically());
    for (int i = 0; i < 2; ++i) SaveAfter(10'800);
    ASSERT_EQ(cloud->backups.size(), 2u);
    EXPECT_EQ(cloud->backups[0].second, sent);
}

// The player has the same game on two devices, so the cloud has a newer state every day. He deletes it each time. What
// is kept within 30 days after an offer is offered later.
TEST_F(GameCloudBackupsTest, ThePlayerIsAskedAtMostEveryThirtyDays) {
    SaveAfter(0);
    SaveAfter(10'800);
    EXPECT_TRUE(SignInOnce(LookupResults::SuccessDataFound)) << "only the game's own backup";
    const struct {
        int Days; // by which the device's clock has moved since the last visit
        bool IsSentFromOther, IsAsked;
    } visits[] = {{1, true, true},   {1, true, false}, {27, false, false},  {3, false, true}, {40, false, false},
                  {400, true, true}, {1, true, false}, {-400, false, true}, {1, true, false}};
    for (const auto& visit : visits) {
        SCOPED_TRACE(&visit - visits);
        stage.clock.SetUtcTicks(stage.clock.UtcTicks() + visit.Days * 864'000'000'000);
        stage.Frame();
        if (visit.IsSentFromOther) SendFromOtherDevice();
        for (int i = 0; i < 2; ++i) SaveAfter(10'800);
        EXPECT_EQ(cloud->backups.size(), visit.IsSentFromOther ? 2u : 1u);
        cloud->backups.erase(cloud->backups.begin(), cloud->backups.end() - 1); // all but the game's own
        KillAndStart();
        EXPECT_EQ(SignInOnce(LookupResults::SuccessDataFound, true), visit.IsAsked);
        stage.Play(15, 1); // until the game is saved
    }
    cloud->state->Set(IAuthenticatableStates::NotAuthenticated);
    stage.Game().StartAnotherNewGame();
    EXPECT_FALSE(SignInOnce(LookupResults::SuccessDataFound)) << "it is the same player";
}

// After some failures the game takes a copy that can't be read for damaged. Those of a device that was offline say
// nothing about the copy.
TEST_F(GameCloudBackupsTest, ACopyIsNotTakenForLostAfterDaysOffline) {
    SaveAfter(0);
    SaveAfter(10'800);
    const Bytes sent = SendFromOtherDevice();
    for (const RestoreResults result :
         {RestoreResults::ErrorTimeout, RestoreResults::ErrorTimeout, RestoreResults::ErrorTimeout,
          RestoreResults::ErrorInternal, RestoreResults::ErrorInternal}) {
        cloud->restoreResult = result;
        SaveAfter(10'800);
    }
    EXPECT_EQ(cloud->backups[0].second, sent);
}

// A phone may end the program right after the game was sent, so that the save doesn't know of that.
TEST_F(GameCloudBackupsTest, TheGamesOwnOlderStateIsNotKept) {
    SaveAfter(0);
    SaveAfter(10'800);
    KillAndStart();
    cloud->restoreResult = RestoreResults::ErrorTimeout;
    for (int i = 0; i < 2; ++i) SaveAfter(10'800);
    EXPECT_GT(Backups().NetworkAutoBackupFails().Get(), 0);
    KillAndStart();
    for (int i = 0; i < 2; ++i) SaveAfter(10'800);
    EXPECT_EQ(Backups().NetworkAutoBackupFails().Get(), 0);
    EXPECT_EQ(cloud->backups.size(), 1u);
}

// If the cloud's copy of the game is damaged, the game must be backed up again some day.
TEST_F(GameCloudBackupsTest, ACopyThatCanNeverBeReadIsReplaced) {
    SaveAfter(0);
    SaveAfter(10'800);
    KillAndStart();
    cloud->backups = {{stage.Game().GameGuid().ToString(), {1}}};
    cloud->restoreResult = RestoreResults::ErrorInternal;
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(cloud->backups[0].second.size(), 1u);
        SaveAfter(10'800);
    }
    EXPECT_GT(cloud->backups[0].second.size(), 1u);
}

TEST_F(GameCloudBackupsTest, FailuresAreCountedAndToldOnce) {
    const tests::RecordingLog log;
    const auto told = [&] {
        Backups().ShowNetworkAutoBackupFailedMessageIfNeeded(stage.UIContext(), true);
        stage.Play(0.1);
        return log.Count("general.cloudbackups.issues.title");
    };
    SaveAfter(0);
    Fail(BackupResults::ErrorTimeout);
    SaveAfter(60); // no second attempt within the three hours
    EXPECT_EQ(cloud->attempts, 1);
    Fail(BackupResults::ErrorUnknown);
    EXPECT_EQ(Backups().NetworkAutoBackupFailReasons(), 2 | 32);
    EXPECT_FALSE(Backups().IsAutoNetworkBackupFailure());
    cloud->maxLength = 100;
    SaveAfter(10'800);
    EXPECT_EQ(cloud->attempts, 2); // the backup is too large, so it isn't sent
    EXPECT_EQ(Backups().NetworkAutoBackupFailReasons(), 2 | 32 | 128);
    EXPECT_TRUE(Backups().IsAutoNetworkBackupFailure());
    SaveAfter(10'800);
    EXPECT_EQ(told(), 0);
    SaveAfter(10'800);
    stage.Restart();
    stage.Tutorial().CloudBackupGame = true;
    EXPECT_EQ(Backups().NetworkAutoBackupFails().Get(), 5);
    EXPECT_EQ(told(), 1);
    EXPECT_EQ(told(), 1);

    SaveAfter(10'800);
    EXPECT_EQ(cloud->attempts, 1);
    EXPECT_EQ(Backups().NetworkAutoBackupFails().Get(), 0);
    EXPECT_EQ(Backups().NetworkAutoBackupFailReasons(), 0);
}

TEST_F(GameCloudBackupsTest, SigningInForgivesAndLooksForOlderGames) {
    std::vector<LookupResults> answers = {LookupResults::SuccessNoDataFound, LookupResults::ErrorTimeout};
    const Action<Action<ICloudBackupableLookupResult>> search =
        Fn([&](const Action<ICloudBackupableLookupResult>& report) {
            ASSERT_FALSE(answers.empty());
            report({answers.back()});
            answers.pop_back();
        });
    stage.Context().EventManager()->AddListener(VariousLogicStandIn::EVENT_AUTOLOOKUPNETWORKBACKUPS, search);
    SaveAfter(0);
    Fail(BackupResults::ErrorNotAuthenticated);
    SignIn();
    EXPECT_EQ(Backups().NetworkAutoBackupFails().Get(), 0);
    // The lookup failed, so it will be repeated.
    EXPECT_FALSE(Backups().HasLookedUpNetworkBackedUpGamesAutomatically());

    Fail(BackupResults::ErrorNotAuthenticated);
    Fail(BackupResults::ErrorTimeout);
    SignIn();
    EXPECT_EQ(Backups().NetworkAutoBackupFails().Get(), 2);
    EXPECT_EQ(Backups().NetworkAutoBackupFailReasons(), 2);
    EXPECT_TRUE(Backups().HasLookedUpNetworkBackedUpGamesAutomatically());
    SignIn();
    EXPECT_TRUE(answers.empty());
}

TEST_F(GameCloudBackupsTest, ListsWhatCanBeReadAndWhatCannot) {
    const std::string own = stage.Game().GameGuid().ToString();
    const auto bytes = [&] {
        return Persister().SaveNoThrow(*stage.Game().Persist(), PersistenceSystems::Cloud).Value();
    };
    const Bytes ownBytes = bytes();
    stage.Game().StartAnotherNewGame();
    stage.Play(0.1);
    const std::string present = stage.Game().GameGuid().ToString();
    const Guid damaged = Guid::New();

    cloud->backups = {{present, bytes()},
                      {Guid::New().ToString(), {}},
                      {damaged.ToString(), {1, 2, 3}},
                      {"holiday", {1, 2, 3}},
                      {own, ownBytes}};
    for (const auto& [includeSelf, includeCorrupt] : {std::pair{false, true}, {true, false}}) {
        SCOPED_TRACE(includeSelf);
        const GameCloudBackupsFoundGames found =
            Answer(Backups().GetAllNetworkBackedUpGames(includeSelf, includeCorrupt));
        EXPECT_EQ(found.Result, RestoreResults::Success);
        ASSERT_EQ(found.Games.size(), 2u);
        EXPECT_EQ(found.Games[0]->Guid().ToString(), includeSelf ? present : damaged.ToString());
        EXPECT_EQ(found.Games[0]->ByteDataIfCorruptedOnly_Hacky(), includeSelf ? Bytes{} : Bytes({1, 2, 3}));
        EXPECT_EQ(found.Games[1]->Guid().ToString(), own);
    }

    const auto lookUp = [&](bool includeSelf) {
        return Answer(Backups().HasNetworkBackedUpGamesIncludingCorrupted(includeSelf)).Found;
    };
    EXPECT_TRUE(lookUp(false));
    std::string capitals = present;
    for (char& letter : capitals) letter = static_cast<char>(std::toupper(letter));
    cloud->backups = {{capitals, {}}};
    EXPECT_FALSE(lookUp(false));
    EXPECT_TRUE(lookUp(true));
    EXPECT_EQ(Answer(Backups().GetAllNetworkBackedUpGames(true, true)).Result, RestoreResults::ErrorUnknown);
    cloud->lookupResult = LookupResults::ErrorTimeout;
    EXPECT_FALSE(lookUp(true));
    EXPECT_EQ(Answer(Backups().GetAllNetworkBackedUpGames(true, true)).Result, RestoreResults::ErrorTimeout);
}

} // namespace
} // namespace kt7
