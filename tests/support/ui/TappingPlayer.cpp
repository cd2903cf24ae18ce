/*
 * Plays the part of the user without opening windows: each message, question or refusal becomes a
 * line of text, and the answer is given at once from `SaysYes` or `Picks`. The callbacks therefore
 * run inside the call that asks, and their own lines follow the question's line. `QuestionClosed`
 * keeps whether the latest question that reports this would have closed its window. A test sets
 * the answers first, lets the game act, then fetches the lines with `Read`.
 */
#include "support/ui/TappingPlayer.h"

#include "contracts/items/BreedResults.h"
#include "contracts/items/InstantGrowResults.h"
#include "contracts/items/PersonalizeResults.h"
#include "contracts/items/PostalDelivery.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/managers/IToastManager.h"
#include "contracts/trade/TradeResults.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "core/results/CodeOf.h"
#include "core/texts/IString.h"
#include "game/core/StartUp.h"

#include <fmt/core.h>

namespace tests {

using namespace kt7;

namespace {

// Turns toasts into lines of the player, in the same sequence as questions and refusals. The weak
// pointer doesn't keep the player alive; once it is gone, toasts are dropped but still reported as
// shown.
class ToastReader final : public ManagerBase<IToastManager> {
public:
    explicit ToastReader(std::weak_ptr<TappingPlayer> player) : player_(std::move(player)) {}
    bool IsShown() const override { return false; }
    IToastManagerShowResults ShowToast(const std::shared_ptr<const IString>& text) override {
        if (const auto player = player_.lock()) player->Write("toast: " + text->Value());
        return IToastManagerShowResults::Shown;
    }

private:
    std::weak_ptr<TappingPlayer> player_;
};

} // namespace

// The returned function keeps a reference to `seat`, so that variable must still exist when the
// start-up is configured. Each run puts a new player there, replacing the earlier one, and
// registers it for windows and, through the reader, for toasts.
std::function<void(StartUp&)> TappingPlayer::Sits(std::shared_ptr<TappingPlayer>& seat) {
    return [&seat](StartUp& startUp) {
        seat = std::make_shared<TappingPlayer>();
        startUp.Use<IUIManager>(std::shared_ptr<IUIManager>(seat));
        startUp.Use<IToastManager>(std::make_shared<ToastReader>(seat));
    };
}

// Joins the lines with line breaks and forgets them, so a test sees what has happened since its
// last call. Lines "a" and "b" give "a\nb", and a second call right after gives an empty string.
std::string TappingPlayer::Read() {
    std::string all;
    for (const std::string& line : lines_) all += (all.empty() ? "" : "\n") + line;
    lines_.clear();
    return all;
}

std::string TappingPlayer::Say(const Text& text) { return text ? text->Value() : "nothing"; }
std::string TappingPlayer::Say(const SimpleMonetaryValueStructBased& price) {
    // The special prices are handled first, so that they are named instead of being written as an
    // amount and a currency.
    if (price.IsNotApplicable()) return "not applicable";
    if (price.IsWatchAd()) return "an advert";
    return fmt::format("{} {}", price.Amount.ToString(), platform::EnumName(price.Currency));
}
// A "no" counts as closing the question. After a "yes" the callback decides: false means that the
// window would stay open. Its result is stored after it returns, so it overrides what a question
// asked within the callback has left in `QuestionClosed`.
void TappingPlayer::Answer(const Func<bool>& onYes, const Action<>& onNo) {
    QuestionClosed = true;
    if (!SaysYes) return onNo();
    QuestionClosed = onYes();
}
// Common form of the refusals that have a price: the name of the code, then the price as `Say`
// words it.
template <class TCode>
void TappingPlayer::Refuse(TCode code, const SimpleMonetaryValueStructBased& price) {
    Write(fmt::format("refused: {} for {}", platform::EnumName(code), Say(price)));
}

// Closing follows immediately, so whatever the caller does on closing has happened when this
// returns.
void TappingPlayer::ShowInfoMessage(const Text& details, const Action<>& onClose,
                                    std::optional<ModalWindowTextOnlyTextOptions>) {
    Write("info: " + Say(details));
    onClose();
}
// `QuestionClosed` is left as it was, because these callbacks return nothing that could keep a
// window open. The last action isn't used.
void TappingPlayer::ShowYesNoMessage(const Text& message, const Action<>& onYes, const Action<>& onNo,
                                     const Action<>&) {
    Write("asked: " + Say(message));
    SaysYes ? onYes() : onNo();
}
// The captions of both buttons are recorded in brackets, and a missing one reads "nothing":
// "asked: Sell it? [Sell] [nothing]".
void TappingPlayer::ShowChooseMessage(const Text& message, const Action<>& onYes, const Action<>& onNo, const Text& yes,
                                      const Text& no, const Action<>&, const Text&) {
    Write(fmt::format("asked: {} [{}] [{}]", Say(message), Say(yes), Say(no)));
    SaysYes ? onYes() : onNo();
}
void TappingPlayer::ShowConfirmationMessage(const Text& message, const SimpleMonetaryValueStructBased& price,
                                            const Func<bool>& onYes, const Action<>& onNo, const Picture&) {
    Write(fmt::format("asked: {} ({})", Say(message), Say(price)));
    Answer(onYes, onNo);
}
// Asks in every case, whatever the type of confirmation, so that a test sees the question each
// time.
void TappingPlayer::ShowConfirmationMessageIfNeeded(ConfirmationTypes, const Text& message,
                                                    const SimpleMonetaryValueStructBased& price,
                                                    const Func<bool>& onYes, const Action<>& onNo,
                                                    const Picture& picture) {
    ShowConfirmationMessage(message, price, onYes, onNo, picture);
}
// Of the components just their number is written. A "no" ends here without a callback and without
// changing `QuestionClosed`. A "yes" runs the operation once; if it fails, the question stays open
// and the refusal follows as a line of its own.
void TappingPlayer::ShowMonetaryValueConfirmationWithDetails(
    const Text& details, const SimpleMonetaryValueStructBased& sum,
    const std::vector<SimpleMonetaryValueAndComponentType>& components, const Func<Result<SellResults>>& operation) {
    Write(fmt::format("asked: {} ({} in {} parts)", Say(details), Say(sum), components.size()));
    if (!SaysYes) return;
    const SellResults code = CodeOf(operation());
    QuestionClosed = SellResultExtensions::IsSuccess(code);
    if (!QuestionClosed) HandleSellError(code, sum);
}
void TappingPlayer::ShowConfirmBuyStorageLevel(int32_t currentLevel, int32_t buyLevel,
                                               const SimpleMonetaryValueStructBased& price,
                                               const Func<Result<BuyResults>>& buy) {
    Write(fmt::format("asked: storage from {} to {} ({})", currentLevel, buyLevel, Say(price)));
    if (!SaysYes) return;
    const BuyResults code = CodeOf(buy());
    // Closing and refusing are separate decisions. A failure that a purchase with real money could
    // cure keeps the question open; other failures close it, yet they are still written as
    // refused.
    QuestionClosed = !BuyResultExtensions::CanBeHelpedWithIAP(code);
    if (!BuyResultExtensions::IsSuccess(code)) HandleBuyError(code, price);
}
// Tank prices come before the semicolon, decoration prices after it, each with coins first. A "no"
// calls nothing and leaves `QuestionClosed` alone.
void TappingPlayer::ShowCloneAquariumMessage(const SimpleMonetaryValueStructBased& tankCoins,
                                             const SimpleMonetaryValueStructBased& tankDiamonds,
                                             const SimpleMonetaryValueStructBased& decorationCoins,
                                             const SimpleMonetaryValueStructBased& decorationDiamonds,
                                             const Func<bool>& onClone) {
    Write(fmt::format("asked: copy ({}, {}; {}, {})", Say(tankCoins), Say(tankDiamonds), Say(decorationCoins),
                      Say(decorationDiamonds)));
    if (SaysYes) QuestionClosed = onClone();
}
// A missing list counts as 0, so it reads the same as an empty one. Without a `Picks` function the
// choice is recorded but not answered.
void TappingPlayer::ShowSelectAquariumOrHabitat(const SelectAquariumOrHabitat& choice) {
    Write(fmt::format("picks from: {} aquariums, {} habitats{}", choice.Aquariums ? choice.Aquariums->size() : 0,
                      choice.Habitats ? choice.Habitats->size() : 0, choice.ShowStorage ? ", storage" : ""));
    if (Picks) QuestionClosed = Picks(choice);
}
// Saying yes takes the variant that was selected at the beginning; there is no way to choose
// another one here.
void TappingPlayer::ShowSelectDecorationPrototypeVariant(
    DecorationPrototype&, const DecorationPrototypeVariantInformation& initial,
    const DecorationPrototypeVariantInformation*,
    const Func<bool, const DecorationPrototypeVariantInformation&>& onSelect) {
    Write("picks a variant");
    if (SaysYes) QuestionClosed = onSelect(initial);
}

// The handlers from here on share `Refuse`, so a test can't tell from the line which of them was
// called. Those that get a creature prototype leave it out of the text.
void TappingPlayer::HandleBuyError(BuyResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void TappingPlayer::HandleSellError(SellResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void TappingPlayer::HandleXBreedError(BuyResults result, CreaturePrototype&,
                                      const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void TappingPlayer::HandleBreedError(BreedResults result, CreaturePrototype&,
                                     const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void TappingPlayer::HandleInstantGrowError(InstantGrowResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void TappingPlayer::HandleRecolorError(RecolorResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void TappingPlayer::HandlePostalDeliveryError(PostalDeliveryResults result,
                                              const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void TappingPlayer::HandlePlaceStickerError(PersonalizeResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
// Has a message instead of a price, hence a form of its own: the code, a colon and the message, or
// "nothing" if there is none.
void TappingPlayer::HandleMoveToStorageError(AddResults result, const Text& errorMessage, Storage*) {
    Write(fmt::format("refused: {}: {}", platform::EnumName(result), Say(errorMessage)));
}

} // namespace tests
