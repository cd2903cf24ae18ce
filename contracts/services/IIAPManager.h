#pragma once

#include "contracts/windows/IShopPurchaseEncapsulation.h"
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
template <class T>
class IObservableObject;

// The game on whose behalf a purchase is made. Nothing asks for it so far.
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

    // Whether the game could take what it pays: there are levels left, the bank is full.
    virtual bool CanBeDeliveredTo(GameBase& game) { return true; }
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

// All products, in the order of the catalogue. A discounted one gives the same as the one before it, for less.
PLATFORM_ENUM(IIAPManagerProducts, int32_t, BubbleBankA, BubbleBankB, BubbleBankC, BubbleBankD, BubbleBankE, CoinsA,
              CoinsA2, CoinsB, CoinsBDiscounted, CoinsC, CoinsCDiscounted, CoinsD, CoinsE, CoinsF, DiamondsA,
              DiamondsA2, DiamondsB, DiamondsBDiscounted, DiamondsC, DiamondsCDiscounted, DiamondsD, DiamondsE,
              DiamondsF, SkillPointsA, SkillPointsADiscounted, SkillPointsB, SkillPointsC, LevelSkipA, LevelSkipB,
              LevelSkipC, MultiPackA, MultiPackB, MultiPackC)

PLATFORM_ENUM(IIAPManagerAvailabilities, int32_t, Availailable, UnavailableNotInitialized,
              Engine_UnavailablePaymentsDisabled, Engine_UnavailableDisabled, Engine_UnavailableNoProducts,
              Engine_UnavailableAppNotKnown, Engine_UnavailableUnknown)

namespace IIAPManagerAvailabilitiesExtensions {
constexpr bool IsAvailable(IIAPManagerAvailabilities a) { return a == IIAPManagerAvailabilities::Availailable; }
// What a purchase is answered meanwhile.
IIAPPurchaseResults AsPurchaseResults(IIAPManagerAvailabilities availability);
} // namespace IIAPManagerAvailabilitiesExtensions

PLATFORM_ENUM(IIAPManagerSpendingTypes, int32_t, NoSpending, Spending)

// The shop's products for real money.
class IIAPManager : public IPersistingManager {
public:
    using Products = IIAPManagerProducts;
    using Availabilities = IIAPManagerAvailabilities;
    using SpendingTypes = IIAPManagerSpendingTypes;

    virtual void PlayGame(IGame& game) = 0;
    virtual void StopPlayingGame(IGame& game) = 0;

    // False: this device has none. Nothing is offered for real money, and whoever looks for it reads "iap.nostore".
    virtual bool HasStore() = 0;
    // Whether the store answers. It changes after the prices have.
    virtual IObservableObject<IIAPManagerAvailabilities>& Availability() = 0;

    virtual IIAP& Product(IIAPManagerProducts product) = 0;
    // The product, or its cheaper twin while that is sold.
    virtual IIAP& Offered(IIAPManagerProducts product, const DateTimeReplacement& utcNow) = 0;

    // The products that have a cheaper twin; none without a store.
    virtual std::span<IDiscountableIAP* const> DiscountableConsumables() = 0;
    virtual bool HasAnyDiscountedConsumablesOrNonConsumables(bool consumables, bool nonConsumables) = 0;
    // Starts the sale that the service has set, if one is due. Answers whether it did.
    virtual bool DiscountAccordingToSaleConfigIfNeeded(float secondsToDiscount) = 0;

    virtual int32_t PurchasesPaidOut() = 0;
    IIAPManagerSpendingTypes SpendingType() {
        return PurchasesPaidOut() > 0 ? SpendingTypes::Spending : SpendingTypes::NoSpending;
    }
    // Of the store's prices, such as "EUR"; empty before it has told them.
    virtual std::string ISOCurrencyCodeEmptyForUninitialized() = 0;
};

} // namespace kt7
