#include "game/containers/base/ContainerWithCreaturesBase.h"

#include "contracts/managers/IGameSessionManager.h"
#include "game/containers/base/ItemListCallbacks.h"
#include "game/containers/base/TradeContexts.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameBase.h"
#include "game/creatures/BreedLibrary.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"
#include "game/lists/LogicFilters.h"

#include <algorithm>
#include <fmt/core.h>
#include <utility>

namespace kt7 {

namespace {

Result<BuyResults> Of(BuyResults answer) { return Result<BuyResults>::Of(answer); }

} // namespace

// Checks and pays for the purchase of a creature. Only needs its kind and maturity.
class ContainerWithCreaturesBase::BuyPrototypeContext final
    : public IBuyableBaseContextImplBaseWithMaturityState<CreaturePrototype> {
public:
    explicit BuyPrototypeContext(ContainerWithCreaturesBase& container) : container_(container) {}
    IBuyableBaseBuyOptions BuyOption() const override { return IBuyableBaseBuyOptions::Standard; }

protected:
    Result<BuyResults> CanBuyCallbackInternal(CreaturePrototype* prototype, MaturityStates maturityState) override {
        if (!prototype) return Of(BuyResults::ErrorNull);
        if (!container_.HasReachedLevel(prototype->GameLevelRequired())) return Of(BuyResults::ErrorInsufficientLevel);
        if (!container_.Takes(*prototype)) return Of(BuyResults::ErrorIncompatible);
        if (!container_.HasSpaceFor(prototype->SizeClass())) return Of(BuyResults::ErrorNoCapacity);
        return Of(TradeMoney::Check(container_.Game(), prototype->GetPriceBuy(maturityState, *this)));
    }
    Result<BuyResults> BuyCallbackInternal(CreaturePrototype* prototype, MaturityStates maturityState) override {
        if (!prototype) return Of(BuyResults::ErrorNull);
        const std::string itemId = fmt::format("cr_{}/{}", prototype->Id().Id(), platform::EnumName(maturityState));
        return Of(TradeMoney::Pay(container_.Game(), *prototype, maturityState, *this, itemId));
    }

private:
    ContainerWithCreaturesBase& container_;
};

// Checks and pays for the purchase of a creature that exists already, and notifies the missions.
class ContainerWithCreaturesBase::BuyContext final : public IBuyableBaseContextImplBase<Creature> {
public:
    BuyContext(ContainerWithCreaturesBase& container, BuyPrototypeContext& buyPrototype)
        : container_(container), buyPrototype_(buyPrototype) {}
    IBuyableBaseBuyOptions BuyOption() const override { return IBuyableBaseBuyOptions::Standard; }

protected:
    Result<BuyResults> CanBuyCallbackInternal(Creature* creature) override {
        if (!creature) return Of(BuyResults::ErrorNull);
        return creature->CreaturePrototype().CanBuy(creature->MaturityState().Get(), buyPrototype_);
    }
    Result<BuyResults> BuyCallbackInternal(Creature* creature) override {
        if (!creature) return Of(BuyResults::ErrorNull);
        Result<BuyResults> answer = creature->CreaturePrototype().Buy(creature->MaturityState().Get(), buyPrototype_);
        if (WentThrough(answer))
            container_.Game().Creatures().OnBought(*creature, container_, creature->GetPriceBuy(*this));
        return answer;
    }

private:
    ContainerWithCreaturesBase& container_;
    BuyPrototypeContext& buyPrototype_;
};

struct ContainerWithCreaturesBase::Trade {
    explicit Trade(ContainerWithCreaturesBase& container)
        : BuyPrototype(container),
          Buy(container, BuyPrototype),
          Sell(container, [](ContainerWithCreaturesBase& container, Creature& creature) {
              container.Game().Creatures().OnSold(creature, container);
          }) {}

    BuyPrototypeContext BuyPrototype;
    BuyContext Buy;
    SellContext<ContainerWithCreaturesBase, Creature> Sell;
};

ContainerWithCreaturesBase::ContainerWithCreaturesBase(GameBase& game, IGfxGameCreationUseCases useCase)
    : ContainerBase(game, useCase), trade_(std::make_unique<Trade>(*this)) {}

ContainerWithCreaturesBase::~ContainerWithCreaturesBase() = default;

void ContainerWithCreaturesBase::InitCreatures(const std::vector<CreatureCreationData>& creatures, bool keepUnknown) {
    creatures_ = std::make_unique<ListOfCreatures>(Fn(this, [this] { return GetMaxCapacityLeftCreatures(); }));
    creatures_->Restore(creatures, Game(), UseCase(), keepUnknown);
    creaturesCallbacks_ = std::make_unique<ItemListCallbacks<Creature, ILogicCreature>>(
        *this, &IGameSessionManager::ListOfCreaturesCallbacksForCurrentContainer,
        [this] { return CreaturesSinkOfTwin(); });
    creatures_->SetCallbacks(creaturesCallbacks_.get());
    AddItemList(*creatures_);
}

int ContainerWithCreaturesBase::GetMaxCapacityLeftCreatures() {
    return GetMaximumCreatureAmounts(CreatureAmountsFilterOptions::CurrentFilter, true).AmountAny;
}

bool ContainerWithCreaturesBase::HasSpaceFor(ILogicCreaturePrototypeSizeClasses sizeClass) {
    return GetCurrentCreatureAmounts().ThisHasSpaceFor(
        sizeClass, GetMaximumCreatureAmounts(CreatureAmountsFilterOptions::CurrentFilter, true),
        ContainerType() == ILogicContainerPrototypeContainerTypes::Habitat);
}

bool ContainerWithCreaturesBase::Takes(CreaturePrototype& prototype) {
    return MultipleWaterTypesExtensions::Contains(prototype.SupportedWaterTypes(), CurrentWaterType()) &&
           MultipleTypesExtensions::Contains(Prototype()->SupportedCreatureTypes(), prototype.CreatureType());
}

int ContainerWithCreaturesBase::CreaturesConsideredAsHungry() {
    int count = 0;
    for (const auto& creature : creatures_->TheItems()) count += creature->ConsideredAsHungry();
    return count;
}
bool ContainerWithCreaturesBase::HasCreaturesConsideredAsHungry() {
    return std::ranges::any_of(creatures_->TheItems(),
                               [](const auto& creature) { return creature->ConsideredAsHungry(); });
}
bool ContainerWithCreaturesBase::ExistsWithGivenName(std::string_view name) {
    return std::ranges::any_of(creatures_->TheItems(),
                               [&](const auto& creature) { return creature->GivenName() == name; });
}

Creature* ContainerWithCreaturesBase::GetMate(const Creature& creature) {
    for (const auto& mate : creatures_->TheItems())
        if (mate.get() != &creature && BreedStateExtensions::CanBreedNow(mate->BreedState().Get()) &&
            mate->CreaturePrototype() == creature.CreaturePrototype())
            return mate.get();
    return nullptr;
}

ISellableBaseIContext& ContainerWithCreaturesBase::SellCreatureContext() { return trade_->Sell; }

Result<SellResults> ContainerWithCreaturesBase::CanSellCreature(Creature* creature) {
    const SellResults allowed = CanRemoveCreatures();
    if (!SellResultExtensions::IsSuccess(allowed)) return Result<SellResults>::Of(allowed);
    return creatures_->CanSell(creature, trade_->Sell);
}
Result<SellResults> ContainerWithCreaturesBase::SellCreature(Creature* creature) {
    Result<SellResults> answer = CanSellCreature(creature);
    return WentThrough(answer) ? creatures_->Sell(creature, trade_->Sell) : answer;
}
SimpleMonetaryValueStructBased ContainerWithCreaturesBase::GetPriceSell(bool considerSkills, Creature& creature) {
    return creature.GetPriceSell(considerSkills, trade_->Sell);
}

Result<ISellableBaseSellAllResult<Creature>> ContainerWithCreaturesBase::SellAllCreatures() {
    return creatures_->SellAll(trade_->Sell);
}
Result<ISellableBaseSellAllResult<Creature>> ContainerWithCreaturesBase::CanSellAllCreatures() {
    if (!SellResultExtensions::IsSuccess(CanSellAllCreaturesSimple()))
        return Result<ISellableBaseSellAllResult<Creature>>::Fail("unsupported");
    return creatures_->CanSellAll(trade_->Sell);
}
SellResults ContainerWithCreaturesBase::CanSellAllCreaturesSimple() {
    const SellResults allowed = CanRemoveCreatures();
    if (!SellResultExtensions::IsSuccess(allowed)) return allowed;
    return creatures_->Count() == 0 ? SellResults::ErrorNotSupported : SellResults::Success;
}
SellResults ContainerWithCreaturesBase::CanSellAllCreaturesSimple(PostalDeliveryStates deliveryState) {
    const SellResults allowed = CanSellAllCreaturesSimple();
    if (!SellResultExtensions::IsSuccess(allowed)) return allowed;
    const bool any = std::ranges::any_of(creatures_->TheItems(), [&](const auto& creature) {
        return creature->PostalDeliveryState().Get() == deliveryState;
    });
    return any ? SellResults::Success : SellResults::ErrorNotSupported;
}

Result<BuyResults> ContainerWithCreaturesBase::CanBuyCreature(Creature* creature) {
    const BuyResults allowed = CanAddCreatures();
    if (!BuyResultExtensions::IsSuccess(allowed)) return Of(allowed);
    if (creature && !IsSuitable(creature->MaturityState().Get())) return Of(BuyResults::ErrorIncompatible);
    return creatures_->CanBuy(creature, trade_->Buy);
}
Result<BuyResults> ContainerWithCreaturesBase::BuyCreature(std::shared_ptr<Creature> creature) {
    Result<BuyResults> answer = CanBuyCreature(creature.get());
    return WentThrough(answer) ? creatures_->Buy(std::move(creature), trade_->Buy) : answer;
}
SimpleMonetaryValueStructBased ContainerWithCreaturesBase::GetPriceBuy(Creature& creature) {
    return creature.GetPriceBuy(trade_->Buy);
}

std::shared_ptr<Creature>
ContainerWithCreaturesBase::CreateCreature(CreaturePrototype& prototype, MaturityStates maturityState,
                                           const CreaturePrototypePersonalizationInformation* personalizationOrNull) {
    return prototype.GetDefaultCreationParameters(maturityState, personalizationOrNull, std::nullopt)
        .Create(Game(), UseCase());
}

Result<BuyResults> ContainerWithCreaturesBase::CanBuyCreatureViaPrototype(
    CreaturePrototype& prototype, MaturityStates maturityState,
    const CreaturePrototypePersonalizationInformation* personalizationOrNull) {
    const BuyResults allowed = CanAddCreatures();
    if (!BuyResultExtensions::IsSuccess(allowed)) return Of(allowed);
    const auto creature = CreateCreature(prototype, maturityState, personalizationOrNull);
    Result<BuyResults> answer = CanBuyCreature(creature.get());
    if (creature) creature->DestroyItem();
    return answer;
}

Result<BuyResults, std::shared_ptr<Creature>> ContainerWithCreaturesBase::BuyCreatureViaPrototype(
    CreaturePrototype& prototype, MaturityStates maturityState,
    const CreaturePrototypePersonalizationInformation* personalizationOrNull) {
    using Answer = Result<BuyResults, std::shared_ptr<Creature>>;
    const BuyResults allowed = CanAddCreatures();
    if (!BuyResultExtensions::IsSuccess(allowed)) return Answer::OfFirst(allowed);
    auto creature = CreateCreature(prototype, maturityState, personalizationOrNull);
    if (!creature) return Answer::OfFirst(BuyResults::ErrorNull);
    creature->PrepareForAddTo(*this);
    const Result<BuyResults> answer = BuyCreature(creature);
    if (WentThrough(answer)) return Answer::Of(answer.Value(), std::move(creature));
    creature->DestroyItem();
    return Answer::OfFirst(answer.Value());
}
SimpleMonetaryValueStructBased ContainerWithCreaturesBase::GetPriceBuy(CreaturePrototype& prototype,
                                                                       MaturityStates maturityState) {
    return prototype.GetPriceBuy(maturityState, trade_->BuyPrototype);
}

LockResults ContainerWithCreaturesBase::CanLockOrUnlockCreatures() {
    return SellResultExtensions::IsSuccess(CanRemoveCreatures()) ||
                   BuyResultExtensions::TreatAsSuccessInUI(CanChangeCreatures())
               ? LockResults::Success
               : LockResults::ErrorNotSupported;
}
BuyResults ContainerWithCreaturesBase::CanAddCreatures() {
    return AnswerFor<BuyResults>(Permissions().CanAddCreatures());
}
BuyResults ContainerWithCreaturesBase::CanChangeCreatures() {
    return AnswerFor<BuyResults>(Permissions().CanChangeCreatures());
}
SellResults ContainerWithCreaturesBase::CanRemoveCreatures() {
    return AnswerFor<SellResults>(Permissions().CanRemoveCreatures());
}
PersonalizeResults ContainerWithCreaturesBase::CanPersonalizeCreatures() {
    return AnswerFor<PersonalizeResults>(Permissions().CanPersonalizeCreatures());
}
RecolorResults ContainerWithCreaturesBase::CanRecolorCreatures() {
    return AnswerFor<RecolorResults>(Permissions().CanRecolorCreatures());
}

CreaturePrototypeArray ContainerWithCreaturesBase::GetAvailableCreaturePrototypesShop() {
    CreaturePrototypeArray prototypes = GetPrototypesOfShop();
    std::erase_if(prototypes, [this](const auto& prototype) { return !Takes(*prototype); });
    return prototypes;
}
CreaturePrototypeArray ContainerWithCreaturesBase::GetAvailableCreaturePrototypesBreedLibrary() {
    const SimpleCreaturePrototypeFilterWaterType livesHere(CurrentWaterType());
    return Game().BreedLibrary().Items().FilterGetItems(&livesHere);
}
CreaturePrototypeArray ContainerWithCreaturesBase::GetAvailableCreaturesCollections(bool bredOnly) {
    return Game().GetAvailableCreaturePrototypesCollection(CurrentWaterType(), bredOnly);
}

CreaturesInStorages ContainerWithCreaturesBase::GetAvailableCreaturesStorages() {
    CreaturesInStorages creatures;
    for (const auto& storage : Game().Storages().TheItems())
        for (const auto& creature : storage->Creatures().TheItems())
            if (Takes(creature->CreaturePrototype()) && IsSuitable(creature->MaturityState().Get()) &&
                PostalDeliveryStateExtensions::IsDelivered(creature->PostalDeliveryState().Get()))
                creatures.emplace_back(creature.get(), storage.get());
    return creatures;
}
CreaturesInNurseries ContainerWithCreaturesBase::GetAvailableCreaturesNurseries() {
    CreaturesInNurseries creatures;
    for (const auto& nursery : Game().Nurseries().TheItems())
        for (const auto& creature : nursery->Creatures().TheItems())
            if (Takes(creature->CreaturePrototype()) && IsSuitable(creature->MaturityState().Get()))
                creatures.emplace_back(creature.get(), nursery.get());
    return creatures;
}

ILogicCreaturePrototypeSizeClassesAmounts ContainerWithCreaturesBase::GetCurrentCreatureAmounts() {
    int amounts[3] = {};
    for (const auto& creature : creatures_->TheItems()) {
        const auto sizeClass = static_cast<size_t>(creature->CreaturePrototype().SizeClass());
        if (sizeClass < std::size(amounts)) ++amounts[sizeClass];
    }
    return ILogicCreaturePrototypeSizeClassesAmounts::CreateCurrent(amounts[0], amounts[1], amounts[2],
                                                                    creatures_->Count());
}

namespace {

template <class F>
MaturityStatesAmounts CountByMaturity(ListOfCreatures& creatures, F&& counts) {
    MaturityStatesAmounts amounts;
    for (const auto& creature : creatures.TheItems()) {
        if (!counts(*creature)) continue;
        const MaturityStates state = creature->MaturityState().Get();
        amounts.AmountEgg += state == MaturityStates::Egg;
        amounts.AmountJuvenile += state == MaturityStates::Juvenile;
        amounts.AmountAdult += state == MaturityStates::Adult;
        ++amounts.AmountAny;
    }
    return amounts;
}

} // namespace

MaturityStatesAmounts ContainerWithCreaturesBase::GetCurrentCreatureMaturityStatesAmounts() {
    return CountByMaturity(*creatures_, [](Creature&) { return true; });
}
MaturityStatesAmounts ContainerWithCreaturesBase::GetCurrentCreatureMaturityStatesAmountsConsideringGrowableOnly() {
    return CountByMaturity(*creatures_, [](Creature& creature) {
        return HappinessStateExtensions::IsGrowing(creature.HappinessState()) &&
               creature.AmountFedBetween0AndMax().Get() > 0;
    });
}

} // namespace kt7
