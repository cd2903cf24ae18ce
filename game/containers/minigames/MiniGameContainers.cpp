#include "game/containers/minigames/MiniGameContainers.h"

#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"

namespace kt7 {

MiniGameContainers::~MiniGameContainers() = default;
MiniGameContainersRealGame::MiniGameContainersRealGame(GameReal& game) : MiniGameContainers(game) {}
MiniGameContainersSandbox::MiniGameContainersSandbox(GameSandbox& game) : MiniGameContainers(game) {}

} // namespace kt7
