/*
 * Runs the dialog that sells packs and the one that confirms a purchase. In the first, Configure
 * and changes of the store's availability lead to ShowPacks, which fills every slot and notes the
 * packs on sale in onSale_. OnFrame watches these and disables a button when the sale is over,
 * while a press goes to Buy. The second builds a product from the finished purchase and shows it
 * without a buy button.
 */
#include "ui/windows/shop/ShopDialogs.h"

#include "contracts/services/IIAPManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/items/ExchangeOptionSpecification.h"
#include "game/modes/GameReal.h"
#include "game/shop/ShopPurchaseEncapsulation.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/shop/OfferCard.h"

#include <algorithm>

namespace kt7 {

ModalWindowShopSimpleV2UI::~ModalWindowShopSimpleV2UI() = default;
ModalWindowShopPaidOutV2UI::~ModalWindowShopPaidOutV2UI() = default;

void ModalWindowShopSimpleV2UI::Describe(platform::Fields<ModalWindowShopSimpleV2UI>& fields) {
    fields("Commons", &ModalWindowShopSimpleV2UI::Commons);
    fields("TextMessage", &ModalWindowShopSimpleV2UI::TextMessage);
    fields("IAP", &ModalWindowShopSimpleV2UI::IAP);
    fields("ButtonMore", &ModalWindowShopSimpleV2UI::ButtonMore);
    // May be missing from the layout, so Configure checks it before use.
    fields("ButtonExchange", &ModalWindowShopSimpleV2UI::ButtonExchange).Optional();
}

void ModalWindowShopSimpleV2UI::Configure() {
    const IUIContext& ui = *UIContext();
    const ShopSimpleWindow& given = Given();
    Commons->Configure(Closer(), given.Title ? given.Title : Texts().SimpleShopWindowHeader());
    TextMessage->Reconfigure(given.Message);
    ShowPacks();
    if (IIAPManager* const store = given.Game->GameContext().IAPManager()) {
        const Action<> changed = Bind<&ModalWindowShopSimpleV2UI::ShowPacks>(this); // the store's prices may come later
        // Configure can run again, and removing the listener first avoids a second registration.
        store->Availability().Unlisten(changed);
        store->Availability().Listen(changed, false);
    }
    ButtonMore->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Next, Texts().MoreIAPOffers(),
        {Closer(Fn(this,
                   [this] {
                       // The shop opens with the first pack, so the window needs at least one.
                       UIContext()->UIManager()->ShowShopByClosingAllAboveOrCreatingNew(Given().Packs.front());
                       return true;
                   })),
         true}));
    if (ButtonExchange) {
        ButtonExchange->SetEnabled(CanExchange());
        ButtonExchange->Reconfigure(
            ButtonReplacementV2Callbacks(ui, IconTypesV2::Exchange, Texts().Exchange(),
                                         {Closer(Fn(this,
                                                    [this] {
                                                        UIContext()->UIManager()->ShowExchange();
                                                        return true;
                                                    })),
                                          true}));
    }
}

// Whether the player owns something that he can exchange for what the packs give.
bool ModalWindowShopSimpleV2UI::CanExchange() const {
    using Funds = IShopPurchaseEncapsulationConsumableWithMonetaryValue;
    // The first pack stands for all, so the packs should give the same currency. A product that
    // pays out no money fails the cast, and then no exchange is offered.
    auto* const pack = dynamic_cast<Funds*>(Given().Packs.front().get());
    GameReal* const career = Given().Game->AsReal();
    if (!pack || !career) return false;
    // The smallest exchanges: of one skill point and of one diamond
    const ExchangeOptionSpecification ways[] = {career->ExchangeOptionSpecification1(),
                                                career->ExchangeOptionSpecification3()};
    return std::ranges::any_of(ways, [pack](const ExchangeOptionSpecification& way) {
        return way.Target().Currency == pack->MonetaryReward().Currency && way.CanDo();
    });
}

void ModalWindowShopSimpleV2UI::ShowPacks() {
    // Gives one empty entry per slot before ShowPack writes by index. OnFrame relies on the equal
    // size when it uses the same index for IAP.
    onSale_.assign(IAP.size(), nullptr);
    for (size_t i = 0; i < IAP.size(); ++i) ShowPack(i);
}

void ModalWindowShopSimpleV2UI::ShowPack(size_t index) {
    const std::vector<PackPtr>& packs = Given().Packs;
    ShopSimpleIAPV2& shown = *IAP[index];
    // With two packs and three slots, the third slot is switched off and its entry in onSale_
    // stays null. Packs beyond the number of slots aren't shown.
    shown.SetEnabled(index < packs.size());
    if (index >= packs.size()) return;
    const PackPtr pack = packs[index];
    if (pack->IsDiscounted()) onSale_[index] = pack;
    // The action holds its own reference to the pack, so it stays valid as long as the button
    // keeps it.
    shown.Reconfigure(pack, index > 0, BuyButtonOf(*pack, Fn(this, [this, pack] { Buy(pack); }), *UIContext()));
    const auto* const pays = dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValue*>(pack.get());
    // Amounts are compared without their currencies, so Missing must be in the currency of the
    // packs.
    const auto covers = [this](const PackPtr& one) {
        auto* const reward = dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValue*>(one.get());
        return reward && Given().Missing && reward->MonetaryReward().AmountAsInt() >= Given().Missing->AmountAsInt();
    };
    // The first sufficient pack in the list wins, so smaller packs should come first. If 300 are
    // missing and the packs give 100, 500 and 1000, the one with 500 is highlighted. If nothing is
    // missing or no pack is enough, none is.
    const auto first = std::ranges::find_if(packs, covers);
    shown.ButtonPurchase->SetHighlighted(pays && first != packs.end() && *first == pack);
}

void ModalWindowShopSimpleV2UI::Buy(const PackPtr& pack) {
    if (!IsTopMost() || !IsFullyShown()) return;
    // Close is passed on and not called here, so the window stays open until the purchase runs it.
    pack->BuyWithUIIntegration(*UIContext(), Fn(this, [this] { Close(); }));
}

// Disables the button of a pack when its sale ends.
void ModalWindowShopSimpleV2UI::OnFrame() {
    for (size_t i = 0; i < onSale_.size(); ++i) {
        if (!onSale_[i] || onSale_[i]->GetDiscountedSecondsLeft() > 0) continue;
        // Emptying the entry means that the button is changed once and not in every frame.
        const PackPtr pack = std::exchange(onSale_[i], nullptr);
        // The prices are read anew from the pack, then the callbacks are replaced to block
        // presses. The button stays disabled until ShowPacks fills the slot again.
        ButtonReplacementV2Callbacks over = BuyButtonOf(*pack, Action<>(), *UIContext());
        over.EncapsulationCallbacks = ButtonEncapsulationV2Callbacks::Disabled();
        IAP[i]->ButtonPurchase->Reconfigure(over);
        IAP[i]->ButtonPurchase->SetHighlighted(false);
    }
}

void ModalWindowShopPaidOutV2UI::Describe(platform::Fields<ModalWindowShopPaidOutV2UI>& fields) {
    fields("Commons", &ModalWindowShopPaidOutV2UI::Commons);
    fields("TextPaidOut", &ModalWindowShopPaidOutV2UI::TextPaidOut);
    fields("TextMessage", &ModalWindowShopPaidOutV2UI::TextMessage);
    fields("IAP", &ModalWindowShopPaidOutV2UI::IAP);
    fields("ButtonOkay", &ModalWindowShopPaidOutV2UI::ButtonOkay);
    fields("ButtonMore", &ModalWindowShopPaidOutV2UI::ButtonMore);
}

void ModalWindowShopPaidOutV2UI::Configure() {
    const IUIContext& ui = *UIContext();
    // Purchase and Game are dereferenced here, so the record must contain both.
    const std::shared_ptr<IShopPurchaseEncapsulation> product =
        ShopPurchaseEncapsulation::Create(*Given().Purchase, *Given().Game);
    Commons->Configure(Closer(), product->Title());
    TextPaidOut->Reconfigure(Texts().ShopPaidOutWindowHeader());
    TextMessage->Reconfigure(product->DescriptionDelivered());
    // The last argument is where ShowPack passes the buy button. It is left out, as this product
    // is already paid for.
    IAP->Reconfigure(product, false, std::nullopt);
    ButtonOkay->Reconfigure(ButtonReplacementV2Callbacks(Texts().Okay(), {Closer(), true}));
    ButtonMore->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Next, Texts().MoreIAPOffers(),
        {Closer(Fn(this,
                   [this, product] {
                       UIContext()->UIManager()->ShowShopByClosingAllAboveOrCreatingNew(product);
                       return true;
                   })),
         true}));
}

} // namespace kt7
