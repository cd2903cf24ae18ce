#include "app/startup/GameComponent.h"

#include "core/ui/CoreTypes.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameBase.h"
#include "game/core/GameHost.h"
#include "platform/content/ComponentFields.h"
#include "platform/host/Host.h"
#include "platform/stage/UiStage.h"
#include "platform/views/Views.h"
#include "ui/UiTypes.h"
#include "ui/startup/SetupComponent.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

// Uses a scene that ViewOf generates from the fields of SetupComponent.
struct GameComponentTest : testing::Test {
    platform::UiStage stage{{.RegisterTypes = [](platform::Content& files) {
        RegisterCoreTypes(files);
        RegisterUiTypes(files);
        files.AddType<GameComponent>();
    }}};
    SetupComponent& setup =
        *platform::Instantiate(*platform::ViewOf("SetupComponent"), &stage.Root()).GetInChildren<SetupComponent>();
    GameComponent& game = platform::Create("game").Add<GameComponent>([this](GameComponent& it) { it.Setup = &setup; });

    std::filesystem::path Save() const {
        return platform::Host::Now().Folder(platform::SystemFolder::Persistent) / "kt7mobile";
    }
};

TEST_F(GameComponentTest, TurnsAnAuthoredSceneIntoAGame) {
    EXPECT_TRUE(setup.DragDrop.OuterDragBounds && setup.Tooltip.Canvas && setup.Window.Canvas && setup.Hud.Canvas &&
                setup.Toast.Template && setup.Tutorial.Canvas && setup.Particles.CoinsAttractorPosOutside);
    EXPECT_EQ(setup.UI.RootCanvas->UIContext(), &game.UIContext());
    EXPECT_TRUE(setup.UI.PleaseWaitStartup->IsOn());
    EXPECT_TRUE(platform::Host::Now().KeepScreenOn());
    stage.World().Pause(true); // there is no game to save yet
    stage.World().Pause(false);
    EXPECT_FALSE(std::filesystem::exists(Save()));

    stage.Frame();
    ASSERT_TRUE(game.Host().TheGame());
    EXPECT_TRUE(game.Host().TheGame()->AsReal());
    EXPECT_TRUE(setup.UI.PleaseWaitStartup->IsOn());
    stage.Run(0.2);
    EXPECT_FALSE(setup.UI.PleaseWaitStartup->IsOn());

    stage.World().Pause(true);
    EXPECT_TRUE(std::filesystem::remove(Save()));
    stage.World().Pause(false);
    EXPECT_FALSE(std::filesystem::exists(Save()));
    game.SaveGame();
    EXPECT_TRUE(std::filesystem::remove(Save()));
    stage.World().Quit();
    EXPECT_TRUE(std::filesystem::exists(Save()));
}

} // namespace
} // namespace kt7
