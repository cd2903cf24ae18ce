#pragma once

namespace platform {
class Transform;
}

namespace kt7 {

class SetupComponent;
class StartUp;

// The canvases of the game, in the present world: content/ui/SetupComponent.json. They fill the screen, or a parent.
SetupComponent& MakeGameCanvases(platform::Transform* parent = nullptr);

struct GameUiSettings {
    bool OpensWindowsItself = false; // the main menu at the start, and what greets the player
    bool Tutorial = false;           // else all is explained already
    bool Taught = false;             // a new player needs none either
};

// Puts the managers of the UI in their places. Without canvases that is the session alone.
void UseGameUi(StartUp& startUp, SetupComponent& setup, const GameUiSettings& settings = {});

} // namespace kt7
