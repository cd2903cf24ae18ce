/*
 * Checks that the game reaches the disk when it should and that failures, clock changes and
 * restarts lose nothing. Most tests let time pass on a stage, save, and then look at the files or
 * start the game again to see what was loaded. Writing is made to fail by putting folders where
 * files belong. The last tests hold back the background writing with a lock, or take away its
 * thread, to see which states get written. The main save, its older copies and the backup in the
 * game's own folder are separate files, and many tests depend on one failing while another
 * succeeds.
 */
#include "game/core/GameSaver.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/items/GestureSpecifications.h"
#include "core/identifiers/IIdentifierManager.h"
#include "core/persistence/SaveResults.h"
#include "game/core/GameClock.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameHost.h"
#include "game/core/TypedGamePersisted.h"
#include "game/creatures/Creature.h"
#include "game/modes/GameRealPoints.h"
#include "game/modes/GameRealRecord.h"
#include "game/modes/GameRealSettings.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "game/placed/Scattered.h"
#include "platform/drawing/Texture.h"
#include "support/core/SystemFilesBase.h"
#include "support/game/OwnedTank.h"
#include "support/platform/NoThreads.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <functional>
#include <mutex>

namespace kt7 {
namespace {

namespace fs = std::filesystem;

class GameSaverTest : public testing::Test {
protected:
    fs::path Save() const { return stage.Folder() + "/kt7mobile"; }
    fs::path FolderOfGame() { return fs::path(stage.Folder()) / stage.Game().GameGuid().ToString(); }
    fs::path Backup() { return FolderOfGame() / "backup"; }
    // A file that can't be opened reads as an empty string and raises no error.
    static std::string Read(const fs::path& path) {
        std::ifstream file(path, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    // Puts a folder in place of the file, so that writing it fails.
    static void Block(const fs::path& path) {
        // The inner folder keeps the outer one from being empty, so a plain remove can't clear the
        // way. The tests therefore use remove_all to lift the block.
        fs::remove(path);
        fs::create_directories(path / "occupied");
    }
    // Time passes before the save, so the seconds count from the previous frame to this save. With
    // 0, the game is saved without time passing.
    SaveResults SaveAfter(double seconds) {
        stage.Frame(seconds);
        return stage.Game().SaveLocally().Value();
    }

    // Needs a first tank whose first background takes an external texture. It returns nothing
    // because ASSERT_TRUE can only be used in functions without a return value.
    void HangUpPicture() {
        const auto& wall = stage.Game().Aquariums().TheItems()[0]->Backgrounds().TheItems()[0];
        const auto picture = platform::New<platform::Texture2D>(8, 8);
        ASSERT_TRUE(wall->Specifics()->AsExternalTexture()->ApplyTextureWithNewId(picture).Success());
    }
    // Counts the picture files on disk, not the pictures in use. Throws if the folder doesn't
    // exist yet.
    size_t Pictures() {
        return static_cast<size_t>(
            std::distance(fs::directory_iterator(FolderOfGame() / "bg"), fs::directory_iterator()));
    }

    // Declared before the stage, so it records while the stage is built and while it is torn down.
    tests::RecordingLog log;
    tests::CareerStage stage;
};

TEST_F(GameSaverTest, FailedSavesAreTriedAgain) {
    ASSERT_EQ(SaveAfter(0), SaveResults::Okay);
    Block(Save());
    stage.Game().SetSaveMightBeDirty();
    EXPECT_NE(SaveAfter(5), SaveResults::Okay);
    EXPECT_TRUE(stage.Game().SaveMightBeDirty());
    // The second failure must keep the game marked as changed but not show the message again.
    EXPECT_NE(SaveAfter(5), SaveResults::Okay);
    EXPECT_EQ(log.Count("message: "), 1) << "the player hears of it once";
    EXPECT_TRUE(stage.Game().Saver().Fails().Get());
    bool quits = false;
    EXPECT_FALSE(stage.Host().MayQuit(Fn([&] { quits = true; }))) << "he is asked";
    EXPECT_TRUE(quits) << "and said yes";
    fs::remove_all(Save());
    // Nobody asks for a save here. Eleven seconds are enough for the game loop to try again by
    // itself.
    stage.Play(11, 10);
    EXPECT_FALSE(stage.Game().Saver().Fails().Get());
    EXPECT_FALSE(stage.Game().SaveMightBeDirty());
    EXPECT_TRUE(fs::is_regular_file(Save()));
}

TEST_F(GameSaverTest, BackupsAreTenMinutesApart) {
    ASSERT_EQ(SaveAfter(0), SaveResults::Okay);
    const std::string first = Read(Backup());
    EXPECT_EQ(first, Read(Save()));
    // 599 seconds after the first backup it must still be the old one; the next second completes
    // the ten minutes.
    ASSERT_EQ(SaveAfter(599), SaveResults::Okay);
    EXPECT_EQ(Read(Backup()), first);
    ASSERT_EQ(SaveAfter(1), SaveResults::Okay);
    EXPECT_EQ(Read(Backup()), Read(Save()));

    // After a failed backup, the next save tries again at once.
    Block(Backup());
    // A failed backup doesn't make the save fail. Only one second passes before the next save, so
    // the backup written there can't come from the usual interval.
    ASSERT_EQ(SaveAfter(600), SaveResults::Okay);
    fs::remove_all(Backup());
    ASSERT_EQ(SaveAfter(1), SaveResults::Okay);
    EXPECT_EQ(Read(Backup()), Read(Save()));
}

// For a while, the save can't be written, but its backup can. What was played then must not get lost, even if the
// device's clock was set back by days before: then the points show which state is newer. Nor if the clock was only put
// right since, as phones do when they start.
TEST_F(GameSaverTest, ABackupThatIsNewerThanTheSaveIsKept) {
    for (int i = 0; i < 2; ++i) ASSERT_EQ(SaveAfter(1), SaveResults::Okay);
    // A folder in this place makes the save fail, while the backup in the game's own folder can
    // still be written.
    const fs::path oldest = stage.Folder() + "/kt7mobile.bak2";
    for (const bool isClockSetBack : {false, true}) {
        SCOPED_TRACE(isClockSetBack);
        if (isClockSetBack) {
            // Three days, at 864e9 ticks each.
            stage.clock.SetUtcTicks(stage.clock.UtcTicks() - 3 * 864'000'000'000);
            stage.Game().RealGamePoints().Add(1);
        }
        Block(oldest);
        stage.Game().Payout({Currencies::Coin, 1}, false, true);
        // The frames add up to 1200 seconds, long enough for the backup to be renewed with the
        // 1501 coins.
        for (int i = 0; i < 2; ++i) ASSERT_NE(SaveAfter(600), SaveResults::Okay);
        fs::remove_all(oldest);
        for (int start = 0; start < 2; ++start) {
            // Takes back exactly those 1200 seconds, in ticks, so that the clock no longer tells
            // that the backup is newer. The second start leaves the clock alone and must not set
            // aside another copy.
            if (start == 0) stage.clock.SetUtcTicks(stage.clock.UtcTicks() - 1200 * 10'000'000LL);
            stage.Frame();
            stage.Kill();
            stage.Start();
            // The game goes on from the older save, without the extra coin. That coin exists only
            // in the copy that was set aside, which the next save must not overwrite.
            ASSERT_EQ(stage.Game().Funds().Coins().Get(), 1500);
            ASSERT_EQ(SaveAfter(1), SaveResults::Okay);
            const auto kept = stage.Game().EnumerateAllBackupGames(false, true);
            // Each round of the outer loop adds one copy. Since each begins at 1500 coins, both
            // copies hold 1501.
            ASSERT_EQ(kept.size(), isClockSetBack ? 2u : 1u);
            for (const auto& backup : kept) EXPECT_EQ(backup->GetQuickInfo().Coins, 1501);
        }
    }
}

// The player has set the device's clock ahead to hurry his fish, then back. That must not leave a copy of the game in
// the list of backups each time.
TEST_F(GameSaverTest, ABackupFromAnAdvancedClockIsOverwritten) {
    const int64_t present = stage.clock.UtcTicks();
    // Leaves a save and a backup dated three days ahead of the clock that is restored next.
    ASSERT_EQ(SaveAfter(3 * 86'400.0), SaveResults::Okay);
    stage.clock.SetUtcTicks(present);
    for (int i = 0; i < 2; ++i) ASSERT_EQ(SaveAfter(1), SaveResults::Okay);
    stage.Kill();
    stage.Start();
    ASSERT_EQ(SaveAfter(1), SaveResults::Okay);
    // An empty list shows that no copy was set aside, and the equal files show that the backup was
    // replaced although its date lies in the future.
    EXPECT_TRUE(stage.Game().EnumerateAllBackupGames(false, true).empty());
    EXPECT_EQ(Read(Backup()), Read(Save()));
}

// Each of these changes must mark the game as changed, so that it is saved within ten seconds.
TEST_F(GameSaverTest, WhateverChangesTheGameIsSavedSoon) {
    GameReal& game = stage.Game();
    Aquarium& tank = tests::OwnTank(game, tests::NewTankDataWithPicture(game));
    // The fish isn't in a tank yet, so adding it below is a change of its own.
    const auto fish =
        CreatureCreationParameters(tests::CreatureData(game, "cpd1")).Create(game, IGfxGameCreationUseCases::Standard);
    const auto moss = tank.Scattereds().TheItems()[0];
    // The order matters: the fish has to be added before it is named, locked and removed, as those
    // changes should reach the tank it lives in.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"a free purchase", [&] { game.Pay(SimpleMonetaryValueStructBased::Free(), "gift", true); }},
        {"a new tank", [&] { tests::OwnTank(game); }},
        {"a new creature", [&] { tank.Creatures().Add(fish); }},
        {"a name", [&] { fish->SetGivenName("Finn"); }},
        {"changed water", [&] { tank.ChangeWaterNow(); }},
        {"time skipped", [&] { tank.TimeWarp(60, ITimeWarpableContainerOptions::AdBlocked); }},
        {"a stroke of the brush",
         [&] {
             moss->Move(MoveSpecificationOnePointerDown({0, 0, 100, 100}, {}));
         }},
        {"a photo as background", [&] { HangUpPicture(); }},
        {"automatic feeding", [&] { game.SetAutomateFeedingAndReturnIfSet(true); }},
        {"automatic water changes", [&] { game.SetAutomateWaterChangeAndReturnIfSet(true); }},
        {"a setting", [&] { game.Settings().SetHabitatsStickyController(true); }},
        {"a question that isn't asked again",
         [&] {
             game.Settings()
                 .GetNewToggleEncapsulationCallback(ConfirmationTypes::CreatureRemove,
                                                    stage.Context().ObservableObjectContext())
                 ->SetAndReturnIfSet(false);
         }},
        {"a lock", [&] { static_cast<void>(fish->Request(LockStates::Locked)); }},
        {"a creature that left", [&] { tank.Creatures().Remove(fish.get()); }}};
    // Each round starts from a saved, unmarked game. Otherwise the mark of an earlier change would
    // hide a change that sets none.
    for (const auto& [what, change] : changes) {
        ASSERT_EQ(SaveAfter(1), SaveResults::Okay);
        ASSERT_FALSE(game.SaveMightBeDirty());
        change();
        EXPECT_TRUE(game.SaveMightBeDirty()) << what;
    }
    // The name is never saved explicitly and Kill saves nothing, so it can only survive through
    // the loop's own save within those 11 seconds.
    tank.SetGivenName("Reef");
    stage.Play(11, 10);
    stage.Kill();
    stage.Start();
    EXPECT_EQ(stage.Game().Aquariums().TheItems()[0]->GivenName(), "Reef");
}

TEST_F(GameSaverTest, QuietPlayIsSavedEveryFiveMinutes) {
    ASSERT_EQ(SaveAfter(0), SaveResults::Okay);
    // Nothing marks the game as changed in these 301 frames. Without a save on the way, the stored
    // time would lag by about 301 seconds and miss the limit of 60 below.
    stage.Play(301, 1);
    const DateTimeReplacement now = stage.Game().UTCNowNeverGoingBackwards();
    stage.Kill();
    stage.Start();
    EXPECT_LT((now - stage.Game().Clock().Save().LastUTCNowNeverGoingBackwards).TotalSeconds(), 60);
}

TEST_F(GameSaverTest, PicturesStayAsLongAsASaveShowsThem) {
    tests::OwnTank(stage.Game(), tests::NewTankDataWithPicture(stage.Game()));
    HangUpPicture();
    ASSERT_EQ(SaveAfter(0), SaveResults::Okay);
    // Laid out like the folder of another game, named by an identifier and holding a file
    // "backup", so the search for pictures still in use has to look into it.
    const fs::path aside = fs::path(stage.Folder()) / "00000000-0000-0000-0000-000000000001";
    fs::create_directory(aside);
    fs::copy_file(Save(), aside / "backup");
    // From here on only older saves show the first picture. Unused pictures disappear at a
    // restart, so the counts below are taken after one.
    HangUpPicture();
    ASSERT_EQ(SaveAfter(1), SaveResults::Okay);
    stage.Restart(); // saves a third time
    EXPECT_EQ(Pictures(), 2u);
    ASSERT_EQ(SaveAfter(600), SaveResults::Okay); // now neither "bak2" nor the backup shows the first picture any more
    stage.Restart();
    EXPECT_EQ(Pictures(), 2u) << "the copy that was set aside still shows it";
    fs::remove(aside / "backup");
    fs::create_symlink("backup", aside / "backup"); // a link to itself can't be read
    // A save that can't be read must count as showing the picture, since deleting it couldn't be
    // undone.
    stage.Restart();
    EXPECT_EQ(Pictures(), 2u) << "the copy may show it";
    fs::remove_all(aside);
    // With the last copy gone, only the picture on the wall is left.
    stage.Restart();
    EXPECT_EQ(Pictures(), 1u);
}

// Even if a save has lost the counters for new names, new pictures and tanks must not get names that are in use.
TEST_F(GameSaverTest, NamesInUseAreNotGivenOutAgain) {
    tests::OwnTank(stage.Game(), tests::NewTankDataWithPicture(stage.Game()));
    HangUpPicture();
    GameRealCreationParameters parameters = GameRealCreationParameters::CreateFromGame(stage.Game());
    // Drops the counters, so the new game has to work out from its own tanks and pictures which
    // names are taken.
    parameters.CreationData.ContextData.clear();
    const std::shared_ptr<GameReal> copy = parameters.Create(stage.Context(), File::None);
    copy->TakeOverAsMainGame(stage.Game(), true, false);
    // HangUpPicture works on the stage's current game, so the copy must have become that game
    // first.
    ASSERT_EQ(&stage.Game(), copy.get());

    const auto& tanks = copy->Aquariums().TheItems();
    EXPECT_NE(tests::OwnTank(*copy).Id(), tanks[0]->Id());
    HangUpPicture();
    // A reused name would have overwritten the first file and left only one.
    EXPECT_EQ(Pictures(), 2u);
}

// Writing a file waits while another thread has locked `Busy`.
class SlowFiles final : public tests::SystemFilesBase {
public:
    void Write(const std::string& path, std::span<const uint8_t> bytes) override {
        const std::lock_guard waits(Busy);
        SystemFilesBase::Write(path, bytes);
        // Counted after the write and still under the lock, so a write that throws isn't counted.
        if (path.ends_with("/kt7mobile.new")) ++Saves;
    }
    // Recursive, so the thread that holds it can still write files itself instead of waiting for
    // itself.
    std::recursive_mutex Busy;
    int Saves = 0;
};

TEST(BackgroundSaves, ContainTheGameAsItWasWhenTheyWereAskedFor) {
    const tests::RecordingLog log;
    // Must outlive the stage, which writes through it.
    SlowFiles files;
    tests::CareerStage stage({.Files = &files});
    GameSaver& saver = stage.Game().Saver();
    const BigInt coins = stage.Game().Funds().Coins().Get();
    const auto earn = [&] {
        stage.Game().Payout({Currencies::Coin, 1}, false, true);
        stage.Game().SetSaveMightBeDirty();
    };
    {
        // While this is held, no background write can finish, so the states pile up in the saver.
        const std::lock_guard busy(files.Busy);
        const int written = saver.LastStateWritten();
        for (int saves = 0; saves < 3; ++saves) earn(), saver.SaveInBackground(); // the last replaces the second one
        // The fourth coin comes after the last request. It must stay out of the file, which is why
        // three coins are expected after the restart.
        earn();
        EXPECT_EQ(saver.LastStateWritten(), written);
    }
    // Has to come after the lock is released, or it would wait for a write that can't go on.
    saver.FinishWriting();
    EXPECT_EQ(saver.LastStateWritten(), saver.LastStateTaken());
    EXPECT_TRUE(saver.SaveMightBeDirty()) << "the last coin isn't saved";
    stage.Kill();
    stage.Start();
    EXPECT_EQ(stage.Game().Funds().Coins().Get(), coins + 3);

    // A failure is noticed, too, and the game saved again soon.
    ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
    const std::string oldest = stage.Folder() + "/kt7mobile.bak2";
    fs::remove(oldest);
    fs::create_directories(oldest + "/occupied");
    stage.Game().Saver().SaveInBackground();
    stage.Frame();
    EXPECT_TRUE(stage.Game().Saver().Fails().Get());
    fs::remove_all(oldest);
    stage.Play(11, 10);
    EXPECT_FALSE(stage.Game().Saver().Fails().Get());

    // When the program is paused, only the first of these states and the last one are written.
    {
        const std::lock_guard busy(files.Busy);
        for (int saves = 0; saves < 2; ++saves) stage.Game().Saver().SaveInBackground();
        // Reset while the lock still holds back both writes, so none of them is missed in the
        // count.
        files.Saves = 0;
    }
    stage.Host().Pause(true);
    EXPECT_EQ(files.Saves, 2);
}

TEST(BackgroundSaves, SucceedWithoutAThread) {
    tests::CareerStage stage;
    ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
    stage.Game().Payout({Currencies::Coin, 1}, false, true);
    // Stays in effect to the end of the test, so the save has to be finished without a background
    // thread by the next frame. The 1501 coins after the restart show that it was.
    const tests::NoThreads threads;
    stage.Game().Saver().SaveInBackground();
    stage.Frame();
    EXPECT_EQ(stage.Game().Saver().LastStateWritten(), stage.Game().Saver().LastStateTaken());
    stage.Kill();
    stage.Start();
    EXPECT_EQ(stage.Game().Funds().Coins().Get(), 1501);
}

} // namespace
} // namespace kt7
