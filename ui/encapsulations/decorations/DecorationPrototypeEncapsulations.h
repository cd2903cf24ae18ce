#pragma once

#include "contracts/lists/ISortable.h"
#include "core/ranges/Ranges.h"
#include "game/decorations/DecorationPrototype.h"
#include "ui/encapsulations/KindEncapsulation.h"

#include <optional>
#include <string>

namespace kt7 {

// Facade of a kind of decoration. If the kind has several variants, each call of GetThumbnailInfo returns the picture
// of the next one.
class DecorationPrototypeEncapsulation : public KindEncapsulation<DecorationPrototype>,
                                         public virtual IDecorationPrototypeTyped,
                                         public virtual IRealSizeRanged {
public:
    explicit DecorationPrototypeEncapsulation(DecorationPrototype& kind) : KindEncapsulation(Hold(&kind)) {}
    explicit DecorationPrototypeEncapsulation(DecorationPrototype* kind) : KindEncapsulation(Hold(kind)) {}
    ~DecorationPrototypeEncapsulation() override;

    ILogicDecorationPrototypeTypes DecorationType() override { return Kind().DecorationType(); }
    FloatRange GetRealSizeRangeInCentimetres() override { return Kind().GetRealSizeRangeInCentimetres(); }
    Text GetRealSizeMaxText(const IUIContext& ui);

    virtual SimpleMonetaryValueStructBased GetPriceBuy();
    SimpleMonetaryValueStructBased GetPriceSell(bool considerSkills);
    int GetGamePointsBuy(bool considerSkills);
    int GetGamePointsSell(bool considerSkills);

    // Returns the number of variants as a text ("∞" if unlimited), or none if there are fewer than two.
    std::optional<std::string> GetVariantCountOrNullForNone(const IUIContext& ui);

    virtual bool CanViewVariants() { return Kind().CanViewVariants(); }
    virtual std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfoNextVariantOrNull(const IUIContext& ui);
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override;

    virtual bool CanOpenInfoUIPrototype() { return !IsLevelLocked(); }
    virtual void OpenInfoUIPrototype(const IUIContext& ui);

private:
    std::shared_ptr<DecorationPrototypeVariantInformation> shownVariant_; // null before the first picture
};

// Facade of a kind of decoration, for the window with information about it.
class ViewDecorationPrototypeEncapsulation final : public DecorationPrototypeEncapsulation {
public:
    using DecorationPrototypeEncapsulation::DecorationPrototypeEncapsulation;
    ~ViewDecorationPrototypeEncapsulation() override;
};

// Facade of one variant of a decoration.
class ViewDecorationPrototypeWithVariantEncapsulation final : public DecorationPrototypeEncapsulation {
public:
    ViewDecorationPrototypeWithVariantEncapsulation(DecorationPrototype& kind,
                                                    std::shared_ptr<DecorationPrototypeVariantInformation> variant)
        : DecorationPrototypeEncapsulation(kind), variant_(std::move(variant)) {}
    ~ViewDecorationPrototypeWithVariantEncapsulation() override;

    DecorationPrototypeVariantInformation& ToVariantInformation() const { return *variant_; }
    int DefaultSortingRank() override { return variant_->DefaultSortingRank(); }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfoNextVariantOrNull(const IUIContext&) override { return nullptr; }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override;

protected:
    bool IsSame(const Encapsulation& other) const override;

private:
    std::shared_ptr<DecorationPrototypeVariantInformation> variant_;
};

} // namespace kt7
