#include "ui/windows/PlainListUI.h"

#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <algorithm>

namespace kt7 {

namespace {

constexpr size_t TilesInRow = 5;
constexpr platform::Vector2 TileDistance(171, 194); // from middle to middle
constexpr float BarAbove = 64, Strip = 46, BarBelow = 74;

} // namespace

// Cards

bool PlainCardModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const PlainCardModel*>(other);
    if (!same || same->Entry.Thing != Entry.Thing) return false;
    return Entry.Thing || same->Entry.Name->Value() == Entry.Name->Value();
}
ScrollModelBase::Ptr PlainCardModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<PlainCardModel>(PlainContent::Entry{.Name = Entry.Name, .Thing = Entry.Thing},
                                            Action<Func<bool>>());
}

void PlainCardUI::Describe(platform::Fields<PlainCardUI>& fields) {
    fields("Picture", &PlainCardUI::Picture);
    fields("Icon", &PlainCardUI::Icon);
    fields("InfoMark", &PlainCardUI::InfoMark);
    fields("NameText", &PlainCardUI::NameText);
    fields("DetailsText", &PlainCardUI::DetailsText);
    fields("Button", &PlainCardUI::Button);
}

void PlainCardUI::ShowModel(PlainCardModel& model) {
    const PlainContent::Entry& entry = model.Entry;
    onInfo_ = entry.OnInfo;
    onClick_ = model.OnClick;
    // Some pictures are still to be drawn.
    auto* const fixed = dynamic_cast<InternalTwoDThumbnailInfoImpl*>(entry.Picture.get());
    const bool hasPicture = entry.Picture && (!fixed || fixed->GetSpriteUseWisely(*UIContext(), this).Picture);
    Picture->Show(hasPicture ? entry.Picture : nullptr);
    Picture->SetEnabled(hasPicture);
    Icon->SetEnabled(!hasPicture);
    Icon->Reconfigure(ImageReplacementV2Callbacks(*UIContext(), entry.Icon));
    InfoMark->SetEnabled(static_cast<bool>(entry.OnInfo));
    InfoMark->Reconfigure(ImageReplacementV2Callbacks(*UIContext(), IconTypesV2::Info));
    NameText->Reconfigure(entry.Name);
    DetailsText->Reconfigure(entry.Details);
    Button->SetEnabled(entry.Operation.has_value());
    if (entry.Operation) PlainViewUI::Show(*Button, *entry.Operation, model.OnClick, *UIContext());
}

void PlainCardUI::OnPointerClick(const platform::PointerEvent&) {
    const Func<bool> info = onInfo_; // the card may be gone meanwhile
    const Action<Func<bool>> onClick = onClick_;
    if (info) onClick(info);
}

// Products

bool PlainOfferModel::ConsiderSameUnderlyingModel(const ScrollModelBase* other) const {
    const auto* const same = dynamic_cast<const PlainOfferModel*>(other);
    return same && same->Offer.Product->Title()->Value() == Offer.Product->Title()->Value();
}
ScrollModelBase::Ptr PlainOfferModel::DuplicateToOnlyContainInfoForConsiderSameUnderlyingModel() const {
    return std::make_shared<PlainOfferModel>(PlainContent::Offer{Offer.Product, {}, 0}, Action<Func<bool>>());
}

void PlainOfferUI::Describe(platform::Fields<PlainOfferUI>& fields) { fields("Offer", &PlainOfferUI::Offer); }
void PlainOfferUI::ShowModel(PlainOfferModel& model) {
    PlainViewUI::Show(*Offer, model.Offer, model.OnClick, *UIContext());
}

void PlainCardParams::Describe(platform::Fields<PlainCardParams>& fields) {
    fields.Base<ScrollParamsBase>();
    fields("Card", &PlainCardParams::Card).Mark("Template");
    fields("Offer", &PlainCardParams::Offer).Mark("Template");
}

// The window

void PlainListUI::Describe(platform::Fields<PlainListUI>& fields) {
    fields("Commons", &PlainListUI::Commons);
    fields("Sea", &PlainListUI::Sea);
    fields("List", &PlainListUI::List);
    fields("Menu", &PlainListUI::Menu);
    fields("Tiles", &PlainListUI::Tiles);
    fields("Tabs", &PlainListUI::Tabs);
    fields("Toggles", &PlainListUI::Toggles);
    fields("MessageText", &PlainListUI::MessageText);
}

void PlainListUI::ShowContent(const PlainContent& content, const Callbacks& callbacks) {
    content_ = content;
    callbacks_ = callbacks;
    if (!tab_) {
        tab_ = content.FirstTab;
        Commons->Configure(callbacks.Window, callbacks.OnClose);
    }
    Sea->SetActive(content.Look != PlainLooks::MenuOverTank);
    const bool isList = content.Look == PlainLooks::List;
    List->Owner().SetActive(isList);
    Menu->Owner().SetActive(!isList);
    isList ? ShowCards() : ShowTiles();
    ShowTabs();
    for (size_t i = 0; i < Toggles.size(); ++i) {
        const bool isShown = i < content.Toggles.size();
        Toggles[i]->Owner().SetActive(isShown);
        if (isShown)
            Toggles[i]->Reconfigure(ToggleReplacementV2Callbacks(content.Toggles[i].Label, content.Toggles[i].Logic));
    }
    MessageText->Reconfigure(content.Message);
    const bool hasStrip = !content.Tabs.empty() || !content.Toggles.empty() || content.Message;
    List->Owner().Get<platform::RectTransform>()->Stretch({0, BarBelow, 0, hasStrip ? BarAbove + Strip : BarAbove});
}

void PlainListUI::ShowTabs() {
    for (size_t i = 0; i < Tabs.size(); ++i) {
        const bool isShown = i < content_.Tabs.size();
        Tabs[i]->Owner().SetActive(isShown);
        if (!isShown) continue;
        Tabs[i]->SetGradient(i == tab_ ? GradientStylesV2::BlueButton : GradientStylesV2::DarkBlueButton);
        const Action<> turn = Fn(this, [this, i] {
            tab_ = i;
            List->Data.clear(); // from its start
            ShowCards();
            ShowTabs();
        });
        Tabs[i]->Reconfigure(ButtonReplacementV2Callbacks(content_.Tabs[i], {turn, true}));
    }
}

// In one row, or pages of two rows side by side.
void PlainListUI::ShowTiles() {
    const size_t count = std::min(Tiles.size(), content_.Buttons.size()), rows = count > TilesInRow ? 2 : 1;
    const size_t last = std::max<size_t>(count, 1) - 1, onPage = TilesInRow * rows;
    const size_t columns = last / onPage * TilesInRow + std::min(last % onPage + 1, TilesInRow);
    const float room = Menu->Owner().Get<platform::RectTransform>()->Size().x,
                width = static_cast<float>(columns) * TileDistance.x;
    const float left = std::max((room - width) / 2, 0.0f); // few stand in the middle
    Menu->Params().Content->SetSizeDelta({std::max(width, room), 0});
    for (size_t i = 0; i < Tiles.size(); ++i) {
        Tiles[i]->Owner().SetActive(i < count);
        if (i >= count) continue;
        const PlainContent::Button& tile = content_.Buttons[i];
        const size_t row = i % onPage / TilesInRow, column = i / onPage * TilesInRow + i % TilesInRow;
        const float down = (static_cast<float>(row) - static_cast<float>(rows - 1) / 2) * TileDistance.y;
        Tiles[i]->Owner().Get<platform::RectTransform>()->SetAnchoredPosition(
            {left + (static_cast<float>(column) + 0.5f) * TileDistance.x, -down});
        const Action<> click = Fn([onClick = callbacks_.OnClick, clicked = tile.OnClick] { onClick(clicked); });
        Tiles[i]->Reconfigure(
            ButtonReplacementV2Callbacks(*UIContext(), tile.Icon, tile.Label, {click, tile.IsEnabled}));
    }
}

// Keeps its place.
void PlainListUI::ShowCards() {
    List->Params.TextNoItemsDerived()->Reconfigure(content_.NothingHere ? content_.NothingHere
                                                                        : UIContext()->LidManager()->NoMatchingItems());
    const ScrollInfo place = List->Data.empty() ? ScrollInfo() : List->CreateCurrentScrollInfo();
    List->Data.clear();
    const auto isShown = [this](const auto& each) { return content_.Tabs.empty() || each.Tab == tab_; };
    for (const PlainContent::Offer& offer : content_.Offers)
        if (isShown(offer)) List->Data.push_back(std::make_shared<PlainOfferModel>(offer, callbacks_.OnClick));
    for (const PlainContent::Entry& entry : content_.Entries)
        if (isShown(entry)) List->Data.push_back(std::make_shared<PlainCardModel>(entry, callbacks_.OnClick));
    List->NotifyListChangedExternally();
    if (!place.IsNone()) {
        List->ScrollToForCurrentData(place, -1);
        return;
    }
    const auto start = std::ranges::find_if(List->Data, [this](const ScrollModelBase::Ptr& model) {
        const auto* const card = dynamic_cast<const PlainCardModel*>(model.get());
        const auto* const offer = dynamic_cast<const PlainOfferModel*>(model.get());
        return content_.StartAt && ((card && card->Entry.Thing == content_.StartAt) ||
                                    (offer && offer->Offer.Product.get() == content_.StartAt));
    });
    if (start != List->Data.end())
        List->ScrollTo(static_cast<int>(start - List->Data.begin()), 0.5f, 0.5f);
    else if (!List->Data.empty())
        List->ScrollTo(0, List->Params.PaddingStart / List->Owner().Get<platform::RectTransform>()->Size().x, 0);
}

} // namespace kt7
