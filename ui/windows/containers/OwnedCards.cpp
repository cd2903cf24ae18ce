/*
 * Shows one owned item as a card, driven entirely by the functions in its settings. ShowModel
 * swaps the model and its listeners, then Refresh evaluates the settings and ends in ShowFigures,
 * which handles the texts and the sell button. A listener from Changes runs the whole Refresh, one
 * from Growth just ShowFigures. The model also compares items, so that a list can recognise the
 * same item behind two different model objects.
 */
#include "ui/windows/containers/OwnedCards.h"

#include "contracts/lists/Encapsulation.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/money/CurrencyExtensions.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/controls/PriceBelow.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/displays/ProgressIndicatorV2.h"

namespace kt7 {

OwnedCardModel::~OwnedCardModel() = default;
OwnedCardUI::~OwnedCardUI() = default;

// Not every facade has a picture. The cast yields null for one that doesn't, and the card then
// gets an invisible dummy instead of a null thumbnail.
std::shared_ptr<I2DThumbnailInfo> OwnedCardModel::Picture(const IUIContext& uiContext) {
    auto* const pictured = dynamic_cast<IThumbnailProviderInEncapsulation*>(Shown.Thing.get());
    return pictured ? pictured->GetThumbnailInfo(uiContext) : InternalTwoDThumbnailInfoImpl::DummyThumbnailInvisible();
}
// A model of another kind, or null, fails the cast and counts as different. Thing is used
// unchecked, so it must be set in each model that is compared.
bool OwnedCardModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const OwnedCardModel*>(other);
    return same && Shown.Thing->ConsiderSameUnderlyingModel(same->Shown.Thing.get());
}
// Copies Thing alone. Name, Info and the rest stay empty, so the copy serves for comparing but
// can't be shown on a card.
ScrollModelBase::Ptr OwnedCardModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<OwnedCardModel>(OwnedCardSettings{.Thing = Shown.Thing});
}

void OwnedCardUI::Describe(platform::Fields<OwnedCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("ImageStillIs", &OwnedCardUI::ImageStillIs);
    fields("ProgressIndicator", &OwnedCardUI::ProgressIndicator);
    fields("AttributesShower", &OwnedCardUI::AttributesShower);
    fields("ExtendedTextVariantCount", &OwnedCardUI::ExtendedTextVariantCount);
    fields("ToggleLock", &OwnedCardUI::ToggleLock);
    fields("ButtonMain", &OwnedCardUI::ButtonMain);
    fields("ButtonDelete", &OwnedCardUI::ButtonDelete);
}

void OwnedCardUI::ShowModel(OwnedCardModel& model) {
    // Must come before shown_ is replaced, because Listen works on the model in shown_. Otherwise
    // the previous item would go on refreshing this card.
    Listen(false);
    shown_ = std::dynamic_pointer_cast<OwnedCardModel>(Hold(&model));
    const OwnedCardSettings& thing = shown_->Shown;
    const auto lock = thing.Lock ? thing.Lock() : nullptr;
    ToggleLock->Owner().SetActive(lock != nullptr);
    if (lock)
        ToggleLock->Reconfigure(
            ToggleReplacementV2Callbacks(*UIContext(), IconTypesV2::Locked, IconTypesV2::Unlocked, lock));
    Listen(true);
    Refresh();
}

void OwnedCardUI::Refresh() {
    const IUIContext& ui = *UIContext();
    const OwnedCardSettings& thing = shown_->Shown;
    const IconTypesV2 still = thing.StillIs ? thing.StillIs() : IconTypesV2::None;
    Dim(still != IconTypesV2::None);
    ImageStillIs->Owner().SetActive(still != IconTypesV2::None);
    ImageStillIs->Reconfigure(ImageReplacementV2Callbacks(ui, still));
    const auto progress = thing.Progress ? thing.Progress() : nullptr;
    ProgressIndicator->SetEnabled(progress != nullptr);
    if (progress) ProgressIndicator->Reconfigure(progress);
    const auto signs = thing.Signs ? thing.Signs() : ILogicAttributedMultipleAttributes::None;
    AttributesShower->Owner().SetActive(signs != ILogicAttributedMultipleAttributes::None);
    AttributesShower->Reconfigure(signs);
    const bool isCounted = thing.Shapes.find_first_of("0123456789") != std::string::npos; // "unlimited" isn't shown
    ExtendedTextVariantCount->SetEnabled(isCounted, AsDirectString(thing.Shapes));

    OwnedCardDeed main = thing.Main ? thing.Main() : OwnedCardDeed();
    // Covers both a card without Main and a Main that returns no operation. The whole deed is
    // replaced, so its cost falls back to not applicable and the button gets the blue style
    // without a price.
    if (!main.Run) main = {ui.LidManager()->Info(), thing.Info};
    const auto callbacks = main.Run->AsButtonEncapsulationV2Callbacks(ui);
    const bool isPaid = !main.Cost.IsNotApplicable();
    ButtonMain->ReplaceButtonStyle(
        isPaid ? ButtonStylesV2::ValueUnit_WithOperationName_180_65 : ButtonStylesV2::Rect_Text_Icon_130_64,
        isPaid ? PriceBelow(ui, main.Name, main.Cost, callbacks) : ButtonReplacementV2Callbacks(main.Name, callbacks));
    ButtonMain->SetGradient(isPaid ? GradientStylesV2::PurpleButton : GradientStylesV2::BlueButton);
    ShowFigures();
}

void OwnedCardUI::ShowFigures() {
    const IUIContext& ui = *UIContext();
    const OwnedCardSettings& thing = shown_->Shown;
    TextName->Reconfigure(thing.Name());
    if (thing.Details) TextDetails->Reconfigure(thing.Details());
    ButtonDelete->SetEnabled(static_cast<bool>(thing.Sell));
    // Beyond this point PriceSell and CanSell are called unchecked, so settings with Sell must
    // supply both.
    if (!thing.Sell) return;
    const OwnedCardSettings::Price price = thing.PriceSell();
    // Sells the item that was shown when the player tapped: the card may show another one by the time he has confirmed.
    const Action<> sell = Fn(this, [this, thing = shown_] {
        thing->Shown.Sell(
            Fn(this, [this](const OwnedCardSettings::Price& paid) { ButtonDelete->EmitMonetaryValueNow(paid); }));
    });
    // The permission is evaluated here, once per refresh. What changes it has to be listed in
    // Changes or Growth, or the button keeps the old state.
    const ButtonEncapsulationV2Callbacks callbacks(sell, thing.CanSell());
    ButtonDelete->Reconfigure(price.IsRealAmount()
                                  ? ButtonReplacementV2Callbacks(ui, CurrencyExtensions::GetIconV2(price.Currency),
                                                                 AsDirectString(price.GetText(ui, false)), callbacks)
                                  : ButtonReplacementV2Callbacks(ui, IconTypesV2::Delete, nullptr, callbacks));
}

// Adds or removes the same two listeners on the same sources. Shown is const, so the sources can't
// change between the two calls.
void OwnedCardUI::Listen(bool listens) {
    if (!shown_) return;
    for (const auto& change : shown_->Shown.Changes) change(Bind<&OwnedCardUI::Refresh>(this), listens);
    for (const auto& change : shown_->Shown.Growth) change(Bind<&OwnedCardUI::ShowFigures>(this), listens);
}
void OwnedCardUI::DestroyInternal() {
    ItemCardOf::DestroyInternal();
    // Needs shown_, so it has to run before the pointer is cleared.
    Listen(false);
    shown_ = nullptr;
}

} // namespace kt7
