#pragma once

#include "ui/encapsulations/containers/EditContainerEncapsulation.h"

namespace kt7 {

class ILogicStorageLevel;

// Facade of the storage, of which a game has only one.
class EditStorageEncapsulation final : public EditContainerEncapsulation {
public:
    explicit EditStorageEncapsulation(std::shared_ptr<Storage> storage);
    ~EditStorageEncapsulation() override;

    Storage* ToStorage() const override { return storage_.get(); }
    int MaxSlotCount();
    int UsedSlotCount(); // number of creatures and decorations

    IObservableObject<ILogicStorageLevel*>& CurrentLevel();
    Price GetPriceUpgrade();
    Result<BuyResults> CanUpgrade();
    Text GetUpgradeOffer(const IUIContext& ui); // tells how many places the next level adds
    void UpgradeWithUIIntegration(const IUIContext& ui,
                                  const Action<std::shared_ptr<EditStorageEncapsulation>>& onSuccess);

private:
    std::shared_ptr<Storage> storage_;
};

} // namespace kt7
