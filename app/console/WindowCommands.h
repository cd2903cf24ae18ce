#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Runs a console command that does what a player does in windows, with the same questions, messages and errors. Returns
// what these don't say, or none if the command is unknown.
std::optional<std::string> RunWindowCommand(GameReal& game, const IUIContext& ui, Words words);
std::string WindowCommandsHelp();

} // namespace kt7
