// Plays a career by commands, without a display. See --help and the scripts in this folder.
#include "app/programs/career/CareerClock.h"
#include "app/programs/career/CareerPlayer.h"
#include "app/startup/AllTypes.h"
#include "app/startup/EngineGraphics.h"
#include "app/startup/GameComponent.h"
#include "app/startup/GameServices.h"
#include "engine/base/EngineScene.h"
#include "game/standins/SpokenUI.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "platform/base/Log.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"

#include <cstdlib>
#include <stdexcept>
#include <vector>

using namespace kt7;

namespace {

double SpeedOf(const platform::Host& host) {
    const std::string text = host.Option("speed").value_or("0");
    char* end = nullptr;
    const double speed = std::strtod(text.c_str(), &end);
    if (end == text.c_str() || *end || !(speed >= 0)) throw std::invalid_argument("--speed needs a number");
    return speed;
}

std::unique_ptr<HabitualPlayer> PlayerOf(const std::string& habits, const std::string& days) {
    const Habits* const known = HabitualPlayer::Find(habits);
    if (!known) throw std::invalid_argument("--plays needs \"ordinary\", \"eager\" or \"tireless\"");
    return std::make_unique<HabitualPlayer>(*known, std::atoi(days.c_str()));
}

ConnectionToGfxReferencer& MakeEngineScene() {
    Shoalcore::EngineScene::Create();
    return platform::Create("Graphics").Add<ConnectionToGfxReferencer>([](ConnectionToGfxReferencer& referencer) {
        referencer.MakeParts = &MakeEngineGraphics;
    });
}

} // namespace

int main(int argc, char** argv) {
    // Draws nothing by default; a --device that the user gives replaces this one.
    std::string device = "--device=null";
    std::vector<char*> given(argv, argv + argc);
    given.insert(given.begin() + 1, device.data());
    ServiceArguments arguments(static_cast<int>(given.size()), given.data());
    platform::Host host(
        {.Name = "Career",
         .RegisterTypes = RegisterAllTypes,
         .MoreOptions = ServiceArguments::Options(
             {{"do", "FILE", "runs the commands in this file, one per line, instead of those from standard input"},
              {"plays", "ordinary|eager|tireless", "simulates a player with these habits, instead of running commands"},
              {"days", "NUMBER", "days that the simulated player plays (default: 45)"},
              {"speed", "NUMBER", "game seconds per real second (default: as fast as possible)"},
              {"graphics", "engine|none", "with engine, tanks and fish are simulated as in the game"}})},
        arguments.Count(), arguments.Values());
    CareerClock clock;
    // Set by any error in the log.
    bool failed = false;
    const platform::LogConnection faults([&failed](platform::LogLevel level, std::string_view) {
        if (level == platform::LogLevel::Error) failed = true;
    });
    const int answer = host.Run([&] {
        platform::Create("clock").Add<CareerClockHand>([&](CareerClockHand& hand) { hand.Clock = &clock; });
        // Simulated players need the engine's catalogue, to see what they can buy.
        const std::string shown = host.Option("graphics").value_or(host.Option("plays") ? "engine" : "none");
        ConnectionToGfxReferencer* const graphics =
            // Created before the game, so that the game is destroyed first.
            shown == "engine" ? &MakeEngineScene() : nullptr;
        std::shared_ptr<SpokenUI> windows;
        GameComponent& game = GameComponent::CreateWithoutUI([&](GameComponent& made) {
            made.Configure = SpokenUI::Installer(windows);
            if (graphics) made.SetConnectionToGfxReferencer(*graphics);
        });
        platform::Create("player").Add<CareerPlayer>([&](CareerPlayer& player) {
            player.Host = &game;
            player.Clock = &clock;
            player.Windows = windows;
            if (const auto habits = host.Option("plays"))
                player.Habits = PlayerOf(*habits, host.Option("days").value_or("45"));
            else
                player.Commands = std::make_unique<CommandReader>(host.Option("do").value_or(""));
            player.Speed = SpeedOf(host);
        });
    });
    return answer != 0 ? answer : failed;
}
