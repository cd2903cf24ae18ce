#include "game/containers/minigames/MiniGameContainers.h"

#include "contracts/gfx/IGfxGame.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"

namespace kt7 {

MiniGameContainers::~MiniGameContainers() = default;
MiniGameContainersRealGame::MiniGameContainersRealGame(GameReal& game) : MiniGameContainers(game) {}
MiniGameContainersSandbox::MiniGameContainersSandbox(GameSandbox& game) : MiniGameContainers(game) {}

bool MiniGameContainers::IsWorkingOn(const MiniGameContainer& container) const {
    return IsContainerWorkingOn(game_, &container);
}

std::unique_ptr<IGfxMiniGameContainer>
MiniGameContainers::CreateGfxMiniGameContainer(ILogicMiniGameContainer& container, std::span<const uint8_t> gfxData) {
    return game_.Gfx().CreateNewMiniGameContainer(container, gfxData);
}
IGfxMiniGameContainerPrototype*
MiniGameContainers::GetGfxMiniGameContainerPrototype(ILogicMiniGameContainerPrototype& prototype) {
    return game_.GfxPrototype().GetMiniGameContainerPrototype(prototype.MiniGameType());
}

} // namespace kt7
