#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Runs a console command that does what a player can do in windows; the game asks the same questions and shows the same
// messages. Returns what the console should print beside them, such as "there is no such kind", or none if the command
// is unknown.
std::optional<std::string> RunWindowCommand(GameReal& game, const IUIContext& ui, Words words);
std::string WindowCommandsHelp();

} // namespace kt7
