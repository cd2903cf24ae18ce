/*
 * Shows the state of the bubbles bank and sells its content while it is full. Configure subscribes
 * to the bubbles, the level and the remaining time, and each change redraws the whole window
 * through ShowNow. Buy asks the bank again before it starts the purchase. The subscriptions end
 * when the window is destroyed.
 */
#include "ui/windows/shop/ModalWindowBubblesBankUIV2.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IShopPurchaseEncapsulation.h"
#include "core/texts/IString.h"
#include "game/modes/BubblesBank.h"
#include "game/modes/GameReal.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <fmt/core.h>

namespace kt7 {

using View = ModalWindowBubblesBankUIV2;

namespace {

std::shared_ptr<const IString> Number(int32_t number) { return AsDirectString(fmt::format("{}", number)); }

} // namespace

void BubblesBankLevelV2::Describe(platform::Fields<BubblesBankLevelV2>& fields) {
    fields("TextLevel", &BubblesBankLevelV2::TextLevel);
    fields("TextDiamonds", &BubblesBankLevelV2::TextDiamonds);
    fields("Now", &BubblesBankLevelV2::Now);
}

// Only the entry of the current level shows its marker.
void BubblesBankLevelV2::Reconfigure(IBubblesBankLevels level, IBubblesBankLevels currentLevel) {
    TextLevel->Reconfigure(Number(IBubblesBankExtensions::GetLevelInt(level)));
    TextDiamonds->Reconfigure(Number(IBubblesBankExtensions::GetMaxDiamonds(level)));
    Now->SetActive(level == currentLevel);
}

void View::Describe(platform::Fields<View>& fields) {
    fields("Commons", &View::Commons);
    fields("Bubbles", &View::Bubbles);
    fields("TextAOfB", &View::TextAOfB);
    fields("TextInfo", &View::TextInfo);
    fields("TextRemainingFull", &View::TextRemainingFull);
    fields("TextCoinsPerDiamond", &View::TextCoinsPerDiamond);
    fields("ButtonFullBuy", &View::ButtonFullBuy);
    fields("Levels", &View::Levels);
}

IBubblesBank& View::Bank() const { return Given().Game->AsReal()->BubblesBank(); }

// Begins or ends all three subscriptions together. Bind is called anew each time, so Unlisten
// relies on two bindings of ShowNow to the same window being equal.
void View::Listen(bool listen) {
    // Does nothing if the state is already as wanted. A window destroyed before Configure
    // therefore returns here, before Bank() needs the record.
    if (std::exchange(listens_, listen) == listen) return;
    const Action<> onChanged = Bind<&View::ShowNow>(this);
    const auto follow = [&](auto& value) { listen ? value.Listen(onChanged, false) : value.Unlisten(onChanged); };
    follow(Bank().CurrentBubbles());
    follow(Bank().CurrentLevel());
    follow(Bank().SecondsLeftToPay());
}

void View::Configure() {
    Commons->Configure(Closer(), Header());
    Listen(true);
    ShowNow();
}

// The bank can only be bought while it is full.
void View::ShowNow() {
    IBubblesBank& bank = Bank();
    const bool isFull = bank.CanBuy();
    Bubbles->SetFillAmount(bank.PercentageFilledBetween0And1().Get());
    TextAOfB->Reconfigure(
        Texts().GetAOfB(bank.CurrentBubblesInDiamonds(), BigInt(bank.MaxBubblesInDiamondsCurrentLevel())));
    TextInfo->Reconfigure(isFull ? Texts().PiggyBankInfoFull()
                                 : Texts().GetLocalizedString("hints.general.3.bubblesbank"));
    TextCoinsPerDiamond->Reconfigure(
        SimpleMonetaryValueStructBased(Currencies::Coin, bank.BubblesPerDiamondIncludingMultiplier()));
    // The rate for coins is hidden while the bank is full.
    TextCoinsPerDiamond->Owner().SetActive(!isFull);
    // The index is taken as the level itself, so the entries in the content must be in the order
    // of the enum, beginning with the value 0.
    for (size_t i = 0; i < Levels.size(); ++i)
        Levels[i]->Reconfigure(static_cast<IBubblesBankLevels>(i), bank.CurrentLevel().Get());

    // The time left is shown only for a full bank. Null hides the text.
    TextRemainingFull->ReconfigureOrHide(
        isFull ? AsDirectString(Texts().GetAllComponentsFromSeconds(
                     bank.SecondsLeftToPay().Get(), ILidManager::TimeUnitOptions::Short, ILidManagerZeroOptions::Keep))
               : nullptr);
    // The product stays null if the bank isn't full or has none for this level, and the button
    // then gets no callbacks.
    const std::shared_ptr<IShopPurchaseEncapsulation> product = isFull ? bank.IAPCurrentLevel() : nullptr;
    ButtonFullBuy->Reconfigure(
        product ? std::optional(ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::CreditCard,
                                                             AsDirectString(product->PriceString()),
                                                             {Bind<&View::Buy>(this), product->CanBuy()}))
                : std::nullopt);
}

// Checks everything again, because the bank may have changed since the button was drawn, for
// instance when the time has run out. The window closes only through the callback given to the
// purchase.
void View::Buy() {
    const std::shared_ptr<IShopPurchaseEncapsulation> product = Bank().IAPCurrentLevel();
    if (!IsFullyShown() || !Bank().CanBuy() || !product || !product->CanBuy()) return;
    product->BuyWithUIIntegration(*UIContext(), Fn(this, [this] { Close(); }));
}

} // namespace kt7
