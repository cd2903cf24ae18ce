#include "game/core/GameHost.h"

#include "core/persistence/BytePersister.h"
#include "core/persistence/Framing.h"
#include "core/persistence/content/CompressedTexture.h"
#include "core/persistence/files/FileLayer.h"
#include "core/persistence/storages/IStorageContext.h"
#include "core/results/Failures.h"
#include "core/ui/IUIContext.h"
#include "game/core/DelayedSimulationHelper.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameLoop.h"
#include "game/core/GameSaver.h"
#include "game/core/StartUp.h"
#include "game/core/TypedGamePersisted.h"
#include "game/modes/GameRealRecord.h"
#include "game/placed/Background.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "game/standins/SpokenUI.h"
#include "game/standins/UIStandIns.h"
#include "platform/drawing/Texture.h"
#include "support/core/StandInEngine.h"
#include "support/core/SystemFilesBase.h"
#include "support/game/OwnedTank.h"
#include "support/game/ScriptedGraphics.h"
#include "support/game/ServiceStandIns.h"
#include "support/platform/RecordingLog.h"

#include <fmt/core.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <span>

namespace kt7 {
namespace {

namespace fs = std::filesystem;

// Returns the game's save as another version of the program would write it: with a newer format or another key.
std::string SaveOfOtherVersion(GameBase& game, bool isNewer) {
    const BytePersisterContext& context = game.GameContext().StorageContext().BytePersisterContext;
    Bytes record = BytePersister(context, PersistenceOptions::Plain)
                       .SaveNoThrow(TypedGamePersisted(game), PersistenceSystems::LocalDisk)
                       .Value();
    constexpr size_t PlaceOfVersion = 6; // after the version and type of the envelope
    EXPECT_EQ(record[PlaceOfVersion], GameBasePersistedBase::THE_LATEST_VERSION);
    if (isNewer) ++record[PlaceOfVersion];
    Framer framer(PersistenceOptions::ZipThenEncrypt, isNewer ? context.Key() : PersistableKey({1, 2, 3}));
    framer.Add(record.data(), record.size());
    const Bytes framed = framer.Finish();
    return {framed.begin(), framed.end()};
}

struct FailingAnalytics final : tests::AnalyticsManagerStandIn {
    explicit FailingAnalytics(const bool& fails) : fails(fails) {}
    void LogPlayGame(GameBase&) override {
        if (fails) throw std::runtime_error("no start");
    }
    const bool& fails;
};

struct GameHostTest : testing::Test {
    std::string Read(const std::string& name) {
        std::ifstream file(stage.Folder() + "/" + name, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    void Write(const std::string& name, const std::string& bytes) {
        std::ofstream(stage.Folder() + "/" + name, std::ios::binary) << bytes;
    }
    BigInt Coins() { return stage.Game().Funds().Coins().Get(); }

    // Numbers of the games whose creation fails. Games are counted by `built`, from 0.
    std::set<int> unbuildable;
    int built = 0;
    bool playFails = false;
    tests::RecordingLog log;
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        startUp.Use<IConnectionToGfx>([this] {
            const auto graphics = std::make_shared<tests::ScriptedGraphics>();
            graphics->onNewGame = [this] {
                if (unbuildable.contains(built++)) throw std::runtime_error("can't be built");
            };
            return graphics;
        });
        startUp.Use<IAnalyticsManager>([this] { return std::make_shared<FailingAnalytics>(playFails); });
    }}};
};

// If copies of the save are damaged, the game must load the newest sound one and keep the damaged ones. The three
// copies differ in their coins: the newest has 1503, the others 1502 and 1501.
TEST_F(GameHostTest, DamagedSavesAreReplacedByOlderOnesAndKept) {
    const std::vector<std::string> names = {"kt7mobile", "kt7mobile.bak", "kt7mobile.bak2"};
    for (int i = 0; i < 3; ++i) {
        stage.Game().Payout({Currencies::Coin, 1}, false, true);
        ASSERT_TRUE(stage.Game().SaveLocally().Success());
    }
    const Guid guid = stage.Game().GameGuid();
    std::vector<std::string> sound;
    for (const std::string& name : names) sound.push_back(Read(name));

    enum Damage { None, Missing, Empty, Cut, Unbuildable };
    struct Case {
        Damage Copies[3];
        int Coins; // 1500 in a new game
        std::set<int> Aside;
        const char* Told;
    };
    const Case cases[] = {
        {{None, None, None}, 1503, {}, ""},
        {{Missing, None, None}, 1502, {}, ""},
        {{Empty, None, None}, 1502, {}, ""},
        {{Cut, None, None}, 1502, {0}, ""},
        {{Cut, Missing, None}, 1501, {0}, ""},
        {{Unbuildable, Cut, None}, 1501, {0, 1}, ""},
        {{Missing, Missing, Missing}, 1500, {}, ""},
        {{Empty, Missing, Missing}, 1500, {}, "error.savedamaged"},
        {{Cut, Cut, Unbuildable}, 1500, {0, 1, 2}, "error.savedamaged"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(testing::PrintToString(c.Copies));
        stage.Kill();
        for (const auto& entry : fs::directory_iterator(stage.Folder())) fs::remove_all(entry);
        std::multiset<std::string> aside;
        unbuildable.clear();
        built = 0;
        int builds = 0;
        for (int i = 0; i < 3; ++i) {
            const Damage damage = c.Copies[i];
            const std::string bytes = damage == Empty ? ""
                                      : damage == Cut ? sound[i].substr(0, sound[i].size() / 2)
                                                      : sound[i];
            if (damage != Missing) Write(names[i], bytes);
            if (damage == Unbuildable) unbuildable.insert(builds++);
            if (c.Aside.contains(i)) aside.insert(bytes);
        }
        log.Clear();
        stage.Start();

        EXPECT_EQ(Coins(), c.Coins);
        EXPECT_EQ(stage.Game().GameGuid() == guid, c.Coins != 1500);
        EXPECT_EQ(log.Count("error."), *c.Told ? 1 : 0);
        EXPECT_TRUE(!*c.Told || log.Has(c.Told));
        // Later saves don't delete the refused copies.
        for (int i = 0; i < 4; ++i) ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
        std::multiset<std::string> kept;
        for (const auto& entry : fs::directory_iterator(stage.Folder()))
            if (entry.is_directory() && entry.path().filename() != stage.Game().GameGuid().ToString())
                kept.insert(Read(entry.path().filename().string() + "/backup"));
        EXPECT_TRUE(kept == aside);
    }
    // The player finds the three copies of the last case among his backups.
    EXPECT_EQ(stage.Game().EnumerateAllBackupGames(false, true).size(), 3u);
}

// The game can't be read for a while. Folders in place of the three files simulate any reason for that.
TEST(UnreadableGames, WaitUntilThePlayerDecides) {
    const tests::RecordingLog log;
    std::shared_ptr<SpokenUI> player;
    tests::CareerStage stage{{.Configure = SpokenUI::Installer(player)}};
    for (int i = 0; i < 3; ++i) {
        stage.Game().Payout({Currencies::Coin, 1}, false, true);
        ASSERT_TRUE(stage.Game().SaveLocally().Success());
    }
    const auto block = [&](bool isBlocked) {
        for (const char* name : {"/kt7mobile", "/kt7mobile.bak", "/kt7mobile.bak2"}) {
            const std::string place = stage.Folder() + name, away = place + ".away";
            if (!isBlocked) fs::remove(place);
            isBlocked ? fs::rename(place, away) : fs::rename(away, place);
            if (isBlocked) fs::create_directory(place);
        }
    };
    stage.Kill();
    block(true);
    stage.Start();
    stage.Play(7);
    EXPECT_FALSE(stage.Host().TheGame());
    EXPECT_TRUE(player->Read().starts_with("asked: error.saveunreadable"));
    block(false);
    stage.Play(0.1);
    EXPECT_EQ(stage.Game().Funds().Coins().Get(), 1503);

    const Guid old = stage.Game().GameGuid();
    stage.Kill();
    block(true);
    stage.Start();
    player->SaysYes = false; // the player chooses a new game
    stage.Play(7);
    EXPECT_EQ(stage.Game().Funds().Coins().Get(), 1500);
    ASSERT_TRUE(stage.Game().SaveLocally().Success());
    EXPECT_TRUE(fs::is_regular_file(stage.Folder() + "/kt7mobile"));
    const auto backups = stage.Game().EnumerateAllBackupGames(false, true);
    ASSERT_EQ(backups.size(), 1u);
    EXPECT_EQ(backups[0]->Guid(), old);
}

// A save of another version isn't damaged. It must stay as it is until the player begins a new game, and then be kept.
TEST(UnreadableGames, OfOtherVersionsAreLeftToThem) {
    const tests::RecordingLog log;
    std::shared_ptr<SpokenUI> player;
    bool quits = true; // the player's choice; else he begins a new game
    tests::CareerStage stage{{.Configure = [&](StartUp& startUp) {
        SpokenUI::Installer(player)(startUp);
        player->SaysYes = quits;
    }}};
    stage.Game().Payout({Currencies::Coin, 1}, false, true);
    ASSERT_TRUE(stage.Game().SaveLocally().Success());
    const std::string newer = SaveOfOtherVersion(stage.Game(), true), locked = SaveOfOtherVersion(stage.Game(), false);
    const auto read = [&](const fs::path& path) {
        std::ifstream file(path, std::ios::binary);
        return std::string(std::istreambuf_iterator<char>(file), {});
    };
    const std::string ours = read(stage.Folder() + "/kt7mobile");
    const std::vector<std::string> cases[] = {
        {newer, ours, ours}, {"damaged", newer, ours}, {newer, newer, newer}, {locked, locked, locked}};
    for (const std::vector<std::string>& copies : cases) {
        SCOPED_TRACE(&copies - cases);
        stage.Kill();
        for (const auto& entry : fs::directory_iterator(stage.Folder())) fs::remove_all(entry);
        const char* const names[] = {"kt7mobile", "kt7mobile.bak", "kt7mobile.bak2"};
        for (size_t i = 0; i < 3; ++i) std::ofstream(stage.Folder() + "/" + names[i], std::ios::binary) << copies[i];
        quits = true;
        stage.Start();
        EXPECT_EQ(player->Read(), std::ranges::count(copies, ours) > 0
                                      ? "asked: error.saveofotherversion.backup [general.exit] [general.newgame] "
                                        "[general.backup]"
                                      : "asked: error.saveofotherversion [general.exit] [general.newgame]");
        EXPECT_TRUE(stage.Engine().quit);
        EXPECT_FALSE(stage.Host().TheGame());
        stage.Quit();
        EXPECT_EQ(std::distance(fs::directory_iterator(stage.Folder()), {}), 3);
        const auto expectAllInPlace = [&] {
            for (size_t i = 0; i < 3; ++i) EXPECT_TRUE(read(stage.Folder() + "/" + names[i]) == copies[i]) << names[i];
        };
        expectAllInPlace();

        quits = false;
        stage.Start();
        stage.Tutorial().SaveGame = false;
        stage.Play(1);
        EXPECT_EQ(stage.Game().Funds().Coins().Get(), 1500);
        // As long as the tutorial saves nothing, the other version still finds its game, even if another one begins.
        stage.Game().StartAnotherNewGame();
        stage.Play(1.1);
        expectAllInPlace();
        stage.Tutorial().SaveGame = true;
        for (int i = 0; i < 4; ++i) ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
        std::multiset<std::string> kept;
        for (const auto& entry : fs::directory_iterator(stage.Folder()))
            if (entry.is_directory() && entry.path().filename() != stage.Game().GameGuid().ToString())
                kept.insert(read(entry.path() / "backup"));
        EXPECT_TRUE(kept == std::multiset(copies.begin(), copies.end()));
        const auto backups = stage.Game().EnumerateAllBackupGames(false, true);
        EXPECT_EQ(std::ranges::count_if(backups, [](const auto& backup) { return backup->IsOfOtherVersion(); }),
                  std::ranges::count_if(copies, [&](const auto& copy) { return copy == newer || copy == locked; }));
    }
}

// Two builds with different keys share a data folder. The game of this one lies among the backups.
TEST(UnreadableGames, OfOtherVersionsLeaveTheChoiceOfAnOwnBackup) {
    const tests::RecordingLog log;
    std::shared_ptr<SpokenUI> player;
    tests::CareerStage stage{{.Configure = [&](StartUp& startUp) {
        SpokenUI::Installer(player)(startUp);
        player->TakesThirdWay = true;
    }}};
    stage.Game().Payout({Currencies::Coin, 7}, false, true);
    ASSERT_TRUE(stage.Game().SaveLocally().Success()); // also writes the backup
    const std::string locked = SaveOfOtherVersion(stage.Game(), false), folder = stage.Folder();
    const Guid guid = stage.Game().GameGuid();
    stage.Kill();
    const std::string others = folder + "/00000000-0000-0000-0000-000000000001";
    fs::create_directory(others);
    for (const std::string& path : {others + "/backup", folder + "/kt7mobile", folder + "/kt7mobile.bak"})
        std::ofstream(path, std::ios::binary) << locked;
    stage.Start();
    stage.Play(1);
    EXPECT_EQ(stage.Game().GameGuid(), guid);
    EXPECT_EQ(stage.Game().Funds().Coins().Get(), 1507);
    ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
    const auto backups = stage.Game().EnumerateAllBackupGames(false, true);
    EXPECT_EQ(std::ranges::count_if(backups, [](const auto& backup) { return backup->IsOfOtherVersion(); }), 3);

    // If all copies are missing or damaged, too, the player chooses: his own backup may be years older than the other
    // version's.
    const std::string newer = SaveOfOtherVersion(stage.Game(), true);
    for (const char* const damaged : {"", "damaged"}) {
        stage.Kill();
        for (const char* copy : {"", ".bak", ".bak2"}) fs::remove(folder + "/kt7mobile" + copy);
        if (*damaged) std::ofstream(folder + "/kt7mobile") << damaged;
        std::ofstream(others + "/backup", std::ios::binary) << newer;
        static_cast<void>(player->Read());
        stage.Start();
        EXPECT_EQ(player->Read(),
                  "asked: error.saveofotherversion.backup [general.exit] [general.newgame] [general.backup]");
    }
}

// Even root can't read a file without permission, so the test also works for root.
class GuardedFiles final : public tests::SystemFilesBase {
public:
    Bytes Read(const std::string& path) override {
        if (fs::exists(path) && (fs::status(path).permissions() & fs::perms::owner_read) == fs::perms::none)
            throw UnauthorizedAccessException(path);
        return SystemFilesBase::Read(path);
    }
    void CreateFolders(const std::string& path) override {
        if (!fs::exists(path) && newFolders-- <= 0) throw DiskFullException(path);
        SystemFilesBase::CreateFolders(path);
    }

    int newFolders = 100; // how many more the disk has room for
};

// A new game moves another version's save away. If the disk gets full then, the newest copy must stay in its place.
TEST(UnreadableGames, OfOtherVersionsStayIfTheDiskIsFull) {
    const tests::RecordingLog log;
    GuardedFiles files;
    std::shared_ptr<SpokenUI> player;
    tests::CareerStage stage{{.Configure =
                                  [&](StartUp& startUp) {
                                      SpokenUI::Installer(player)(startUp);
                                      player->SaysYes = false; // the player chooses a new game
                                  },
                              .Files = &files}};
    const std::string newer = SaveOfOtherVersion(stage.Game(), true), place = stage.Folder() + "/kt7mobile";
    for (int room = 0; room < 4; ++room) { // the new game's backup and the three copies need a folder each
        SCOPED_TRACE(room);
        stage.Kill();
        for (const auto& entry : fs::directory_iterator(stage.Folder())) fs::remove_all(entry);
        for (const char* copy : {"", ".bak", ".bak2"}) std::ofstream(place + copy, std::ios::binary) << newer;
        files.newFolders = room;
        stage.Start();
        stage.Play(1);
        EXPECT_NE(stage.Game().SaveLocally().Value(), SaveResults::Okay);
        std::ifstream kept(place, std::ios::binary);
        EXPECT_TRUE(std::string(std::istreambuf_iterator<char>(kept), {}) == newer);
    }
}

TEST(UnreadableGames, AreListedOnceANewGameHasBegun) {
    const tests::RecordingLog log;
    GuardedFiles files;
    std::shared_ptr<SpokenUI> player;
    tests::CareerStage stage{{.Configure = SpokenUI::Installer(player), .Files = &files}};
    ASSERT_TRUE(stage.Game().SaveLocally().Success()); // also writes the backup, which then lacks the coin
    stage.Game().Payout({Currencies::Coin, 1}, false, true);
    ASSERT_TRUE(stage.Game().SaveLocally().Success());
    stage.Kill();
    for (const char* name : {"/kt7mobile", "/kt7mobile.bak"}) fs::permissions(stage.Folder() + name, fs::perms::none);
    stage.Start();
    player->SaysYes = false; // the player chooses a new game
    stage.Play(7);
    std::multiset<std::string> coins;
    for (const auto& backup : stage.Game().EnumerateAllBackupGames(false, true))
        coins.insert(backup->GetQuickInfo().Coins.ToString());
    EXPECT_TRUE(coins.contains("1501"));
}

// The player takes an older copy of a game whose newest backup can't be read at the moment.
TEST(UnreadableGames, AreNotOverwrittenByAnOlderCopy) {
    const tests::RecordingLog log;
    GuardedFiles files;
    tests::CareerStage stage{{.Files = &files}};
    const auto older = stage.Game().Persist();
    stage.Game().Payout({Currencies::Coin, 1}, false, true);
    const fs::path backup = fs::path(stage.Folder()) / stage.Game().GameGuid().ToString() / "backup";
    stage.Game().StartAnotherNewGame();
    stage.Play(1.1);
    fs::permissions(backup, fs::perms::none);
    older->Unpersist(stage.Context(), File::None).Value()->TakeOverAsMainGame(stage.Game(), true, false);
    stage.Play(1.1);
    ASSERT_EQ(stage.Game().SaveLocally().Value(), SaveResults::Okay);
    const auto backups = stage.Game().EnumerateAllBackupGames(false, true);
    EXPECT_TRUE(std::ranges::any_of(backups, [](const auto& kept) { return kept->GetQuickInfo().Coins == 1501; }));
}

// The list of backups shows the valid one, and the one with the impossible date as damaged.
TEST_F(GameHostTest, ABackupWithAnImpossibleDateHidesNoOther) {
    const BytePersister persister(stage.Context().StorageContext().BytePersisterContext,
                                  PersistenceOptions::ZipThenEncrypt);
    for (const bool isSound : {true, false}) {
        TypedGamePersisted saved(stage.Game());
        saved.Real->CreationData.Guid = Guid::New();
        if (!isSound) saved.Real->CreationData.LastInfrequentGameLoopUTCNeverGoingBackwards = (int64_t{1} << 62) - 1;
        const Bytes bytes = persister.SaveNoThrow(saved, PersistenceSystems::LocalDisk).Value();
        const std::string name = saved.Guid().ToString();
        fs::create_directory(stage.Folder() + "/" + name);
        Write(name + "/backup", {bytes.begin(), bytes.end()});
    }
    std::multiset<TypedGamePersistedTypes> types;
    for (const auto& backup : stage.Game().EnumerateAllBackupGames(false, true)) {
        EXPECT_NO_THROW(backup->GetQuickInfo());
        types.insert(backup->Type);
    }
    EXPECT_EQ(types, (std::multiset{TypedGamePersistedTypes::Real, TypedGamePersistedTypes::Corrupted}));
}

TEST_F(GameHostTest, TheBackupIsTheLastCopy) {
    stage.Game().Payout({Currencies::Coin, 7}, false, true);
    stage.Quit();
    const std::string sound = Read("kt7mobile");
    std::string garbled = sound; // looks as if it had another key
    garbled.replace(16, 4, "lost");
    const fs::path backup = fs::path(stage.Folder()) / "00000000-0000-0000-0000-000000000001" / "backup";
    const std::string missing = "missing";
    for (const std::string& damaged : {std::string("damaged"), garbled, missing}) {
        stage.Kill();
        for (const auto& entry : fs::directory_iterator(stage.Folder())) fs::remove_all(entry);
        fs::create_directories(backup.parent_path());
        Write(fs::relative(backup, stage.Folder()), sound);
        for (const char* copy : {"kt7mobile", "kt7mobile.bak", "kt7mobile.bak2"})
            if (damaged != missing) Write(copy, damaged);
        log.Clear();
        stage.Start();
        EXPECT_EQ(Coins(), 1507);
        EXPECT_TRUE(log.Has("error.backuptaken"));
    }
}

// A newer version of the program has continued the game. Here, an old copy of it is played.
TEST_F(GameHostTest, ABackupOfANewerVersionIsNotOverwritten) {
    const std::string newer = SaveOfOtherVersion(stage.Game(), true);
    ASSERT_TRUE(stage.Game().SaveLocally().Success());
    const std::string name = stage.Game().GameGuid().ToString() + "/backup";
    stage.Kill();
    Write(name, newer);
    stage.Start();
    ASSERT_TRUE(stage.Game().SaveLocally().Success());
    EXPECT_FALSE(Read(name) == newer);
    const auto backups = stage.Game().EnumerateAllBackupGames(false, true);
    ASSERT_EQ(backups.size(), 1u);
    EXPECT_TRUE(backups[0]->IsOfOtherVersion());
}

// If the player has gone on with an older copy of his game, he must be able to return to the newest one, also if he was
// playing another game when he took the older copy.
TEST_F(GameHostTest, AnotherCopyOfTheSameGameCanBeTaken) {
    stage.Game().Payout({Currencies::Coin, 7}, false, true);
    ASSERT_TRUE(stage.Game().SaveLocally().Success());
    const std::string copy = "00000000-0000-0000-0000-000000000001";
    fs::create_directory(stage.Folder() + "/" + copy);
    Write(copy + "/backup", Read("kt7mobile"));
    for (const bool playsAnother : {false, true}) {
        stage.Game().Payout({Currencies::Coin, 1}, false, true);
        const BigInt newest = Coins();
        for (const BigInt& coins : {BigInt(1507), newest}) {
            SCOPED_TRACE(coins.ToString());
            if (playsAnother) stage.Game().StartAnotherNewGame();
            stage.Play(1.1);
            const auto backups = stage.Game().EnumerateAllBackupGames(false, true);
            const auto wanted = std::ranges::find_if(
                backups, [&](const auto& backup) { return backup->GetQuickInfo().Coins == coins; });
            ASSERT_NE(wanted, backups.end());
            (*wanted)->Unpersist(stage.Context(), File::None).Value()->TakeOverAsMainGame(stage.Game(), true, false);
            stage.Play(1.1);
            ASSERT_TRUE(stage.Game().SaveLocally().Success());
            EXPECT_EQ(Coins(), coins);
        }
    }
}

// After the device's clock was set back, the game's clock stands still until the device's has caught up. So the newest
// state has the same time as the older copy that the player takes.
TEST_F(GameHostTest, TheNewestStateIsKeptWhileTheClockStandsStill) {
    stage.Play(1.1);
    stage.clock.SetUtcTicks(stage.clock.UtcTicks() - 3600 * DeviceClock::TicksPerSecond);
    stage.Play(1.1);
    const auto copy = stage.Game().Persist();
    stage.Game().SetGivenName("Newest");
    copy->Unpersist(stage.Context(), File::None).Value()->TakeOverAsMainGame(stage.Game(), true, false);
    stage.Play(1.1);
    ASSERT_TRUE(stage.Game().SaveLocally().Success());
    const auto backups = stage.Game().EnumerateAllBackupGames(false, true);
    ASSERT_EQ(backups.size(), 1u);
    EXPECT_EQ(backups[0]->Real->CreationData.GivenName, "Newest");
}

// Replaces games by code that runs inside the old game, as the buttons of its windows do.
TEST_F(GameHostTest, AReplacedGameComesBackAsItWasLeft) {
    const auto inside = [this](auto&& swap) {
        const std::weak_ptr<GameBase> before = Hold<GameBase>(&stage.Game());
        stage.Game().Loop().RunWaitingSteps();
        stage.Game().DelayedSimulation().AddDelayedSimulation(Fn([&] { swap(stage.Game()); }));
        stage.Frame();
        EXPECT_TRUE(stage.IsCovered());
        stage.Play(0.9);
        EXPECT_FALSE(before.expired()); // kept until its windows have closed
        stage.Play(0.2);
        EXPECT_TRUE(before.expired());
        EXPECT_FALSE(stage.IsCovered());
    };
    tests::OwnTank(stage.Game(), tests::NewTankDataWithPicture(stage.Game()));
    const auto wall = [this]() -> BackgroundExternalTextureSpecifics& {
        const auto& tanks = stage.Game().Aquariums().TheItems();
        return *tanks[0]->Backgrounds().TheItems()[0]->Specifics()->AsExternalTexture();
    };
    const auto picture = platform::New<platform::Texture2D>(64, 32);
    ASSERT_TRUE(wall().ApplyTextureWithNewId(picture).Success());
    stage.Play(30);
    stage.Game().Payout({Currencies::Coin, 7}, false, true); // changes the game after the last regular backup

    GameRealCreationData left;
    inside([&](GameReal& game) {
        left = game.PersistReally()->CreationData;
        game.StartAnotherNewGame();
    });
    EXPECT_EQ(Coins(), 1500);
    EXPECT_EQ(stage.Game().Aquariums().Count(), 0);
    // With this key, the player can also delete what his old game has left on the server.
    EXPECT_EQ(stage.Game().OwnerKey(), left.OwnerKey);
    // Overwrites all three copies, so that only the backup has the old game.
    for (int i = 0; i < 3; ++i) ASSERT_TRUE(stage.Game().SaveLocally().Success());
    stage.Play(30);

    inside([&](GameReal& game) {
        const auto backups = game.EnumerateAllBackupGames(false, true);
        ASSERT_EQ(backups.size(), 1u);
        const auto old = backups[0]->Unpersist(stage.Context(), File::None);
        ASSERT_TRUE(old.Success());
        old.Value()->TakeOverAsMainGame(game, true, false);
    });
    const auto expectOldGame = [&] {
        const GameRealCreationData now = stage.Game().PersistReally()->CreationData;
        EXPECT_EQ(now.Guid, left.Guid);
        EXPECT_EQ(now.GivenName, left.GivenName);
        EXPECT_EQ(now.FundsCoins, left.FundsCoins);
        ASSERT_EQ(now.Aquariums.size(), 1u);
        EXPECT_EQ(*now.Aquariums[0].Backgrounds[0].SpecificsData, *left.Aquariums[0].Backgrounds[0].SpecificsData);
        const auto seen = wall().ExtractCloneAquariumData();
        ASSERT_TRUE(seen.Success());
        EXPECT_EQ(seen.Value()->Width, 64);
    };
    expectOldGame();
    stage.Restart();
    expectOldGame();

    // All copies of the save belong to the current game, so that a damaged one never brings back another game.
    for (const bool isNew : {true, false}) {
        // Only sound backups, since the first round leaves a damaged one.
        const auto backups = stage.Game().EnumerateAllBackupGames(false, false);
        if (isNew)
            stage.Game().StartAnotherNewGame();
        else
            backups[0]->Unpersist(stage.Context(), File::None).Value()->TakeOverAsMainGame(stage.Game(), true, false);
        stage.Play(1.1);
        ASSERT_TRUE(stage.Game().SaveLocally().Success());
        const Guid played = stage.Game().GameGuid();
        stage.Kill();
        Write("kt7mobile", "damaged");
        stage.Start();
        EXPECT_EQ(stage.Game().GameGuid(), played);
    }
}

// Only the ten newest replaced games are kept. Damaged backups and older copies of the same game (here two of three
// numbers) are counted separately, so that they take no places from other games. Those of another version (here number
// 12), those that can't be read at the moment (number 15, a folder in place of the file) and the state with the most
// points (number 16) always stay. So do the folders of games of which a copy is kept elsewhere, since they contain the
// games' pictures: number 11, copied to 53, and number 19, whose state with the most points is in 16.
TEST_F(GameHostTest, OnlyTheNewestReplacedGamesAreKept) {
    const auto folder = [](int game) { return fmt::format("00000000-0000-0000-0000-0000000000{}", game); };
    const auto stateOf = [this](const std::string& guid, int coins, int points = 0) {
        TypedGamePersisted saved(stage.Game());
        saved.Real->CreationData.Guid = *Guid::FromString(guid);
        saved.Real->CreationData.FundsCoins = coins;
        saved.Real->CreationData.GamePoints = points;
        return saved;
    };
    const auto saveOf = [&](const std::string& guid, int coins = 1500, int points = 0) {
        const TypedGamePersisted saved = stateOf(guid, coins, points);
        const Bytes bytes =
            BytePersister(stage.Context().StorageContext().BytePersisterContext, PersistenceOptions::ZipThenEncrypt)
                .SaveNoThrow(saved, PersistenceSystems::LocalDisk)
                .Value();
        return std::string(bytes.begin(), bytes.end());
    };
    ASSERT_TRUE(stage.Game().SaveLocally().Success());
    const std::string copy = Read("kt7mobile"), newer = SaveOfOtherVersion(stage.Game(), true);
    for (int game = 10; game < 55; ++game) {
        fs::create_directories(stage.Folder() + "/" + folder(game) + (game == 15 ? "/backup" : ""));
        Write(folder(game) + "/backup", game == 12      ? newer
                                        : game == 10    ? saveOf(folder(13), 7)
                                        : game == 16    ? saveOf(folder(19), 1500, 30)
                                        : game % 3 == 0 ? "damaged"
                                        : game % 3 == 1 ? saveOf(folder(game))
                                        : game == 53    ? saveOf(folder(11))
                                                        : copy);
        // Later than the game that is played now: the device's clock was ahead for a while.
        fs::last_write_time(stage.Folder() + "/" + folder(game) + "/backup",
                            fs::file_time_type::clock::now() + std::chrono::hours(game));
    }
    // The player takes an older copy of an old game (number 13, copied to 10). That must delete neither the copy, which
    // is the only one until the game is saved, nor the newest state of that game, nor its pictures.
    Write(folder(13) + "/picture", "old");
    const std::string newest = Read(folder(13) + "/backup");
    const auto older = stateOf(folder(13), 7).Unpersist(stage.Context(), File::None);
    ASSERT_TRUE(older.Success());
    older.Value()->TakeOverAsMainGame(stage.Game(), true, false);
    EXPECT_TRUE(fs::exists(stage.Folder() + "/" + folder(10)));
    EXPECT_EQ(Read(folder(13) + "/picture"), "old");
    const auto hasNewest = [&](const fs::path& kept) {
        return fs::is_regular_file(kept / "backup") && Read(kept.filename().string() + "/backup") == newest;
    };
    EXPECT_TRUE(std::ranges::any_of(fs::directory_iterator(stage.Folder()), hasNewest));
    // Ten of each kind are kept. The game that was just left is one of the ten games.
    constexpr int OldestKept[] = {27, 31, 23};
    for (int game = 11; game < 55; ++game)
        EXPECT_EQ(fs::exists(stage.Folder() + "/" + folder(game)),
                  game <= 13 || game == 15 || game == 16 || game == 19 || game >= OldestKept[game % 3])
            << game;
}

// If a window pays a reward when it closes, the game must be saved after that.
TEST_F(GameHostTest, WhatWindowsPayAtTheEndIsSaved) {
    const auto open = [this] {
        auto& windows = dynamic_cast<ModalWindowManagerStandIn&>(*stage.UIContext().ModalWindowManager());
        windows.Cover(true);
        windows.WindowsHideEntireScreen().Listen(
            Fn([this](bool covers) {
                stage.Game().Payout({Currencies::Coin, covers ? 0 : 5}, false, true);
            }),
            false);
    };
    open();
    stage.Quit();
    stage.Start();
    EXPECT_EQ(Coins(), 1505);
    open();
    stage.Game().StartAnotherNewGame();
    const auto backups = stage.Game().EnumerateAllBackupGames(false, true);
    ASSERT_EQ(backups.size(), 1u);
    EXPECT_EQ(backups[0]->GetQuickInfo().Coins, 1510);
}

TEST_F(GameHostTest, AGameWithoutACopyOnDiskDoesNotGiveWay) {
    stage.Play(0.2);
    const GameReal* const played = &stage.Game();
    const fs::path backup = fs::path(stage.Folder()) / played->GameGuid().ToString() / "backup";
    fs::remove(backup);
    fs::create_directories(backup / "occupied"); // makes writing fail, like a full disk
    log.Clear();
    stage.Game().StartAnotherNewGame();
    EXPECT_EQ(&stage.Game(), played);
    EXPECT_TRUE(played->Activated());
    EXPECT_FALSE(stage.IsCovered());
    EXPECT_TRUE(log.Has("message: error.writefile"));
    stage.Play(1.1);

    fs::remove_all(backup);
    stage.Game().StartAnotherNewGame();
    EXPECT_NE(&stage.Game(), played);
    EXPECT_TRUE(fs::is_regular_file(backup));
}

// The disk has room for the game's backup, but neither for its save nor for keeping the backup beside an older copy.
TEST(UnreplacedGames, AreSavedSoon) {
    const tests::RecordingLog log;
    GuardedFiles files;
    tests::CareerStage stage{{.Files = &files}};
    for (int saves = 0; saves < 2; ++saves) ASSERT_TRUE(stage.Game().SaveLocally().Success());
    const auto older = stage.Game().Persist();
    stage.Game().Payout({Currencies::Coin, 1}, false, true);
    const std::string oldest = stage.Folder() + "/kt7mobile.bak2";
    fs::create_directories(oldest + "/occupied");
    files.newFolders = 0;
    older->Unpersist(stage.Context(), File::None).Value()->TakeOverAsMainGame(stage.Game(), true, false);
    fs::remove_all(oldest);
    stage.Play(11, 10);
    stage.Kill();
    stage.Start();
    EXPECT_EQ(stage.Game().Funds().Coins().Get(), 1501);
}

TEST_F(GameHostTest, AGameThatCannotStartLeavesItsSaveAlone) {
    stage.Game().Payout({Currencies::Coin, 5}, false, true);
    stage.Quit();
    const std::string save = Read("kt7mobile");
    log.Clear();
    playFails = true;
    stage.Start();
    stage.Play(1);
    EXPECT_FALSE(stage.Host().TheGame());
    EXPECT_FALSE(stage.IsCovered());
    EXPECT_TRUE(log.Has("no start"));
    EXPECT_TRUE(log.Has("error.unknown"));
    stage.Away(60);
    stage.Quit();
    EXPECT_EQ(Read("kt7mobile"), save);

    playFails = false;
    stage.Start();
    EXPECT_EQ(Coins(), 1505);
}

} // namespace
} // namespace kt7
