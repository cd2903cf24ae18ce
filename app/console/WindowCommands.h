#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Runs a console command for something that players do in windows, with the game's questions and messages. Returns a
// text to print, such as "there is no such kind"; none if the command is unknown.
std::optional<std::string> RunWindowCommand(GameReal& game, const IUIContext& ui, Words words);
std::string WindowCommandsHelp();

} // namespace kt7
