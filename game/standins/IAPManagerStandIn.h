#pragma once

#include "contracts/managers/IIAPManager.h"
#include "game/standins/SavedBlock.h"

#include <array>
#include <memory>
#include <vector>

namespace kt7 {

// The products of the shop, from one table. None is discounted, and no store answers.
class IAPManagerStandIn : public SavedBlock<IIAPManager> {
public:
    IAPManagerStandIn();
    ~IAPManagerStandIn() override;

    void PlayGame(IGame&) override {}
    void StopPlayingGame(IGame&) override {}

    // clang-format off
    IIAP& CoinsA() override { return *products_[0]; }
    IIAP& CoinsA2() override { return *products_[1]; }
    IIAP& CoinsB() override { return *products_[2]; }
    IIAP& CoinsC() override { return *products_[3]; }
    IIAP& CoinsD() override { return *products_[4]; }
    IIAP& CoinsE() override { return *products_[5]; }
    IIAP& CoinsF() override { return *products_[6]; }
    IIAP& DiamondsA() override { return *products_[7]; }
    IIAP& DiamondsA2() override { return *products_[8]; }
    IIAP& DiamondsB() override { return *products_[9]; }
    IIAP& DiamondsC() override { return *products_[10]; }
    IIAP& DiamondsD() override { return *products_[11]; }
    IIAP& DiamondsE() override { return *products_[12]; }
    IIAP& DiamondsF() override { return *products_[13]; }
    IIAP& SkillPointsA() override { return *products_[14]; }
    IIAP& SkillPointsB() override { return *products_[15]; }
    IIAP& SkillPointsC() override { return *products_[16]; }
    IIAP& LevelSkipA() override { return *products_[17]; }
    IIAP& LevelSkipB() override { return *products_[18]; }
    IIAP& LevelSkipC() override { return *products_[19]; }
    IIAP& BubbleBankA() override { return *products_[20]; }
    IIAP& BubbleBankB() override { return *products_[21]; }
    IIAP& BubbleBankC() override { return *products_[22]; }
    IIAP& BubbleBankD() override { return *products_[23]; }
    IIAP& BubbleBankE() override { return *products_[24]; }
    IIAP& MultiPackA() override { return *multiPacks_[0]; }
    IIAP& MultiPackB() override { return *multiPacks_[1]; }
    IIAP& MultiPackC() override { return *multiPacks_[2]; }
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
    class Discountable;

    std::vector<std::shared_ptr<IIAP>> products_, multiPacks_;
    std::vector<std::unique_ptr<Discountable>> pairs_;
    std::array<IDiscountableIAP*, 5> discountables_{};
};

} // namespace kt7
