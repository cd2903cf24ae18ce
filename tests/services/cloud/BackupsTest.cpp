/*
 * Plays games whose cloud is a LocalGameServices and checks that backups survive a loss of power,
 * that two processes can write at once, and that a game without a cloud reports no failures. A
 * Device joins a game stage to a simulated disk. The disk that survives one device can be handed
 * to the next, which then signs in and restores what it finds. The test with two processes uses
 * real files instead.
 */
#include "contracts/services/CloudBackups.h"
#include "core/async/IDelayedValue.h"
#include "core/persistence/files/FileLayer.h"
#include "game/core/GameCloudBackups.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "game/modes/GameReal.h"
#include "game/standins/SpokenUI.h"
#include "game/standins/UIStandIns.h"
#include "services/cloud/CloudBackupManager.h"
#include "services/cloud/GooglePlayGamesManager.h"
#include "services/cloud/LocalGameServices.h"
#include "support/core/FaultyFiles.h"
#include "support/game/CareerStage.h"
#include "support/platform/RecordingLog.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <string>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

namespace kt7 {
namespace {

using Disk = tests::FaultyFiles::Disk;

// A device of the player, with a cloud on simulated files that can lose power.
struct Device {
    // Taking over a disk lets a device start with the files that another one left behind.
    explicit Device(Disk disk = {}) : cloud(std::move(disk)) {}

    ICloudBackupable& Cloud() { return stage.Managers().Get<ICloudBackupManager>()->GetCloudBackupable(); }
    void SignIn() { EXPECT_TRUE(Await(Cloud().ManualAuthenticate()).Success()); }
    template <class T>
    T Await(const std::shared_ptr<IDelayedValue<T>>& value) {
        // The callback fills this variable, at once or while the stage plays on. If no value has
        // come by then, the caller gets a default-constructed T.
        T answer{};
        value->Get(Fn([&answer](const T& result) { answer = result; }), ExecutionModes::MainThreadNow);
        stage.Play(0.2);
        return answer;
    }
    // Signs in and returns the only backup, or no bytes if there is none.
    Bytes Restore() {
        SignIn();
        const auto names = Await(Cloud().LookupBackups()).Value2();
        // The tests with a Device use only the name "save", so a second name would be a remnant of
        // an interrupted write that is listed as a backup.
        EXPECT_LE(names.size(), 1u);
        return names.empty() ? Bytes() : Await(Cloud().Restore(names[0])).Value2();
    }

    // Declared before the stage, whose Configure function uses both the cloud and the player.
    // Members are built in this order and destroyed in reverse, so the services never outlive
    // their files.
    tests::FaultyFiles cloud;
    std::shared_ptr<SpokenUI> player;
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        SpokenUI::Installer(player)(startUp);
        // The files on a disk lie under this path. With a new folder for each device, the next one
        // would look for the backup in the wrong place.
        static const tests::TemporaryFolder folder; // all devices use the same folder
        const auto services =
            std::make_shared<LocalGameServices>(cloud, folder.Path().string() + "/cloud", startUp.UIContext());
        startUp.Use<IGooglePlayGamesManager>([services] { return std::make_shared<GooglePlayGamesManager>(services); });
        startUp.Use<ICloudBackupManager>([] { return std::make_shared<CloudBackupManager>(); });
    }}};
};

TEST(CloudBackups, AreTheOldOneOrTheNewOneAfterALossOfPower) {
    const tests::RecordingLog log;
    const Bytes old(2000, 1), changed(3000, 2);
    const auto backUp = [](Device& device, const Bytes& data) {
        return device.Await(device.Cloud().Backup(data, "save")).Success();
    };
    // The common starting point of all rounds is a disk with the old backup of 2000 bytes. Each
    // round gets its own copy, so rounds don't influence each other.
    const Disk before = [&] {
        Device first;
        first.SignIn();
        EXPECT_TRUE(backUp(first, old));
        return first.cloud.Survivors().back();
    }();
    bool isOver = false;
    // Round n lets n disk operations pass and cuts the power at the next one. The loop ends with
    // the first round in which the backup completes, so each step of it has been interrupted once.
    for (int operations = 0; !isOver; ++operations) {
        SCOPED_TRACE(operations);
        std::vector<Disk> survivors;
        {
            Device device(before);
            device.SignIn();
            int left = operations;
            // Set after signing in, so only later operations count. With left = 2, two operations
            // pass and the third throws.
            device.cloud.beforeOperation = [&left] {
                if (left-- == 0) throw tests::FaultyFiles::PowerLoss();
            };
            // The result is dropped because a failure is expected in each round but the last.
            static_cast<void>(backUp(device, changed));
            // Both values are read inside the block, since the simulated cloud is destroyed with
            // its device.
            isOver = !device.cloud.PowerIsOff();
            survivors = device.cloud.Survivors();
        }
        for (const Disk& disk : survivors) {
            Device next(disk); // another device of the same player
            const Bytes found = next.Restore();
            // After a loss of power, either backup will do. Once the write has completed, only the
            // new one counts. Empty bytes match neither, so a lost backup fails the test.
            EXPECT_TRUE(found == changed || (!isOver && found == old));
        }
    }
    Device last(before);
    last.SignIn();
    EXPECT_TRUE(last.Await(last.Cloud().Delete("save")).Success());
    EXPECT_TRUE(last.Restore().empty());
}

TEST(CloudBackups, OfTwoDevicesAtOnceAreAllKept) {
    constexpr int Each = 30;
    // Only lends its UI context. The cloud of this test uses SystemFiles, because the forked
    // processes can share real files but not the simulated ones in their memory.
    Device player;
    const tests::TemporaryFolder folder;
    LocalGameServices cloud(SystemFiles(), folder.Path().string(), player.stage.UIContext());
    std::vector<pid_t> programs;
    for (const char* const device : {"phone", "tablet"}) {
        programs.push_back(fork());
        // The parent goes on to start the next process. Only the child, for which fork returns 0,
        // reaches the writes.
        if (programs.back() != 0) continue;
        for (int i = 0; i < Each; ++i) cloud.Write(device + std::to_string(i), {1}, {});
        // Ends the child at once. Otherwise it would go on with the loop and the tests, and
        // destroy its copies of objects that the parent still uses.
        _exit(0);
    }
    for (const pid_t program : programs) EXPECT_EQ(waitpid(program, nullptr, 0), program);
    size_t found = 0;
    // The count is checked right after this call, so the answer has to arrive during it. The names
    // phone0 to phone29 and tablet0 to tablet29 make 60.
    cloud.FetchNames(Fn([&found](GameServicesStatus, const std::vector<std::string>& names) { found = names.size(); }));
    EXPECT_EQ(found, 2 * Each);
}

// A device without game services, such as a computer: backups go to CloudBackupDummyManager.
struct NoCloud final : ManagerBase<ICloudBackupManager> {
    ICloudBackupable& GetCloudBackupable() override { return *InjectionManager()->Get<CloudBackupDummyManager>(); }
};

TEST(CloudBackups, AreNotMissedWhereThereIsNoCloud) {
    std::shared_ptr<SpokenUI> player;
    tests::CareerStage stage({.Configure = [&player](StartUp& startUp) {
        SpokenUI::Installer(player)(startUp);
        startUp.Use<CloudBackupDummyManager>([] { return std::make_shared<CloudBackupDummyManager>(); });
        startUp.Use<ICloudBackupManager>([] { return std::make_shared<NoCloud>(); });
    }});
    stage.Tutorial().CloudBackupGame = true;
    // Seven rounds of play, each followed by an absence of 86,400 seconds, which is one day. This
    // gives failures time to add up.
    for (int day = 0; day < 7; ++day) {
        stage.Play(60, 5);
        stage.Away(86'400);
    }
    EXPECT_EQ(stage.Game().CloudBackups().NetworkAutoBackupFails().Get(), 0);
    EXPECT_EQ(player->Read().find("error"), std::string::npos);
}

} // namespace
} // namespace kt7
