#include "game/containers/nurseries/Nursery.h"

#include "contracts/containers/ContainerSizes.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "game/balance/Prices.h"
#include "game/balance/ZRConstants.h"
#include "game/containers/base/FilterTerms.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameBase.h"
#include "game/core/NotificationsHelper.h"
#include "game/creatures/Creature.h"

#include <algorithm>
#include <limits>

namespace kt7 {

namespace {

using Levels = ILogicEquipmentFilterLevelLevels;
using Money = SimpleMonetaryValueStructBased;
using enum ContainerPermissions;

constexpr ContainerPermissionSet OfNursery{TakeScreenshots,
                                           AddCreatures,
                                           RemoveCreatures,
                                           ChangeCreatures,
                                           TimeWarp,
                                           AddEquipmentFilters,
                                           RemoveEquipmentFilters,
                                           Rename,
                                           Move,
                                           Rotate,
                                           Zoom,
                                           UpgradeLevel};

const BuyTerms<IContainerWithEquipmentFilter, EquipmentFilterLevel> FilterLevelTerms{
    .ItemId = [](const EquipmentFilterLevel& level) { return "fi_nursery_" + platform::EnumName(level.Level()); },
    .Check = &CheckGameLevelForFilter};

} // namespace

Nursery::Nursery(GameBase& game)
    : WithEquipmentFilter(FilterLevelTerms, game, IGfxGameCreationUseCases::Standard), permissions_(*this, OfNursery) {}
Nursery::~Nursery() = default;

std::shared_ptr<Nursery> Nursery::CreateInternal(GameBase& game, const NurseryCreationData& creationData) {
    std::shared_ptr<Nursery> nursery(new Nursery(game));
    nursery->Init(creationData);
    return nursery;
}

void Nursery::Init(const NurseryCreationData& creationData) {
    kt7::Nurseries& nurseries = Game().Nurseries();
    prototype_ = nurseries.GetTheOnePrototype(creationData.Prototype);
    twin_ = GfxTwin<IGfxNursery>(creationData.GfxData);
    const auto size = NurseryTypeExtensions::GetSize(prototype_->NurseryType());
    SetContainerSize(size, size);
    currentWaterType_ = prototype_->WaterOrDefault(creationData.WaterType);
    InitGivenName(creationData.GivenName, Bind<&kt7::Nurseries::ExistsWithGivenName>(&nurseries), nurseries.Count());
    InitEquipmentFilter(std::make_unique<kt7::EquipmentFilter>(*this, creationData.EquipmentFilterLevel));
    InitCreatures(creationData.Creatures);
}

NurseryCreationData Nursery::GetCreationData() {
    NurseryCreationData data;
    data.Prototype = prototype_->Id();
    data.GfxData = twin_.DataToSave();
    data.WaterType = currentWaterType_;
    data.GivenName = GivenName();
    data.EquipmentFilterLevel = EquipmentFilter().CurrentLevel().Get()->Level();
    data.Creatures = Creatures().GetCreationData();
    return data;
}
NurseryCreationParameters Nursery::GetCreationParameters() { return NurseryCreationParameters(GetCreationData()); }

IGfxNursery* Nursery::GfxOnlyUseIfReallyNeeded() {
    return twin_.Get([this](std::span<const uint8_t> data, std::span<const uint8_t>) {
        return Game().Nurseries().CreateGfxNursery(*this, data);
    });
}
std::shared_ptr<I2DThumbnailInfo> Nursery::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(useCase);
}
ILogicCreature* Nursery::GetCreature(platform::Vector2 screenPosition) {
    return GfxOnlyUseIfReallyNeeded()->GetCreature(screenPosition);
}
IListOfLogicCreaturesCallbacks* Nursery::CreaturesSinkOfTwin() {
    IGfxNursery* const twin = twin_.IfExists();
    return twin ? twin->ListOfCreaturesCallbacks() : nullptr;
}

bool Nursery::IsSuitable(MaturityStates maturityState) const {
    return NurserySuitabilityExtensions::IsSuitable(MaturityStateExtensions::GetNurserySuitability(maturityState));
}
ILogicCreaturePrototypeSizeClassesAmounts Nursery::GetMaximumCreatureAmounts(Levels filterLevel, bool) {
    return ILogicCreaturePrototypeSizeClassesAmounts::Create(prototype_->GetMaximumCreatureSlots(filterLevel));
}
int Nursery::GetMaximumSlotCount() {
    return GetMaximumCreatureAmounts(CreatureAmountsFilterOptions::CurrentFilter, true).AmountAny;
}

Result<BuyResults, std::shared_ptr<Creature>>
Nursery::BuyCreatureViaPrototype(CreaturePrototype&, MaturityStates,
                                 const CreaturePrototypePersonalizationInformation*) {
    return Result<BuyResults, std::shared_ptr<Creature>>::OfFirst(BuyResults::ErrorNotSupported);
}
Result<BuyResults> Nursery::CanBuyCreatureViaPrototype(CreaturePrototype&, MaturityStates,
                                                       const CreaturePrototypePersonalizationInformation*) {
    return Result<BuyResults>::Of(BuyResults::ErrorNotSupported);
}
Result<BuyResults> Nursery::BuyCreature(std::shared_ptr<Creature>) {
    return Result<BuyResults>::Of(BuyResults::ErrorNotSupported);
}
Result<BuyResults> Nursery::CanBuyCreature(Creature*) { return Result<BuyResults>::Of(BuyResults::ErrorNotSupported); }
Money Nursery::GetPriceBuy(CreaturePrototype&, MaturityStates) { return Money::Free(); }
Money Nursery::GetPriceBuy(Creature&) { return Money::Free(); }

Money Nursery::GetPriceBuy() {
    if (NurseryTypeExtensions::IsFree(prototype_->NurseryType())) return Money::Free();
    return {Currencies::Coin, ZRConstants::CoinsPerAquaSlot * prototype_->GetMaximumCreatureSlots(Levels::None)};
}
Money Nursery::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    return context.BuyOption() == IBuyableBaseBuyOptions::ForFree ? Money::Free() : GetPriceBuy();
}

Money Nursery::GetPriceSellNurseryOnly(bool considerSkills) {
    Money price = GetPriceBuy().ForceToCoinsIfPossible();
    price.MultiplyBy(Prices::ShareWhenSold, RoundingOptions::RoundArithmetic);
    return prototype_->AdjustPriceSell(price, considerSkills);
}

Money Nursery::GetPriceSell(bool considerSkills, bool considerHappiness, const ISellableBaseIContextBase& context) {
    if (context.SellOption() == ISellableBaseSellOptions::ForFree) return Money::Free();
    Money total = GetPriceSellNurseryOnly(considerSkills);
    for (const auto& creature : Creatures().TheItems())
        total.AddWithConversion(creature->GetPriceSell(considerSkills, considerHappiness, context));
    total.AddWithConversion(EquipmentFilter().GetPriceSell(considerSkills, context));
    return total;
}

MonetaryValuesForComponents Nursery::GetDetailedPriceSell(bool considerSkills, bool considerHappiness,
                                                          const ISellableBaseIContextBase& context) {
    using Components = MonetaryValuesForComponentsComponentTypes;
    MonetaryValuesForComponents prices;
    if (context.SellOption() == ISellableBaseSellOptions::ForFree) return prices;
    prices.Add(Components::Nursery, GetPriceSellNurseryOnly(considerSkills));
    prices.Add(Components::EquipmentFilter, EquipmentFilter().GetPriceSell(considerSkills, context));
    for (const auto& creature : Creatures().TheItems())
        prices.Add(Components::Creature, creature->GetPriceSell(considerSkills, considerHappiness, context));
    return prices;
}

int Nursery::GetGamePointsSell(bool considerSkills, bool considerHappiness, const ISellableBaseIContextBase& context) {
    int points = ContainerBase::GetGamePointsSell(considerSkills, context) +
                 EquipmentFilter().GetGamePointsSell(considerSkills, context);
    for (const auto& creature : Creatures().TheItems())
        points += creature->GetGamePointsSell(considerSkills, considerHappiness, context);
    return points;
}
int Nursery::GetBubblesSell(bool considerSkills, bool considerHappiness, const ISellableBaseIContextBase& context) {
    int bubbles = ContainerBase::GetBubblesSell(considerSkills, context) +
                  EquipmentFilter().GetBubblesSell(considerSkills, context);
    for (const auto& creature : Creatures().TheItems())
        bubbles += creature->GetBubblesSell(considerSkills, considerHappiness, context);
    return bubbles;
}
int Nursery::GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) {
    int points = ContainerBase::GetGamePointsBuy(considerSkills, context) +
                 EquipmentFilter().GetGamePointsBuy(considerSkills, context);
    for (const auto& creature : Creatures().TheItems()) points += creature->GetGamePointsBuy(considerSkills, context);
    return points;
}
int Nursery::GetBubblesBuy(bool considerSkills, const IBuyableBaseIContextBase& context) {
    int bubbles = ContainerBase::GetBubblesBuy(considerSkills, context) +
                  EquipmentFilter().GetBubblesBuy(considerSkills, context);
    for (const auto& creature : Creatures().TheItems()) bubbles += creature->GetBubblesBuy(considerSkills, context);
    return bubbles;
}

void Nursery::CollectNotifications(Notifications& notifications) {
    if (auto notification = GetNotificationHatched()) notifications.push_back(std::move(notification));
}

// The notification usually comes when the next egg hatches. Without eggs, it comes in two hours, as a reminder of the
// creatures that have hatched.
std::shared_ptr<INotificationAbstraction> Nursery::GetNotificationHatched() {
    constexpr float Soonest = 10, AgainAfter = 2 * 3600;
    float nextHatches = std::numeric_limits<float>::max();
    int eggs = 0;
    for (const auto& creature : Creatures().TheItems()) {
        if (!IsSuitable(creature->MaturityState().Get())) continue;
        ++eggs;
        nextHatches = std::min(nextHatches, creature->GetSecondsToNextMaturityState(true, nullptr));
    }
    if (Creatures().Count() == 0) return nullptr;
    const float delay = eggs > 0 && nextHatches > Soonest ? nextHatches
                        : eggs < Creatures().Count()      ? AgainAfter
                                                          : Soonest;
    return CreateNotification(Game().GameContext(), NotificationTypes::EggsHatched, delay);
}

} // namespace kt7
