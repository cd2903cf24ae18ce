#include "game/containers/aquariums/Aquarium.h"

#include "contracts/game/ITimeProgressedGameInfo.h"
#include "contracts/game/LifeCycleTimeKinds.h"
#include "contracts/gfx/IGfxContainers.h"
#include "contracts/texts/ILidManager.h"
#include "core/identifiers/IIdentifierManager.h"
#include "core/texts/Utf16.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/containers/base/FilterTerms.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/placed/Background.h"
#include "game/placed/Gravel.h"
#include "game/placed/Light.h"
#include "game/placed/Scattered.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace kt7 {

namespace {

using Levels = ILogicEquipmentFilterLevelLevels;

const BuyTerms<IContainerWithEquipmentFilter, EquipmentFilterLevel> FilterLevelTerms{
    .ItemId = [](const EquipmentFilterLevel& level) { return "fi_aqua_" + platform::EnumName(level.Level()); },
    .Check = &CheckGameLevelForFilter,
    .OnBought = [](IContainerWithEquipmentFilter& aquarium,
                   EquipmentFilterLevel& level) { aquarium.EquipmentFilter().OnBought(level); }};

} // namespace

Aquarium::Aquarium(GameBase& game, IGfxGameCreationUseCases useCase, ISellableBaseSellOptions decorationSellOption)
    : WithEquipmentFilter(FilterLevelTerms, game, useCase, decorationSellOption) {}
Aquarium::~Aquarium() = default;

std::shared_ptr<Aquarium> Aquarium::CreateInternal(GameBase& game, const AquariumCreationData& creationData) {
    std::shared_ptr<Aquarium> aquarium(new Aquarium(game, IGfxGameCreationUseCases::Standard));
    aquarium->Init(creationData);
    return aquarium;
}

void Aquarium::Init(const AquariumCreationData& creationData) {
    auto& context = Game().GameContext();
    prototype_ = Game().Aquariums().GetTheOnePrototype(creationData.Prototype);
    twin_ = GfxTwin<IGfxAquarium>(creationData.GfxData);
    SetContainerSize(creationData.ContainerSize, prototype_->DefaultSize());
    currentWaterType_ = prototype_->WaterOrDefault(creationData.WaterType);

    kt7::Aquariums& aquariums = Game().Aquariums();
    InitGivenName(creationData.GivenName, Bind<&kt7::Aquariums::ExistsWithGivenName>(&aquariums), aquariums.Count());

    const Levels filterLevel = creationData.EquipmentFilterLevel;
    InitEquipmentFilter(
        std::make_unique<kt7::EquipmentFilter>(*this, platform::IsDefined(filterLevel) ? filterLevel : Levels::None));
    id_ = creationData.IdOrNoneForCreateNew.IsNone()
              ? context.IdentifierManager()->GetNewIdentifier(IIdentifierManagerIdentifierTypes::Aquarium)
              : creationData.IdOrNoneForCreateNew;

    lastPublicationUTC_ = creationData.LastPublicationUTC;
    lastPublicationRandomness_ = creationData.LastPublicationRandomness;
    lastSentUTC_ = creationData.LastSentUTC;
    serverAssignedPublicationId_ = creationData.ServerAssignedPublicationId;

    InitCreatures(creationData.Creatures);
    InitDecorations(creationData.Decorations);
    InitPlacedItems(creationData.Backgrounds, creationData.Lights, creationData.Gravels, creationData.Scattereds);

    waterChangeableState_ = std::make_unique<WritableObservableObject<WaterChangeableStates>>(
        WaterChangeableStates::Okay, context.ObservableObjectContext());
    waterChangeNeededInSeconds_ =
        std::make_unique<WritableObservableObject<float>>(MaxWaterCleanInSeconds(), context.ObservableObjectContext());
    const float left = creationData.WaterChangeNeededInSeconds;
    SetWaterChangeNeededInSeconds(std::isfinite(left) ? left : MaxWaterCleanInSeconds());

    hiddenProfit_ = Game().CreateHiddenProfit(creationData, 0);
}

IGfxAquarium* Aquarium::GfxOnlyUseIfReallyNeeded() {
    return twin_.Get([this](std::span<const uint8_t> data, std::span<const uint8_t>) {
        return Game().Aquariums().CreateGfxAquarium(*this, data);
    });
}

void Aquarium::AssignNewIdentifier() {
    const Identifier oldIdentifier = std::exchange(
        id_, Game().GameContext().IdentifierManager()->GetNewIdentifier(IIdentifierManagerIdentifierTypes::Aquarium));
    GfxOnlyUseIfReallyNeeded()->OnNewIdentifierAssigned(oldIdentifier, id_);
}

AquariumCreationData Aquarium::GetCreationData() {
    AquariumCreationData data;
    data.Prototype = prototype_->Id();
    data.GfxData = twin_.DataToSave();
    data.ContainerSize = ContainerSize().AsStruct();
    data.WaterType = currentWaterType_;
    data.GivenName = GivenName();
    data.CleanlinessBetween0And1 = cleanliness_;
    data.EquipmentFilterLevel = EquipmentFilter().CurrentLevel().Get()->Level();
    data.WaterChangeNeededInSeconds = waterChangeNeededInSeconds_->Get();
    data.TakeHiddenProfit(*hiddenProfit_);
    data.IdOrNoneForCreateNew = id_;
    data.LastPublicationUTC = lastPublicationUTC_;
    data.LastPublicationRandomness = lastPublicationRandomness_;
    data.ServerAssignedPublicationId = serverAssignedPublicationId_;
    data.LastSentUTC = lastSentUTC_;
    data.Creatures = Creatures().GetCreationData();
    data.Decorations = Decorations().GetCreationData();
    SavePlacedItems(data.Backgrounds, data.Lights, data.Gravels, data.Scattereds);
    return data;
}

AquariumCreationParameters Aquarium::GetCreationParameters() { return AquariumCreationParameters(GetCreationData()); }

AquariumClone Aquarium::GetCreationParametersCloneInGame() {
    AquariumCreationData data = GetCreationData();
    auto& context = Game().GameContext();
    data.AssignNewIdentifier(*context.IdentifierManager());
    static_cast<HiddenProfitCreationData&>(data) = {};
    data.ForgetPublication();
    data.WaterChangeNeededInSeconds = IndividualWaterTypesExtensions::GetWaterChangedNeededAfterSeconds(data.WaterType);
    data.Creatures.clear();
    data.EquipmentFilterLevel = Levels::None;

    // The copy gets the default kinds of carpets, whatever kinds the player has chosen for the original.
    std::vector<ScatteredCreationData> scattereds;
    for (ScatteredCreationData& scattered : data.Scattereds)
        if (ScatteredPrototype* const kind =
                prototype_->GetDefaultScatteredPrototype(scattered.Position, data.WaterType)) {
            // GfxData belongs to the kind that has written it. Carpets only keep theirs: nothing reads it so far.
            if (scattered.Prototype != kind->Id()) scattered.GfxData = nullptr;
            scattered.Prototype = kind->Id();
            scattereds.push_back(std::move(scattered));
        }
    data.Scattereds = std::move(scattereds);

    const bool isFromGallery = Game().GalleryAquariums().Contains(*this);
    const std::string name = isFromGallery ? GivenName() : context.LidManager()->GetAquariumCloneGivenName(GivenName());
    data.GivenName.emplace(Utf16Prefix(name, GivenNameTypeExtensions::GetLength(GivenNameType())));
    data.GfxData = Share(GfxOnlyUseIfReallyNeeded()->AdjustOrReplaceGfxDataWhenCloning(data.GfxData));

    AquariumClone clone;
    const SimpleMonetaryValueStructBased priceTank = GetPriceBuy(true);
    clone.PriceTankCoins = clone.PriceDecoCoins = {Currencies::Coin, 0};
    clone.PriceTankDiamonds = clone.PriceDecoDiamonds = {Currencies::Diamond, 0};
    if (priceTank.Currency == Currencies::Coin) clone.PriceTankCoins = priceTank;
    if (priceTank.Currency == Currencies::Diamond) clone.PriceTankDiamonds = priceTank;
    for (const auto& decoration : Decorations().TheItems()) {
        const SimpleMonetaryValueStructBased price = GetPriceBuy(*decoration);
        if (price.Currency == Currencies::Coin) clone.PriceDecoCoins.Add(price);
        if (price.Currency == Currencies::Diamond) clone.PriceDecoDiamonds.Add(price);
    }
    clone.Parameters = std::make_shared<AquariumCreationParameters>(std::move(data));
    return clone;
}

float Aquarium::MaxWaterCleanInSeconds() const {
    return IndividualWaterTypesExtensions::GetWaterChangedNeededAfterSeconds(currentWaterType_);
}

bool Aquarium::StaysClean() { return Game().AutomateWaterChange() || !IGfxGameExtensions::IsStandard(UseCase()); }

void Aquarium::ChangeWaterNow() {
    SetWaterChangeNeededInSeconds(MaxWaterCleanInSeconds());
    MarkChanged(*this);
}

float Aquarium::WaterAffectsHappinessInSecondsIfNotChanged() {
    return StaysClean() ? std::numeric_limits<float>::max() : waterChangeNeededInSeconds_->Get();
}

void Aquarium::Clean(float amountBetween0And1) {
    cleanliness_ = std::clamp(cleanliness_ + amountBetween0And1, 0.0f, 1.0f);
}
void Aquarium::Dirty(float amountBetween0And1) {
    cleanliness_ = std::clamp(cleanliness_ - amountBetween0And1, 0.0f, 1.0f);
}

void Aquarium::SetWaterChangeNeededInSeconds(float seconds) {
    const float maximum = MaxWaterCleanInSeconds();
    const float left = std::clamp(seconds, 0.0f, maximum);
    // The cleanliness is 1 until the last eighth of the time, in which it falls to 0.
    const float ratio = left / maximum;
    cleanliness_ = ratio >= 0.125f ? 1.0f : 8 * ratio;
    waterChangeNeededInSeconds_->Set(left);
    waterChangeableState_->Set(WaterChangeableStateExtensions::GetState(left, maximum));
}

void Aquarium::TimeProgressed(LifeCycleTimeKinds kind, double seconds) {
    SetWaterChangeNeededInSeconds(StaysClean() ? MaxWaterCleanInSeconds()
                                               : waterChangeNeededInSeconds_->Get() -
                                                     LifecycleTimeKindExtensions::GetSecondsToUseF(kind, seconds));
}

void Aquarium::TimeProgressedGame(const ITimeProgressedGameInfo& info, GameBase* game) {
    WithEquipmentFilter::TimeProgressedGame(info, game);
    TimeProgressed(LifeCycleTimeKinds::Background, info.SecondsProgressedBackground());
    TimeProgressed(LifeCycleTimeKinds::Foreground, info.SecondsProgressedForeground());
    TimeProgressedPassiveIncome(info);
}

std::shared_ptr<I2DThumbnailInfo> Aquarium::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(useCase);
}
ILogicCreature* Aquarium::GetCreature(platform::Vector2 screenPosition) {
    return GfxOnlyUseIfReallyNeeded()->GetCreature(screenPosition);
}
ILogicDecoration* Aquarium::GetDecoration(platform::Vector2 screenPosition) {
    return GfxOnlyUseIfReallyNeeded()->GetDecoration(screenPosition);
}
Result<PlaceFoodResults> Aquarium::PlaceFood(Food food, platform::Vector2 screenPosition) {
    return GfxOnlyUseIfReallyNeeded()->PlaceFood(food, screenPosition);
}
Result<PlaceFoodResults> Aquarium::CanPlaceFood(Food food, platform::Vector2 screenPosition) {
    return GfxOnlyUseIfReallyNeeded()->CanPlaceFood(food, screenPosition);
}
Result<PlaceKnockResults> Aquarium::PlaceKnock(platform::Vector2 screenPosition) {
    return GfxOnlyUseIfReallyNeeded()->PlaceKnock(screenPosition);
}
Result<PlaceKnockResults> Aquarium::CanPlaceKnock(platform::Vector2 screenPosition) {
    return GfxOnlyUseIfReallyNeeded()->CanPlaceKnock(screenPosition);
}
float Aquarium::GetBeautyValueFrom0To1() {
    return std::clamp(GfxOnlyUseIfReallyNeeded()->GetBeautyValueFrom0To1(), 0.0f, 1.0f);
}
ILogicAquariumBeautifyStates Aquarium::GetBeautifyState() { return GfxOnlyUseIfReallyNeeded()->GetBeautifyState(); }

IListOfLogicCreaturesCallbacks* Aquarium::CreaturesSinkOfTwin() {
    IGfxAquarium* const twin = twin_.IfExists();
    return twin ? twin->ListOfCreaturesCallbacks() : nullptr;
}
IListOfLogicDecorationsCallbacks* Aquarium::DecorationsSinkOfTwin() {
    IGfxAquarium* const twin = twin_.IfExists();
    return twin ? twin->ListOfDecorationsCallbacks() : nullptr;
}
IListOfLogicBackgroundsCallbacks* Aquarium::BackgroundsSinkOfTwin() {
    IGfxAquarium* const twin = twin_.IfExists();
    return twin ? twin->ListOfBackgroundsCallbacks() : nullptr;
}
IListOfLogicLightsCallbacks* Aquarium::LightsSinkOfTwin() {
    IGfxAquarium* const twin = twin_.IfExists();
    return twin ? twin->ListOfLightsCallbacks() : nullptr;
}
IListOfLogicGravelsCallbacks* Aquarium::GravelsSinkOfTwin() {
    IGfxAquarium* const twin = twin_.IfExists();
    return twin ? twin->ListOfGravelsCallbacks() : nullptr;
}
IListOfLogicScatteredsCallbacks* Aquarium::ScatteredsSinkOfTwin() {
    IGfxAquarium* const twin = twin_.IfExists();
    return twin ? twin->ListOfScatteredsCallbacks() : nullptr;
}

bool Aquarium::IsSuitable(MaturityStates maturityState) const {
    return AquariumSuitabilityExtensions::IsSuitable(MaturityStateExtensions::GetAquariumSuitability(maturityState));
}

ILogicCreaturePrototypeSizeClassesAmounts Aquarium::GetMaximumCreatureAmounts(Levels filterLevel, bool) {
    return prototype_->GetMaximumCreatureAmounts(filterLevel, ContainerSize());
}
ILogicDecorationPrototypeSizeClassesAmounts Aquarium::GetMaximumDecorationAmounts(bool includeSkills) {
    return prototype_->GetMaximumDecorationAmounts(includeSkills);
}

CreaturePrototypeArray Aquarium::GetPrototypesOfShop() { return prototype_->GetAvailableCreaturePrototypesShop(); }
DecorationPrototypeArray Aquarium::GetPrototypesOfDecorationShop() {
    return prototype_->GetAvailableDecorationPrototypesShop();
}

namespace {

template <class TPrototype, class F>
std::vector<TPrototype*> Suiting(const std::vector<TPrototype*>& prototypes, F&& suits) {
    std::vector<TPrototype*> suiting;
    std::ranges::copy_if(prototypes, std::back_inserter(suiting), suits);
    return suiting;
}

} // namespace

BackgroundPrototypeArray Aquarium::GetAvailableBackgroundPrototypesShop(bool considerSkills) {
    const bool askSkills = considerSkills && Game().AsReal();
    return Suiting(prototype_->GetAvailableBackgroundPrototypesShop(), [&](kt7::BackgroundPrototype* prototype) {
        return MultipleWaterTypesExtensions::Contains(prototype->SupportedWaterTypes(), currentWaterType_) &&
               (!askSkills || prototype->IsSupportedDueToSkills());
    });
}
LightPrototypeArray Aquarium::GetAvailableLightPrototypesShop(bool considerSkills) {
    const bool askSkills = considerSkills && Game().AsReal();
    return Suiting(prototype_->GetAvailableLightPrototypesShop(), [&](LightPrototype* prototype) {
        return MultipleWaterTypesExtensions::Contains(prototype->SupportedWaterTypes(), currentWaterType_) &&
               (!askSkills || prototype->IsSupportedDueToSkills());
    });
}
GravelPrototypeArray Aquarium::GetAvailableGravelPrototypesShop() {
    return Suiting(prototype_->GetAvailableGravelPrototypesShop(), [&](GravelPrototype* prototype) {
        return MultipleWaterTypesExtensions::Contains(prototype->SupportedWaterTypes(), currentWaterType_);
    });
}
ScatteredPrototypeArray Aquarium::GetAvailableScatteredPrototypesShop() {
    return Suiting(prototype_->GetAvailableScatteredPrototypesShop(), [&](ScatteredPrototype* prototype) {
        return MultipleWaterTypesExtensions::Contains(prototype->SupportedWaterTypes(), currentWaterType_);
    });
}

} // namespace kt7
