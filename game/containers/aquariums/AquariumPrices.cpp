#include "core/helpers/RoundingHelper.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "game/balance/Prices.h"
#include "game/balance/ZRConstants.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/base/ContainerSizeClasses.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/modes/GameReal.h"
#include "game/placed/Background.h"
#include "game/placed/Gravel.h"
#include "game/placed/Light.h"
#include "game/placed/Scattered.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"

#include <utility>

namespace kt7 {

namespace {

using Money = SimpleMonetaryValueStructBased;
using Components = MonetaryValuesForComponentsComponentTypes;

bool IsFree(const ISellableBaseIContextBase& context) {
    return context.SellOption() == ISellableBaseSellOptions::ForFree;
}

SimpleContainerSizeStructBased LargestOf(const ContainerSizeRangeStructBased& range) {
    if (range.Type == IContainerSizeTypes::Round)
        return SimpleContainerSizeStructBased::CreateRound(range.Round.RadiusInternalRange.Max(),
                                                           range.Round.HeightInternalRange.Max());
    return SimpleContainerSizeStructBased::CreateRect(range.Rect.XInternalRange.Max(), range.Rect.YInternalRange.Max(),
                                                      range.Rect.ZInternalRange.Max());
}

} // namespace

template <class F>
void Aquarium::ForContentBesidesCreatures(F&& f) {
    for (const auto& item : Decorations().TheItems()) f(*item, Components::Decoration);
    for (const auto& item : Scattereds().TheItems()) f(*item, Components::Other);
    for (const auto& item : Gravels().TheItems()) f(*item, Components::Other);
    for (const auto& item : Lights().TheItems()) f(*item, Components::Other);
    for (const auto& item : Backgrounds().TheItems()) f(*item, Components::Other);
    f(EquipmentFilter(), Components::EquipmentFilter);
}

Money Aquarium::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    return context.BuyOption() == IBuyableBaseBuyOptions::ForFree ? Money::Free() : GetPriceBuy(true);
}

Money Aquarium::GetPriceBuy(bool askGfxForOversizeCorrection) {
    const int baseUnits = GetMaximumCreatureAmounts(CreatureAmountsFilterOptions::NoFilter, true).BaseUnits;
    const Money price(Currencies::Coin, BigInt(ZRConstants::CoinsPerAquaSlot) * BigInt(baseUnits));
    GameReal* const career = askGfxForOversizeCorrection ? Game().AsReal() : nullptr;
    if (!career) return price;

    const ILogicAquariumPrototypeAquariumTypes type = prototype_->AquariumType();
    const auto correct = [&](auto& skill) {
        if (!skill.IsOversize(type, ContainerSize().AsStruct(), true).OverSize()) return price;
        const auto largestNormal = AsComplexClass(LargestOf(skill.GetSupportedSize(type, true, false, false)));
        const int baseUnitsNormal =
            prototype_->GetMaximumCreatureAmounts(ILogicEquipmentFilterLevelLevels::None, *largestNormal).BaseUnits;
        return GfxOnlyUseIfReallyNeeded()->CorrectPriceBuyForOversize(price, baseUnits, baseUnitsNormal);
    };
    return AquariumTypeExtensions::IsRect(type) ? correct(career->Skills().AquaristLargerTanksRect())
                                                : correct(career->Skills().AquaristLargerTanksRound());
}

Money Aquarium::AdjustSalesPriceForCleanliness(const Money& price) const {
    const float amount = static_cast<float>(price.AmountAsInt()) * cleanliness_;
    return {price.Currency, BigInt(RoundingHelper::RoundToInt(amount, RoundingOptions::RoundArithmetic))};
}

Money Aquarium::GetPriceSellTankOnly(bool considerSkills, bool considerCleanliness) {
    Money price = GetPriceBuy(false).ForceToCoinsIfPossible();
    price.MultiplyBy(Prices::ShareWhenSold, RoundingOptions::RoundArithmetic);
    if (considerCleanliness) price = AdjustSalesPriceForCleanliness(price);
    return prototype_->AdjustPriceSell(price, considerSkills);
}

Money Aquarium::GetPriceSell(bool considerSkills, bool considerHappiness, bool considerCleanliness,
                             const ISellableBaseIContextBase& context) {
    if (IsFree(context)) return Money::Free();
    Money total = GetPriceSellTankOnly(considerSkills, considerCleanliness);
    for (const auto& creature : Creatures().TheItems())
        total.AddWithConversion(creature->GetPriceSell(considerSkills, considerHappiness, context));
    ForContentBesidesCreatures(
        [&](auto& item, Components) { total.AddWithConversion(item.GetPriceSell(considerSkills, context)); });
    return total;
}

MonetaryValuesForComponents Aquarium::GetDetailedPriceSell(bool considerSkills, bool considerHappiness,
                                                           bool considerCleanliness,
                                                           const ISellableBaseIContextBase& context) {
    MonetaryValuesForComponents prices;
    if (IsFree(context)) return prices;
    prices.Add(Components::Aquarium, GetPriceSellTankOnly(considerSkills, considerCleanliness));
    for (const auto& creature : Creatures().TheItems())
        prices.Add(Components::Creature, creature->GetPriceSell(considerSkills, considerHappiness, context));
    ForContentBesidesCreatures(
        [&](auto& item, Components component) { prices.Add(component, item.GetPriceSell(considerSkills, context)); });
    return prices;
}

int Aquarium::GetGamePointsSell(bool considerSkills, bool considerHappiness, bool considerCleanliness,
                                const ISellableBaseIContextBase& context) {
    if (IsFree(context)) return 0;
    int points = ContainerBase::GetGamePointsSell(considerSkills, context);
    if (considerCleanliness)
        points =
            RoundingHelper::RoundToInt(cleanliness_ * static_cast<float>(points), RoundingOptions::RoundArithmetic);
    for (const auto& creature : Creatures().TheItems())
        points += creature->GetGamePointsSell(considerSkills, considerHappiness, context);
    ForContentBesidesCreatures(
        [&](auto& item, Components) { points += item.GetGamePointsSell(considerSkills, context); });
    return points;
}

int Aquarium::GetBubblesSell(bool considerSkills, bool considerHappiness, bool considerCleanliness,
                             const ISellableBaseIContextBase& context) {
    if (IsFree(context)) return 0;
    int bubbles = ContainerBase::GetBubblesSell(considerSkills, context);
    if (considerCleanliness)
        bubbles =
            RoundingHelper::RoundToInt(cleanliness_ * static_cast<float>(bubbles), RoundingOptions::RoundArithmetic);
    for (const auto& creature : Creatures().TheItems())
        bubbles += creature->GetBubblesSell(considerSkills, considerHappiness, context);
    ForContentBesidesCreatures(
        [&](auto& item, Components) { bubbles += item.GetBubblesSell(considerSkills, context); });
    return bubbles;
}

int Aquarium::GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) {
    int points = ContainerBase::GetGamePointsBuy(considerSkills, context);
    for (const auto& creature : Creatures().TheItems()) points += creature->GetGamePointsBuy(considerSkills, context);
    ForContentBesidesCreatures(
        [&](auto& item, Components) { points += item.GetGamePointsBuy(considerSkills, context); });
    return points;
}

int Aquarium::GetBubblesBuy(bool considerSkills, const IBuyableBaseIContextBase& context) {
    int bubbles = ContainerBase::GetBubblesBuy(considerSkills, context);
    for (const auto& creature : Creatures().TheItems()) bubbles += creature->GetBubblesBuy(considerSkills, context);
    ForContentBesidesCreatures([&](auto& item, Components) { bubbles += item.GetBubblesBuy(considerSkills, context); });
    return bubbles;
}

} // namespace kt7
