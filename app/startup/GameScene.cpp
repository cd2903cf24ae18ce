#include "app/startup/GameScene.h"

#include "app/console/CareerCommands.h"
#include "app/console/CommandReader.h"
#include "app/console/MissionCommands.h"
#include "app/console/WindowCommands.h"
#include "app/startup/EngineGraphics.h"
#include "app/startup/GameComponent.h"
#include "app/startup/GameUi.h"
#include "app/startup/PlayerInput.h"
#include "app/startup/SetupComponent.h"
#include "contracts/managers/IDeveloperManager.h"
#include "engine/base/EngineScene.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameHost.h"
#include "game/modes/GameReal.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"

#include <sstream>

namespace kt7 {
namespace {

// Commands from the terminal, and those that give a new player his first tank.
class SceneConsole final : public platform::Component {
public:
    platform::Ref<GameComponent> Game;
    GameScene::Settings Settings;

    void OnFrame() override {
        GameBase* const game = Game->Host().TheGame();
        GameReal* const career = game ? game->AsReal() : nullptr;
        if (!career) return;
        if (career != begun_) {
            begun_ = career;
            if (career->Aquariums().Count() == 0) Begin(*career);
            if (!career->ContainerWorkingOn().Get() && career->Aquariums().Count() > 0)
                career->Aquariums().TheItems()[0]->WorkOnContainer();
            Settings.Say(CareerCommands::Status(*career));
        }
        while (const auto line = reader_.Next()) {
            if (*line == "quit") return platform::Host::Now().Quit();
            Obey(*career, *line);
        }
    }

private:
    void Begin(GameReal& career) {
        std::istringstream lines(Settings.FirstCommands);
        for (std::string line; std::getline(lines, line);)
            if (!line.empty() && line[0] != '#') Obey(career, line);
    }
    void Obey(GameReal& career, const std::string& line) {
        const std::vector<std::string_view> words = WordsOf(line);
        auto answer = commands_.Run(career, words);
        if (!answer) answer = RunMissionCommand(career, Game->UIContext(), words);
        if (!answer) answer = RunWindowCommand(career, Game->UIContext(), words);
        if (!answer && IsOfDevelopers(words)) return; // it answers by itself
        Settings.Say(line + ": " + answer.value_or("there is no such command"));
    }
    bool IsOfDevelopers(Words words) {
        auto* const graphics =
            dynamic_cast<IDeveloperManagerIHandler*>(&Game->ConnectionToGfxReferencer().Connection());
        const std::vector<std::string> parameters(words.begin() + 1, words.end());
        return graphics && graphics->ExecuteCommand(std::string(words[0]), parameters);
    }

    CareerCommands commands_;
    CommandReader reader_{"", 0};
    const GameReal* begun_ = nullptr;
};

} // namespace

GameComponent& GameScene::Create(platform::Host& host, const Settings& settings) {
    Shoalcore::EngineScene::Create();
    auto& graphics =
        platform::Create("Graphics").Add<ConnectionToGfxReferencer>([&](ConnectionToGfxReferencer& referencer) {
            referencer.MakeParts = &MakeEngineGraphics;
        });
    SetupComponent& canvases = MakeGameCanvases();
    GameComponent& game = platform::Create("Game").Add<GameComponent>([&](GameComponent& made) {
        made.Setup = &canvases;
        made.SetConnectionToGfxReferencer(graphics);
        made.Configure = [&canvases, windows = settings.OpensWindowsItself](StartUp& startUp) {
            UseGameUi(startUp, canvases, {.OpensWindowsItself = windows});
        };
    });
    auto& input = platform::Create("Input").Add<PlayerInput>([&](PlayerInput& made) {
        made.Game = &game;
        made.Say = settings.Say;
    });
    host.OnEvent = [player = platform::Ref<PlayerInput>(&input), former = host.OnEvent](const SDL_Event& event) {
        if (former) former(event);
        if (player) player->OnEvent(event);
    };
    platform::Create("Console").Add<SceneConsole>([&](SceneConsole& console) {
        console.Game = &game;
        console.Settings = settings;
    });
    return game;
}

} // namespace kt7
