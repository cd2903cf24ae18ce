/*
 * Base template for the windows that show what one container holds: a list of cards, a button to
 * add an item and one to sell them all. A derived window supplies the items, their cards and the
 * text for an empty list, and ShowList hands these to the WindowList as callbacks. SettingsOf and
 * LockOf provide the parts that the cards share. Filters and order are kept in a ListMemory for
 * each window type, so they outlast a single window object.
 */
#pragma once

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/base/ContainerBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/containers/OwnedCards.h"

#include <memory>
#include <utility>
#include <vector>

namespace kt7 {

// The common part of the windows that list a container's creatures or its decorations. TItem is the facade of a
// creature or decoration.
template <class TRecord, class TItem, class TPlace>
class ContentsUI : public ModalWindowUI<TRecord> {
public:
    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<CardList> List;
    platform::Ref<ButtonReplacementV2> ButtonAdd, ButtonSellAll; // ButtonAdd may be missing

    // Only ButtonAdd is optional, so ShowButtons tests it for null and uses ButtonSellAll without
    // a test.
    static void Describe(platform::Fields<ContentsUI>& fields) {
        fields("Commons", &ContentsUI::Commons);
        fields("List", &ContentsUI::List);
        fields("ButtonAdd", &ContentsUI::ButtonAdd).Optional();
        fields("ButtonSellAll", &ContentsUI::ButtonSellAll);
    }

protected:
    using Item = TItem;
    using ItemPtr = std::shared_ptr<Item>;
    using Text = ModalWindowUIBase::Text;

    virtual std::vector<ItemPtr> Items() const = 0;
    virtual std::shared_ptr<ListMemory<Item>> MakeMemory() = 0; // filters and order for the first opening
    virtual std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item) = 0;
    virtual Text NothingHere() = 0;
    virtual void OnMade() = 0; // called after each rebuild of the list
    void OnClosing() override { list_.Remember(); }
    void OnTopmostAgain() override { list_.Changed(); } // an item may look different now

    // The cast is to a reference, so a container of another type throws std::bad_cast here instead
    // of giving null. The record must have a container.
    TPlace& Place() const { return dynamic_cast<TPlace&>(*this->Given().Container); }

    // Shows the list. If `showsSomething` is true, remembered filters that would hide all items are dropped.
    void ShowList(const platform::Ref<UIDisjunctiveFilterV2>& filters, bool showsSomething) {
        IUIContext& ui = *this->UIContext();
        Commons->Configure(this->WindowType(), this->Closer());
        List->template ShowCards<OwnedCardUI>();
        const auto memory = ListMemory<Item>::Of(ui, this->WindowType(), [this] { return MakeMemory(); });
        // Filters are dropped only while the window is still opening. On a later call, a player
        // who has just picked a filter that matches nothing keeps it and sees an empty list.
        if (showsSomething && !this->IsFullyShown()) memory->DropIfAllAreHidden(0, Items());
        list_.Show(ui, *List, {filters},
                   {.Memory = memory,
                    .Items = Fn(this, [this] { return Items(); }),
                    .Card = Fn(this, [this](const ItemPtr& item) { return CardOf(item); }),
                    .NothingHere = Fn(
                        this, [this](const bool& isFiltered) -> Text { return isFiltered ? nullptr : NothingHere(); }),
                    .OnMade = Fn(this, [this] { OnMade(); })});
    }

    // Returns the settings that the cards of creatures and decorations have in common.
    OwnedCardSettings SettingsOf(const ItemPtr& item) {
        const IUIContext& ui = *this->UIContext();
        // The functions for selling share ownership of the item, but hold the container and the UI
        // context by reference. Both must therefore outlive the card.
        TPlace& place = Place();
        return {
            .Thing = item,
            .Info = OwnedCardSettings::Always(
                Fn(this, [this, item] { item->OpenInfoUI(Place(), list_.Shown(), *this->UIContext()); })),
            .PriceSell = Fn([item, &place] { return item->GetPriceSellIn(true, place); }),
            .CanSell = Fn([item, &place] { return SellResultExtensions::IsSuccess(item->CanSellIn(place)); }),
            .Sell = Fn([item, &place, &ui](const OwnedCardSettings::OnSold& then) {
                item->SellInWithUIIntegration(place, ui, then);
            }),
        };
    }
    // The container is looked up once, when the function is made. Each call of the function then
    // asks the item for a new callbacks object.
    Func<std::shared_ptr<IToggleEncapsulationV2Callbacks>> LockOf(const ItemPtr& item) {
        return Fn([item, &place = Place()] { return item->GetNewToggleEncapsulationV2CallbacksLockState(place); });
    }

    // `hasRoom` only affects the highlight of the add button. Whether it can be used is up to
    // Item::CanAddTo.
    void ShowButtons(bool hasRoom) {
        const IUIContext& ui = *this->UIContext();
        if (ButtonAdd) {
            ButtonAdd->Reconfigure(ButtonReplacementV2Callbacks(
                ui, IconTypesV2::Plus, this->Texts().Add(),
                {this->WhileOpen([this] { Item::AddToWithUIIntegration(&Place(), *this->UIContext()); }),
                 Item::CanAddTo(&Place())}));
            ButtonAdd->SetHighlighted(hasRoom && this->ShowsHighlights());
        }
        // The click handler below copies this function, because the local variable is gone by the
        // time the player presses the button.
        const OwnedCardSettings::OnSold flies =
            Fn(this, [this](const OwnedCardSettings::Price& paid) { ButtonSellAll->EmitMonetaryValueNow(paid); });
        ButtonSellAll->Reconfigure(ButtonReplacementV2Callbacks(
            ui, IconTypesV2::CoinColored, this->Texts().GetLocalizedString("hud.sellall"),
            {this->WhileOpen([this, flies] { Item::SellAllInWithUIIntegration(&Place(), *this->UIContext(), flies); }),
             Item::CanSellAllIn(&Place())}));
    }

    // ShowList fills it, OnClosing lets it remember its state, and a card's info function passes
    // its shown items on to the info window.
    WindowList<Item> list_;
};

} // namespace kt7
