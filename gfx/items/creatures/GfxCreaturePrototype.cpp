#include "gfx/items/creatures/GfxCreaturePrototype.h"

#include "contracts/creatures/ILogicSticker.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/connector/StickerData.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "engine/species/FishStickerLibrary.h"
#include "game/balance/Prices.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/items/creatures/AnimalSpecies.h"
#include "gfx/items/creatures/FishSpecies.h"
#include "gfx/items/creatures/GfxCreaturePersonlizationInformation.h"
#include "gfx/items/creatures/GfxCrossedCreaturePrototype.h"
#include "gfx/items/stickers/GfxStickers.h"
#include "gfx/pictures/CreaturePictures.h"
#include "gfx/pictures/IPictures.h"
#include "gfx/pictures/PictureFiles.h"

#include <limits>

namespace kt7 {

using Shoalcore::KT7CreatureData;
using Shoalcore::Prevalance;
using Shoalcore::Single;

namespace {

bool IsPremium(ILogicStickerPrototype* sticker) {
    auto* const kind = sticker ? dynamic_cast<GfxStickerPrototype*>(sticker->GfxOnlyUseIfReallyNeeded()) : nullptr;
    return kind && Shoalcore::FishStickerLibrary::IsPremium(kind->StickerData());
}

} // namespace

GfxCreaturePrototype::GfxCreaturePrototype(GfxParameters& parameters, kt7::Identifier id,
                                           ILogicCreaturePrototypeTypes type, MultipleWaterTypes waterTypes,
                                           std::optional<KT7CreatureData> balance, const std::string& scientificNameKey)
    : parameters_(parameters),
      identifier_(std::move(id)),
      creatureType_(type),
      waterTypes_(waterTypes),
      balance_(balance.value_or(KT7CreatureData())),
      isBalanced_(balance.has_value()),
      name_(GetNameKey(identifier_)),
      scientificName_(scientificNameKey) {}

int GfxCreaturePrototype::GameLevelRequired() {
    return isBalanced_ ? balance_.level : std::numeric_limits<int32_t>::max();
}

ILogicSourcedSources GfxCreaturePrototype::Source() {
    const int where = static_cast<int>(balance_.prevalance);
    return where >= 10 && where < 100 ? ILogicSourcedSources::Discovery : ILogicSourcedSources::Standard;
}

ILogicCreaturePrototypeSizeClasses GfxCreaturePrototype::SizeClass() {
    const auto species = Species();
    return species ? species->SizeClass() : ILogicCreaturePrototypeSizeClasses::Medium;
}

FloatRange GfxCreaturePrototype::GetRealSizeRangeInCentimetres(MaturityStates) {
    const auto species = Species();
    return species ? species->SizeRange() : FloatRange::Undefined();
}

std::shared_ptr<I2DThumbnailInfo> GfxCreaturePrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    if (useCase == Get2DThumbnailInfoUseCases::Large) {
        if (!largeThumbnail_)
            largeThumbnail_ =
                parameters_.Pictures().MakeInfo(Bind<&GfxCreaturePrototype::MakeLargePicture>(this), false);
        return largeThumbnail_;
    }
    if (!thumbnail_) thumbnail_ = parameters_.Pictures().MakeInfo(Bind<&GfxCreaturePrototype::MakePicture>(this));
    return thumbnail_;
}

MadeSprite GfxCreaturePrototype::MakeLargePicture() {
    return MakeCreatureSprite(Species(), {std::nullopt, {}, LargeCreaturePicture}, {});
}

SimpleMonetaryValueStructBased GfxCreaturePrototype::GetBasePriceBuy(MaturityStates maturityState) {
    const int price = maturityState == MaturityStates::Juvenile ? balance_.priceBaby
                      : maturityState == MaturityStates::Adult  ? balance_.priceAdult
                                                                : 0;
    return IsSoldForDiamonds() ? Prices::InDiamondsNeverFree(price) : Prices::InCoins(price);
}

SimpleMonetaryValueStructBased GfxCreaturePrototype::GetBasePriceSell(MaturityStates maturityState) {
    switch (maturityState) {
    case MaturityStates::Juvenile: return Prices::InCoins(Prices::OfYoung(balance_.priceBaby, balance_.priceAdult, 0));
    case MaturityStates::Adult: return Prices::InCoins(balance_.priceAdult);
    case MaturityStates::Egg: break;
    }
    return SimpleMonetaryValueStructBased::Free();
}

int GfxCreaturePrototype::GetBaseGamePointsBuy(MaturityStates maturityState) {
    return maturityState == MaturityStates::Egg ? 0 : Prices::PointsForBuying(balance_.gamePointBase);
}

int GfxCreaturePrototype::GetBaseGamePointsSell(MaturityStates maturityState) {
    return maturityState == MaturityStates::Adult ? balance_.gamePointBase : 0;
}

SimpleMonetaryValueStructBased GfxCreaturePrototype::GetBasePriceSell(MaturityStates maturityState,
                                                                      float virtualSizeBetween0And1,
                                                                      ILogicCreatureFlags flags) {
    if (maturityState == MaturityStates::Egg) return SimpleMonetaryValueStructBased::Free();
    if (ILogicCreatureExtensions::IsCaught(flags)) return Prices::InCoins(Prices::OfCaught(SizeClass()));
    if (maturityState != MaturityStates::Juvenile) return GetBasePriceSell(maturityState);
    return Prices::InCoins(Prices::OfYoung(balance_.priceBaby, balance_.priceAdult, virtualSizeBetween0And1));
}

int GfxCreaturePrototype::GetBaseGamePointsSell(MaturityStates maturityState, float, ILogicCreatureFlags flags) {
    return Prices::PointsForSelling(GetBaseGamePointsSell(maturityState), ILogicCreatureExtensions::IsCaught(flags));
}

float GfxCreaturePrototype::BasePostalDeliveryTimeInSeconds() {
    return 86400.0f * static_cast<float>(Prices::DaysOfDelivery(SizeClass()));
}

SimpleMonetaryValueStructBased GfxCreaturePrototype::GetBasePriceDeliverNow() {
    return Prices::DeliverNow(balance_.priceAdult);
}

float GfxCreaturePrototype::GetBaseSecondsInMaturityState(MaturityStates maturityState) {
    switch (maturityState) {
    case MaturityStates::Egg: return static_cast<float>(balance_.hatchInSeconds);
    case MaturityStates::Juvenile: return static_cast<float>(balance_.adultInSeconds);
    case MaturityStates::Adult: break;
    }
    return 0;
}

int32_t GfxCreaturePrototype::GetBaseGamePointsBreed() {
    return Prices::PointsForBreeding(balance_.gamePointBase, SizeClass());
}

SimpleMonetaryValueStructBased GfxCreaturePrototype::GetBasePriceBreed() {
    const bool inDiamonds = IsSoldForDiamonds() || creatureType_ == ILogicCreaturePrototypeTypes::Crab ||
                            creatureType_ == ILogicCreaturePrototypeTypes::Tetrapod;
    return inDiamonds ? Prices::InDiamondsNeverFree(balance_.priceBreed) : Prices::InCoins(balance_.priceBreed);
}

SimpleMonetaryValueStructBased GfxCreaturePrototype::GetBasePriceRecolor(const RecolorSpecifications& colors) {
    int count = 0;
    for (const RecolorSpecification* one : {&colors.Specification1, &colors.Specification2, &colors.Specification3})
        count += !one->IsSourceNone();
    return Prices::InDiamonds(int64_t(count) * balance_.priceRecolor);
}

int32_t GfxCreaturePrototype::GetBaseGamePointsRecolor(const RecolorSpecifications&) {
    return Prices::PointsForPersonalizing;
}

SimpleMonetaryValueStructBased GfxCreaturePrototype::GetBasePricePlaceSticker(ILogicStickerPrototype* sticker) {
    return IsPremium(sticker) ? SimpleMonetaryValueStructBased::Free() : Prices::InDiamonds(balance_.priceCustomize);
}

int32_t GfxCreaturePrototype::GetBaseGamePointsPlaceSticker(ILogicStickerPrototype* sticker) {
    return IsPremium(sticker) ? 0 : Prices::PointsForPersonalizing;
}

std::unique_ptr<IGfxCreaturePrototypeIPersonalizationInformation>
GfxCreaturePrototype::GetDefaultPersonalizationInformation() {
    return std::make_unique<GfxCreaturePersonlizationInformation>(std::span<const uint8_t>());
}

std::unique_ptr<GfxPureCreaturePrototype> GfxPureCreaturePrototype::Create(GfxParameters& parameters,
                                                                           const kt7::Identifier& id,
                                                                           ILogicCreaturePrototypeTypes type) {
    std::shared_ptr<kt7::Species> species = FindAnimalSpecies(type, id.Id());
    if (type == ILogicCreaturePrototypeTypes::Fish)
        if (auto* const library = Single<Shoalcore::FishLibrary>())
            if (std::shared_ptr<Shoalcore::FishData> fish = library->GetFishData(id.Id()))
                species = std::make_shared<FishSpecies>(std::move(fish));
    if (!species) return nullptr;
    const auto* const items = Single<Shoalcore::KT7ItemLibrary>();
    const KT7CreatureData* const balance = items ? items->GetKT7CreatureData(&species->Definition()) : nullptr;
    return std::make_unique<GfxPureCreaturePrototype>(parameters, id, type, std::move(species),
                                                      balance ? std::optional(*balance) : std::nullopt);
}

GfxPureCreaturePrototype::GfxPureCreaturePrototype(GfxParameters& parameters, const kt7::Identifier& id,
                                                   ILogicCreaturePrototypeTypes type,
                                                   std::shared_ptr<kt7::Species> species,
                                                   std::optional<KT7CreatureData> balance)
    : GfxCreaturePrototype(parameters, id, type, species->WaterTypes(), std::move(balance), GetScientificNameKey(id)),
      species_(std::move(species)) {}

Shoalcore::FishData* GfxPureCreaturePrototype::fishData() const {
    auto* const fish = dynamic_cast<FishSpecies*>(species_.get());
    return fish ? &fish->fishData() : nullptr;
}

MadeSprite GfxPureCreaturePrototype::MakePicture() {
    return MakeCreatureSprite(
        species_, {},
        {Fn(this, [this] { return Parameters().GetSharedStorageGlobalTextures(); }), MakeThumbId(Identifier())});
}

std::shared_ptr<const IString> GfxPureCreaturePrototype::GetPartialLink(const IUIContext&, ExternalLinkTypes type) {
    const auto index = static_cast<size_t>(type);
    if (index >= links_.size()) return DirectString::Empty();
    if (!links_[index]) links_[index] = AsDirectString(species_->Link(type));
    return links_[index];
}

CrossWithResults GfxPureCreaturePrototype::CanCrossWith(ICrossableCreaturePrototypeIContext&,
                                                        IGfxCreaturePrototype* other) {
    if (!fishData()) return CrossWithResults::ErrorNotSupported;
    if (!other) return CrossWithResults::ErrorNull;
    if (other == static_cast<IGfxCreaturePrototype*>(this)) return CrossWithResults::ErrorDifferentParentsNeeded;
    if (other->BreedType() != ILogicCreaturePrototypeBreedTypes::Pure) return CrossWithResults::ErrorPureParentsNeeded;
    const auto* const fish = dynamic_cast<GfxPureCreaturePrototype*>(other);
    return fish && fish->fishData() ? CrossWithResults::Success : CrossWithResults::ErrorUnknown;
}

Result<CrossWithResults, std::shared_ptr<ICrossableGfxCreaturePrototypeIGfxCreaturePrototypeCrossResult>>
GfxPureCreaturePrototype::CrossWith(ICrossableCreaturePrototypeIContext& context, IGfxCreaturePrototype* other) {
    using Answer = Result<CrossWithResults, std::shared_ptr<IGfxCreaturePrototypeCrossResult>>;
    const CrossWithResults result = CanCrossWith(context, other);
    if (!CrossWithResultExtensions::IsSuccess(result)) return Answer::OfFirst(result);
    Shoalcore::FishData* const partner = dynamic_cast<GfxPureCreaturePrototype&>(*other).fishData();
    return Answer::Of(result, std::make_shared<GfxCreaturePrototypeCrossResult>(*fishData(), *partner));
}

} // namespace kt7
