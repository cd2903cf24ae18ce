// The destructors of the interfaces in this folder: each class then has its virtual table here alone.
#include "contracts/items/IHints.h"
#include "contracts/managers/CloudBackups.h"
#include "contracts/managers/IBlockedOperation.h"
#include "contracts/managers/IDeveloperManager.h"
#include "contracts/managers/IEquipmentFilterLevelEncapsulation.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/managers/IIAPManager.h"
#include "contracts/managers/IParticleManager.h"
#include "contracts/managers/ISkillEncapsulation.h"
#include "contracts/managers/ITooltipManager.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/managers/Notifications.h"
#include "contracts/managers/RemoteConfiguration.h"
#include "contracts/managers/ScreenPosition.h"
#include "contracts/managers/Screenshots.h"

namespace kt7 {

IAuthenticatable::~IAuthenticatable() = default;
ICloudBackupable::~ICloudBackupable() = default;
IBlockedOperation::~IBlockedOperation() = default;
IDeveloperManagerIHandler::~IDeveloperManagerIHandler() = default;
IUIMode::~IUIMode() = default;
ILightingMode::~ILightingMode() = default;
IGfxDisplayMode::~IGfxDisplayMode() = default;
IUIModeDisplayState::~IUIModeDisplayState() = default;
IEditCreatureMode::~IEditCreatureMode() = default;
IEditDecorationMode::~IEditDecorationMode() = default;
IEditScatteredMode::~IEditScatteredMode() = default;
IGameSessionManagerIUIData::~IGameSessionManagerIUIData() = default;
IGameSessionManagerIVariousLogic::~IGameSessionManagerIVariousLogic() = default;
IUIDialogs::~IUIDialogs() = default;
IUIOpeners::~IUIOpeners() = default;
IUIFlows::~IUIFlows() = default;
std::shared_ptr<IBlockedOperation> IUIFlows::GetNewBlockedOperation(const Action<>&) { return nullptr; }
IHintsHintsData IUIManager::GetNextHint(ModalWindowTypes) { return IHintsHintsData::None(); }
std::shared_ptr<IToggleEncapsulationV2Callbacks> IUIManager::GetToggleEncapsulationCallbacksAutomateFeeding(bool) {
    return nullptr;
}
std::shared_ptr<IToggleEncapsulationV2Callbacks> IUIManager::GetToggleEncapsulationCallbacksAutomateWaterChange(bool) {
    return nullptr;
}
IShopPurchaseEncapsulation::~IShopPurchaseEncapsulation() = default;
IShopPurchaseEncapsulationConsumableWithMonetaryValues::~IShopPurchaseEncapsulationConsumableWithMonetaryValues() =
    default;
IShopPurchaseEncapsulationConsumableWithMonetaryValue::~IShopPurchaseEncapsulationConsumableWithMonetaryValue() =
    default;
Encapsulation::~Encapsulation() = default;
IEquipmentFilterLevelEncapsulation::~IEquipmentFilterLevelEncapsulation() = default;
ISkillEncapsulation::~ISkillEncapsulation() = default;
ITooltip::~ITooltip() = default;
ITooltipable::~ITooltipable() = default;
IParticleManagerIEmitOperation::~IParticleManagerIEmitOperation() = default;
IIAP::~IIAP() = default;
ILevelSkipIAP::~ILevelSkipIAP() = default;
IDiscountableIAP::~IDiscountableIAP() = default;
INotificationAbstraction::~INotificationAbstraction() = default;
INotificationCollector::~INotificationCollector() = default;
IRemoteConfigurationDefaultsProvider::~IRemoteConfigurationDefaultsProvider() = default;
IScreenPositionProvider::~IScreenPositionProvider() = default;
IScreenshotMetadata::~IScreenshotMetadata() = default;
IScreenshot::~IScreenshot() = default;
IScreenshotProvider::~IScreenshotProvider() = default;
IGfxScreenshotProvider::~IGfxScreenshotProvider() = default;

} // namespace kt7
