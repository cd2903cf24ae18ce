#include "contracts/containers/AquariumTypes.h"

#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

namespace kt7 {

std::string_view AquariumTypeExtensions::GetLid(ILogicAquariumPrototypeAquariumTypes type) {
    switch (type) {
    case ILogicAquariumPrototypeAquariumTypes::Rect:
    case ILogicAquariumPrototypeAquariumTypes::RectTutorial: return ILidManager::AquariumTypeRectNameLid;
    case ILogicAquariumPrototypeAquariumTypes::Round: return ILidManager::AquariumTypeRoundNameLid;
    default: return ILidManager::UnknownLid;
    }
}

std::shared_ptr<const IString> ILogicAquariumBeautifyStateExtensions::GetMessage(ILogicAquariumBeautifyStates state,
                                                                                 const IUIContext& uiContext) {
    switch (state) {
    case ILogicAquariumBeautifyStates::BeautifyNeededAdultFish:
        return TextOf(&ILidManager::AquariumBeautifyNeededAdultFish, uiContext);
    case ILogicAquariumBeautifyStates::BeautifyNeededDeco:
        return TextOf(&ILidManager::AquariumBeautifyNeededDecoration, uiContext);
    case ILogicAquariumBeautifyStates::BeautifyNeededDirty:
        return TextOf(&ILidManager::AquariumBeautifyNeededDirty, uiContext);
    default: return DirectString::Empty();
    }
}

} // namespace kt7
