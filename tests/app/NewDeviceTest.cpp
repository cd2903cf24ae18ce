#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/persistence/files/FileLayer.h"
#include "game/core/StartUp.h"
#include "game/modes/GameReal.h"
#include "game/standins/UIStandIns.h"
#include "services/cloud/CloudBackupManager.h"
#include "services/cloud/GooglePlayGamesManager.h"
#include "services/cloud/LocalGameServices.h"
#include "support/game/OwnedTank.h"
#include "support/platform/TemporaryFolder.h"
#include "support/ui/WindowedCareer.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace kt7 {
namespace {

// A device of the player. The folder `cloud` simulates his cloud account.
struct Device {
    explicit Device(const tests::TemporaryFolder& cloud)
        : career({.Configure = [folder = cloud.Path().string()](StartUp& startUp) {
              const auto player = std::make_shared<LocalGameServices>(SystemFiles(), folder, startUp.UIContext());
              startUp.Use<IGooglePlayGamesManager>(
                  [player] { return std::make_shared<GooglePlayGamesManager>(player); });
              startUp.Use<ICloudBackupManager>([] { return std::make_shared<CloudBackupManager>(); });
          }}) {
        career.stage.Tutorial().CloudBackupGame = true;
    }
    GameReal& Game() { return career.stage.Game(); }

    tests::WindowedCareer career;
};

TEST(NewDevice, GoesOnWithTheGameOfTheOldOne) {
    const tests::TemporaryFolder cloud;
    {
        Device old(cloud);
        static_cast<void>(old.Game().Payout({Currencies::LevelInternalOnly, 6}, true, true));
        tests::OwnTank(old.Game());
        old.career.Windows().CloseAllAboveOrAll(ModalWindowTypes::MainMenu);
        old.career.Frame();
        old.career.Tap("ButtonSettings");
        old.career.Tap("general.settings.backup");
        old.career.Tap("general.signin");
        old.career.Tap("general.yes");
        for (int visit = 0; visit < 2; ++visit) old.career.stage.Away(4 * 3600.0);
        old.career.Play(0.5);
    }
    Device next(cloud);
    const auto await = [&next](const auto& isThere) { // waits in real time, as another thread reads the cloud
        for (int i = 0; i < 2000 && !isThere(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            next.career.Frame();
        }
    };
    await([&next] { return !next.career.TopMessage().empty(); });
    EXPECT_EQ(next.career.TopMessage(), "general.cloudbackups.backupsfound");
    next.career.Tap("general.yes");
    await([&next] { return next.career.Windows().IsTopmost(ModalWindowTypes::Backups); });
    next.career.Tap("ButtonPlay");
    next.career.Play(0.5);
    EXPECT_EQ(next.Game().Level(), 7);
    EXPECT_EQ(next.Game().Aquariums().Count(), 1);
}

} // namespace
} // namespace kt7
