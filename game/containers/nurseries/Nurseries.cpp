#include "game/containers/nurseries/Nurseries.h"

#include "contracts/gfx/IGfxGame.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "game/core/GameBase.h"
#include "game/core/GamePermissions.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"

#include <algorithm>

namespace kt7 {

template class ContainerCollection<NurseryFamily>;

namespace {

BuyResults CheckLevelAndRoom(Nurseries& nurseries, NurseryPrototype& prototype) {
    if (prototype.IsLevelLocked()) return BuyResults::ErrorInsufficientLevel;
    return nurseries.Count() < nurseries.GetMaxCapacity() ? BuyResults::Success : BuyResults::ErrorNoCapacity;
}

const BuyTerms<Nurseries, Nursery> NurseryTerms{
    .ItemId = [](const Nursery& nursery) { return "nursery_" + nursery.PrototypeId().Id(); },
    .Check = [](Nurseries& nurseries, Nursery& nursery) { return CheckLevelAndRoom(nurseries, *nursery.Prototype()); }};
const BuyTerms<Nurseries, NurseryPrototype> PrototypeTerms{
    .ItemId = [](const NurseryPrototype& prototype) { return "nursery_" + prototype.Id().Id(); },
    .Check = &CheckLevelAndRoom};

} // namespace

IListOfLogicNurseriesCallbacks* NurseryFamily::SinkOf(GameBase& game) {
    IGfxGame* const gfx = game.GfxIfExists();
    return gfx ? gfx->ListOfNurseriesCallbacks() : nullptr;
}

Nurseries::Nurseries(GameBase& game)
    : ContainerCollection(game), buyNurseryContext_(*this, NurseryTerms), sellNurseryContext_(*this) {}
Nurseries::~Nurseries() = default;

// Trade.

Result<BuyResults> Nurseries::CanBuy(Nursery* nursery) {
    const auto allowed = AnswerFor<BuyResults>(Game().Permissions().CanAddNursery());
    return BuyResultExtensions::IsSuccess(allowed) ? Items().CanBuy(nursery, buyNurseryContext_)
                                                   : Result<BuyResults>::Of(allowed);
}
Result<BuyResults> Nurseries::Buy(std::shared_ptr<Nursery> nursery) {
    const auto allowed = AnswerFor<BuyResults>(Game().Permissions().CanAddNursery());
    return BuyResultExtensions::IsSuccess(allowed) ? Items().Buy(std::move(nursery), buyNurseryContext_)
                                                   : Result<BuyResults>::Of(allowed);
}
Result<BuyResults> Nurseries::CanBuyPrototype(ILogicNurseryPrototypeNurseryTypes type) {
    const auto allowed = AnswerFor<BuyResults>(Game().Permissions().CanAddNursery());
    BuyContext<Nurseries, NurseryPrototype> context(*this, PrototypeTerms);
    return BuyResultExtensions::IsSuccess(allowed) ? GetTheOnePrototype(type)->CanBuy(context)
                                                   : Result<BuyResults>::Of(allowed);
}
Result<SellResults> Nurseries::CanSell(Nursery* nursery) {
    const auto allowed = AnswerFor<SellResults>(Game().Permissions().CanRemoveNursery());
    return SellResultExtensions::IsSuccess(allowed) ? Items().CanSell(nursery, sellNurseryContext_)
                                                    : Result<SellResults>::Of(allowed);
}
Result<SellResults> Nurseries::Sell(Nursery* nursery) {
    const auto allowed = AnswerFor<SellResults>(Game().Permissions().CanRemoveNursery());
    return SellResultExtensions::IsSuccess(allowed) ? Items().Sell(nursery, sellNurseryContext_)
                                                    : Result<SellResults>::Of(allowed);
}

SimpleMonetaryValueStructBased Nurseries::GetPriceBuy(Nursery& nursery) {
    return nursery.GetPriceBuy(buyNurseryContext_);
}
SimpleMonetaryValueStructBased Nurseries::GetPriceSell(bool considerSkills, bool considerHappiness, Nursery& nursery) {
    return nursery.GetPriceSell(considerSkills, considerHappiness, sellNurseryContext_);
}
MonetaryValuesForComponents Nurseries::GetDetailedPriceSell(bool considerSkills, bool considerHappiness,
                                                            Nursery& nursery) {
    return nursery.GetDetailedPriceSell(considerSkills, considerHappiness, sellNurseryContext_);
}

// Questions to all.

bool Nurseries::OwnsOfWatertype(MultipleWaterTypes waterTypes) {
    return std::ranges::any_of(TheItems(), [&](const auto& nursery) {
        return MultipleWaterTypesExtensions::Contains(waterTypes, nursery->CurrentWaterType());
    });
}
void Nurseries::CollectNotifications(Notifications& notifications) {
    for (const auto& nursery : TheItems()) nursery->CollectNotifications(notifications);
}

// The graphics side.

std::unique_ptr<IGfxNursery> Nurseries::CreateGfxNursery(ILogicNursery& nursery, std::span<const uint8_t> gfxData) {
    return Game().Gfx().CreateNewNursery(nursery, gfxData);
}
IGfxNurseryPrototype* Nurseries::GetGfxNurseryPrototype(ILogicNurseryPrototype& prototype) {
    return Game().GfxPrototype().GetNurseryPrototype(prototype.NurseryType());
}

NurseriesReal::NurseriesReal(GameReal& game) : Nurseries(game), gameReal_(game) {}
int NurseriesReal::GetMaxCapacity() { return gameReal_.Skills().AquaristMoreNurseries().GetTotalAmount(*this, false); }

NurseriesSandbox::NurseriesSandbox(GameSandbox& game) : Nurseries(game) {}

} // namespace kt7
