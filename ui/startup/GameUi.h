#pragma once

namespace platform {
class Transform;
}

namespace kt7 {

class SetupComponent;
class StartUp;

// Creates the game's canvases (content/ui/SetupComponent.json) in the current world. They fill the screen or `parent`.
SetupComponent& MakeGameCanvases(platform::Transform* parent = nullptr);

struct GameUiSettings {
    bool OpensWindowsItself = false; // the main menu at the start, and windows that greet the player
    bool Tutorial = false;           // without it, everything counts as explained
    bool Taught = false; // the tutorial exists, but new players count as having finished the steps up to their level
};

// Registers the managers of the UI with `startUp`: only the GameSessionManager if `setup` has no canvases.
void UseGameUi(StartUp& startUp, SetupComponent& setup, const GameUiSettings& settings = {});

} // namespace kt7
