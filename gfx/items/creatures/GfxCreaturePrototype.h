#pragma once

#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/texts/KeptPhrase.h"
#include "core/callbacks/CallbackTarget.h"
#include "engine/connector/BalanceRecords.h"
#include "gfx/items/creatures/Species.h"

#include <array>
#include <memory>
#include <optional>

namespace Shoalcore {
class FishData;
}

namespace kt7 {

class GfxParameters;
struct MadeSprite;

// The base of all kinds of creatures: price, points, level and times, calculated from their KT7CreatureData.
class GfxCreaturePrototype : public virtual IGfxCreaturePrototype, public CallbackTarget {
public:
    static std::string GetNameKey(const kt7::Identifier& id) { return "crea." + id.Id(); }
    static std::string GetScientificNameKey(const kt7::Identifier& id) { return "crea.sc." + id.Id(); }

    virtual std::shared_ptr<kt7::Species> Species() = 0; // null if its body can't be created
    // The picture in lists, in the kind's natural colours.
    virtual MadeSprite MakePicture() = 0;

    kt7::Identifier Identifier() override { return identifier_; }
    ILogicCreaturePrototypeTypes CreatureType() override { return creatureType_; }
    MultipleWaterTypes SupportedWaterTypes() override { return waterTypes_; }
    int GameLevelRequired() override;
    int DefaultSortingRank() override { return GameLevelRequired(); }
    ILogicSourcedSources Source() override;
    std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) override { return name_.Get(uiContext); }
    std::shared_ptr<const IString> GetScientificName(const IUIContext& uiContext) override {
        return scientificName_.Get(uiContext);
    }
    ILogicCreaturePrototypeSizeClasses SizeClass() override;
    FloatRange GetRealSizeRangeInCentimetres(MaturityStates) override;

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                         const RecolorSpecifications&) override {
        return Get2DThumbnailInfo(useCase);
    }

    SimpleMonetaryValueStructBased GetBasePriceBuy(MaturityStates maturityState) override;
    SimpleMonetaryValueStructBased GetBasePriceSell(MaturityStates maturityState) override;
    int GetBaseGamePointsBuy(MaturityStates maturityState) override;
    int GetBaseGamePointsSell(MaturityStates maturityState) override;
    SimpleMonetaryValueStructBased GetBasePriceSell(MaturityStates maturityState, float virtualSizeBetween0And1,
                                                    ILogicCreatureFlags flags) override;
    int GetBaseGamePointsSell(MaturityStates maturityState, float virtualSizeBetween0And1,
                              ILogicCreatureFlags flags) override;

    float BasePostalDeliveryTimeInSeconds() override;
    SimpleMonetaryValueStructBased GetBasePriceDeliverNow() override;
    float BaseBreedIntervalInSeconds() override { return static_cast<float>(balance_.breedIntervalInSeconds); }
    float GetBaseSecondsInMaturityState(MaturityStates maturityState) override;
    int32_t GetBaseGamePointsBreed() override;
    SimpleMonetaryValueStructBased GetBasePriceBreed() override;
    SimpleMonetaryValueStructBased GetBasePriceRecolor(const RecolorSpecifications& recolorSpecifications) override;
    int32_t GetBaseGamePointsRecolor(const RecolorSpecifications&) override;
    SimpleMonetaryValueStructBased
    GetBasePricePlaceSticker(ILogicStickerPrototype* logicStickerPrototypeMightBeNull) override;
    int32_t GetBaseGamePointsPlaceSticker(ILogicStickerPrototype* logicStickerPrototypeMightBeNull) override;
    std::unique_ptr<IGfxCreaturePrototypeIPersonalizationInformation> GetDefaultPersonalizationInformation() override;

protected:
    // Without `balance`, the kind gets default values and a level that no player reaches.
    GfxCreaturePrototype(GfxParameters& parameters, kt7::Identifier id, ILogicCreaturePrototypeTypes type,
                         MultipleWaterTypes waterTypes, std::optional<Shoalcore::KT7CreatureData> balance,
                         const std::string& scientificNameKey);

    GfxParameters& Parameters() const { return parameters_; }

private:
    bool IsSoldForDiamonds() const { return balance_.prevalance == Shoalcore::Prevalance::Default_Premium_Diamonds; }
    MadeSprite MakeLargePicture();

    GfxParameters& parameters_;
    const kt7::Identifier identifier_;
    const ILogicCreaturePrototypeTypes creatureType_;
    const MultipleWaterTypes waterTypes_;
    const Shoalcore::KT7CreatureData balance_;
    const bool isBalanced_;
    KeptPhrase name_, scientificName_;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_, largeThumbnail_;
};

// A natural kind, not a hybrid.
class GfxPureCreaturePrototype final : public GfxCreaturePrototype, public virtual IGfxPureCreaturePrototype {
public:
    // Returns null if the engine has no species with this id and type.
    static std::unique_ptr<GfxPureCreaturePrototype> Create(GfxParameters& parameters, const kt7::Identifier& id,
                                                            ILogicCreaturePrototypeTypes type);

    GfxPureCreaturePrototype(GfxParameters& parameters, const kt7::Identifier& id, ILogicCreaturePrototypeTypes type,
                             std::shared_ptr<kt7::Species> species, std::optional<Shoalcore::KT7CreatureData> balance);

    std::shared_ptr<kt7::Species> Species() override { return species_; }
    MadeSprite MakePicture() override;
    Shoalcore::FishData* fishData() const; // null for animals other than fish

    ILogicCreaturePrototypeBreedTypes BreedType() override { return ILogicCreaturePrototypeBreedTypes::Pure; }
    std::shared_ptr<const IString> GetPartialLink(const IUIContext& uiContext, ExternalLinkTypes type) override;
    CrossWithResults CanCrossWith(ICrossableCreaturePrototypeIContext& context, IGfxCreaturePrototype* other) override;
    Result<CrossWithResults, std::shared_ptr<IGfxCreaturePrototypeCrossResult>>
    CrossWith(ICrossableCreaturePrototypeIContext& context, IGfxCreaturePrototype* other) override;

private:
    std::shared_ptr<kt7::Species> species_;
    std::array<std::shared_ptr<const IString>, 3> links_;
};

} // namespace kt7
