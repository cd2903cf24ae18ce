#include "app/startup/GameScene.h"

#include "app/console/CareerCommands.h"
#include "app/console/CommandReader.h"
#include "app/console/MissionCommands.h"
#include "app/console/WindowCommands.h"
#include "app/startup/EngineGraphics.h"
#include "app/startup/GameComponent.h"
#include "app/startup/GameUi.h"
#include "app/startup/PlayerInput.h"
#include "app/startup/ScreenPicture.h"
#include "app/startup/SetupComponent.h"
#include "contracts/managers/IDeveloperManager.h"
#include "engine/base/EngineScene.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameHost.h"
#include "game/modes/GameReal.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "platform/drawing/Device.h"
#include "platform/host/Host.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <optional>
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
        if (touched_) return Touch(platform::DeviceEvent::Kinds::FingerUp);
        if (framesToWait_ > 0) return static_cast<void>(--framesToWait_);
        while (const auto line = reader_.Next()) {
            if (*line == "quit") return platform::Host::Now().Quit();
            Obey(*career, *line);
            if (touched_ || framesToWait_ > 0) return;
        }
    }

private:
    // "tap 50 20": a finger for one frame, at so many per cent of the width and height from the upper left.
    void Touch(platform::DeviceEvent::Kinds kind) {
        platform::DeviceEvent event{};
        event.Kind = kind;
        event.Seconds = platform::World::Now().Time().RealSeconds();
        event.Position =
            platform::Vector2(platform::Device::Size()) * platform::Vector2(touched_->x / 100, 1 - touched_->y / 100);
        platform::Input::Now().Feed(event);
        if (kind == platform::DeviceEvent::Kinds::FingerUp) touched_.reset();
    }
    platform::Routine TakePicture(std::string file) {
        co_await platform::EndOfFrame();
        WriteScreen(file);
    }
    void Begin(GameReal& career) {
        std::istringstream lines(Settings.FirstCommands);
        for (std::string line; std::getline(lines, line);)
            if (!line.empty() && line[0] != '#') Obey(career, line);
    }
    void Obey(GameReal& career, const std::string& line) {
        const std::vector<std::string_view> words = WordsOf(line);
        if (const auto place = AfterName(words, "tap")) {
            touched_ = platform::Vector2(NumberIn(*place, 0, 50), NumberIn(*place, 1, 50));
            return Touch(platform::DeviceEvent::Kinds::FingerDown);
        }
        // "wait 30": so many frames before the next command. "picture FILE": what is shown now.
        if (const auto frames = AfterName(words, "wait"))
            return static_cast<void>(framesToWait_ = NumberIn(*frames, 0, 1));
        if (const auto file = AfterName(words, "picture"); file && !file->empty()) {
            framesToWait_ = 1;
            StartRoutine(TakePicture(std::string((*file)[0])));
            return;
        }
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
    std::optional<platform::Vector2> touched_; // by the finger of a command
    int framesToWait_ = 0;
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
