#pragma once

#include <functional>
#include <optional>
#include <string>

namespace platform {
class Host;
}

namespace kt7 {

class GameComponent;

// The player's career in a window: the fish engine's scene, the graphics layer over it, and the game.
struct GameScene {
    struct Settings {
        std::function<void(const std::string&)> Say; // tells what happens, while there are no texts on the screen
        std::string CommandFile;                     // the program ends after it; none: from the terminal
        std::function<void()> Fail = [] {};          // a tap of that file reached nothing: the program ends
        // Who knows the game: a new one begins without the tutorial and the main menu, in a tank, by these commands,
        // one a line. None: everybody else, who gets his first tank from the tutorial.
        std::optional<std::string> Taught;
    };

    // In an empty world, by a host that is running.
    static GameComponent& Create(platform::Host& host, const Settings& settings);
};

} // namespace kt7
