#include "game/standins/IAPManagerStandIn.h"

#include "core/dates/DateTimeReplacement.h"
#include "game/standins/ProductStandIn.h"

#include <algorithm>
#include <fmt/core.h>

namespace kt7 {
namespace {

using Pictures = TemplateV2Types;

struct Row {
    Currencies Currency;
    int Amount;
    int Cents;
    int Rank;
    Pictures Picture;
    ShopMarkers Shelf;
};
// clang-format off
constexpr Row Packs[] = {
    {Currencies::Coin, 200, 199, 10, Pictures::Coins1, ShopMarkers::Coins},
    {Currencies::Coin, 500, 399, 11, Pictures::Coins1A, ShopMarkers::Coins},
    {Currencies::Coin, 1'000, 799, 12, Pictures::Coins2, ShopMarkers::Coins},
    {Currencies::Coin, 2'000, 1499, 14, Pictures::Coins3, ShopMarkers::Coins},
    {Currencies::Coin, 5'000, 2999, 16, Pictures::Coins4, ShopMarkers::Coins},
    {Currencies::Coin, 10'000, 5499, 17, Pictures::Coins5, ShopMarkers::Coins},
    {Currencies::Coin, 20'000, 9999, 18, Pictures::Coins6, ShopMarkers::Coins},
    {Currencies::Diamond, 20, 199, 20, Pictures::Diamonds1, ShopMarkers::Diamonds},
    {Currencies::Diamond, 50, 399, 21, Pictures::Diamonds1A, ShopMarkers::Diamonds},
    {Currencies::Diamond, 100, 799, 22, Pictures::Diamonds2, ShopMarkers::Diamonds},
    {Currencies::Diamond, 200, 1499, 24, Pictures::Diamonds3, ShopMarkers::Diamonds},
    {Currencies::Diamond, 500, 2999, 26, Pictures::Diamonds4, ShopMarkers::Diamonds},
    {Currencies::Diamond, 1'000, 5499, 27, Pictures::Diamonds5, ShopMarkers::Diamonds},
    {Currencies::Diamond, 2'000, 9999, 28, Pictures::Diamonds6, ShopMarkers::Diamonds},
    {Currencies::SkillPoint, 2, 499, 30, Pictures::SkillPoints1, ShopMarkers::SkillPoints},
    {Currencies::SkillPoint, 10, 1999, 32, Pictures::SkillPoints2, ShopMarkers::SkillPoints},
    {Currencies::SkillPoint, 30, 4999, 33, Pictures::SkillPoints3, ShopMarkers::SkillPoints},
    {Currencies::LevelInternalOnly, 2, 499, 40, Pictures::LevelUp1, ShopMarkers::LevelSkipper},
    {Currencies::LevelInternalOnly, 10, 1999, 41, Pictures::LevelUp2, ShopMarkers::LevelSkipper},
    {Currencies::LevelInternalOnly, 30, 4999, 42, Pictures::LevelUp3, ShopMarkers::LevelSkipper},
    {Currencies::Diamond, 40, 199, 50, Pictures::Diamonds1, ShopMarkers::Consumables},
    {Currencies::Diamond, 80, 299, 51, Pictures::Diamonds1A, ShopMarkers::Consumables},
    {Currencies::Diamond, 120, 399, 52, Pictures::Diamonds2, ShopMarkers::Consumables},
    {Currencies::Diamond, 160, 499, 53, Pictures::Diamonds2, ShopMarkers::Consumables},
    {Currencies::Diamond, 200, 599, 54, Pictures::Diamonds3, ShopMarkers::Consumables},
};
// clang-format on

// As a store names its products.
const char* NameOf(Currencies currency) {
    switch (currency) {
    case Currencies::Diamond: return "diamonds";
    case Currencies::SkillPoint: return "skill points";
    case Currencies::LevelInternalOnly: return "levels";
    default: return "coins";
    }
}

template <class TPack>
typename TPack::Settings SettingsOf(const std::string& title, int cents, int rank, Pictures picture) {
    return {title, fmt::format("${}.{:02}", cents / 100, cents % 100), RealPrice::OfCents(cents), rank, picture};
}

} // namespace

class IAPManagerStandIn::Discountable final : public IDiscountableIAP {
public:
    explicit Discountable(IIAP& product) : product_(product) {}
    bool IsCurrentlyDiscounted(DateTimeReplacement) override { return false; }
    double GetDiscountedSecondsLeft(DateTimeReplacement) override { return 0; }
    IIAP& GetDiscountedIfSoOrUndiscounted(DateTimeReplacement) override { return product_; }
    IIAP& Discounted() override { return product_; }

private:
    IIAP& product_;
};

IAPManagerStandIn::IAPManagerStandIn() {
    for (const Row& row : Packs) {
        const std::string title = fmt::format("{} {}", row.Amount, NameOf(row.Currency));
        products_.push_back(
            std::make_shared<PackStandIn>(SettingsOf<PackStandIn>(title, row.Cents, row.Rank, row.Picture),
                                          SimpleMonetaryValueStructBased(row.Currency, row.Amount), row.Shelf));
    }
    const auto pack = [&](int cents, int rank, Pictures picture, std::vector<SimpleMonetaryValueStructBased> values) {
        multiPacks_.push_back(std::make_shared<MultiPackStandIn>(
            SettingsOf<MultiPackStandIn>("Pack", cents, rank, picture), std::move(values)));
    };
    pack(99, 4, Pictures::PackDiamondsCoins1, {{Currencies::Diamond, 10}, {Currencies::Coin, 100}});
    pack(399, 5, Pictures::PackDiamondsCoins2, {{Currencies::Diamond, 50}, {Currencies::Coin, 500}});
    pack(499, 6, Pictures::PackDiamondsSkillPoints, {{Currencies::Diamond, 50}, {Currencies::SkillPoint, 2}});
    for (IIAP* const product : {&CoinsB(), &CoinsC(), &DiamondsB(), &DiamondsC(), &SkillPointsA()})
        pairs_.push_back(std::make_unique<Discountable>(*product));
    std::ranges::transform(pairs_, discountables_.begin(), [](const auto& pair) { return pair.get(); });
}

IAPManagerStandIn::~IAPManagerStandIn() = default;

} // namespace kt7
