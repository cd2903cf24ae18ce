/*
 * Turns UI requests into lines of text and immediate replies, so that a whole dialogue runs inside
 * the call that opened it. Questions write their line first, then consult SaysYes, TakesThirdWay
 * or Picks and run the matching callback; where that callback returns a result, it decides
 * QuestionClosed. Failures that come with a price pass through the handlers to Refuse. Toasts and
 * adverts use two small helper classes that write to the same list, which Read() empties.
 */
#include "game/standins/SpokenUI.h"

#include "contracts/creatures/BreedResults.h"
#include "contracts/creatures/InstantGrowResults.h"
#include "contracts/creatures/PersonalizeResults.h"
#include "contracts/creatures/PostalDelivery.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/services/IAdManager.h"
#include "contracts/services/IIAPManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IBlockedOperation.h"
#include "core/async/IDelayedValue.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "core/results/CodeOf.h"
#include "core/texts/IString.h"
#include "game/core/StartUp.h"
#include "game/decorations/DecorationPrototype.h"

#include <fmt/core.h>

namespace kt7 {

namespace {

// Holds the UI weakly, so the toast manager doesn't keep it alive. Once the UI is gone, toasts
// still count as shown but are written nowhere.
class ToastReader final : public ManagerBase<IToastManager> {
public:
    explicit ToastReader(std::weak_ptr<SpokenUI> player) : player_(std::move(player)) {}
    // A toast is over as soon as it is written, so there is none on display at any later moment.
    bool IsShown() const override { return false; }
    IToastManagerShowResults ShowToast(const std::shared_ptr<const IString>& text) override {
        if (const auto player = player_.lock()) player->Write("toast: " + text->Value());
        return IToastManagerShowResults::Shown;
    }

private:
    std::weak_ptr<SpokenUI> player_;
};

// Keeps a plain reference to the UI, so it must not outlive it. The action is its own member and
// doesn't depend on the caller's.
class WatchedAdvert final : public IBlockedOperation {
public:
    WatchedAdvert(SpokenUI& player, Action<> action) : player_(player), action_(std::move(action)) {}
    void RequireRewardedAd(const IUIContext&, IAdManagerRewardedAdTypes type) override {
        player_.Write("advert: " + platform::EnumName(type));
        // SaysYes is read when the advert is due, not when the operation was created. On false the
        // line stays but the action doesn't run; a second call with true runs it again.
        if (player_.SaysYes) action_();
    }

private:
    SpokenUI& player_;
    const Action<> action_;
};

} // namespace

// The returned function captures `ui` by reference, so the caller's variable must still exist when
// the game starts up. Each run replaces its content with a new SpokenUI, which caller and game
// then share.
std::function<void(StartUp&)> SpokenUI::Installer(std::shared_ptr<SpokenUI>& ui) {
    return [&ui](StartUp& startUp) {
        ui = std::make_shared<SpokenUI>();
        startUp.Use<IUIManager>(std::shared_ptr<IUIManager>(ui));
        // Has to come after make_shared: the reader takes its weak pointer from `ui` at this
        // moment, and an empty one would swallow every toast.
        startUp.Use<IToastManager>(std::make_shared<ToastReader>(ui));
    };
}

std::string SpokenUI::Read() {
    std::string all;
    // The break goes before a line, and only if something has been gathered: "a" and "b" give
    // "a\nb", without a break at the end. An empty line at the start leaves no trace.
    for (const std::string& line : lines_) all += (all.empty() ? "" : "\n") + line;
    lines_.clear();
    return all;
}

// A null text is allowed and reads "nothing", so windows with optional texts need no test of their
// own.
std::string SpokenUI::Say(const Text& text) { return text ? text->Value() : "nothing"; }
// Special prices are put in words, and "not applicable" wins if both tests hold. Others give the
// amount and the name of the currency: 5 of a currency named X reads "5 X".
std::string SpokenUI::Say(const SimpleMonetaryValueStructBased& price) {
    if (price.IsNotApplicable()) return "not applicable";
    if (price.IsWatchAd()) return "an advert";
    return fmt::format("{} {}", price.Amount.ToString(), platform::EnumName(price.Currency));
}
// QuestionClosed starts as true, so a "no" counts as closed and only an onYes that returns false
// leaves the window open. SaysYes is read after Meanwhile has run, so Meanwhile can still change
// the answer.
void SpokenUI::Answer(const Func<bool>& onYes, const Action<>& onNo) {
    QuestionClosed = true;
    // The exchange empties the field before the call. A question asked from inside the function
    // therefore doesn't run it again, and a new function it stores there is kept for the next
    // question.
    if (const auto meanwhile = std::exchange(Meanwhile, {})) meanwhile();
    if (!SaysYes) return onNo();
    // Assigned after onYes returns, so the result of this question replaces that of any question
    // asked within it.
    QuestionClosed = onYes();
}
// One template serves the different result enums, since EnumName works from the type of the code.
// It only writes; QuestionClosed stays as the caller left it.
template <class TCode>
void SpokenUI::Refuse(TCode code, const SimpleMonetaryValueStructBased& price) {
    Write(fmt::format("refused: {} for {}", platform::EnumName(code), Say(price)));
}

void SpokenUI::ShowInfoMessage(const Text& details, const Action<>& onClose,
                               std::optional<ModalWindowTextOnlyTextOptions>) {
    Write("info: " + Say(details));
    // Runs before this method returns, so lines written by onClose follow the message.
    onClose();
}
void SpokenUI::ShowYesNoMessage(const Text& message, const Action<>& onYes, const Action<>& onNo, const Action<>&) {
    Write("asked: " + Say(message));
    // These callbacks return nothing, so QuestionClosed keeps its value from an earlier question.
    SaysYes ? onYes() : onNo();
}
void SpokenUI::ShowChooseMessage(const Text& message, const Action<>& onYes, const Action<>& onNo, const Text& yes,
                                 const Text& no, const Action<>&, const Text&, const Text& other,
                                 const Action<>& onOther) {
    // With the texts A, B and C for the buttons, the line ends in "[A] [B] [C]"; the last pair is
    // left out if `other` is null.
    Write(fmt::format("asked: {} [{}] [{}]", Say(message), Say(yes), Say(no)) +
          (other ? fmt::format(" [{}]", Say(other)) : ""));
    // Without a third button TakesThirdWay has no effect, and SaysYes decides.
    if (other && TakesThirdWay) return onOther();
    SaysYes ? onYes() : onNo();
}
void SpokenUI::ShowConfirmationMessage(const Text& message, const SimpleMonetaryValueStructBased& price,
                                       const Func<bool>& onYes, const Action<>& onNo, const Picture&) {
    // Written before answering, so that the question precedes lines from Meanwhile and the
    // callbacks.
    Write(fmt::format("asked: {} ({})", Say(message), Say(price)));
    Answer(onYes, onNo);
}
void SpokenUI::ShowConfirmationMessageIfNeeded(ConfirmationTypes, const Text& message,
                                               const SimpleMonetaryValueStructBased& price, const Func<bool>& onYes,
                                               const Action<>& onNo, const Picture& picture) {
    ShowConfirmationMessage(message, price, onYes, onNo, picture);
}
void SpokenUI::ShowMonetaryValueConfirmationWithDetails(
    const Text& details, const SimpleMonetaryValueStructBased& sum,
    const std::vector<SimpleMonetaryValueAndComponentType>& components, const Func<Result<SellResults>>& operation) {
    Write(fmt::format("asked: {} ({} in {} parts)", Say(details), Say(sum), components.size()));
    // A "no" leaves QuestionClosed untouched here, since no operation was confirmed.
    if (!SaysYes) return;
    const SellResults code = CodeOf(operation());
    QuestionClosed = SellResultExtensions::IsSuccess(code);
    if (!QuestionClosed) HandleSellError(code, sum);
}
void SpokenUI::ShowConfirmBuyStorageLevel(int32_t currentLevel, int32_t buyLevel,
                                          const SimpleMonetaryValueStructBased& price,
                                          const Func<Result<BuyResults>>& buy) {
    Write(fmt::format("asked: storage from {} to {} ({})", currentLevel, buyLevel, Say(price)));
    if (!SaysYes) return;
    const BuyResults code = CodeOf(buy());
    // Two separate tests: the window stays open just for failures that CanBeHelpedWithIAP accepts,
    // while any failure is reported below. A failure of another kind thus closes the window and
    // still writes a refusal.
    QuestionClosed = !BuyResultExtensions::CanBeHelpedWithIAP(code);
    if (!BuyResultExtensions::IsSuccess(code)) HandleBuyError(code, price);
}
void SpokenUI::ShowCloneAquariumMessage(const SimpleMonetaryValueStructBased& tankCoins,
                                        const SimpleMonetaryValueStructBased& tankDiamonds,
                                        const SimpleMonetaryValueStructBased& decorationCoins,
                                        const SimpleMonetaryValueStructBased& decorationDiamonds,
                                        const Func<bool>& onClone) {
    Write(fmt::format("asked: copy ({}, {}; {}, {})", Say(tankCoins), Say(tankDiamonds), Say(decorationCoins),
                      Say(decorationDiamonds)));
    if (SaysYes) QuestionClosed = onClone();
}
// A null list counts as 0: no aquariums, two habitats and storage read "picks from: 0 aquariums, 2
// habitats, storage".
void SpokenUI::ShowSelectAquariumOrHabitat(const SelectAquariumOrHabitat& choice) {
    Write(fmt::format("picks from: {} aquariums, {} habitats{}", choice.Aquariums ? choice.Aquariums->size() : 0,
                      choice.Habitats ? choice.Habitats->size() : 0, choice.ShowStorage ? ", storage" : ""));
    if (Picks) QuestionClosed = Picks(choice);
}
void SpokenUI::ShowSelectDecorationPrototypeVariant(
    DecorationPrototype& kind, const DecorationPrototypeVariantInformation* presentOrNull,
    const DecorationPrototypeVariantInformation*,
    const Func<bool, const DecorationPrototypeVariantInformation&>& onSelect) {
    Write("picks a variant");
    // The present variant wins, so a "yes" selects it again; a new default is fetched only when
    // there is none. The exclusion is not consulted.
    if (SaysYes) QuestionClosed = onSelect(presentOrNull ? *presentOrNull : *kind.GetNewDefaultVariantInformation());
}

void SpokenUI::ShowPleaseWait(const std::shared_ptr<IDelayedValue<void>>& value) {
    // Stored before the start, so that code run by a value that finishes at once already finds it
    // in Waiting. No line is written and nothing blocks; `value` must not be null.
    Waiting = value;
    value->StartGettingIfNeeded();
}
void SpokenUI::ShowPurchaseSucceeded(const std::shared_ptr<IIAP>& purchase, bool) {
    // A null purchase is allowed and leaves the title empty.
    Write("window: bought " + (purchase ? Say(purchase->Description().Title) : ""));
}
std::shared_ptr<IBlockedOperation> SpokenUI::GetNewBlockedOperation(const Action<>& action) {
    // The operation refers back to this UI, so the UI has to live as long as it is in use.
    return std::make_shared<WatchedAdvert>(*this, action);
}

void SpokenUI::HandleBuyError(BuyResults result, const SimpleMonetaryValueStructBased& price) { Refuse(result, price); }
void SpokenUI::HandleSellError(SellResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
// Crossing reports with BuyResults, so its line is the same as that of HandleBuyError for an equal
// code and price.
void SpokenUI::HandleXBreedError(BuyResults result, CreaturePrototype&, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
// The action that comes with the error is not run: a refusal ends the attempt.
void SpokenUI::HandleBreedError(BreedResults result, CreaturePrototype&, const SimpleMonetaryValueStructBased& price,
                                const Action<>&) {
    Refuse(result, price);
}
void SpokenUI::HandleInstantGrowError(InstantGrowResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void SpokenUI::HandleRecolorError(RecolorResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void SpokenUI::HandlePostalDeliveryError(PostalDeliveryResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
void SpokenUI::HandlePlaceStickerError(PersonalizeResults result, const SimpleMonetaryValueStructBased& price) {
    Refuse(result, price);
}
// There is no price in this case, so the line bypasses Refuse and gives the message after a colon;
// a null message reads "nothing".
void SpokenUI::HandleMoveToStorageError(AddResults result, const Text& errorMessage, Storage*) {
    Write(fmt::format("refused: {}: {}", platform::EnumName(result), Say(errorMessage)));
}

} // namespace kt7
