/*
 * Presents a single filter level of one container to the windows through an interface that knows
 * nothing of the game classes. The object is little more than a pair of container and level: both
 * are set in the constructor, and the methods look up everything else through them. Listeners are
 * registered with the container, not here, so they must be removed with the same listener.
 */
#pragma once

#include "contracts/water/EquipmentFilterLevels.h"
#include "contracts/windows/IEquipmentFilterLevelEncapsulation.h"

namespace kt7 {

class IContainerWithEquipmentFilterAndCreatures;

// Facade of a level of the filter in an aquarium or nursery.
class EquipmentFilterLevelEncapsulation final : public virtual IEquipmentFilterLevelEncapsulation {
public:
    EquipmentFilterLevelEncapsulation(IContainerWithEquipmentFilterAndCreatures& container,
                                      ILogicEquipmentFilterLevelLevels level);
    ~EquipmentFilterLevelEncapsulation() override;

    BuyResults CanBuy() override;
    void BuyWithUIIntegration(const IUIContext& uiContext, const Action<>& onBought) override;
    SimpleMonetaryValueStructBased GetPriceUpgradeTo() override;
    std::shared_ptr<const IString> GetName(const IUIContext& uiContext) override;
    std::shared_ptr<const IString> GetNameOfLevelBelow(const IUIContext& uiContext) override;
    // Sponge_1 is the one level that can't be locked; for the others IsLevelLocked compares game
    // levels.
    bool CanBeLocked() override { return level_ != ILogicEquipmentFilterLevelLevels::Sponge_1; }
    bool IsEnabled() override;
    ILogicCreaturePrototypeSizeClassesAmounts GetAdditionalAmountsThisLevelOnly(bool includeSkills) override;
    void ListenForChange(const Action<>& listener) override;
    void UnlistenForChange(const Action<>& listener) override;

    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& uiContext) override;
    int GameLevelRequired() override;
    bool IsLevelLocked() override;
    int DefaultSortingRank() override;
    std::shared_ptr<const IString> GetGameLevelRequired(const IUIContext& uiContext, bool withLevelText) override;

protected:
    bool IsSame(const Encapsulation& other) const override;

private:
    // Shared, so a window may keep the facade without holding the container itself.
    std::shared_ptr<IContainerWithEquipmentFilterAndCreatures> container_;
    ILogicEquipmentFilterLevelLevels level_;
};

} // namespace kt7
