/*
 * Shows how full a storage is and lets the player upgrade it. Slot counts, level, price and
 * permission are read from the storage, and the upgrade itself runs inside a callback given to a
 * confirmation window. The offer text and the window find the next level in the same way, so they
 * agree with each other.
 */
#include "ui/encapsulations/containers/EditStorageEncapsulation.h"

#include "contracts/containers/StorageTypes.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/containers/storages/Storage.h"
#include "ui/encapsulations/containers/ContainerTrade.h"

namespace kt7 {

EditStorageEncapsulation::EditStorageEncapsulation(std::shared_ptr<Storage> storage)
    : EditContainerEncapsulation(storage), storage_(std::move(storage)) {}
EditStorageEncapsulation::~EditStorageEncapsulation() = default;

int EditStorageEncapsulation::MaxSlotCount() { return storage_->GetMaximumSlotCount(); }
int EditStorageEncapsulation::UsedSlotCount() { return storage_->GetUsedSlotCount(); }

IObservableObject<ILogicStorageLevel*>& EditStorageEncapsulation::CurrentLevel() { return storage_->Level(); }
EditStorageEncapsulation::Price EditStorageEncapsulation::GetPriceUpgrade() { return storage_->GetPriceUpgrade(); }
Result<BuyResults> EditStorageEncapsulation::CanUpgrade() { return storage_->CanUpgrade(); }

EditStorageEncapsulation::Text EditStorageEncapsulation::GetUpgradeOffer(const IUIContext& ui) {
    // The level is dereferenced without a check, so the storage must have one by now.
    const ILogicStorageLevelLevels level = CurrentLevel().Get()->Level();
    // The places come from comparing two levels. If UpgradeLevel has no value, the current level
    // is used for both.
    const int places = StorageLevelLevelExtensions::GetAdditionalSlotsForParameterLevel(
        level, storage_->UpgradeLevel().value_or(level));
    ILidManager& texts = *ui.LidManager();
    return texts.GetLocalizedString("room.storage", {texts.GetIntegerAsFormattingParameter(places)});
}

void EditStorageEncapsulation::UpgradeWithUIIntegration(
    const IUIContext& ui, const Action<std::shared_ptr<EditStorageEncapsulation>>& onSuccess) {
    const ILogicStorageLevelLevels level = CurrentLevel().Get()->Level();
    const ILogicStorageLevelLevels next = storage_->UpgradeLevel().value_or(level);
    // The callback copies storage_ rather than capturing this, so it works without the facade, but
    // the UI context must still exist when the player confirms.
    ui.UIManager()->ShowConfirmBuyStorageLevel(
        static_cast<int32_t>(level), static_cast<int32_t>(next), GetPriceUpgrade(),
        Fn([&ui, storage = storage_, onSuccess] {
            // The upgrade has to come before the message, which reads the slot count afterwards
            // and so shows the new one. If it fails, there is no toast and onSuccess isn't passed
            // on, but the window still gets the result.
            Result<BuyResults> result = storage->Upgrade();
            if (BuyResultExtensions::IsSuccess(CodeOf(result)))
                ShowSuccess(ui, {.Toast = ui.LidManager()->GetStorageUpgradedMessage(storage->GetMaximumSlotCount()),
                                 .Then = WithFacade<EditStorageEncapsulation>(onSuccess, storage)});
            return result;
        }));
}

} // namespace kt7
