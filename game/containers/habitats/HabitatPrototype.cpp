#include "game/containers/habitats/HabitatPrototype.h"

#include "core/enums/Flags.h"
#include "game/balance/Prices.h"
#include "game/containers/habitats/HabitatRecord.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameBase.h"
#include "game/creatures/CreaturePrototypeHelper.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "game/skills/DiverSkills.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/Skills.h"

#include <utility>

namespace kt7 {

namespace {

using Types = ILogicHabitatPrototypeHabitatTypes;
using AbstractedTypes = ILogicHabitatPrototypeHabitatAbstractedTypes;
using UseCases = CreaturePrototypeHelperGetCreaturePrototypeUseCases;

constexpr int CreaturesInDeepHabitat = 8;

} // namespace

HabitatPrototype::HabitatPrototype(GameBase& game, const Identifier& identifier)
    : ContainerPrototypeBase(game, identifier), habitatType_(identifier.GetEnumValue<Types>()) {}
HabitatPrototype::~HabitatPrototype() = default;

std::unique_ptr<HabitatPrototype> HabitatPrototype::CreateForGame(GameBase& game, const Identifier& identifier) {
    return std::make_unique<HabitatPrototype>(game, identifier);
}

SkillInvestorProfitBoostUseCases HabitatPrototype::ProfitBoostUseCase() const {
    return SkillInvestorProfitBoostUseCases::Habitat;
}

MultipleWaterTypes HabitatPrototype::SupportedWaterTypes() {
    return MultipleWaterTypesExtensions::ToMultiple(DefaultWaterType());
}

IGfxHabitatPrototype* HabitatPrototype::GfxOnlyUseIfReallyNeeded() {
    if (!gfx_) gfx_ = Game().Habitats().GetGfxHabitatPrototype(*this);
    return gfx_;
}

ContainerSizeRangeStructBased HabitatPrototype::SupportedSizes() {
    const auto size = DefaultSize().Rect;
    return ContainerSizeRangeStructBased::CreateRect({size.XInternal, size.XInternal}, {size.YInternal, size.YInternal},
                                                     {size.ZInternal, size.ZInternal});
}

int HabitatPrototype::GetMaximumCreatureAmounts(bool includeSkills) {
    if (habitatType_ != Types::OceanDeep) return GfxOnlyUseIfReallyNeeded()->OverallMaximumCreatureCountWithoutSkills();
    GameReal* const career = includeSkills ? Game().AsReal() : nullptr;
    return CreaturesInDeepHabitat + (career ? career->Skills().DiverSharkRising().GetAdditionalAmount(false) : 0);
}

std::vector<CreatureCreationData> HabitatPrototype::GetDefaultCreatures() {
    std::vector<CreatureCreationData> creatures;
    for (IGfxPureCreaturePrototype* const kind : GfxOnlyUseIfReallyNeeded()->GetDefaultCreaturePrototypes())
        if (const auto prototype = Game().Creatures().GetTheOnePrototype(kind->Identifier()))
            creatures.push_back(
                prototype->GetDefaultCreationParameters(MaturityStates::Adult, nullptr, FoodFoodTypes::Level0)
                    .CreationData);
    return creatures;
}

HabitatCreationParameters HabitatPrototype::GetDefaultCreationParameters() {
    HabitatCreationData data;
    data.Prototype = Id();
    data.ContainerSize = DefaultSize();
    data.WaterType = DefaultWaterType();
    data.Creatures = GetDefaultCreatures();
    return HabitatCreationParameters(std::move(data));
}

std::vector<std::shared_ptr<CreaturePrototype>> HabitatPrototype::Kinds(UseCases useCases) {
    if (!creaturePrototypeHelper_)
        creaturePrototypeHelper_ = std::make_unique<CreaturePrototypeHelper>(
            [this] { return GfxOnlyUseIfReallyNeeded()->GetMatchingPureCreaturePrototypes(); }, Game().Creatures());
    return creaturePrototypeHelper_->GetMatchingPureCreaturePrototypes(useCases);
}
std::vector<std::shared_ptr<CreaturePrototype>> HabitatPrototype::GetAvailableCreaturePrototypesShop() {
    if (AbstractedType() != AbstractedTypes::CanBeBought) return {};
    return Kinds(UseCases::Standard | UseCases::PremiumBought);
}
std::vector<std::shared_ptr<CreaturePrototype>>
HabitatPrototype::GetAvailableCreaturePrototypesAutomaticallyAddedDiscoveriesOnly() {
    if (AbstractedType() != AbstractedTypes::AddedAutomatically) return {};
    return Kinds(UseCases::DiscoveryDiscovered | UseCases::DiscoveryNotDiscovered);
}
std::vector<std::shared_ptr<CreaturePrototype>>
HabitatPrototype::GetAvailableCreaturePrototypesAutomaticallyAddedNonDiscoveriesOnly() {
    if (AbstractedType() != AbstractedTypes::AddedAutomatically) return {};
    return Kinds(UseCases::Standard | UseCases::PremiumBought);
}

SimpleMonetaryValueStructBased HabitatPrototype::GetPriceBuy() {
    const bool isUnlocked = habitatType_ != Types::OceanDeep && Game().Habitats().CanUse(*this);
    return isUnlocked ? SimpleMonetaryValueStructBased::Free() : Prices::OfHabitat(habitatType_);
}
SimpleMonetaryValueStructBased HabitatPrototype::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    return context.BuyOption() == IBuyableBaseBuyOptions::ForFree ? SimpleMonetaryValueStructBased::Free()
                                                                  : GetPriceBuy();
}
SimpleMonetaryValueStructBased HabitatPrototype::GetPriceSell(bool considerSkills,
                                                              const ISellableBaseIContextBase& context) {
    if (context.SellOption() == ISellableBaseSellOptions::ForFree || habitatType_ != Types::OceanDeep)
        return SimpleMonetaryValueStructBased::Free();
    SimpleMonetaryValueStructBased price = GetPriceBuy();
    price.MultiplyBy(Prices::ShareWhenSold, RoundingOptions::RoundArithmetic);
    return AdjustPriceSell(price, considerSkills);
}

} // namespace kt7
