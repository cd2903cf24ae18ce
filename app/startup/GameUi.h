#pragma once

namespace kt7 {

class SetupComponent;
class StartUp;

// The canvases of the game, in the present world: content/ui/SetupComponent.json.
SetupComponent& MakeGameCanvases();

struct GameUiSettings {
    bool OpensWindowsItself = false; // the main menu at the start, and what greets the player
};

// Puts the managers of the UI in their places. Without canvases that is the session alone.
void UseGameUi(StartUp& startUp, SetupComponent& setup, const GameUiSettings& settings = {});

} // namespace kt7
