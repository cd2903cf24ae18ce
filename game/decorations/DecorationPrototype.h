/*
 * Describes a kind of decoration that its decorations share, together with a wrapper for one look
 * of that kind. A caller gets looks from GetNewDefaultVariantInformation or
 * GetAllVariantInformationOrNullForTooMany and passes the chosen one back to get its thumbnail or
 * the creation parameters of a new decoration. The default variant and the attributes are created
 * only when a method first needs them.
 */
#pragma once

#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "core/observables/ObservableObject.h"
#include "game/decorations/DecorationRecord.h"
#include "game/items/KindBase.h"
#include "game/items/VariantInformation.h"

#include <memory>
#include <optional>
#include <vector>

namespace kt7 {

class IContainerSize;

class DecorationPrototypeVariantInformation final
    : public VariantInformationBase<DecorationPrototypeVariantInformation, IGfxDecorationPrototypeIVariantInformation>,
      public virtual IDefaultSortable {
public:
    using VariantInformationBase::VariantInformationBase;
    ~DecorationPrototypeVariantInformation() override;

    int DefaultSortingRank() override { return GfxVariantInformation().DefaultSortingRank(); }
    // Leaves the comparison to the graphics side instead of comparing addresses, so two wrappers
    // that were made separately can be equal.
    bool operator==(const DecorationPrototypeVariantInformation& other) const {
        return GfxVariantInformation().Equals(other.GfxVariantInformation());
    }
};

class DecorationPrototype final : public TradableKindBase<ILogicDecorationPrototype, IGfxDecorationPrototype>,
                                  public virtual IRealSizeRanged {
public:
    using VariantInformation = DecorationPrototypeVariantInformation;

    // Only the class Decorations may call the constructor.
    DecorationPrototype(GameBase& game, Identifier id);
    ~DecorationPrototype() override;

    ILogicDecorationPrototypeTypes DecorationType() override;
    IObservableObject<ILogicAttributedMultipleAttributes>& Attributes() override; // always none
    FloatRange GetRealSizeRangeInCentimetres() override;
    // The container's size is passed on to the graphics side, so the same kind can start with
    // different sizes in different containers.
    float GetDefaultVirtualSize(IContainerSize& containerSize);
    bool SupportSelectionEditMode(IGfxDecorationGfxSelectionEditMode editMode);
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                         const VariantInformation& variantInformation);
    DecorationCreationParameters GetDefaultCreationParameters(IContainerSize& containerSize,
                                                              const VariantInformation* variantInformationOrNull);

    // Variants: the different looks of a decoration
    int VariantCountOrNegativeForUnlimited();
    bool CanViewVariants();
    std::unique_ptr<VariantInformation> GetNewDefaultVariantInformation();
    std::optional<std::vector<std::unique_ptr<VariantInformation>>> GetAllVariantInformationOrNullForTooMany();

    // This method and the next three check the context for the free option first. In that case the
    // price is Free or the points are 0, whatever the kind and the skills.
    SimpleMonetaryValueStructBased GetPriceBuy(const IBuyableBaseIContextBase& context) override;
    int GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) override;
    SimpleMonetaryValueStructBased GetPriceSell(bool considerSkills, const ISellableBaseIContextBase& context) override;
    int GetGamePointsSell(bool considerSkills, const ISellableBaseIContextBase& context) override;

private:
    std::shared_ptr<IGfxDecorationPrototype> FetchGfx() override;
    // The object still belongs to this class. Null if the kind has no graphics.
    IGfxDecorationPrototypeIVariantInformation* DefaultVariant();

    // Used for thumbnails and variant queries inside this class, and separate from the objects
    // that GetNewDefaultVariantInformation gives away.
    std::unique_ptr<IGfxDecorationPrototypeIVariantInformation> defaultVariant_; // created at first use
    // An optional, because the observable needs a context from the game, which Attributes()
    // supplies when it is first called.
    std::optional<WritableObservableObject<ILogicAttributedMultipleAttributes>> attributes_;
};

} // namespace kt7
