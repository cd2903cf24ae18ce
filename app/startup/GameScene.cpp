#include "app/startup/GameScene.h"

#include "app/console/CareerCommands.h"
#include "app/console/CommandReader.h"
#include "app/console/MissionCommands.h"
#include "app/console/WindowCommands.h"
#include "app/startup/EngineGraphics.h"
#include "app/startup/GameComponent.h"
#include "app/startup/PlayerInput.h"
#include "app/startup/ScreenPicture.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/managers/IDeveloperManager.h"
#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/ITutorialManager.h"
#include "contracts/managers/IUIManager.h"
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
#include "platform/ui/InputField.h"
#include "ui/input/Taps.h"
#include "ui/startup/GameUi.h"
#include "ui/startup/SetupComponent.h"

#include <SDL.h>

#include <fmt/core.h>

#include <algorithm>
#include <cctype>
#include <optional>
#include <sstream>
#include <stdexcept>

namespace kt7 {
namespace {

// Commands from the terminal, and those that give a new player his first tank.
class SceneConsole final : public platform::Component {
public:
    platform::Ref<GameComponent> Game;
    platform::Ref<PlayerInput> Input;
    GameScene::Settings Settings;

    void OnFrame() override {
        GameBase* const game = Game->Host().TheGame();
        GameReal* const career = game ? game->AsReal() : nullptr;
        if (!career) return;
        if (career != begun_) {
            begun_ = career;
            if (career->Aquariums().Count() == 0 && HasJustBegun(*career) && Settings.Taught) Begin(*career);
            if (!career->ContainerWorkingOn().Get() && career->Aquariums().Count() > 0)
                career->Aquariums().TheItems()[0]->WorkOnContainer();
            Settings.Say(CareerCommands::Status(*career));
        }
        ShowTanksIfNothingIsSeen(*career);
        if (finger_) return MoveFinger();
        if (tap_) return Tap();
        if (framesToWait_ > 0) return static_cast<void>(--framesToWait_);
        while (!IsWaiting()) {
            if (!reader_) reader_.emplace(Settings.CommandFile, 0);
            const auto line = reader_->Next();
            if (!line && !Settings.CommandFile.empty() && reader_->HasEnded()) platform::Host::Now().Quit();
            if (!line) return;
            if (*line == "quit") return platform::Host::Now().Quit();
            Obey(*career, *line);
        }
    }

private:
    struct Finger {
        // It rests before it moves, so what lies there can take it.
        static constexpr int FramesOfDrag = 8, FramesOfPress = 4;
        static constexpr double SecondsOfPress = 0.15;

        platform::Vector2 From, To; // pixels
        double Until;               // seconds of the world's time
        int FramesToGo = 0;         // until it is there; 0 from the start: a tap, short however slow the frames are
        double DownAt = RealSeconds();
        bool IsTap = FramesToGo == 0;

        platform::Vector2 Place() const {
            return To + (From - To) * (static_cast<float>(std::min(FramesToGo, FramesOfDrag)) / FramesOfDrag);
        }
    };
    static double Now() { return platform::World::Now().Time().Seconds(); }
    bool IsWaiting() const { return finger_ || tap_ || framesToWait_ > 0 || Now() < nextAt_; }

    // "tap 50 20", "drag 12 78 12 68 3s": at so many per cent of the width and height from the upper left; a drag goes
    // to the second place and stays there.
    void PutFinger(Words places) {
        const auto place = [&](size_t index) {
            const platform::Vector2 share(static_cast<float>(NumberIn(places, index, 50)) / 100,
                                          1 - static_cast<float>(NumberIn(places, index + 1, 50)) / 100);
            return platform::Vector2(platform::Device::Size()) * share;
        };
        const bool drags = places.size() >= 4;
        finger_ = Finger{place(0), place(drags ? 2 : 0), Now() + (places.size() > 4 ? SecondsOf(places[4]) : 0),
                         drags ? Finger::FramesOfPress + Finger::FramesOfDrag : 0};
        Feed(platform::DeviceEvent::Kinds::FingerDown, place(0));
    }
    // "tap ButtonClone", "tap Copy", "tap ButtonBuy White Cloud Minnow": once nothing moves there.
    void Tap() {
        auto* const graphics = Game->InjectionManager().Get<IConnectionFromGfxManager>();
        if (graphics && graphics->UI().IsPleaseWaitOpen()) return; // a place is being built: that takes its time
        try {
            const auto at = tap_->Find(platform::World::Now().Time().FrameSeconds());
            if (!at) return;
            finger_ = Finger{*at, *at, Now()};
            Feed(platform::DeviceEvent::Kinds::FingerDown, *at);
        } catch (const std::runtime_error& wrong) {
            GiveUp(wrong.what());
        }
        tap_.reset();
    }
    // What a finger reaches, with its place as "tap 50 20" takes it.
    void Look() const {
        const platform::Vector2 size(platform::Device::Size());
        for (const TapPlace& place : TapPlaces())
            Settings.Say(fmt::format("    {:30} {:3.0f} {:3.0f}  {}", place.Name, 100 * place.At.x / size.x,
                                     100 - 100 * place.At.y / size.y, place.Words));
    }
    void MoveFinger() {
        if (finger_->FramesToGo > 0 && RealSeconds() - finger_->DownAt > Finger::SecondsOfPress) --finger_->FramesToGo;
        const Finger finger = *finger_;
        if (Now() < finger.Until || finger.FramesToGo > 0)
            return Feed(platform::DeviceEvent::Kinds::FingerMove, finger.Place());
        finger_.reset();
        Feed(platform::DeviceEvent::Kinds::FingerUp, finger.To, finger.IsTap ? finger.DownAt : RealSeconds());
    }
    static double RealSeconds() { return platform::World::Now().Time().RealSeconds(); }
    static void Feed(platform::DeviceEvent::Kinds kind, platform::Vector2 position, double seconds = RealSeconds()) {
        platform::DeviceEvent event{};
        event.Kind = kind;
        event.Seconds = seconds;
        event.Position = position;
        platform::Input::Now().Feed(event);
    }
    // "key f", as on the keyboard.
    void PressKey(std::string_view key) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.timestamp = static_cast<Uint32>(1000 * platform::World::Now().Time().RealSeconds());
        event.key.keysym.sym = SDL_GetKeyFromName(std::string(key).c_str());
        Input->OnEvent(event);
        platform::Input::Now().Feed(event); // "escape" is the way back
    }
    // "type Old Nick": in place of what stands in the field that was tapped.
    void Type(const std::string& text) const {
        platform::InputField* const field = platform::InputField::Editing();
        if (!field) return GiveUp("nothing takes letters now");
        field->Press(platform::InputField::Keys::SelectAll, false);
        field->Type(text);
        field->EndEditing();
    }
    // A session from a file ends there.
    void GiveUp(const std::string& why) const {
        Settings.Say(why);
        if (Settings.CommandFile.empty()) return;
        Settings.Fail();
        platform::Host::Now().Quit();
    }
    platform::Routine TakePicture(std::string file) {
        co_await platform::EndOfFrame();
        WriteScreen(file);
    }
    static bool HasJustBegun(GameReal& career) {
        return career.GetTimePlayedZeroBased(career.UTCNowNeverGoingBackwards()) < 1;
    }
    // His money stays what it was.
    void Begin(GameReal& career) {
        const BigInt coins = career.Funds().Coins().Get();
        std::istringstream lines(*Settings.Taught);
        for (std::string line; std::getline(lines, line);)
            if (!line.empty() && line[0] != '#') Obey(career, line);
        career.Payout({Currencies::Coin, coins - career.Funds().Coins().Get()}, false, true);
    }
    // Who has sold his last tank would look at a black screen.
    void ShowTanksIfNothingIsSeen(GameReal& career) {
        constexpr int Patience = 30; // frames: the next window or tank may be on its way
        IModalWindowManager* const windows = Game->UIContext().ModalWindowManager();
        ITutorialManager* const tutorial = Game->UIContext().TutorialManager();
        const bool sees = career.ContainerWorkingOn().Get() || !windows ||
                          windows->OpeningOrOpenOrClosingModalWindowCount() > 0 ||
                          (tutorial && tutorial->IsTutorialShown());
        bareFrames_ = sees ? 0 : bareFrames_ + 1;
        if (bareFrames_ < Patience) return;
        if (IUIManager* const ui = Game->UIContext().UIManager())
            ui->ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew();
    }
    void Obey(GameReal& career, const std::string& line) {
        const std::vector<std::string_view> words = WordsOf(line);
        const std::string_view last = words.back();
        const bool isPlace = words.size() > 2 && std::isdigit(static_cast<unsigned char>(words[1][0]));
        if (words[0] == "drag" || (words[0] == "tap" && isPlace)) return PutFinger(Words(words).subspan(1));
        if (words[0] == "tap" && words.size() > 1)
            return void(tap_.emplace(line.substr(static_cast<size_t>(words[1].data() - words[0].data()))));
        if (const auto text = AfterName(words, "type"); text && !text->empty())
            return Type(line.substr(static_cast<size_t>((*text)[0].data() - words[0].data())));
        if (line == "look") return Look();
        if (words.size() == 2) {
            if (words[0] == "key") return PressKey(last);
            if (words[0] == "link") return platform::Host::Now().RaiseLink(std::string(last));
            if (words[0] == "play" && SecondsOf(last) > 0) return void(nextAt_ = Now() + SecondsOf(last));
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
    std::optional<CommandReader> reader_;
    const GameReal* begun_ = nullptr;
    int framesToWait_ = 0, bareFrames_ = 0;
    double nextAt_ = 0; // when the next command is read: seconds of the world's time
    std::optional<Finger> finger_;
    std::optional<AwaitedTap> tap_;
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
        const bool taught = settings.Taught.has_value();
        const GameUiSettings ui{.OpensWindowsItself = !taught, .Tutorial = true, .Taught = taught};
        made.Configure = [&canvases, ui](StartUp& startUp) { UseGameUi(startUp, canvases, ui); };
    });
    auto& input = platform::Create("Input").Add<PlayerInput>([&](PlayerInput& made) {
        made.Game = &game;
        made.Say = settings.Say;
    });
    host.OnEvent = [player = platform::Ref<PlayerInput>(&input), former = host.OnEvent](const SDL_Event& event) {
        if (former) former(event);
        if (player) player->OnEvent(event);
    };
    host.OnClose = [&host, played = platform::Ref<GameComponent>(&game)] {
        return !played || played->Host().MayQuit(Fn([&host] { host.Quit(); }));
    };
    platform::Create("Console").Add<SceneConsole>([&](SceneConsole& console) {
        console.Game = &game;
        console.Input = &input;
        console.Settings = settings;
    });
    return game;
}

} // namespace kt7
