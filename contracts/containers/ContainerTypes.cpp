#include "contracts/containers/ContainerTypes.h"

#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"

namespace kt7 {

std::shared_ptr<const IString> LogicContainerPrototypeExtensions::GetText(ILogicContainerPrototypeContainerTypes type,
                                                                          const IUIContext& uiContext) {
    switch (type) {
    case ILogicContainerPrototypeContainerTypes::Aquarium: return TextOf(&ILidManager::Aquariums, uiContext);
    case ILogicContainerPrototypeContainerTypes::Habitat: return TextOf(&ILidManager::Habitats, uiContext);
    case ILogicContainerPrototypeContainerTypes::Nursery: return TextOf(&ILidManager::Nurseries, uiContext);
    case ILogicContainerPrototypeContainerTypes::Storage: return TextOf(&ILidManager::Storage, uiContext);
    default: return DirectString::Empty();
    }
}

} // namespace kt7
