/*
 * Implements what a product can do: describe itself, tell whether it can be bought, start the
 * purchase and hand out its goods. A product starts with US prices from its table row, which the
 * store's report later overwrites. A purchase checks the connection, the current game and the
 * store before it reaches the manager's StartPurchase; handing out the goods is a separate step
 * through PayOutTo. Discounts are computed at each call from the current prices, with other
 * products found through the manager.
 */
#include "game/shop/Products.h"

#include "contracts/texts/ILidManager.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "game/modes/BubblesBank.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealPoints.h"
#include "game/shop/IAPManagerBase.h"
#include "game/shop/PriceFormatter.h"
#include "game/shop/ShopPurchaseEncapsulation.h"

#include <algorithm>
#include <array>
#include <fmt/core.h>
#include <limits>

namespace kt7 {
namespace {

// Returns the price times `halves` / 2, in whole cents. Half a cent is rounded to the even number.
RealPrice HalvesOf(RealPrice price, int halves) {
    constexpr int64_t PerCent = 100;
    // Half of 1.99 shows the rounding: 19,900 * 1 / 200 is 99 with a rest of 100, exactly half a
    // cent, and as 99 is odd the result is 100 cents. Half of 4.01 is 200.5 and becomes 200.
    const int64_t doubled = price.TenThousandths * halves, whole = doubled / (2 * PerCent);
    const int64_t rest = doubled % (2 * PerCent);
    return RealPrice::OfCents(whole + (rest > PerCent || (rest == PerCent && whole % 2 != 0) ? 1 : 0));
}

int AmountOf(const ProductPart& part) { return ProductTable::RowOf(part.Product).Amount * part.Halves / 2; }

int AmountOf(const ProductRow& row, Currencies currency) {
    for (const ProductPart& part : row.Parts)
        if (ProductTable::RowOf(part.Product).Currency == currency) return AmountOf(part);
    return 0;
}

} // namespace

IAPBase::IAPBase(IAPManagerBase& manager, const ProductRow& row, std::span<const int> amounts)
    : manager_(manager), row_(row) {
    ILidManager& texts = *manager.InjectionManager()->Get<ILidManager>();
    const auto text = [&](const char* lid) {
        std::vector<ILidManager::Parameter> parameters;
        for (const int amount : amounts) parameters.push_back(texts.GetIntegerAsFormattingParameter(amount));
        return texts.GetLocalizedString(lid, std::move(parameters));
    };
    const ProductTexts& lids = *row.Texts;
    description_.Title = text(lids.Name);
    description_.Description = text(lids.Description);
    description_.DescriptionDelivered = text(lids.DescriptionDelivered);
    if (lids.Info) description_.Info = texts.GetLocalizedString(lids.Info);
    description_.PriceString = AsDirectString(fmt::format("${}.{:02}", row.Cents / 100, row.Cents % 100));
    description_.Price = PriceFallback();
}
IAPBase::~IAPBase() = default;

void IAPBase::InjectStoreDescription(const StorePrice& price) {
    // Each value is taken over on its own, so an incomplete report leaves the earlier text, price
    // or currency in place.
    if (!price.PriceText.empty()) description_.PriceString = AsDirectString(price.PriceText);
    if (price.Price > RealPrice()) description_.Price = price.Price;
    if (!price.CurrencyCode.empty()) description_.CurrencyCode = price.CurrencyCode;
}

bool IAPBase::CanBeDeliveredTo(GameBase& game) {
    GameReal* const career = game.AsReal();
    if (!career) return false;
    if (const auto level = row_.BankLevel()) {
        BubblesBank& bank = career->BubblesBank();
        // The product must match the present level of the bank, or the player would pay the price
        // of another level.
        return bank.CanBuy() && bank.CurrentLevel().Get() == *level;
    }
    // Levels must fit in full: with a maximum of 100, the 10 levels of LevelSkipB are accepted at
    // level 90 and refused at 91.
    return row_.Currency != Currencies::LevelInternalOnly ||
           career->Level() + row_.Amount <= career->RealGamePoints().CurrentMaxLevel();
}

// Also checks whether the game can take the product, so that nobody pays for something that can't be delivered.
IIAPPurchaseResults IAPBase::CanPurchase() {
    GameBase* const game = manager_.CurrentGame();
    if (!game || !CanBeDeliveredTo(*game)) return IIAPPurchaseResults::ErrorNotAllowed;
    return IIAPManagerAvailabilitiesExtensions::AsPurchaseResults(manager_.Availability().Get());
}

std::shared_ptr<IDelayedValue<Result<IIAPPurchaseResult>>> IAPBase::TryPurchase() {
    using Answer = Result<IIAPPurchaseResult>;
    const IInjectionManager& managers = *manager_.InjectionManager();
    const DelayedValueContext context(managers);
    const bool isOnline = managers.Get<IEngineManager>()->IsOnline().Get();
    // Being offline is reported first, even if the purchase would also be refused for another
    // reason.
    const IIAPPurchaseResults can = isOnline ? CanPurchase() : IIAPPurchaseResults::NotConnected;
    if (!PurchaseResultExtensions::IsSuccess(can))
        return std::make_shared<KnownDelayedValue<Answer>>(context, Answer::Of({can, {}}));
    const auto value =
        std::make_shared<CancellableDelayedValueWithCode<Answer>>(context, true, ExecutionModes::MainThreadNow);
    // The store may answer after this method has returned. So the code holds the product through
    // Hold(this), and the inner function copies `report` instead of referring to it.
    value->SetCode(Fn([product = Hold(this)](const DelayedReport<Answer>& report) {
                       product->manager_.StartPurchase(
                           *product, Fn([report](const IIAPPurchaseResult& result) { report(Answer::Of(result)); }));
                   }),
                   true);
    return value;
}

float IAPBase::GetDiscountFrom0To1(RealPrice undiscounted, RealPrice discounted) {
    if (undiscounted == RealPrice() || discounted == RealPrice()) return 0;
    // From 7.99 to 3.99 is 1 - 0.499, about 0.5. The clamp gives 0 if the discounted product costs
    // more than the other.
    return std::clamp(1 - static_cast<float>(discounted.ToDouble() / undiscounted.ToDouble()), 0.0f, 1.0f);
}

using Pack = ConsumableIAPBaseWithMonetaryValue;

Pack::ConsumableIAPBaseWithMonetaryValue(IAPManagerBase& manager, const ProductRow& row)
    : IAPBase(manager, row, std::span(&row.Amount, 1)) {}
Pack::~ConsumableIAPBaseWithMonetaryValue() = default;

IIAP& Pack::Undiscounted() const {
    // Call this only for a twin: the number below another product belongs to an unrelated one, and
    // below the first product to none.
    return Manager().Product(static_cast<IIAPManagerProducts>(static_cast<int>(Row().Product) - 1));
}
bool Pack::IsDiscounted() { return ProductTable::IsTwin(Row().Product); }
float Pack::DiscountFrom0To1() {
    return IsDiscounted() ? GetDiscountFrom0To1(Undiscounted().Description().Price, Description().Price) : 0;
}
std::string Pack::UndiscountedPriceString() {
    return (IsDiscounted() ? Undiscounted() : *this).Description().PriceString->Value();
}
double Pack::GetDiscountedSecondsLeft(DateTimeReplacement utcNow) {
    return Manager().GetDiscountedSecondsLeft(Row().Product, utcNow);
}
std::shared_ptr<IShopPurchaseEncapsulation> Pack::AsNewEncapsulation(GameBase& game) {
    return std::make_shared<ShopPurchaseEncapsulationConsumableWithMonetaryValue>(*this, game);
}

bool Pack::PayOutTo(GameBase& game) {
    const auto level = Row().BankLevel();
    if (!level) return game.PayoutIAP(MonetaryValue());
    // The bank receives the level, not the row's Amount. It is reached through a GameReal, so
    // other games receive nothing.
    GameReal* const career = game.AsReal();
    return career && career->BubblesBank().PayOut(*level);
}

using Packs = ConsumableIAPBaseWithMonetaryValues;

// The texts get four amounts in a fixed order. Goods that a pack lacks keep their place as 0, so
// MultiPackC passes 0 coins, 50 diamonds, 2 skill points and 0 levels.
Packs::ConsumableIAPBaseWithMonetaryValues(IAPManagerBase& manager, const ProductRow& row)
    : IAPBase(manager, row,
              std::array{AmountOf(row, Currencies::Coin), AmountOf(row, Currencies::Diamond),
                         AmountOf(row, Currencies::SkillPoint), AmountOf(row, Currencies::LevelInternalOnly)}) {}
Packs::~ConsumableIAPBaseWithMonetaryValues() = default;

std::vector<SimpleMonetaryValueStructBased> Packs::MonetaryValues() const {
    std::vector<SimpleMonetaryValueStructBased> values;
    // PayOutTo hands out the goods in this order too. MultiPackA gives 10 diamonds, then 100
    // coins; amounts of 0 are left out.
    for (const Currencies currency :
         {Currencies::Diamond, Currencies::Coin, Currencies::SkillPoint, Currencies::LevelInternalOnly})
        if (const int amount = AmountOf(Row(), currency)) values.emplace_back(currency, amount);
    return values;
}

RealPrice Packs::UndiscountedPrice() const {
    // Each part is rounded before it is added: at table prices, MultiPackA comes to 1.00 + 1.00 =
    // 2.00, not 1.99.
    RealPrice sum;
    for (const ProductPart& part : Row().Parts)
        sum.TenThousandths += HalvesOf(Manager().Product(part.Product).Description().Price, part.Halves).TenThousandths;
    return sum;
}
float Packs::DiscountFrom0To1() { return GetDiscountFrom0To1(UndiscountedPrice(), Description().Price); }
std::string Packs::UndiscountedPriceString() {
    // The sum is formatted with the currency of the first part. A pack therefore needs at least
    // one part, and all its parts priced in the same currency.
    return PriceFormatter::FormatPrice(UndiscountedPrice(),
                                       Manager().Product(Row().Parts.front().Product).Description().CurrencyCode,
                                       Manager().InjectionManager()->Get<IEngineManager>()->GetSystemLanguage());
}
double Packs::GetDiscountedSecondsLeft(DateTimeReplacement) { return std::numeric_limits<double>::max(); }
std::shared_ptr<IShopPurchaseEncapsulation> Packs::AsNewEncapsulation(GameBase& game) {
    return std::make_shared<ShopPurchaseEncapsulationConsumableWithMonetaryValues>(*this, game);
}

// If the game refuses one of the goods, it still gets the others.
bool Packs::PayOutTo(GameBase& game) {
    bool isPaid = false;
    // The payout must stand left of `||`: the other way round, the first success would skip the
    // remaining goods. One accepted good is enough for true.
    for (const SimpleMonetaryValueStructBased& value : MonetaryValues()) isPaid = game.PayoutIAP(value) || isPaid;
    return isPaid;
}

} // namespace kt7
