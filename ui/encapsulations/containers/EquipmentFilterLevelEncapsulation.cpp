/*
 * Answers what the shop window asks about one filter level of an aquarium or nursery, and buys
 * that level. Queries combine two sources: the container knows prices, permissions, the current
 * level and capacities, while the functions behind the `Levels` alias give what depends on the
 * level alone, such as names and required game level. Nothing is cached here, so each answer
 * reflects the container at the time of the call. A window asks CanBuy first, then
 * BuyWithUIIntegration, whose outcome goes to Finish for the messages.
 */
#include "ui/encapsulations/containers/EquipmentFilterLevelEncapsulation.h"

#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/core/GameBase.h"
#include "game/items/EquipmentFilter.h"
#include "game/items/EquipmentFilterLevel.h"
#include "ui/encapsulations/Operations.h"

namespace kt7 {

namespace Levels = EquipmentFilterLevelLevelExtensions;

// HoldContainer turns the reference into shared ownership, so the container stays alive as long as
// this facade does.
EquipmentFilterLevelEncapsulation::EquipmentFilterLevelEncapsulation(
    IContainerWithEquipmentFilterAndCreatures& container, ILogicEquipmentFilterLevelLevels level)
    : container_(HoldContainer(container)), level_(level) {}
EquipmentFilterLevelEncapsulation::~EquipmentFilterLevelEncapsulation() = default;

// Two facades are equal when they mean the same level of the same container object. The cast to a
// reference throws on any other type, so the types must have been compared before.
bool EquipmentFilterLevelEncapsulation::IsSame(const Encapsulation& other) const {
    const auto& same = dynamic_cast<const EquipmentFilterLevelEncapsulation&>(other);
    return same.container_ == container_ && same.level_ == level_;
}

// Asks in two steps: whether the container accepts filters at all, then whether this level can be
// bought. A refusal in the first step is returned as it is, and the second step is skipped.
BuyResults EquipmentFilterLevelEncapsulation::CanBuy() {
    const BuyResults allowed = container_->CanAddEquipmentFilters();
    return BuyResultExtensions::TreatAsSuccessInUI(allowed) ? CodeOf(container_->CanBuyEquipmentFilter(level_))
                                                            : allowed;
}
void EquipmentFilterLevelEncapsulation::BuyWithUIIntegration(const IUIContext& uiContext, const Action<>& onBought) {
    // Price and name are read before the purchase, since buying changes the level on which the
    // container bases its answers.
    const SimpleMonetaryValueStructBased price = GetPriceUpgradeTo();
    const std::string name = GetName(uiContext)->Value();
    // Keeps the container alive to the end of the method, even if a callback releases this facade.
    const auto held = container_;
    Finish(
        uiContext, held->BuyEquipmentFilter(level_),
        {.Toast = uiContext.LidManager()->GetEquipmentFilterUpgradedMessage(name), .Then = onBought, .Price = price});
}
SimpleMonetaryValueStructBased EquipmentFilterLevelEncapsulation::GetPriceUpgradeTo() {
    return container_->GetPriceBuy(level_);
}
std::shared_ptr<const IString> EquipmentFilterLevelEncapsulation::GetName(const IUIContext& uiContext) {
    return Levels::GetName(level_, uiContext);
}
std::shared_ptr<const IString> EquipmentFilterLevelEncapsulation::GetNameOfLevelBelow(const IUIContext& uiContext) {
    return Levels::GetName(Levels::GetPreviousLevelIfExists(level_), uiContext);
}
// True when the current level of the filter includes this one and the player's game level
// suffices. Both are needed: a level that is included but still locked doesn't count as enabled.
bool EquipmentFilterLevelEncapsulation::IsEnabled() {
    return Levels::Contains(container_->EquipmentFilter().CurrentLevel().Get()->Level(), level_) && !IsLevelLocked();
}
ILogicCreaturePrototypeSizeClassesAmounts
EquipmentFilterLevelEncapsulation::GetAdditionalAmountsThisLevelOnly(bool includeSkills) {
    // Subtracts the capacity at the level below from the capacity at this level. If this level
    // allows 10 creatures of a size class and the one below 6, the result for that class is 4.
    return container_->GetMaximumCreatureAmounts(level_, includeSkills)
        .Subtract(container_->GetMaximumCreatureAmounts(Levels::GetPreviousLevelIfExists(level_), includeSkills));
}
void EquipmentFilterLevelEncapsulation::ListenForChange(const Action<>& listener) {
    container_->ListenForLevelChangeEquipmentFilter(listener);
}
void EquipmentFilterLevelEncapsulation::UnlistenForChange(const Action<>& listener) {
    container_->UnlistenForLevelChangeEquipmentFilter(listener);
}

std::shared_ptr<I2DThumbnailInfo> EquipmentFilterLevelEncapsulation::GetThumbnailInfo(const IUIContext&) {
    return container_->Game().Get2DThumbnailInfo(Levels::GetThumbnail(level_), Get2DThumbnailInfoUseCases::Standard);
}
int EquipmentFilterLevelEncapsulation::GameLevelRequired() { return Levels::GetGameLevelNeeded(level_); }
bool EquipmentFilterLevelEncapsulation::IsLevelLocked() { return !container_->HasReachedLevel(GameLevelRequired()); }
int EquipmentFilterLevelEncapsulation::DefaultSortingRank() { return Levels::GetDefaultSortingRank(level_); }
std::shared_ptr<const IString> EquipmentFilterLevelEncapsulation::GetGameLevelRequired(const IUIContext& uiContext,
                                                                                       bool withLevelText) {
    return uiContext.LidManager()->GetLevel(GameLevelRequired(), withLevelText);
}

} // namespace kt7
