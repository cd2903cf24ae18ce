/*
 * Answers what windows ask about a kind of decoration: size, prices, points, variants and
 * pictures. Most answers are passed on from the kind with the standard context for buying or
 * selling. The picture depends on state, since the object remembers the variant it showed last and
 * moves on to the next one with each request. A subclass shows one fixed variant instead.
 */
#include "ui/encapsulations/decorations/DecorationPrototypeEncapsulations.h"

#include "contracts/windows/IUIManager.h"

namespace kt7 {

DecorationPrototypeEncapsulation::~DecorationPrototypeEncapsulation() = default;
ViewDecorationPrototypeEncapsulation::~ViewDecorationPrototypeEncapsulation() = default;
ViewDecorationPrototypeWithVariantEncapsulation::~ViewDecorationPrototypeWithVariantEncapsulation() = default;

DecorationPrototypeEncapsulation::Text DecorationPrototypeEncapsulation::GetRealSizeMaxText(const IUIContext& ui) {
    return ui.LidManager()->GetMaxDecorationSize(ui, GetRealSizeRangeInCentimetres().Max());
}

// Subclasses for existing decorations replace this price with their own.
SimpleMonetaryValueStructBased DecorationPrototypeEncapsulation::GetPriceBuy() {
    return Kind().GetPriceBuy(IBuyableBaseContextBaseImpl::Standard());
}
SimpleMonetaryValueStructBased DecorationPrototypeEncapsulation::GetPriceSell(bool considerSkills) {
    return Kind().GetPriceSell(considerSkills, ISellableBaseContextBaseImpl::Standard());
}
int DecorationPrototypeEncapsulation::GetGamePointsBuy(bool considerSkills) {
    return Kind().GetGamePointsBuy(considerSkills, IBuyableBaseContextBaseImpl::Standard());
}
int DecorationPrototypeEncapsulation::GetGamePointsSell(bool considerSkills) {
    return Kind().GetGamePointsSell(considerSkills, ISellableBaseContextBaseImpl::Standard());
}

// A negative count stands for unlimited variants. The result is empty if there are none to
// mention.
std::optional<std::string> DecorationPrototypeEncapsulation::GetVariantCountOrNullForNone(const IUIContext& ui) {
    return ui.LidManager()->GetVariantCountAsStringOrNullForNone(Kind().VariantCountOrNegativeForUnlimited());
}
// The first call shows the default variant, the second call the one after it, and so on. Call it
// just when the picture should change.
std::shared_ptr<I2DThumbnailInfo>
DecorationPrototypeEncapsulation::GetThumbnailInfoNextVariantOrNull(const IUIContext&) {
    if (!CanViewVariants()) return nullptr;
    if (shownVariant_)
        shownVariant_->SetNextVariant();
    else
        shownVariant_ = Kind().GetNewDefaultVariantInformation();
    // A kind without a default variant gives null. Nothing is remembered then, so the next call
    // tries again.
    return shownVariant_ ? Kind().Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::TemporaryOnly, *shownVariant_)
                         : nullptr;
}
// Changes the variant shown as a side effect, so two calls in a row can give different pictures.
// Falls back to the picture of the kind if there is no variant to show.
std::shared_ptr<I2DThumbnailInfo> DecorationPrototypeEncapsulation::GetThumbnailInfo(const IUIContext& ui) {
    const auto next = GetThumbnailInfoNextVariantOrNull(ui);
    return next ? next : KindEncapsulation::GetThumbnailInfo(ui);
}

void DecorationPrototypeEncapsulation::OpenInfoUIPrototype(const IUIContext& ui) {
    ui.UIManager()->ShowDecorationPrototypeInfo(Kind());
}

// Shows the stored variant and does not move on, so repeated calls show the same one.
std::shared_ptr<I2DThumbnailInfo> ViewDecorationPrototypeWithVariantEncapsulation::GetThumbnailInfo(const IUIContext&) {
    return Kind().Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::TemporaryOnly, *variant_);
}
bool ViewDecorationPrototypeWithVariantEncapsulation::IsSame(const Encapsulation& other) const {
    // Casting to a reference throws std::bad_cast for another type, so compare objects of this
    // class. Kinds are compared by address but variants by value: two separate but equal variants
    // of one kind count as the same.
    const auto& same = dynamic_cast<const ViewDecorationPrototypeWithVariantEncapsulation&>(other);
    return &same.Kind() == &Kind() && *same.variant_ == *variant_;
}

} // namespace kt7
