#pragma once

#include <functional>
#include <optional>
#include <string>

namespace platform {
class Host;
}

namespace kt7 {

class GameComponent;

// The game as the player sees it: the fish engine's scene, the graphics layer, the career with its windows, the input
// by mouse and keyboard, and the console.
struct GameScene {
    struct Settings {
        std::function<void(const std::string&)> Say; // prints a line to the terminal
        // File with commands to play; the program ends after the last one. If empty, the commands are read from the
        // terminal.
        std::string CommandFile;
        std::function<void()> Fail = [] {}; // called if a command in CommandFile fails; the program then ends
        // Commands, one per line, that create the first tank of a new game, so that it begins there, without tutorial
        // and main menu.
        std::optional<std::string> Taught;
    };

    // Creates the scene and returns its game. Must be called in an empty world, while `host` is running.
    static GameComponent& Create(platform::Host& host, const Settings& settings);
};

} // namespace kt7
