/*
 * Assembles the scene in the order of its dependencies: graphics and canvases first, then the game
 * that uses them, then the input and the console that use the game. The handlers left in the host
 * hold Refs, which they test before use.
 */
#include "app/startup/GameScene.h"

#include "app/console/SceneConsole.h"
#include "app/startup/EngineGraphics.h"
#include "app/startup/GameComponent.h"
#include "app/startup/PlayerInput.h"
#include "engine/base/EngineScene.h"
#include "game/core/GameHost.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "ui/startup/GameUi.h"
#include "ui/startup/SetupComponent.h"

namespace kt7 {

GameComponent& GameScene::Create(platform::Host& host, const Settings& settings) {
    Shoalcore::EngineScene::Create();
    auto& graphics =
        platform::Create("Graphics").Add<ConnectionToGfxReferencer>([&](ConnectionToGfxReferencer& referencer) {
            referencer.MakeParts = &MakeEngineGraphics;
        });
    SetupComponent& canvases = MakeGameCanvases();
    GameComponent& game = platform::Create("Game").Add<GameComponent>([&](GameComponent& made) {
        made.Setup = &canvases;
        // Must be set before OnCreated, which would otherwise fall back to the dummy that draws
        // nothing.
        made.SetConnectionToGfxReferencer(graphics);
        const bool taught = settings.Taught.has_value();
        const GameUiSettings ui{.OpensWindowsItself = !taught, .Tutorial = true, .Taught = taught};
        // The settings are copied, because Configure is stored in the component and they are local
        // to this function.
        made.Configure = [&canvases, ui](StartUp& startUp) { UseGameUi(startUp, canvases, ui); };
    });
    auto& input = platform::Create("Input").Add<PlayerInput>([&](PlayerInput& made) {
        made.Host = &game.Host();
        made.UI = &game.UIContext();
        made.Say = settings.Say;
    });
    // Keeps the handler that was there before and calls it first, so that both see each event.
    host.OnEvent = [player = platform::Ref<PlayerInput>(&input), former = host.OnEvent](const SDL_Event& event) {
        if (former) former(event);
        if (player) player->OnEvent(event);
    };
    // Without a game, closing is allowed at once. Otherwise the host of the game decides, and gets
    // a function with which it can quit later.
    host.OnClose = [&host, played = platform::Ref<GameComponent>(&game)] {
        return !played || played->Host().MayQuit(Fn([&host] { host.Quit(); }));
    };
    platform::Create("Console").Add<SceneConsole>([&](SceneConsole& console) {
        console.Game = &game;
        console.Settings = settings;
    });
    return game;
}

} // namespace kt7
