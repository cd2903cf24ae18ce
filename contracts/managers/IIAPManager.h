#pragma once

#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "core/persistence/IPersistingManager.h"
#include "core/values/Guid.h"

#include <cstdint>
#include <memory>
#include <span>

namespace kt7 {

class DateTimeReplacement;
class GameBase;
class IGame;

// The game on whose behalf a purchase is made.
struct IAPContext {
    kt7::Guid Guid;
};

// A product that is bought for real money.
class IIAP {
public:
    virtual ~IIAP();

    // The product wrapped anew for the shop.
    virtual std::shared_ptr<IShopPurchaseEncapsulation> AsNewEncapsulation(GameBase& game) = 0;
};

class ILevelSkipIAP : public virtual IIAP {
public:
    ~ILevelSkipIAP() override;

    virtual int32_t Amount() const = 0; // levels skipped
};

// A product that has a cheaper variant for a while.
class IDiscountableIAP {
public:
    virtual ~IDiscountableIAP();

    virtual bool IsCurrentlyDiscounted(DateTimeReplacement utcNow) = 0;
    virtual double GetDiscountedSecondsLeft(DateTimeReplacement utcNow) = 0;
    virtual IIAP& GetDiscountedIfSoOrUndiscounted(DateTimeReplacement utcNow) = 0;
    virtual IIAP& Discounted() = 0;
};

// The shop's products for real money.
class IIAPManager : public IPersistingManager {
public:
    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;

    virtual IIAP& CoinsA() = 0;
    virtual IIAP& CoinsA2() = 0;
    virtual IIAP& CoinsB() = 0;
    virtual IIAP& CoinsC() = 0;
    virtual IIAP& CoinsD() = 0;
    virtual IIAP& CoinsE() = 0;
    virtual IIAP& CoinsF() = 0;
    virtual IDiscountableIAP& DiscountableCoinsB() = 0;
    virtual IDiscountableIAP& DiscountableCoinsC() = 0;

    virtual IIAP& DiamondsA() = 0;
    virtual IIAP& DiamondsA2() = 0;
    virtual IIAP& DiamondsB() = 0;
    virtual IIAP& DiamondsC() = 0;
    virtual IIAP& DiamondsD() = 0;
    virtual IIAP& DiamondsE() = 0;
    virtual IIAP& DiamondsF() = 0;
    virtual IDiscountableIAP& DiscountableDiamondsB() = 0;
    virtual IDiscountableIAP& DiscountableDiamondsC() = 0;

    virtual IIAP& MultiPackA() = 0;
    virtual IIAP& MultiPackB() = 0;
    virtual IIAP& MultiPackC() = 0;

    virtual IIAP& SkillPointsA() = 0;
    virtual IIAP& SkillPointsB() = 0;
    virtual IIAP& SkillPointsC() = 0;
    virtual IDiscountableIAP& DiscountableSkillPointsA() = 0;

    virtual ILevelSkipIAP& LevelSkipA() = 0;
    virtual ILevelSkipIAP& LevelSkipB() = 0;
    virtual ILevelSkipIAP& LevelSkipC() = 0;

    // One for each level of the bubbles bank.
    virtual IIAP& BubbleBankA() = 0;
    virtual IIAP& BubbleBankB() = 0;
    virtual IIAP& BubbleBankC() = 0;
    virtual IIAP& BubbleBankD() = 0;
    virtual IIAP& BubbleBankE() = 0;

    virtual std::span<IDiscountableIAP* const> DiscountableConsumables() = 0;
    virtual bool HasAnyDiscountedConsumablesOrNonConsumables(bool consumables, bool nonConsumables) = 0;
    // Starts the sale that the service has set, if one is due. Answers whether it did.
    virtual bool DiscountAccordingToSaleConfigIfNeeded(float secondsToDiscount) = 0;
};

} // namespace kt7
