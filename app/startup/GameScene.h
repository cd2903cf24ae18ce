#pragma once

#include <functional>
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
        std::string FirstCommands;                   // for a career without a tank, one a line
        std::string CommandFile;                     // the program ends after it; none: from the terminal
        std::function<void()> Fail = [] {};          // a tap of that file reached nothing: the program ends
        bool OpensWindowsItself = false;             // the main menu first, and what greets the player
        bool Tutorial = false;                       // explains the game to a new player, who begins with nothing
    };

    // In an empty world, by a host that is running.
    static GameComponent& Create(platform::Host& host, const Settings& settings);
};

} // namespace kt7
