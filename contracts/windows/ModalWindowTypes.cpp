#include "contracts/windows/ModalWindowTypes.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IModalWindow.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"

namespace kt7::ModalWindowTypeExtensions {

std::shared_ptr<const IString> GetHeader(ModalWindowTypes type, const IUIContext& uiContext) {
    return uiContext.LidManager()->GetModalWindowHeader(type);
}

ModalWindowCommonHeaderInfo GetHeaderInfo(ModalWindowTypes type, const IUIContext& uiContext) {
    using enum ModalWindowTypes;
    using ShowTypes = ModalWindowCommonHeaderInfoShowTypes;
    switch (type) {
    case None: return ModalWindowCommonHeaderInfo::Hide(); // the windows for choosing and cropping a picture
    case MainMenu: return {AsDirectString(""), ShowTypes::ShowAll};
    case HabitatControls:
    case MiniGameControls: return {GetHeader(type, uiContext), ShowTypes::ShowTextOnly};
    case DetailedAquariumList:
    case PersonalizeCreature:
    case BuyCreatureAquarium:
    case RecolorCreature:
    case Settings:
    case Lab:
    case CreaturesInAquarium:
    case CreaturesInNursery:
    case SelectAquariumOrHabitatList:
    case EquipmentFilters:
    case Shop:
    case BuyDecoration:
    case DecorationsInAquarium:
    case BuyBackground:
    case BuyGravel:
    case BuyScattered:
    case BuyLight:
    case SelectCreaturePrototype:
    case BreedLab:
    case SelectCreaturesFromAllAquariumsList:
    case SelectStickerPrototype:
    case DetailedHabitatList:
    case CreaturesInHabitat:
    case ItemsInStorage:
    case MissionsAchievements:
    case DetailedSkillList:
    case Missions:
    case AquascapeMissionBuyDecoration:
    case MissionTakePictureTaken:
    case SelectDecorationPrototypeVariant:
    case StickerPackContents:
    case PublishAquariums:
    case BuyCreatureDeepHabitat:
    case Social:
    case SelectDecorationPrototypeVariant1:
    case Backups:
    case Friends_UnusedNow_DummyInUI:
    case PublishedAquariums_UnusedNow_DummyInUI: return {GetHeader(type, uiContext), ShowTypes::ShowAll};
    default: return ModalWindowCommonHeaderInfo::ShowLeaveHeader();
    }
}

} // namespace kt7::ModalWindowTypeExtensions
