#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Playing main missions without their buttons. None: there is no such command.
std::optional<std::string> RunMissionCommand(GameReal& game, const IUIContext& ui, Words words);
std::string MissionCommandsHelp();

} // namespace kt7
