#include "contracts/containers/NurseryTypes.h"

#include "contracts/containers/ContainerSizes.h"
#include "contracts/texts/ILidManager.h"

namespace kt7 {

std::string_view NurseryTypeExtensions::GetLid(ILogicNurseryPrototypeNurseryTypes type) {
    if (!platform::IsDefined(type)) return ILidManager::UnknownLid;
    return IsRound(type) ? ILidManager::NurseryTypeRoundNameLid : ILidManager::NurseryTypeRectNameLid;
}

SimpleContainerSizeStructBased NurseryTypeExtensions::GetSize(ILogicNurseryPrototypeNurseryTypes type) {
    return IsRound(type) ? SimpleContainerSizeStructBased::CreateRound(6, 8)
                         : SimpleContainerSizeStructBased::CreateRect(12, 8, 8);
}

} // namespace kt7
