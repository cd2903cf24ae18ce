#pragma once

#include "contracts/managers/IIAPManager.h"
#include "game/standins/SavedBlock.h"

#include <array>
#include <memory>
#include <vector>

namespace kt7 {

// The products of the shop, from one table. None is discounted, and none can be bought.
class IAPManagerStandIn : public SavedBlock<IIAPManager> {
public:
    IAPManagerStandIn();
    ~IAPManagerStandIn() override;

    void PlayGame(IGame&) override {}
    void StopPlayingGame(IGame&) override {}

    // clang-format off
    IIAP& CoinsA() override { return Product(0); }
    IIAP& CoinsA2() override { return Product(1); }
    IIAP& CoinsB() override { return Product(2); }
    IIAP& CoinsC() override { return Product(3); }
    IIAP& CoinsD() override { return Product(4); }
    IIAP& CoinsE() override { return Product(5); }
    IIAP& CoinsF() override { return Product(6); }
    IIAP& DiamondsA() override { return Product(7); }
    IIAP& DiamondsA2() override { return Product(8); }
    IIAP& DiamondsB() override { return Product(9); }
    IIAP& DiamondsC() override { return Product(10); }
    IIAP& DiamondsD() override { return Product(11); }
    IIAP& DiamondsE() override { return Product(12); }
    IIAP& DiamondsF() override { return Product(13); }
    IIAP& MultiPackA() override { return Product(14); }
    IIAP& MultiPackB() override { return Product(15); }
    IIAP& MultiPackC() override { return Product(16); }
    IIAP& SkillPointsA() override { return Product(17); }
    IIAP& SkillPointsB() override { return Product(18); }
    IIAP& SkillPointsC() override { return Product(19); }
    IIAP& BubbleBankA() override { return Product(20); }
    IIAP& BubbleBankB() override { return Product(21); }
    IIAP& BubbleBankC() override { return Product(22); }
    IIAP& BubbleBankD() override { return Product(23); }
    IIAP& BubbleBankE() override { return Product(24); }
    ILevelSkipIAP& LevelSkipA() override;
    ILevelSkipIAP& LevelSkipB() override;
    ILevelSkipIAP& LevelSkipC() override;
    IDiscountableIAP& DiscountableCoinsB() override { return *discountables_[0]; }
    IDiscountableIAP& DiscountableCoinsC() override { return *discountables_[1]; }
    IDiscountableIAP& DiscountableDiamondsB() override { return *discountables_[2]; }
    IDiscountableIAP& DiscountableDiamondsC() override { return *discountables_[3]; }
    IDiscountableIAP& DiscountableSkillPointsA() override { return *discountables_[4]; }
    // clang-format on

    std::span<IDiscountableIAP* const> DiscountableConsumables() override { return discountables_; }
    bool HasAnyDiscountedConsumablesOrNonConsumables(bool, bool) override { return false; }
    bool DiscountAccordingToSaleConfigIfNeeded(float) override { return false; }

private:
    struct Products;

    IIAP& Product(size_t index) const;

    std::unique_ptr<Products> products_;
    std::array<IDiscountableIAP*, 5> discountables_;
};

} // namespace kt7
