#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Console commands to play the main missions. Returns none if the command is unknown.
std::optional<std::string> RunMissionCommand(GameReal& game, const IUIContext& ui, Words words);
std::string MissionCommandsHelp();

} // namespace kt7
