/*
 * Answers questions about one kind of decoration by passing them on to its graphics prototype,
 * which is looked up by Id(). The calls go through Ask with a fallback for a kind without
 * graphics, or check the pointer themselves. Variant queries share one default variant that is
 * fetched once, while callers who want a variant of their own get a new object. Prices and points
 * start from base values of the graphics side, and the skills then adjust the points and the
 * selling price.
 */
#include "game/decorations/DecorationPrototype.h"

#include "contracts/gfx/IGfxGamePrototype.h"
#include "core/ranges/Ranges.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/skills/InvestorSkills.h"

namespace kt7 {

DecorationPrototypeVariantInformation::~DecorationPrototypeVariantInformation() = default;

DecorationPrototype::DecorationPrototype(GameBase& game, Identifier id) : TradableKindBase(game, std::move(id)) {}
DecorationPrototype::~DecorationPrototype() = default;

std::shared_ptr<IGfxDecorationPrototype> DecorationPrototype::FetchGfx() {
    // The graphics game prototype stays the owner. NotOwned only supplies the shared pointer type
    // that this method has to return.
    return NotOwned(Game().GfxPrototype().GetDecorationPrototype(Id()));
}

ILogicDecorationPrototypeTypes DecorationPrototype::DecorationType() {
    return Ask(ILogicDecorationPrototypeTypes::Unknown, [](auto& gfx) { return gfx.DecorationType(); });
}
IObservableObject<ILogicAttributedMultipleAttributes>& DecorationPrototype::Attributes() {
    // Built once and never reset, so the returned reference stays valid as long as this object.
    if (!attributes_)
        attributes_.emplace(ILogicAttributedMultipleAttributes::None, Game().GameContext().ObservableObjectContext());
    return *attributes_;
}
FloatRange DecorationPrototype::GetRealSizeRangeInCentimetres() {
    return Ask(FloatRange{0, 0}, [](auto& gfx) { return gfx.GetRealSizeRangeInCentimetres(); });
}
float DecorationPrototype::GetDefaultVirtualSize(IContainerSize& containerSize) {
    // The fallback of 0.1 keeps the size above zero and within the range of 0 to 1 that virtual
    // sizes have.
    return Ask(0.1f, [&](auto& gfx) { return gfx.GetDefaultVirtualSize(containerSize); });
}
bool DecorationPrototype::SupportSelectionEditMode(IGfxDecorationGfxSelectionEditMode editMode) {
    return Ask(false, [&](auto& gfx) { return gfx.SupportSelectionEditMode(editMode); });
}

IGfxDecorationPrototypeIVariantInformation* DecorationPrototype::DefaultVariant() {
    IGfxDecorationPrototype* const gfx = GfxOnlyUseIfReallyNeeded();
    // Fetched once and then reused, so callers must not delete the result. Without graphics
    // nothing is stored and the result is null, and a later call tries again.
    if (!defaultVariant_ && gfx) defaultVariant_ = gfx->GetNewDefaultVariantInformation();
    return defaultVariant_.get();
}
std::shared_ptr<I2DThumbnailInfo> DecorationPrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return Ask(std::shared_ptr<I2DThumbnailInfo>(),
               [&](auto& gfx) { return gfx.Get2DThumbnailInfo(useCase, DefaultVariant()); });
}
std::shared_ptr<I2DThumbnailInfo>
DecorationPrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                        const VariantInformation& variantInformation) {
    // Uses the look that the caller passes in, whereas the overload above shows the shared default
    // variant.
    return Ask(std::shared_ptr<I2DThumbnailInfo>(),
               [&](auto& gfx) { return gfx.Get2DThumbnailInfo(useCase, &variantInformation.GfxVariantInformation()); });
}

DecorationCreationParameters
DecorationPrototype::GetDefaultCreationParameters(IContainerSize& containerSize,
                                                  const VariantInformation* variantInformationOrNull) {
    // Only the kind, the size and perhaps the variant are filled in. The lock state and GfxData
    // keep the defaults of the record. A kind without graphics, for example, gets a size of 0.1.
    DecorationCreationData data;
    data.Prototype = Id();
    data.VirtualSizeBetween0And1 = GetDefaultVirtualSize(containerSize);
    if (variantInformationOrNull)
        data.GfxVariantData = GfxDataToSave(variantInformationOrNull->GfxVariantInformation());
    return DecorationCreationParameters(std::move(data));
}

int DecorationPrototype::VariantCountOrNegativeForUnlimited() {
    auto* const variant = DefaultVariant();
    // Zero means that there is no default variant, and a negative number means unlimited, so
    // callers must check the sign before they use the result as a count.
    return variant ? variant->VariantCountOrNegativeForUnlimited() : 0;
}
bool DecorationPrototype::CanViewVariants() {
    auto* const variant = DefaultVariant();
    return variant && variant->CanViewVariants();
}
std::unique_ptr<DecorationPrototypeVariantInformation> DecorationPrototype::GetNewDefaultVariantInformation() {
    IGfxDecorationPrototype* const gfx = GfxOnlyUseIfReallyNeeded();
    // Makes a new wrapper at each call, because the caller becomes its owner. The cached default
    // variant is left alone.
    return gfx ? std::make_unique<VariantInformation>(gfx->GetNewDefaultVariantInformation()) : nullptr;
}
std::optional<std::vector<std::unique_ptr<DecorationPrototypeVariantInformation>>>
DecorationPrototype::GetAllVariantInformationOrNullForTooMany() {
    IGfxDecorationPrototype* const gfx = GfxOnlyUseIfReallyNeeded();
    std::vector<std::unique_ptr<VariantInformation>> variants;
    // An empty list means that the kind has no graphics, while nullopt below means too many
    // variants to list. Callers must check the optional before they look at the size.
    if (!gfx) return variants;
    auto all = gfx->GetNewAllVariantInformationOrNullForTooMany();
    if (!all) return std::nullopt;
    // Each graphics variant is moved into its wrapper, which owns it from then on. The order stays
    // the same.
    for (auto& variant : *all) variants.push_back(std::make_unique<VariantInformation>(std::move(variant)));
    return variants;
}

SimpleMonetaryValueStructBased DecorationPrototype::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    if (context.BuyOption() == IBuyableBaseBuyOptions::ForFree) return SimpleMonetaryValueStructBased::Free();
    // A kind without graphics has the price NotApplicable rather than Free, so it can't be
    // mistaken for a gift. Skills have no influence on this price.
    return Ask(SimpleMonetaryValueStructBased::NotApplicable(), [](auto& gfx) { return gfx.GetBasePriceBuy(); });
}
int DecorationPrototype::GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) {
    // Something obtained for free gives no points, and neither the graphics side nor the skills
    // are asked.
    if (context.BuyOption() == IBuyableBaseBuyOptions::ForFree) return 0;
    const int points = Ask(0, [](auto& gfx) { return gfx.GetBaseGamePointsBuy(); });
    return SkillValues::AdjustGamePoints(Game(), points, considerSkills);
}
SimpleMonetaryValueStructBased DecorationPrototype::GetPriceSell(bool considerSkills,
                                                                 const ISellableBaseIContextBase& context) {
    if (context.SellOption() == ISellableBaseSellOptions::ForFree) return SimpleMonetaryValueStructBased::Free();
    // Here the fallback is Free, unlike in GetPriceBuy: selling a kind without graphics is
    // possible but starts from a price of nothing.
    const auto price = Ask(SimpleMonetaryValueStructBased::Free(), [](auto& gfx) { return gfx.GetBasePriceSell(); });
    return SkillValues::AdjustPriceSell(Game(), price, SkillInvestorProfitBoostUseCases::Decoration, considerSkills);
}
int DecorationPrototype::GetGamePointsSell(bool considerSkills, const ISellableBaseIContextBase& context) {
    if (context.SellOption() == ISellableBaseSellOptions::ForFree) return 0;
    const int points = Ask(0, [](auto& gfx) { return gfx.GetBaseGamePointsSell(); });
    return SkillValues::AdjustGamePoints(Game(), points, considerSkills);
}

} // namespace kt7
