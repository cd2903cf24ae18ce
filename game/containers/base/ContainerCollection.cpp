#include "game/containers/base/ContainerCollection.h"

#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/ItemListCallbacks.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

namespace kt7 {

bool IsContainerWorkingOn(GameBase& game, const ContainerBase* container) {
    return game.ContainerWorkingOn().Get().get() == container;
}

bool HasPermission(GameBase& game, GamePermission permission) {
    return PermissionResultExtensions::Has((game.Permissions().*permission)());
}

IGameSessionManager* SessionOfContainerWorkingOn(ContainerBase& container) {
    return IsContainerWorkingOn(container.Game(), &container) ? container.Game().GameContext().SessionManager()
                                                              : nullptr;
}

} // namespace kt7
