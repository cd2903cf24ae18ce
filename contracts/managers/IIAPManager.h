#pragma once

#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/persistence/IPersistingManager.h"
#include "core/results/Result.h"
#include "core/texts/IString.h"
#include "core/values/Guid.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace kt7 {

class DateTimeReplacement;
class GameBase;
class IGame;
template <class T>
class IDelayedValue;

// The game on whose behalf a purchase is made.
struct IAPContext {
    kt7::Guid Guid;
};

// How a purchase ended. The player reads the code as two hexadecimal digits.
PLATFORM_ENUM(IIAPPurchaseResults, int32_t, Success, Cancelled, ErrorUnknown, ErrorNotAllowed,
              Error_Engine_PurchasingUnavailable, Error_Engine_ExistingPurchasePending, Error_Engine_ProductUnavailable,
              Error_Engine_SignatureInvalid, Error_Engine_UserCancelled, Error_Engine_IsRefund,
              Error_Engine_PaymentDeclined, Error_Engine_DuplicateTransaction, Error_Engine_Unknown, NotConnected = 15,
              WaitingForParentApproval)

struct IIAPPurchaseResult {
    IIAPPurchaseResults Result = IIAPPurchaseResults::ErrorUnknown;
    std::string PotentialDetails; // of a failure
};

namespace PurchaseResultExtensions {
constexpr bool IsSuccess(IIAPPurchaseResults result) { return result == IIAPPurchaseResults::Success; }
constexpr bool IsNotConnected(IIAPPurchaseResults result) { return result == IIAPPurchaseResults::NotConnected; }
// Nothing went wrong: the player changed his mind, or the purchase is still on its way.
bool TreatAsSuccessInUI(IIAPPurchaseResults result);
std::string GetErrorCode(IIAPPurchaseResults result);
} // namespace PurchaseResultExtensions

// An amount of real money, exact to a ten-thousandth of the currency's unit.
struct RealPrice {
    int64_t TenThousandths = 0;

    static constexpr RealPrice OfCents(int64_t cents) { return {cents * 100}; }
    double ToDouble() const { return static_cast<double>(TenThousandths) / 10'000; }
    auto operator<=>(const RealPrice&) const = default;
};

// What the shop says of a product. Texts are never absent, but may be empty.
struct IIAPItemDescription {
    using Text = std::shared_ptr<const IString>;

    Text Info = DirectString::Empty();
    Text Title = DirectString::Empty();
    Text Description = DirectString::Empty();
    Text DescriptionDelivered = DirectString::Empty(); // once it is paid out
    Text PriceString = DirectString::Empty();          // with its currency
    RealPrice Price;
    std::string CurrencyCode = "USD";
};

// A product that is bought for real money. It lives as long as the manager that offers it.
class IIAP : public virtual IDefaultSortable {
public:
    using PurchaseResults = IIAPPurchaseResults;
    using PurchaseResult = IIAPPurchaseResult;

    ~IIAP() override;

    virtual TemplateV2Types TemplateV2Type() const = 0; // the picture
    virtual bool IsDeveloperEnabled() const { return true; }
    virtual const IIAPItemDescription& Description() const = 0;
    virtual RealPrice PriceFallback() const = 0; // in dollars, whatever the store's currency

    // Success: a purchase may start now.
    virtual IIAPPurchaseResults CanPurchase() = 0;
    // Starts a purchase. Whoever waits may go; the purchase goes on and is paid out.
    virtual std::shared_ptr<IDelayedValue<Result<IIAPPurchaseResult>>> TryPurchase() = 0;

    virtual bool IsDiscounted() { return false; }
    virtual float DiscountFrom0To1() { return 0; }
    virtual std::string UndiscountedPriceString() { return Description().PriceString->Value(); }
    virtual double GetDiscountedSecondsLeft(DateTimeReplacement utcNow);

    // The product wrapped anew for the shop.
    virtual std::shared_ptr<IShopPurchaseEncapsulation> AsNewEncapsulation(GameBase& game) = 0;
};

// One that pays an amount, and one that pays several.
class IConsumableIAPWithMonetaryValue : public virtual IIAP {
public:
    ~IConsumableIAPWithMonetaryValue() override;

    virtual SimpleMonetaryValueStructBased MonetaryValue() const = 0;
    // Where it lies in the shop: with the coins, the diamonds and so on; with the Consumables, if it has no shelf.
    virtual ShopMarkers Shelf() const = 0;
};
class IConsumableIAPWithMonetaryValues : public virtual IIAP {
public:
    ~IConsumableIAPWithMonetaryValues() override;

    virtual std::vector<SimpleMonetaryValueStructBased> MonetaryValues() const = 0;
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

    virtual IIAP& LevelSkipA() = 0;
    virtual IIAP& LevelSkipB() = 0;
    virtual IIAP& LevelSkipC() = 0;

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
