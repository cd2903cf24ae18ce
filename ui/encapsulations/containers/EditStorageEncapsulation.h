#pragma once

#include "ui/encapsulations/containers/EditContainerEncapsulation.h"

namespace kt7 {

class ILogicStorageLevel;

// A game has one storage, so facades of storages stand for the same.
class EditStorageEncapsulation final : public EditContainerEncapsulation {
public:
    explicit EditStorageEncapsulation(std::shared_ptr<Storage> storage);
    ~EditStorageEncapsulation() override;

    Storage* ToStorage() const override { return storage_.get(); }
    int MaxSlotCount();
    int UsedSlotCount(); // creatures and decorations

    IObservableObject<ILogicStorageLevel*>& CurrentLevel();
    Price GetPriceUpgrade();
    Result<BuyResults> CanUpgrade();
    Text GetUpgradeOffer(const IUIContext& ui); // how many more places
    void UpgradeWithUIIntegration(const IUIContext& ui,
                                  const Action<std::shared_ptr<EditStorageEncapsulation>>& onSuccess);

private:
    std::shared_ptr<Storage> storage_;
};

} // namespace kt7
