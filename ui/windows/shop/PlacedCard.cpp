/*
 * Shows cards for items such as backgrounds and lights that have their place in a tank. The model
 * carries fixed content plus a State function, and ShowModel calls this function to choose between
 * use, tick, removal and offer. Lists compare models by their item alone.
 */
#include "ui/windows/shop/PlacedCard.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/placed/BackgroundEncapsulations.h"
#include "ui/tutorial/TutorialUIProvider.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

PlacedCardModel::~PlacedCardModel() = default;
PlacedCardUI::~PlacedCardUI() = default;

bool PlacedCardModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const PlacedCardModel*>(other);
    return same && Shown.Item->ConsiderSameUnderlyingModel(same->Shown.Item.get());
}
ScrollModelBase::Ptr PlacedCardModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    // Only the item is set. State stays empty, so such a copy must not be passed to ShowModel,
    // which calls it.
    return std::make_shared<PlacedCardModel>(Settings{.Item = Shown.Item});
}

void PlacedCardUI::Describe(platform::Fields<PlacedCardUI>& fields) {
    fields.Base<ItemCardUI>();
    fields("Film", &PlacedCardUI::Film);
    fields("ImageType", &PlacedCardUI::ImageType);
    fields("ImageShine", &PlacedCardUI::ImageShine);
    fields("ExtendedTextVariantCount", &PlacedCardUI::ExtendedTextVariantCount);
    fields("ButtonUse", &PlacedCardUI::ButtonUse);
    fields("ButtonSell", &PlacedCardUI::ButtonSell);
    fields("ObjectUsed", &PlacedCardUI::ObjectUsed);
    fields("Offer", &PlacedCardUI::Offer);
}

void PlacedCardUI::ShowModel(PlacedCardModel& model) {
    const IUIContext& ui = *UIContext();
    const PlacedCardModel::Settings& shown = model.Shown;
    // Asked once per call, so that all widgets below agree on the same answer.
    const PlacedCardModel::Answer state = shown.State();
    const auto* const background = dynamic_cast<const BackgroundPrototypeEncapsulation*>(shown.Item.get());
    // Items that aren't backgrounds set None, so that no kind from an earlier model remains.
    TutorialUIProvider::SetKindOf(Owner(), background ? background->Kind().Id() : Identifier::None);
    // Film and Picture exclude each other. The model likewise returns no picture for a film, as it
    // is drawn here.
    Film->Show(shown.IsFilm ? shown.Picture : nullptr);
    Film->SetEnabled(shown.IsFilm);
    Picture->SetEnabled(!shown.IsFilm);
    TextName->Reconfigure(shown.Name);
    ImageType->Reconfigure(ImageReplacementV2Callbacks(ui, shown.Type));
    ExtendedTextVariantCount->SetEnabled(shown.VariantCount.has_value(),
                                         AsDirectString(shown.VariantCount.value_or("")));
    ImageShine->SetEnabled(shown.Shine.has_value());
    if (shown.Shine) {
        ImageShine->Overwrites.SetNativeColor(*shown.Shine);
        ImageShine->ReapplyOverwrites();
    }
    // A usable item shows either the button or the tick, depending on the selection.
    ButtonUse->SetEnabled(state.IsUsable && !model.IsSelected());
    ObjectUsed->SetActive(state.IsUsable && model.IsSelected());
    ButtonUse->Reconfigure(
        ButtonReplacementV2Callbacks(ui.LidManager()->GetLocalizedString("general.use"), {shown.OnUse, true}));
    // Being in the tank isn't enough: without a remove action there is no button.
    ButtonSell->SetEnabled(state.IsPlaced && shown.OnRemove);
    ButtonSell->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Delete, {shown.OnRemove, true}));
    // Only a level that is too low dims the card. An item refused for another reason stays bright
    // and shows its offer.
    const bool isLocked = !state.IsUsable && state.Offer.Answer == BuyResults::ErrorInsufficientLevel;
    Dim(isLocked);
    Dim(*Film, isLocked);
    state.IsUsable ? Offer->Hide() : Offer->Show(state.Offer, shown.Game);
}

} // namespace kt7
