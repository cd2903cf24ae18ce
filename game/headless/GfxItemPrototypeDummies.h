/*
 * Answers a game's questions about backgrounds, gravel, lights, scattered items, decorations and
 * stickers without any graphics. Each prototype starts from its identifier, whose hash gives the
 * sorting rank and, for the unlockable kinds, the required level, so both stay the same from run
 * to run. The four unlockable kinds share one template and differ by a family of values, while
 * decorations and stickers implement their interfaces directly. Variants are small separate
 * objects that hold a count and a current position.
 */
#pragma once

#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "contracts/gfx/IGfxScattered.h"
#include "contracts/gfx/IGfxSticker.h"
#include "game/headless/HeadlessValues.h"

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

// The kinds of items in a headless game. Their values are fixed or computed from the identifier.

namespace kt7 {

// The values in which backgrounds, gravel, lights and carpets differ.
struct HeadlessUnlockableFamily {
    // Both texts are kept as bare pointers, so they have to outlive the prototypes, as string
    // literals do. Null is not allowed, since they are joined to strings or compared with them.
    const char* Name; // such as "gravel": the first part of the names' keys
    SimpleMonetaryValueStructBased Price;
    const char* AtLevel1; // the kind that is available from level 1, whatever its hash is
};

// The base of the kinds that are unlocked at a price and a level. TInterface is the contract of
// one kind, and the derived class adds the answers that only this contract asks for, such as a
// type or positions.
template <class TInterface>
class GfxUnlockablePrototypeDummy : public TInterface {
public:
    // The members are initialised in the order of their declarations: the hash reads identifier_
    // after the move into it, and the name reads family_ and identifier_. With another order a
    // member would be read before it is built. For the family "gravel" and the identifier "g1" the
    // key of the name is "gravel.name.common.g1".
    GfxUnlockablePrototypeDummy(kt7::Identifier identifier, HeadlessUnlockableFamily family)
        : identifier_(std::move(identifier)),
          hash_(headless::Hash(identifier_)),
          family_(std::move(family)),
          name_(std::string(family_.Name) + ".name.common." + identifier_.Id()) {}

    kt7::Identifier Identifier() override { return identifier_; }
    std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) override { return name_.Get(uiContext); }
    SimpleMonetaryValueStructBased GetBasePriceUnlock() override { return family_.Price; }
    int GetBaseGamePointsUnlock() override { return 1; }
    // The remainder of the hash by 5, without its sign, decides: 4 means level 10, the others
    // level 1. A hash of 14 or -9 gives 4 and so level 10, while 12 gives 2 and so level 1. The
    // comparison with AtLevel1 is one of text, not of pointers.
    int GameLevelRequired() override {
        return headless::Part(hash_, 5) == 4 && identifier_.Id() != family_.AtLevel1 ? 10 : 1;
    }
    // Can be negative. It has no meaning beyond a stable order, because it depends on the
    // identifier alone.
    int DefaultSortingRank() override { return hash_; }

protected:
    // Makes the thumbnail on the first call and keeps it. Later calls return the same object and
    // ignore path and idEnd, so a caller that varies its path settles the picture with its first
    // call.
    std::shared_ptr<I2DThumbnailInfo> Thumbnail(const std::string& path, const std::string& idEnd = {}) {
        if (!thumbnail_)
            thumbnail_ =
                headless::MakeThumbnail("prefix for thumbnail from prototype: " + identifier_.Id() + idEnd, path);
        return thumbnail_;
    }
    // Tells a derived class whether the picture is already settled, before it chooses a path that
    // Thumbnail would ignore.
    bool HasThumbnail() const { return thumbnail_ != nullptr; }
    int32_t Hash() const { return hash_; }

private:
    kt7::Identifier identifier_;
    int32_t hash_;
    HeadlessUnlockableFamily family_;
    headless::Name name_;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

// A position in a row of variants, counted from 0 to variantCount_ - 1. The row has ends and isn't
// a circle: at the last variant there is no next one, at 0 no previous one.
class GfxBackgroundPrototypeVariantInformationDummy final : public IGfxBackgroundPrototypeIVariantInformation {
public:
    GfxBackgroundPrototypeVariantInformationDummy(int32_t variantCount, int32_t variantNow)
        : variantCount_(variantCount), variantNow_(variantNow) {}
    static std::unique_ptr<GfxBackgroundPrototypeVariantInformationDummy> FromBytes(std::span<const uint8_t> data);

    int32_t VariantNow() const { return variantNow_; }

    int32_t VariantCountOrNegativeForUnlimited() override { return variantCount_; }
    bool HasNextVariant() override { return variantNow_ < variantCount_ - 1; }
    bool HasPreviousVariant() override { return variantNow_ > 0; }
    bool HasRandomVariant() override { return HasNextVariant(); }
    // The increment is both the step and the result: from 0 or more the new position is at least 1
    // and so true. With 3 variants at position 1 it moves to 2 and returns true; the next call
    // finds that 2 < 2 is false, skips the increment and returns false.
    bool SetNextVariant() override { return HasNextVariant() && ++variantNow_; }
    bool SetPreviousVariant() override;
    // No chance is involved: this is the next variant, so it is refused at the last one, in
    // agreement with HasRandomVariant.
    bool SetRandomVariant() override { return SetNextVariant(); }
    Bytes GetGfxData() override;

private:
    int32_t variantCount_;
    int32_t variantNow_;
};

class GfxBackgroundPrototypeDummy final : public GfxUnlockablePrototypeDummy<IGfxBackgroundPrototype> {
public:
    GfxBackgroundPrototypeDummy(kt7::Identifier identifier, ILogicBackgroundPrototypeTypes type);

    MultipleWaterTypes SupportedWaterTypes() override { return MultipleWaterTypes::SaltAndFresh; }
    ILogicBackgroundPrototypeTypes Type() override { return type_; }
    ILogicBackgroundPrototypeMultiplePositions SupportedPositions() override {
        return ILogicBackgroundPrototypeMultiplePositions::BackOfAquarium;
    }
    std::unique_ptr<IGfxBackgroundPrototypeIVariantInformation> GetDefaultVariantInformation() override;
    std::optional<IGfxBackgroundPrototypeISpecifics> SpecificsOrNull() override;
    // One picture serves all variants, since neither the use case nor the variant is looked at.
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases,
                                                         IGfxBackgroundPrototypeIVariantInformation* const&) override {
        return Thumbnail("test/thumbBack");
    }

private:
    ILogicBackgroundPrototypeTypes type_;
};

class GfxGravelPrototypeDummy final : public GfxUnlockablePrototypeDummy<IGfxGravelPrototype> {
public:
    explicit GfxGravelPrototypeDummy(kt7::Identifier identifier);

    MultipleWaterTypes SupportedWaterTypes() override { return MultipleWaterTypes::SaltAndFresh; }
    ILogicGravelPrototypeMultiplePositions SupportedPositions() override {
        return ILogicGravelPrototypeMultiplePositions::Layer1;
    }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override;
};

class GfxLightPrototypeDummy final : public GfxUnlockablePrototypeDummy<IGfxLightPrototype> {
public:
    GfxLightPrototypeDummy(kt7::Identifier identifier, ILogicLightPrototypeTypes type);

    MultipleWaterTypes SupportedWaterTypes() override;
    ILogicLightPrototypeTypes Type() override { return type_; }
    ILogicLightPrototypeMultiplePositions SupportedPositions() override {
        return ILogicLightPrototypeMultiplePositions::Global;
    }
    std::optional<IGfxLightPrototypeISpecifics> SpecificsOrNull() override;
    platform::Color32 ColorShineEffectInUI() override { return {0, 255, 0}; }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override {
        return Thumbnail("test/thumbLight");
    }

private:
    ILogicLightPrototypeTypes type_;
};

class GfxScatteredPrototypeDummy final : public GfxUnlockablePrototypeDummy<IGfxScatteredPrototype> {
public:
    explicit GfxScatteredPrototypeDummy(kt7::Identifier identifier);

    MultipleWaterTypes SupportedWaterTypes() override;
    ILogicScatteredPrototypeMultiplePositions SupportedPositions() override {
        return ILogicScatteredPrototypeMultiplePositions::Layer1;
    }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override; // one of four, by chance
};

// Count and position take a byte each, so neither can exceed 255. A count of 0 stands for an
// unlimited number and is reported as -1.
class GfxDecorationPrototypeVariantInformationDummy final : public IGfxDecorationPrototypeIVariantInformation {
public:
    GfxDecorationPrototypeVariantInformationDummy(uint8_t variantCount, uint8_t variantNow)
        : variantCount_(variantCount), variantNow_(variantNow) {}
    // If `data` isn't exactly two bytes long, this is the first of an unlimited number of variants.
    explicit GfxDecorationPrototypeVariantInformationDummy(std::span<const uint8_t> data);

    uint8_t VariantNow() const { return variantNow_; }

    bool Equals(IGfxDecorationPrototypeIVariantInformation& other) override;
    // Also false for an unlimited number, which is stored as 0.
    bool CanViewVariants() override { return variantCount_ > 1; }
    int32_t VariantCountOrNegativeForUnlimited() override { return variantCount_ == 0 ? -1 : variantCount_; }
    // Looks at the count alone, unlike the background variants: with 3 variants at position 2
    // there is still a next one. Only a count of 1 has neither a next nor a previous variant.
    bool HasNextVariant() override { return variantCount_ != 1; }
    bool HasPreviousVariant() override { return variantCount_ != 1; }
    bool SetNextVariant() override;
    bool SetPreviousVariant() override;
    int DefaultSortingRank() override { return variantNow_; }
    Bytes GetGfxData() override { return {variantCount_, variantNow_}; }

private:
    uint8_t variantCount_;
    uint8_t variantNow_;
};

// Decorations are bought and sold, not unlocked, so this class keeps its own identifier, hash and
// name instead of using the template above.
class GfxDecorationPrototypeDummy final : public IGfxDecorationPrototype {
public:
    GfxDecorationPrototypeDummy(kt7::Identifier identifier, ILogicDecorationPrototypeTypes decorationType);

    kt7::Identifier Identifier() override { return identifier_; }
    std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) override { return name_.Get(uiContext); }
    MultipleWaterTypes SupportedWaterTypes() override { return MultipleWaterTypes::SaltAndFresh; }
    // At the base prices, buying for 7 and selling for 2 loses 5 coins, so trading to and fro
    // brings no profit.
    SimpleMonetaryValueStructBased GetBasePriceBuy() override { return headless::Coins(7); }
    SimpleMonetaryValueStructBased GetBasePriceSell() override { return headless::Coins(2); }
    int GetBaseGamePointsBuy() override { return 3; }
    int GetBaseGamePointsSell() override { return 1; }
    int GameLevelRequired() override;
    int DefaultSortingRank() override { return hash_; }
    ILogicDecorationPrototypeTypes DecorationType() override { return decorationType_; }
    FloatRange GetRealSizeRangeInCentimetres() override { return {2.456f, 102.12f}; }
    std::shared_ptr<I2DThumbnailInfo>
    Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                       IGfxDecorationPrototypeIVariantInformation* const& variant) override;

    std::unique_ptr<IGfxDecorationPrototypeIVariantInformation> GetNewDefaultVariantInformation() override;
    std::optional<std::vector<std::unique_ptr<IGfxDecorationPrototypeIVariantInformation>>>
    GetNewAllVariantInformationOrNullForTooMany() override;
    float GetDefaultVirtualSize(IContainerSize&) override { return 0.1f; }
    bool SupportSelectionEditMode(IGfxDecorationGfxSelectionEditMode editMode) override;

private:
    // True for the kind that is available from level 1, has variants and can be edited, whatever its hash is.
    bool IsMain() const { return identifier_.Id() == "dpd10"; }

    kt7::Identifier identifier_;
    int32_t hash_;
    uint8_t variantCount_;
    ILogicDecorationPrototypeTypes decorationType_;
    headless::Name name_;
    std::map<uint8_t, std::shared_ptr<I2DThumbnailInfo>> thumbnails_; // by variant
};

class GfxStickerPrototypeDummy final : public IGfxStickerPrototype {
public:
    explicit GfxStickerPrototypeDummy(kt7::Identifier identifier);

    kt7::Identifier Identifier() override { return identifier_; }
    // Computed from the identifier on each call, so there is no stored hash to keep in step with
    // it.
    int DefaultSortingRank() override { return headless::Hash(identifier_); }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return thumbnail_; }

private:
    kt7::Identifier identifier_;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

class GfxStickerPackDummy final : public IGfxStickerPack {
public:
    GfxStickerPackDummy(ILogicStickerPackPacks pack, std::vector<IGfxStickerPrototype*> stickers);

    ILogicStickerPackPacks Pack() override { return pack_; }
    std::vector<IGfxStickerPrototype*> GetAllStickerPrototypes() override { return stickers_; }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return thumbnail_; }

private:
    ILogicStickerPackPacks pack_;
    // Bare pointers that the pack doesn't delete. The prototypes have to live as long as the pack
    // and as the lists that GetAllStickerPrototypes hands out.
    std::vector<IGfxStickerPrototype*> stickers_;
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

} // namespace kt7
