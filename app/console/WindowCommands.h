#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Console commands for what the player does in windows, with the same questions, messages and errors. Returns what
// these messages don't say, or none if the command is unknown.
std::optional<std::string> RunWindowCommand(GameReal& game, const IUIContext& ui, Words words);
std::string WindowCommandsHelp();

} // namespace kt7
