/*
 * Shows one offer on a card as a price button, a lock or a text about missing room, and lets the
 * player buy with a click or repeatedly by holding the button. Show takes the offer and subscribes
 * to the game's funds, whose changes recolour the button, while OnFrame watches for the hold. A
 * purchase by holding blocks the next one in the same hold until Show gets an offer that can be
 * bought. Listening depends on game_, so it has to end before that pointer is cleared or replaced.
 */
#include "ui/windows/CardOffer.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "core/dates/DateTimeReplacement.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Control.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

void CardOfferUI::Describe(platform::Fields<CardOfferUI>& fields) {
    fields("ButtonBuy", &CardOfferUI::ButtonBuy);
    fields("ObjectLocked", &CardOfferUI::ObjectLocked);
    fields("TextLevel", &CardOfferUI::TextLevel);
    fields("ImageFull", &CardOfferUI::ImageFull);
}

void CardOfferUI::Show(const CardOffer& offer, const std::shared_ptr<GameBase>& game) {
    Forget(); // not Hide: the player may be holding the button, which must stay active
    Owner().SetActive(true);
    const bool isLocked = offer.Answer == BuyResults::ErrorInsufficientLevel,
               isFull = offer.Answer == BuyResults::ErrorNoCapacity;
    ObjectLocked->SetActive(isLocked);
    TextLevel->Reconfigure(offer.Level);
    ImageFull->SetEnabled(isFull);
    ImageFull->Reconfigure(offer.Size, offer.Full ? offer.Full : UIContext()->LidManager()->NoCapacity());
    ButtonBuy->SetEnabled(!isLocked && !isFull);
    // Forget has emptied repeated_ and game_, so such a card ignores holding and changes of funds.
    if (isLocked || isFull) return;
    repeated_ = offer.Repeats ? offer.OnBuy : Action<>();
    isStale_ = false;
    ButtonBuy->Reconfigure({Fn(this, [this, buy = offer.OnBuy] { OnClick(buy); }), true}, offer.Price,
                           ButtonWithMonetaryValueV2RealOperationDirection::Spend,
                           offer.IsOwned ? ButtonWithMonetaryValueV2RealOperationTypes::Plus
                                         : ButtonWithMonetaryValueV2RealOperationTypes::Basket);
    game_ = game;
    price_ = offer.Price;
    // Listen does nothing without game_, so this follows the assignment; price_ must be set as
    // well before OnFundsChanged compares it.
    Listen(true);
    OnFundsChanged();
}

// Buys the item, unless the player has held the button to buy several: then its release buys no further one.
void CardOfferUI::OnClick(const Action<>& buy) {
    if (std::exchange(boughtByHolding_, 0) == 0) buy();
}

void CardOfferUI::OnFrame() {
    constexpr double SecondsUntilNext = 0.6, SecondsForOne = 0.15;
    const auto* const button = repeated_ ? ButtonBuy->Owner().GetInChildren<platform::Button>() : nullptr;
    if (!button || button->State() != platform::SelectionStates::Pressed) {
        held_ = {};
        boughtByHolding_ = 0;
        isStale_ = false;
        return;
    }
    const double now = DateTimeReplacement::SecondsSinceStartup();
    if (!held_) {
        held_ = repeated_;
        heldSince_ = now;
    }
    // The first purchase comes after 0.6 seconds, the next ones at 0.75 and 0.9 at the earliest.
    if (now < heldSince_ + SecondsUntilNext + boughtByHolding_ * SecondsForOne) return;
    if (isStale_ || !game_ || !game_->CanAfford(price_)) return;
    // Set before the call, because buy may lead straight to Show, which clears it.
    isStale_ = true;
    ++boughtByHolding_;
    const Action<> buy = held_;
    buy();
}

void CardOfferUI::Hide() {
    Forget();
    Owner().SetActive(false);
}

// Leaves held_ and the count alone, so that a hold goes on when Show replaces the offer.
void CardOfferUI::Forget() {
    Listen(false);
    game_ = nullptr;
    repeated_ = {};
}

void CardOfferUI::Listen(bool listens) {
    if (!game_) return;
    // Unlisten gets a newly built binding, so it relies on this being equal to the one passed to
    // Listen.
    const Action<> onChanged = Bind<&CardOfferUI::OnFundsChanged>(this);
    for (IObservableObject<BigInt>* const fund :
         {&game_->Funds().Coins(), &game_->Funds().Diamonds(), &game_->Funds().SkillPoints()})
        listens ? fund->Listen(onChanged, false) : fund->Unlisten(onChanged);
}

void CardOfferUI::OnFundsChanged() {
    if (!game_) return;
    const auto gradient =
        ButtonWithMonetaryValueV2Real::GetGradientStyle(ButtonWithMonetaryValueV2RealOperationDirection::Spend, price_);
    // Too little money only greys the button here; it stays enabled.
    ButtonBuy->Button->SetGradient(game_->CanAfford(price_) ? *gradient : GradientStylesV2::GreyButton);
}

void CardOfferUI::DestroyInternal() { Listen(false); }

} // namespace kt7
