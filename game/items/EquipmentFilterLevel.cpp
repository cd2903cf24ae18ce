#include "game/items/EquipmentFilterLevel.h"

#include "game/balance/Prices.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/items/KindBase.h"
#include "game/skills/InvestorSkills.h"

namespace kt7 {

EquipmentFilterLevel::~EquipmentFilterLevel() = default;

SimpleMonetaryValueStructBased EquipmentFilterLevel::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    if (context.BuyOption() == IBuyableBaseBuyOptions::ForFree) return SimpleMonetaryValueStructBased::Free();
    const bool isNursery = container_.ContainerType() == ILogicContainerPrototypeContainerTypes::Nursery;
    const auto slots = [&](ILogicEquipmentFilterLevelLevels level) {
        const auto amounts = container_.GetMaximumCreatureAmounts(level, true);
        return isNursery ? amounts.AmountAny : amounts.BaseUnits;
    };
    const auto previous = EquipmentFilterLevelLevelExtensions::GetPreviousLevelIfExists(level_);
    return container_.GetPriceBuyEquipmentFilterLevel(level_, slots(level_) - slots(previous));
}

SimpleMonetaryValueStructBased EquipmentFilterLevel::GetPriceSell(bool considerSkills,
                                                                  const ISellableBaseIContextBase& context) {
    if (context.SellOption() == ISellableBaseSellOptions::ForFree) return SimpleMonetaryValueStructBased::Free();
    auto price = GetPriceBuy(context.AsBuyableContext()).ForceToCoinsIfPossible();
    price.MultiplyBy(Prices::ShareWhenSold, RoundingOptions::RoundArithmetic);
    return SkillValues::AdjustPriceSell(container_.Game(), price, SkillInvestorProfitBoostUseCases::EquipmentFilter,
                                        considerSkills);
}

} // namespace kt7
