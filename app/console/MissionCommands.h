#pragma once

#include "app/console/CareerCommands.h"

namespace kt7 {

class IUIContext;

// Playing main missions without their buttons:
//     mission clean|catch|photo|eat    begins a run, which also leads into its habitat
//     catch, catch any                 the creature in the crosshair, or one that is sought, wherever it is
//     catch other                      one that isn't sought
//     eat 12, eat me                   so many small fish, as long as there is hunger; or a larger one eats the player
//     photo                            of what the diver sees; the console tells later how it was judged
//     dive                             to what is sought, as a player who knows the way
//     leave                            ends the run, won or lost, and leads back to the first tank
// None: there is no such command.
std::optional<std::string> RunMissionCommand(GameReal& game, const IUIContext& ui, Words words);

} // namespace kt7
