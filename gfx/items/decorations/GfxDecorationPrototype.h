#pragma once

#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/texts/KeptPhrase.h"
#include "core/callbacks/Action.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ranges/Ranges.h"
#include "engine/contract/game/IConnectorSimpleDecorationPt.h"
#include "engine/items/decorations/DecorationLibrary.h"

#include <map>
#include <memory>
#include <optional>

namespace kt7 {

class GfxParameters;

// The variants of a decoration's kind.
struct VariantRange {
    int32_t Count = 1;    // seeds go from 0 to Count - 1; negative: any number is a seed
    bool CanView = false; // the shop shows each variant with its own picture

    bool HasVariants() const { return Count < 0 || Count > 1; }
    int32_t Clamp(int32_t seed) const; // turns any number into a valid seed
    int32_t Draw() const;
};

// The variant of a decoration, or one that the player looks at in the shop.
class GfxDecorationVariantInformation final : public virtual IGfxDecorationPrototypeIVariantInformation {
public:
    // Shows the new variant in the tank. The argument is the seed of the previous variant. If it returns false, the
    // change is undone.
    using Shower = Func<bool, int32_t>;

    // Takes the seed from the saved data, or a random one if there is none.
    GfxDecorationVariantInformation(VariantRange range, std::span<const uint8_t> data, Shower show = {});

    GfxDecorationVariantInformation(VariantRange range, int32_t seed);

    int32_t Seed() const { return seed_; }
    void SetSeed(int32_t seed) { seed_ = seed; } // without showing it

    bool Equals(IGfxDecorationPrototypeIVariantInformation& other) override;
    bool CanViewVariants() override { return range_.CanView; }
    int32_t VariantCountOrNegativeForUnlimited() override { return range_.Count; }
    bool HasNextVariant() override { return range_.HasVariants(); }
    bool HasPreviousVariant() override { return range_.HasVariants(); }
    bool SetNextVariant() override { return Step(1); }
    bool SetPreviousVariant() override { return Step(-1); }
    int DefaultSortingRank() override { return sortingRank_; }
    Bytes GetGfxData() override;

private:
    bool Step(int step);

    const VariantRange range_;
    int32_t seed_ = 0;
    const int sortingRank_;
    const Shower show_;
};

class GfxDecorationPrototype final : public virtual IGfxDecorationPrototype,
                                     public virtual Shoalcore::IConnectorSimpleDecorationPt,
                                     public CallbackTarget {
public:
    // Returns the key of the kind's name. For the id of a variant, such as "KIND&VARIANT", that is the key of KIND.
    static std::string GetNameKey(const std::string& id);

    GfxDecorationPrototype(GfxParameters& parameters, const kt7::Identifier& id);

    const Shoalcore::DecorationMetaData& MetaData() const { return metaData_; }
    const VariantRange& Variants() const { return variants_; }
    const FloatRange& SizeRange() const { return sizeRange_; } // cm
    bool IsPlant() const { return isPlant_; }
    bool IsBubble() const { return HasAny(metaData_.decoClasses, Shoalcore::DecoClass::Bubbles); }

    kt7::Identifier Identifier() override { return identifier_; }
    std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) override { return name_.Get(uiContext); }
    std::shared_ptr<I2DThumbnailInfo>
    Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                       IGfxDecorationPrototypeIVariantInformation* const& variant) override;
    MultipleWaterTypes SupportedWaterTypes() override;
    SimpleMonetaryValueStructBased GetBasePriceBuy() override { return priceBuy_; }
    SimpleMonetaryValueStructBased GetBasePriceSell() override { return priceSell_; }
    int GetBaseGamePointsBuy() override { return 0; }
    int GetBaseGamePointsSell() override { return 0; }
    int GameLevelRequired() override { return level_; }
    int DefaultSortingRank() override { return 0; }
    ILogicDecorationPrototypeTypes DecorationType() override;
    FloatRange GetRealSizeRangeInCentimetres() override;
    std::unique_ptr<IGfxDecorationPrototypeIVariantInformation> GetNewDefaultVariantInformation() override;
    std::optional<std::vector<std::unique_ptr<IGfxDecorationPrototypeIVariantInformation>>>
    GetNewAllVariantInformationOrNullForTooMany() override;
    float GetDefaultVirtualSize(IContainerSize& container) override;
    bool SupportSelectionEditMode(IGfxDecorationGfxSelectionEditMode editMode) override;

    // Implements IConnectorSimpleDecorationPt, which the fish engine uses
    std::string Identifier() const override { return identifier_.Id(); }
    platform::Between<float> GetSizeMinMaxCm(const platform::Box&) const override {
        return {sizeRange_.Min(), sizeRange_.Max()};
    }

private:
    GfxParameters& parameters_;
    const kt7::Identifier identifier_;
    Shoalcore::DecorationMetaData metaData_;
    VariantRange variants_;
    FloatRange sizeRange_;
    bool isPlant_ = false;
    SimpleMonetaryValueStructBased priceBuy_, priceSell_;
    int level_ = 0;
    KeptPhrase name_;
    std::map<int32_t, std::shared_ptr<I2DThumbnailInfo>> thumbnails_; // by seed
};

} // namespace kt7
