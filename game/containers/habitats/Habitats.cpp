#include "game/containers/habitats/Habitats.h"

#include "contracts/gfx/IGfxGame.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/skills/DiverSkills.h"
#include "game/skills/Skills.h"

#include <algorithm>
#include <array>
#include <utility>

namespace kt7 {

template class ContainerCollection<HabitatFamily>;

static std::array<HabitatPrototype*, 1> KindsOf(Habitat& habitat) { return {habitat.Prototype()}; }

namespace {

std::string ItemId(const HabitatPrototype& prototype) { return "hab_" + prototype.Id().Id(); }

const BuyTerms<Habitats, HabitatPrototype> HabitatTerms{.ItemId = &ItemId, .Check = &CheckLevelAndRoom};
const BuyTerms<Habitats, HabitatPrototype> RightTerms{
    .ItemId = &ItemId, .Check = [](Habitats&, HabitatPrototype& prototype) {
        return prototype.IsLevelLocked() ? BuyResults::ErrorInsufficientLevel : BuyResults::Success;
    }};

} // namespace

IListOfLogicHabitatsCallbacks* HabitatFamily::SinkOf(GameBase& game) {
    IGfxGame* const gfx = game.GfxIfExists();
    return gfx ? gfx->ListOfHabitatsCallbacks() : nullptr;
}

Habitats::Habitats(GameBase& game)
    : TradingContainerCollection(game), buyHabitatContext_(*this, HabitatTerms), sellHabitatContext_(*this) {}
Habitats::~Habitats() = default;

int Habitats::GetCount(AbstractedTypes type) {
    return static_cast<int>(
        std::ranges::count_if(TheItems(), [&](const auto& habitat) { return habitat->AbstractedType() == type; }));
}
std::vector<HabitatPrototype*> Habitats::GetAvailablePrototypes(AbstractedTypes type) {
    std::vector<HabitatPrototype*> prototypes = GetAvailablePrototypes();
    std::erase_if(prototypes, [&](HabitatPrototype* prototype) { return prototype->AbstractedType() != type; });
    return prototypes;
}

void Habitats::EnsureAutomaticallyAdded() {
    for (HabitatPrototype* const prototype : GetAvailablePrototypes(AbstractedTypes::AddedAutomatically)) {
        const bool owned =
            std::ranges::any_of(TheItems(), [&](const auto& habitat) { return habitat->Prototype() == prototype; }) ||
            std::ranges::any_of(Kept(), [&](const auto& data) { return data.Prototype == prototype->Id(); });
        if (owned || !Items().HasCapacity()) continue;
        Guarded("a habitat that comes by itself",
                [&] { Items().Add(prototype->GetDefaultCreationParameters().Create(Game())); });
    }
}

Result<BuyResults> Habitats::CanBuyViaPrototype(HabitatPrototype& prototype) {
    if (!MayAdd()) return NotBuyable();
    return prototype.CanBuy(buyHabitatContext_);
}
Result<BuyResults, std::shared_ptr<Habitat>> Habitats::BuyViaPrototype(HabitatPrototype& prototype) {
    using Answer = Result<BuyResults, std::shared_ptr<Habitat>>;
    if (!MayAdd()) return Answer::OfFirst(BuyResults::ErrorNotSupported);
    auto habitat = prototype.GetDefaultCreationParameters().Create(Game());
    const Result<BuyResults> answer = Items().Buy(habitat, buyHabitatContext_);
    if (WentThrough(answer)) return Answer::Of(answer.Value(), std::move(habitat));
    habitat->DestroyContainer();
    return Answer::OfFirst(answer.Value());
}

SimpleMonetaryValueStructBased Habitats::GetPriceSell(bool considerSkills, bool considerHappiness, Habitat& habitat) {
    return habitat.GetPriceSell(considerSkills, considerHappiness, sellHabitatContext_);
}
MonetaryValuesForComponents Habitats::GetDetailedPriceSell(bool considerSkills, bool considerHappiness,
                                                           Habitat& habitat) {
    return habitat.GetDetailedPriceSell(considerSkills, considerHappiness, sellHabitatContext_);
}
int Habitats::GetGamePointsSell(bool considerSkills, bool considerHappiness, Habitat& habitat) {
    return habitat.GetGamePointsSell(considerSkills, considerHappiness, sellHabitatContext_);
}

Result<BuyResults> Habitats::CanBuy(HabitatPrototype& prototype) {
    if (!HasPermission(Game(), &GameBasePermissionsBaseImpl::CanBuyHabitatPrototype)) return NotBuyable();
    return HabitatAbstractedTypeExtensions::CanBuy(prototype.AbstractedType()) ? CanBuyViaPrototype(prototype)
                                                                               : CanBuyRight(prototype);
}
Result<BuyResults> Habitats::Buy(HabitatPrototype& prototype) {
    if (!HasPermission(Game(), &GameBasePermissionsBaseImpl::CanBuyHabitatPrototype)) return NotBuyable();
    if (!HabitatAbstractedTypeExtensions::CanBuy(prototype.AbstractedType())) return BuyRight(prototype);
    const auto bought = BuyViaPrototype(prototype);
    return bought.Success() ? Result<BuyResults>::Of(bought.Value1()) : Result<BuyResults>::Fail(bought.Exception());
}
SimpleMonetaryValueStructBased Habitats::GetPriceBuy(HabitatPrototype&) {
    return SimpleMonetaryValueStructBased::Free();
}
Result<BuyResults> Habitats::CanBuyRight(HabitatPrototype& prototype) { return prototype.CanBuy(buyHabitatContext_); }
Result<BuyResults> Habitats::BuyRight(HabitatPrototype& prototype) { return prototype.Buy(buyHabitatContext_); }

std::unique_ptr<IGfxHabitat> Habitats::CreateGfxHabitat(ILogicHabitat& habitat, std::span<const uint8_t> gfxData) {
    return Game().Gfx().CreateNewHabitat(habitat, gfxData);
}
IGfxHabitatPrototype* Habitats::GetGfxHabitatPrototype(ILogicHabitatPrototype& prototype) {
    return Game().GfxPrototype().GetHabitatPrototype(prototype.HabitatType());
}

namespace {

// Returns a pointer that doesn't own the type: the collection does, and it lives as long as the list of unlocked types.
std::shared_ptr<HabitatPrototype> Borrowed(HabitatPrototype* prototype) {
    return {std::shared_ptr<HabitatPrototype>(), prototype};
}

} // namespace

HabitatsRealGame::HabitatsRealGame(GameReal& game)
    : Habitats(game), gameReal_(game), buyRightContext_(*this, RightTerms) {}

int HabitatsRealGame::GetMaxCapacityDeep() {
    return gameReal_.Skills().DiverMoreDeepHabitats().GetTotalAmount(*this, false);
}
bool HabitatsRealGame::CanUse(HabitatPrototype& prototype) {
    return HabitatAbstractedTypeExtensions::CanBuy(prototype.AbstractedType()) || bought_.Contains(&prototype);
}
SimpleMonetaryValueStructBased HabitatsRealGame::GetPriceBuy(HabitatPrototype& prototype) {
    return prototype.GetPriceBuy(buyRightContext_);
}
Result<BuyResults> HabitatsRealGame::CanBuyRight(HabitatPrototype& prototype) {
    return bought_.CanBuy(&prototype, buyRightContext_);
}
Result<BuyResults> HabitatsRealGame::BuyRight(HabitatPrototype& prototype) {
    return bought_.Buy(Borrowed(&prototype), buyRightContext_);
}

void HabitatsRealGame::MixIn(const HabitatsRealGameCreationData& creationData) {
    bought_.Kept.Restore(creationData.Bought, "the right to use a habitat", [&](const Identifier& identifier) {
        if (!IsKnownPrototype(identifier)) return false;
        bought_.Add(Borrowed(GetTheOnePrototype(identifier)));
        return true;
    });
}
HabitatsRealGameCreationData HabitatsRealGame::GetCreationDataReal() const {
    HabitatsRealGameCreationData data;
    for (const auto& prototype : bought_.TheItems()) data.Bought.push_back(prototype->Id());
    bought_.Kept.AppendTo(data.Bought);
    return data;
}

HabitatsSandbox::HabitatsSandbox(GameSandbox& game) : Habitats(game) {}

} // namespace kt7
