/*
 * Describes the kinds of creature in the game without graphics: pure kinds, hybrids of two of
 * them, and the choice of hybrids that a crossing offers. Both kinds share a base class, which
 * keeps the id, derives a hash from it and answers most questions with fixed numbers. Subclasses
 * supply the price by maturity state, the required level and the picture, which the base class
 * then uses in its own methods. Crossing passes ids rather than prototypes: the result object only
 * names hybrids, and making the prototype for such an id is left to its user.
 */
#pragma once

#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "game/headless/HeadlessValues.h"

#include <array>
#include <cstdint>
#include <memory>
#include <span>

namespace kt7 {

// The stickers on a creature, of which only the number is kept
class GfxCreaturePrototypePersonlizationInformationDummy final
    : public IGfxCreaturePrototypeIPersonalizationInformation {
public:
    // The default argument makes this the constructor for a creature with no stickers.
    explicit GfxCreaturePrototypePersonlizationInformationDummy(uint8_t stickerCount = 0)
        : stickerCount_(stickerCount) {}
    // Any data but a single byte means: no stickers.
    explicit GfxCreaturePrototypePersonlizationInformationDummy(std::span<const uint8_t> data)
        : stickerCount_(data.size() == 1 ? data[0] : uint8_t(0)) {}

    // Writes the count as one byte, which is just the form that the constructor taking data
    // accepts, so saving and loading keeps the count.
    Bytes GetGfxData() override { return {stickerCount_}; }
    int32_t StickerCount() override { return stickerCount_; }
    PersonalizeResults CanPlaceSticker(const IStickerPlacementData* placementData) override;
    PersonalizeResults PlaceSticker(const IStickerPlacementData* placementData) override;
    PersonalizeResults CanResetStickers() override;
    PersonalizeResults ResetStickers() override;
    // CanPlaceSticker does not look at this number; it checks only the overall limit of 3. Whoever
    // wants the lower limit enforced has to compare with StickerCount.
    int32_t GetMaximumStickerCountNotConsideringSkills() override { return 2; }

private:
    static constexpr uint8_t OverallMaxEverAllowed = 3;

    uint8_t stickerCount_;
};

// Inherits the interface virtually, so that a subclass that also gets it through a more special
// interface with virtual inheritance has a single copy, and the methods here implement it.
class GfxCreaturePrototypeBaseDummy : public virtual IGfxCreaturePrototype {
public:
    GfxCreaturePrototypeBaseDummy(kt7::Identifier identifier, ILogicCreaturePrototypeTypes creatureType,
                                  ILogicSourcedSources source);

    kt7::Identifier Identifier() override { return identifier_; }
    ILogicCreaturePrototypeTypes CreatureType() override { return creatureType_; }
    ILogicSourcedSources Source() override { return source_; }
    ILogicCreaturePrototypeSizeClasses SizeClass() override;
    MultipleWaterTypes SupportedWaterTypes() override;
    // Sorting by the hash gives an order that is fixed for a given set of ids but has nothing to
    // do with their names.
    int DefaultSortingRank() override { return hash_; }

    std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) override { return name_.Get(uiContext); }
    // Virtual, and also used by GetPartialLink, so overriding it changes the links as well.
    std::shared_ptr<const IString> GetScientificName(const IUIContext& uiContext) override {
        return scientificName_.Get(uiContext);
    }
    std::shared_ptr<const IString> GetPartialLink(const IUIContext& uiContext, ExternalLinkTypes type) override;

    using IGfxCreaturePrototype::Get2DThumbnailInfo;
    // The overrides of this name would hide other overloads from the interface; the
    // using-declaration above keeps them visible. This one caches its thumbnail, while the one
    // with colours makes a new one at each call.
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                         const RecolorSpecifications& recolorSpecifications) override;

    using IGfxTradableWithMaturityState::GetBaseGamePointsSell;
    using IGfxTradableWithMaturityState::GetBasePriceSell;
    int GetBaseGamePointsBuy(MaturityStates) override { return 15; }
    // These are the points for a full-sized creature; the overload with a size scales the same 2.
    int GetBaseGamePointsSell(MaturityStates) override { return 2; }
    // Scales the price that the subclass gives for the maturity state and rounds it up.
    SimpleMonetaryValueStructBased GetBasePriceSell(MaturityStates maturityState, float virtualSizeBetween0And1,
                                                    ILogicCreatureFlags flags) override;
    int GetBaseGamePointsSell(MaturityStates maturityState, float virtualSizeBetween0And1,
                              ILogicCreatureFlags flags) override;

    // Half an hour.
    float BasePostalDeliveryTimeInSeconds() override { return 1800; }
    SimpleMonetaryValueStructBased GetBasePriceDeliverNow() override { return headless::Diamonds(1); }
    float BaseBreedIntervalInSeconds() override { return 15; }
    float GetBaseSecondsInMaturityState(MaturityStates maturityState) override;
    int32_t GetBaseGamePointsBreed() override { return 1; }
    SimpleMonetaryValueStructBased GetBasePriceBreed() override { return headless::Coins(10); }
    SimpleMonetaryValueStructBased GetBasePriceRecolor(const RecolorSpecifications& recolorSpecifications) override;
    int32_t GetBaseGamePointsRecolor(const RecolorSpecifications&) override { return 3; }
    SimpleMonetaryValueStructBased
    GetBasePricePlaceSticker(ILogicStickerPrototype* logicStickerPrototypeMightBeNull) override;
    // Gives points just for the stickers that cost something, and for null.
    int32_t GetBaseGamePointsPlaceSticker(ILogicStickerPrototype* logicStickerPrototypeMightBeNull) override;
    FloatRange GetRealSizeRangeInCentimetres(MaturityStates maturityState) override;
    std::unique_ptr<IGfxCreaturePrototypeIPersonalizationInformation> GetDefaultPersonalizationInformation() override;

protected:
    int32_t Hash() const { return hash_; }
    // Asked for once, when the thumbnail is first needed. It must not be called from this class's
    // constructor.
    virtual std::string ThumbnailPath() const = 0;

private:
    // Has to stay the first of these members, because the hash and both names are computed from it
    // during construction.
    kt7::Identifier identifier_;
    // Kept because sorting, water types and levels use it again and again. It must never differ
    // from the hash of identifier_, and nothing changes either after construction.
    int32_t hash_;
    ILogicCreaturePrototypeTypes creatureType_;
    ILogicSourcedSources source_;
    headless::Name name_;
    headless::Name scientificName_;
    std::array<std::shared_ptr<const IString>, 3> partialLinks_; // by link type
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

// A kind that can be bought and crossed. Its name comes from the base class, by a phrase for its
// own id.
class GfxPureCreaturePrototypeDummy : public GfxCreaturePrototypeBaseDummy, public virtual IGfxPureCreaturePrototype {
public:
    using GfxCreaturePrototypeBaseDummy::GfxCreaturePrototypeBaseDummy;

    ILogicCreaturePrototypeBreedTypes BreedType() override;
    int GameLevelRequired() override;
    using GfxCreaturePrototypeBaseDummy::GetBasePriceSell;
    SimpleMonetaryValueStructBased GetBasePriceBuy(MaturityStates maturityState) override;
    // Declaring this one overload would hide the one with a size; the using-declaration above
    // brings that back.
    SimpleMonetaryValueStructBased GetBasePriceSell(MaturityStates maturityState) override;

    CrossWithResults CanCrossWith(ICrossableCreaturePrototypeIContext& context, IGfxCreaturePrototype* other) override;
    // Returns the code alone when CanCrossWith refuses, and otherwise the code together with a new
    // result object.
    Result<CrossWithResults, std::shared_ptr<IGfxCreaturePrototypeCrossResult>>
    CrossWith(ICrossableCreaturePrototypeIContext& context, IGfxCreaturePrototype* other) override;

protected:
    std::string ThumbnailPath() const override { return "test/thumbFish"; }
};

// A kind bred from two pure ones. Its id already contains the parents and the seed, but they are
// kept separately as well, because they cannot be read back from the joined text.
class GfxCrossedCreaturePrototypeDummy : public GfxCreaturePrototypeBaseDummy,
                                         public virtual IGfxCrossedCreaturePrototype {
public:
    GfxCrossedCreaturePrototypeDummy(kt7::Identifier parentA, kt7::Identifier parentB, int32_t seed,
                                     ILogicSourcedSources source);

    // Static, so that a crossing result can name a hybrid without building its prototype. The
    // constructor uses it too, which keeps the ids equal.
    static kt7::Identifier MakeId(const kt7::Identifier& parentA, const kt7::Identifier& parentB, int32_t seed);

    ILogicCreaturePrototypeBreedTypes BreedType() override;
    int GameLevelRequired() override;
    using GfxCreaturePrototypeBaseDummy::GetBasePriceSell;
    SimpleMonetaryValueStructBased GetBasePriceBuy(MaturityStates maturityState) override;
    SimpleMonetaryValueStructBased GetBasePriceSell(MaturityStates maturityState) override;
    // Joins both parents' names: there are too many possible hybrids to give each a phrase of its own.
    std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) override;
    std::shared_ptr<const IString> GetScientificName(const IUIContext& uiContext) override;
    kt7::Identifier ParentA() override { return parentA_; }
    kt7::Identifier ParentB() override { return parentB_; }

protected:
    // Depends on the seed only, so hybrids of different parents with the same seed look alike.
    std::string ThumbnailPath() const override;

private:
    // Expects a key that ends just before the id, such as "creature.name.common.".
    std::shared_ptr<const IString> JoinedName(const IUIContext& uiContext, const char* key) const;

    kt7::Identifier parentA_;
    kt7::Identifier parentB_;
    // Chooses the picture; a negative one stands for having none.
    int32_t seed_;
};

// The result of crossing two kinds: ten hybrids to choose from
class GfxPureCreaturePrototypeCrossResult final
    : public ICrossableGfxCreaturePrototypeIGfxCreaturePrototypeCrossResult {
public:
    // Starts at random numbers, so two crossings of the same parents can begin with different
    // hybrids.
    GfxPureCreaturePrototypeCrossResult(Identifier parent1, Identifier parent2);

    // Reading a result does not draw again; it stays the same until MoveToNextRandomResult is
    // called.
    Identifier RandomResult() override { return MakeId(randomInt_); }
    SimpleMonetaryValueStructBased BasePriceRandomResult() override { return headless::Coins(10); }
    Identifier SpecificResult() override { return MakeId(specificInt_); }
    int32_t SpecificResultCount() override { return MaxInt; }
    // Always true, like the one below, because moving past either end continues at the other.
    bool HasNextSpecificResultShouldAlwaysBeTrue() override { return true; }
    bool HasPreviousSpecificResultShouldAlwaysBeTrue() override { return true; }
    Identifier MoveToNextSpecificResult() override;
    Identifier MoveToPreviousSpecificResult() override;
    Identifier MoveToNextRandomResult() override;
    SimpleMonetaryValueStructBased BasePriceAnySpecificResult() override { return headless::Diamonds(20); }

private:
    // Limits both the random and the specific numbers to 0 to 9, and so is also the count of
    // specific results.
    static constexpr int32_t MaxInt = 10;

    // Keeps the order of the parents, which matters because the id of a hybrid depends on it.
    Identifier MakeId(int32_t seed) const { return GfxCrossedCreaturePrototypeDummy::MakeId(parent1_, parent2_, seed); }

    Identifier parent1_;
    Identifier parent2_;
    // Separate from specificInt_, so leafing through the specific results leaves the random one as
    // it is.
    int32_t randomInt_;
    int32_t specificInt_;
};

} // namespace kt7
