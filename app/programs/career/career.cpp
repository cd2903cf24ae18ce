// Plays a career without a display, by commands. See --help and the scripts beside this file.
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
    // Nothing is drawn unless somebody asks for it.
    std::string device = "--device=null";
    std::vector<char*> given(argv, argv + argc);
    given.insert(given.begin() + 1, device.data());
    ServiceArguments arguments(static_cast<int>(given.size()), given.data());
    platform::Host host({.Name = "Career",
                         .RegisterTypes = RegisterAllTypes,
                         .MoreOptions = ServiceArguments::Options(
                             {{"do", "FILE", "commands, one a line; without it they come from the input"},
                              {"plays", "ordinary|eager|tireless", "instead: somebody with such habits"},
                              {"days", "NUMBER", "so long; 45"},
                              {"speed", "NUMBER", "of game seconds per real second; as quick as it goes"},
                              {"graphics", "engine|none", "whether all tanks and their fish live"}})},
                        arguments.Count(), arguments.Values());
    CareerClock clock;
    // Whatever goes wrong in the game, or a command that nobody knows.
    bool failed = false;
    const platform::LogConnection faults([&failed](platform::LogLevel level, std::string_view) {
        if (level == platform::LogLevel::Error) failed = true;
    });
    const int answer = host.Run([&] {
        platform::Create("clock").Add<CareerClockHand>([&](CareerClockHand& hand) { hand.Clock = &clock; });
        // Habits are those of somebody who sees what there is to buy.
        const std::string shown = host.Option("graphics").value_or(host.Option("plays") ? "engine" : "none");
        ConnectionToGfxReferencer* const graphics =
            shown == "engine" ? &MakeEngineScene() : nullptr; // before the game, to outlive it
        std::shared_ptr<SpokenUI> windows;
        GameComponent& game = GameComponent::CreateWithoutUI([&](GameComponent& made) {
            made.Configure = SpokenUI::Sits(windows);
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
