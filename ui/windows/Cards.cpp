/*
 * Scales lists of cards to the room they get and fills the cards with pictures, texts and buttons
 * from their models. A CardList is told which card template belongs to which class of models, and
 * an item card ignores models of other classes. ItemCardUI shares ownership of the model it shows,
 * because it listens to its selection and must unlisten from that same model before it shows
 * another, is cleared or is destroyed. The pair and "more" models can also compare themselves with
 * others and make reduced copies for that comparison.
 */
#include "ui/windows/Cards.h"

#include "core/texts/IString.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/PriceBelow.h"

#include <algorithm>

namespace kt7 {

void CardListParams::Describe(platform::Fields<CardListParams>& fields) { fields.Base<ScrollParamsBase>(); }

void CardList::Describe(platform::Fields<CardList>& fields) {
    Scroller::Describe(fields);
    fields("Height", &CardList::Height);
    fields("MostGrowth", &CardList::MostGrowth);
    fields("Beyond", &CardList::Beyond);
    fields("Centers", &CardList::Centers);
}

// For example, a horizontal list of 800 by 425 with the default values gets the scale 425 / 340 =
// 1.25 and a viewport of (800 + 120) / 1.25 = 736 units, which scaled up covers 920: 60 more than
// the list at each end.
void CardList::OnRectChanged() {
    const platform::Vector2 room = Owner().Get<platform::RectTransform>()->Size();
    platform::RectTransform* const shown = Params.Viewport;
    if (!shown || room.x <= 0 || room.y <= 0) return;
    const bool lies = Params.Orientation == platform::ListOrientations::Horizontal;
    const float scale = std::min((lies ? room.y : room.x) / Height, MostGrowth);
    const float length = ((lies ? room.x : room.y) + 2 * Beyond) / scale;
    shown->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    shown->SetPivot({0.5f, 0.5f});
    shown->SetAnchoredPosition({});
    shown->SetSizeDelta(lies ? platform::Vector2(length, Height) : platform::Vector2(Height, length));
    shown->SetLocalScale({scale, scale, 1});
    // Keeps the outermost cards out of the part beyond the list's ends. Divided by the scale, like
    // the length, because the viewport's scale enlarges it again.
    Params.PaddingStart = Params.PaddingEnd = Beyond / scale;
    if (!Centers || Params.Kinds.empty()) return;
    const platform::Vector2 card = Params.Kinds.front().Template->Owner().Get<platform::RectTransform>()->SizeDelta();
    // Takes all cards to be as long as the template of the first kind. Three cards of 200 with a
    // spacing of 10 need 620, so a length of 736 gives a padding of 58, more than the 48 that come
    // from Beyond.
    const float all = static_cast<float>(Data.size()) * ((lies ? card.x : card.y) + Params.Spacing) - Params.Spacing;
    Params.PaddingStart = Params.PaddingEnd = std::max(Params.PaddingStart, (length - all) / 2);
}

// Null if there is no view of that name or it has no card component.
const ScrollViewBase* CardList::CardIn(std::string_view view) {
    const platform::SceneObject* const tree = platform::ViewOf(view);
    return tree ? tree->Get<ScrollViewBase>() : nullptr;
}
void CardList::ShowPairs(std::string_view view) { ShowCardsOf<PairModel>(view); }

ItemModelBase::~ItemModelBase() = default;
ItemCardUI::~ItemCardUI() = default;

void ItemCardUI::Describe(platform::Fields<ItemCardUI>& fields) {
    fields("Picture", &ItemCardUI::Picture).Optional();
    fields("ButtonInfo", &ItemCardUI::ButtonInfo).Optional();
    fields("ImageInfo", &ItemCardUI::ImageInfo).Optional();
    fields("SelectionEffect", &ItemCardUI::SelectionEffect).Optional();
    fields("TextName", &ItemCardUI::TextName).Optional();
    fields("TextDetails", &ItemCardUI::TextDetails).Optional();
}

void ItemCardUI::ApplyModel(ScrollModelBase& model, int) {
    if (auto* const item = dynamic_cast<ItemModelBase*>(&model)) ShowItem(*item);
}
void ItemCardUI::Clear() {
    Unlisten();
    // After Unlisten the model no longer reports its selection, so the effect is switched off by
    // hand.
    OnIsSelectedChanged(false);
    if (Picture) Picture->Free();
    if (ButtonInfo) ButtonInfo->SetEnabled(false);
}

void ItemCardUI::ShowItem(ItemModelBase& model) {
    const IUIContext& ui = *UIContext();
    // Must come before shown_ changes: otherwise the former model would go on switching this
    // card's effect.
    Unlisten();
    shown_ = Hold(&model);
    if (Picture) Picture->Show(model.Picture(ui));
    const bool hasInfo = model.Info && model.Info->CanOperation();
    if (ButtonInfo) {
        ButtonInfo->SetEnabled(hasInfo);
        if (hasInfo)
            ButtonInfo->Reconfigure(ButtonReplacementV2Callbacks(model.Info->AsButtonEncapsulationV2Callbacks(ui)));
    }
    if (ImageInfo) {
        ImageInfo->SetEnabled(hasInfo);
        ImageInfo->Reconfigure(ImageReplacementV2Callbacks(ui, IconTypesV2::Info));
    }
    model.ListenForIsSelectedChanged(Action<bool>(Bind<&ItemCardUI::OnIsSelectedChanged>(this)), true);
}

void ItemCardUI::Dim(bool dims) {
    if (Picture) Dim(*Picture, dims);
}
void ItemCardUI::Dim(const ThumbnailInUIV2& picture, bool dims) {
    // nullopt is passed on too, so that a card dimmed for its former item loses the material.
    if (picture.ImageReplacementThumbnail)
        picture.ImageReplacementThumbnail->SetMaterial(dims ? std::optional(MaterialsV2::Inactive) : std::nullopt);
}

void ItemCardUI::Unlisten() {
    if (shown_) shown_->UnlistenForIsSelectedChanged(Action<bool>(Bind<&ItemCardUI::OnIsSelectedChanged>(this)));
    shown_ = nullptr;
}
void ItemCardUI::OnIsSelectedChanged(bool selected) {
    if (SelectionEffect) SelectionEffect->SetOrUnset(selected);
}
void ItemCardUI::DestroyInternal() { Unlisten(); }

PairModel::~PairModel() = default;

bool PairModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const PairModel*>(other);
    // If the first half is null, the second must be null too.
    const auto areSame = [](const Half& one, const Half& two) {
        return one ? one->ConsiderSameUnderlyingModel(two.get()) : !two;
    };
    return same && areSame(Upper, same->Upper) && areSame(Lower, same->Lower);
}
// Reduced halves are enough for comparing: the copy of an ItemModel, for instance, keeps Item but
// drops Info.
ScrollModelBase::Ptr PairModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    const auto copyOf = [](const Half& half) {
        return half ? std::dynamic_pointer_cast<ItemModelBase>(
                          half->DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel())
                    : nullptr;
    };
    return std::make_shared<PairModel>(copyOf(Upper), copyOf(Lower));
}

void PairCardUI::Describe(platform::Fields<PairCardUI>& fields) {
    fields("Upper", &PairCardUI::Upper);
    fields("Lower", &PairCardUI::Lower);
}

void PairCardUI::ShowModel(PairModel& model) {
    // Upper must not be null, unlike Lower.
    Upper->ApplyModel(*model.Upper, 0);
    Lower->Owner().SetActive(model.Lower != nullptr);
    // Clear also ends the listening to the item that this half showed before.
    if (model.Lower)
        Lower->ApplyModel(*model.Lower, 0);
    else
        Lower->Clear();
}

// All models of this class count as the same, whatever their settings, so the copy below can do
// with empty ones. As it has no Operation, that copy must not be shown on a card.
bool MoreModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    return dynamic_cast<const MoreModel*>(other) != nullptr;
}
ScrollModelBase::Ptr MoreModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<MoreModel>(Settings());
}

void MoreCardUI::Describe(platform::Fields<MoreCardUI>& fields) {
    fields("ImageSign", &MoreCardUI::ImageSign);
    fields("TextName", &MoreCardUI::TextName);
    fields("TextDetails", &MoreCardUI::TextDetails);
    fields("ButtonAdd", &MoreCardUI::ButtonAdd);
    fields("ButtonBuy", &MoreCardUI::ButtonBuy);
}

void MoreCardUI::ShowModel(MoreModel& model) {
    const IUIContext& ui = *UIContext();
    const MoreModel::Settings& shown = model.Shown;
    ImageSign->Reconfigure(ImageReplacementV2Callbacks(ui, shown.Icon));
    TextName->Reconfigure(shown.Name);
    TextDetails->Reconfigure(shown.Details);
    ButtonAdd->SetEnabled(!shown.Price);
    ButtonBuy->SetEnabled(shown.Price.has_value());
    // Operation must not be null, with or without a price.
    const ButtonEncapsulationV2Callbacks callbacks = shown.Operation->AsButtonEncapsulationV2Callbacks(ui);
    // Only the enabled button is set up; the disabled one keeps what it had.
    if (!shown.Price) return ButtonAdd->Reconfigure(ButtonReplacementV2Callbacks(shown.Button, callbacks));
    ButtonBuy->Reconfigure(PriceBelow(ui, shown.Button, *shown.Price, callbacks));
}

} // namespace kt7
