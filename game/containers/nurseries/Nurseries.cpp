#include "game/containers/nurseries/Nurseries.h"

#include "contracts/gfx/IGfxGame.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"

#include <algorithm>

namespace kt7 {

template class ContainerCollection<NurseryFamily>;

namespace {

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
    : TradingContainerCollection(game), buyNurseryContext_(*this, NurseryTerms), sellNurseryContext_(*this) {}
Nurseries::~Nurseries() = default;

Result<BuyResults> Nurseries::CanBuyPrototype(ILogicNurseryPrototypeNurseryTypes type) {
    if (!MayAdd()) return NotBuyable();
    BuyContext<Nurseries, NurseryPrototype> context(*this, PrototypeTerms);
    return GetTheOnePrototype(type)->CanBuy(context);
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

bool Nurseries::OwnsOfWatertype(MultipleWaterTypes waterTypes) {
    return std::ranges::any_of(TheItems(), [&](const auto& nursery) {
        return MultipleWaterTypesExtensions::Contains(waterTypes, nursery->CurrentWaterType());
    });
}
void Nurseries::CollectNotifications(Notifications& notifications) {
    for (const auto& nursery : TheItems()) nursery->CollectNotifications(notifications);
}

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
