#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Runs a console command for playing the main missions and returns its result, or none if the command is unknown.
std::optional<std::string> RunMissionCommand(GameReal& game, const IUIContext& ui, Words words);
std::string MissionCommandsHelp();

} // namespace kt7
