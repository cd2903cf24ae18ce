#include "contracts/containers/MiniGameTypes.h"

#include "contracts/texts/ILidManager.h"

namespace kt7 {

std::string_view MiniGameTypeExtensions::GetLid(ILogicMiniGameContainerPrototypeMiniGameTypes) {
    return ILidManager::UnknownLid;
}

} // namespace kt7
