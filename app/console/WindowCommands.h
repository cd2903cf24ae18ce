#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Commands for what the player does in windows, with their questions, messages and errors. Each answers what the
// messages don't say. None: there is no such command.
std::optional<std::string> RunWindowCommand(GameReal& game, const IUIContext& ui, Words words);
std::string WindowCommandsHelp();

} // namespace kt7
