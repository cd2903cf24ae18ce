#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Runs a console command for something that players do in windows. The game asks the same questions and shows the same
// messages as there. Returns a text to print in addition to these messages, such as "there is no such kind"; none if
// the command is unknown.
std::optional<std::string> RunWindowCommand(GameReal& game, const IUIContext& ui, Words words);
std::string WindowCommandsHelp();

} // namespace kt7
