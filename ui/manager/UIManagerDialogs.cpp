/*
 * Builds the message and question dialogs and turns failed results into dialogs that offer a way
 * out where there is one. Plain messages and questions go through Ask, which lets a single answer
 * through, and then Say, which picks the kind of dialog and shows it; error messages go to Say
 * directly. Questions with a price, a picture or a toggle are put together by Confirm. Errors of
 * paid actions end in HandlePaidError, which tries to offer packs before it shows a text, while
 * missing room for breeding or storage first leads to an offer to enlarge.
 */
#include "contracts/creatures/BreedResults.h"
#include "contracts/creatures/InstantGrowResults.h"
#include "contracts/creatures/PersonalizeResults.h"
#include "contracts/creatures/PostalDelivery.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "core/async/IDelayedValue.h"
#include "core/money/CurrencyExtensions.h"
#include "core/results/CodeOf.h"
#include "core/texts/Utf16.h"
#include "core/threading/IThreadingManager.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GameBase.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSettingsBase.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/containers/EditStorageEncapsulation.h"
#include "ui/manager/DialogTypes.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/dialogs/DialogRecords.h"

#include <algorithm>

namespace kt7 {

namespace {

// Makes a callback for a button: it runs `action`, and then the window closes.
Func<bool> AndClose(const Action<>& action) {
    // The returned true is what closes the window. A callback that must be able to keep its window
    // open, like the one in AskToBuy, returns its own value instead of using this.
    return Fn([action] {
        action();
        return true;
    });
}

// Tells whether yes removes something in exchange for the price, so that Confirm can mark the
// price as a gain instead of a cost. A new type that sells something has to be added here.
bool IsSale(ConfirmationTypes type) {
    using enum ConfirmationTypes;
    return type == CreatureRemove || type == CreaturesRemoveAll || type == DecorationRemove ||
           type == DecorationRemoveAll;
}

} // namespace

// Kind is worked out here from the other fields, so whatever a caller puts there is overwritten.
// The window is returned even if it couldn't be shown; Ask looks at its state for that reason.
std::shared_ptr<IModalWindow> UIManager::Say(MessageWindow message) {
    message.Kind =
        DialogTypes::OfText(message.Title.get(), message.Message.get(), message.Options, message.AskAgain != nullptr);
    const std::shared_ptr<IModalWindow> window = windows_->Make(message);
    uiContext_->ModalWindowManager()->Show(window);
    return window;
}

void UIManager::ShowErrorMessage(const Text& details) {
    ShowErrorMessage(Texts().ErrorWindowHeader(), Texts().GetErrorMessage(details), Texts().Okay(), {});
}

void UIManager::ShowErrorMessage(const Text& title, const Text& message, const Text& buttonText,
                                 const Action<>& clickAction) {
    // Doesn't use Ask: `clickAction` belongs to the button, and closing the window in another way
    // doesn't run it.
    Say({.Title = title,
         .Message = message,
         .Yes = {buttonText, AndClose(clickAction)},
         .Options = ModalWindowTextOnlyGeneralOptions::Error});
}

// Shows a question and calls exactly one of the actions: `onCloseOnly` if anything but a button closes the window.
void UIManager::Ask(MessageWindow message, const Action<>& onYes, const Action<>& onNo, const Action<>& onCloseOnly,
                    const Action<>& onOther) {
    // The flag is shared by the wrapped actions and lives on the heap, because they run after this
    // method has returned. It is set before the answer runs, so an answer that closes windows
    // itself can't set off a second one. Example: yes turns it from false to true and runs
    // `onYes`; the window then closes, `close` finds true and does nothing.
    const auto once = [isAnswered = std::make_shared<bool>()](const Action<>& answer) {
        return Fn([isAnswered, answer] {
            if (!std::exchange(*isAnswered, true)) answer();
        });
    };
    const Action<> close = once(onCloseOnly);
    // The callbacks of the buttons are replaced here, so callers of Ask pass their actions as
    // arguments and not in the message.
    message.Yes.OnClick = AndClose(once(onYes));
    // The other two buttons are optional. Without a button its action has no way to run.
    if (message.No) message.No->OnClick = AndClose(once(onNo));
    if (message.Other) message.Other->OnClick = AndClose(once(onOther));
    message.OnCloseOnly = close;
    const auto window = Say(std::move(message));
    // If code closes the window, or it can't be shown, calls `onCloseOnly` only in the next frame: it may open a
    // window, and code that closes all windows must have finished by then.
    const Action<> closeLater =
        Fn(this, [this, close] { uiContext_->ThreadingManager()->ExecuteOnMainThreadNextFrame(close); });
    // A window that was shown also runs this closing action after a click on a button; the shared
    // flag turns it into nothing then.
    if (WindowStateExtensions::IsShownOrBeingShown(window->WindowState()))
        window->AppendClosingAction(closeLater);
    else
        closeLater(); // the window couldn't be shown
}

void UIManager::ShowInfoMessage(const Text& details, const Action<>& onClose,
                                std::optional<ModalWindowTextOnlyTextOptions> options) {
    // `onClose` is passed both for the button and for any other way of closing, and Ask still runs
    // it just once.
    Ask({.Title = Texts().InfoWindowHeader(),
         .Message = details,
         .Yes = {Texts().Okay()},
         .IsLeftAligned = options == ModalWindowTextOnlyTextOptions::MiddleLeft},
        onClose, {}, onClose);
}

void UIManager::ShowYesNoMessage(const Text& message, const Action<>& onYes, const Action<>& onNo,
                                 const Action<>& onCloseOnly) {
    // Closing without an answer isn't the same as no: `onNo` runs for its button only, and callers
    // who want both must pass the action twice.
    Ask({.Title = Texts().YesNoWindowHeader(),
         .Message = message,
         .Yes = {Texts().Yes()},
         .No = MessageWindow::Button{Texts().No()}},
        onYes, onNo, onCloseOnly);
}

// Without `highlightedTitle`, the dialog has the usual title, or none if the message is a single short line.
void UIManager::ShowChooseMessage(const Text& message, const Action<>& onYes, const Action<>& onNo, const Text& yes,
                                  const Text& no, const Action<>& onCloseOnly, const Text& highlightedTitle,
                                  const Text& other, const Action<>& onOther) {
    // Counted in UTF-16 units and not in bytes of the string. A message of 39 units without a line
    // break gets no title; one of 40, or a shorter one with a line break, gets the usual one.
    constexpr size_t ShortMessage = 39;
    const std::string said = message ? message->Value() : "";
    const bool standsAlone = Utf16Length(said) <= ShortMessage && said.find('\n') == said.npos;
    // A title given by the caller wins whatever the length of the message, and it also switches on
    // the highlighted look below.
    const Text title = highlightedTitle ? highlightedTitle
                       : standsAlone    ? DirectString::Empty()
                                        : Texts().YesNoWindowHeader();
    // Without a text for it there is no third button, and `onOther` is left unused.
    Ask({.Title = title,
         .Message = message,
         .Yes = {yes},
         .No = MessageWindow::Button{no},
         .Other = other ? std::optional(MessageWindow::Button{other}) : std::nullopt,
         .Options = highlightedTitle ? ModalWindowTextOnlyGeneralOptions::Highlighted
                                     : ModalWindowTextOnlyGeneralOptions::None},
        onYes, onNo, onCloseOnly, onOther);
}

// If the question is `switchable`, a toggle lets the player switch it off for the future.
void UIManager::Confirm(std::optional<ConfirmationTypes> switchable, const Text& message, const Price& price,
                        const Func<bool>& onYes, const Action<>& onNo, const Picture& picture) {
    // A short message becomes the title itself and leaves the body empty: 30 units still fit
    // there, 31 go to the body under the usual title. A null message counts as short.
    constexpr size_t ShortMessage = 30;
    const bool isTitle = !message || Utf16Length(message->Value()) <= ShortMessage;
    // `onYes` is passed on unwrapped, so its return value decides whether the window closes; no
    // closes it in any case. The payer is filled in for prices in skill points only.
    MessageWindow question{.Title = isTitle ? message : Texts().YesNoWindowHeader(),
                           .Message = isTitle ? DirectString::Empty() : message,
                           .Yes = {Texts().Yes(), onYes},
                           .No = MessageWindow::Button{Texts().No(), AndClose(onNo)},
                           .Price = price,
                           .IsSale = switchable && IsSale(*switchable),
                           .Payer = price.Currency == Currencies::SkillPoint ? game_ : nullptr};
    if (picture) question.Picture = picture->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    // Uses game_ without a test, so callers must have made sure that a game is loaded.
    if (switchable)
        question.AskAgain =
            game_->SettingsBase().GetNewToggleEncapsulationCallback(*switchable, uiContext_->ObservableObjectContext());
    // A switchable question with neither picture nor real price is plain text, and Say finds the
    // kind for it. The others need the kind that is set below, and they don't pass through Say,
    // which would replace it.
    if (switchable && !picture && !price.IsRealAmount()) {
        Say(std::move(question));
        return;
    }
    // The picture counts for the kind only together with a real price. With both, a toggle and a
    // message of 31 units or more, the three flags are all true.
    question.Kind = DialogTypes::OfQuestion(question.Picture && price.IsRealAmount(), switchable.has_value(), !isTitle);
    windows_->Show(question);
}

void UIManager::ShowConfirmationMessage(const Text& message, const Price& price, const Func<bool>& onYes,
                                        const Action<>& onNo, const Picture& picture) {
    // Passes no type, so the question has no toggle and can't be skipped. Without a loaded game
    // neither `onYes` nor `onNo` runs.
    if (CheckGameLoaded()) Confirm({}, message, price, onYes, onNo, picture);
}

void UIManager::ShowConfirmationMessageIfNeeded(ConfirmationTypes type, const Text& message, const Price& price,
                                                const Func<bool>& onYes, const Action<>& onNo, const Picture& picture) {
    if (!CheckGameLoaded()) return;
    ITutorialManager* const tutorial = uiContext_->TutorialManager();
    // The question is skipped if the player has switched off this type or the tutorial wants no
    // confirmations now. `onYes` then runs at once, and its return value is dropped because there
    // is no window to close.
    if (game_->SettingsBase().IsNotShown(type) || (tutorial && !tutorial->ShowConfirmationMessagesOrSimilar()))
        static_cast<void>(onYes());
    else
        Confirm(type, message, price, onYes, onNo, picture);
}

void UIManager::ShowMonetaryValueConfirmationWithDetails(
    const Text& details, const Price& sum, const std::vector<SimpleMonetaryValueAndComponentType>& components,
    const Func<Result<SellResults>>& operation) {
    windows_->Show(SaleWindow{details, sum, components, operation, game_});
}

void UIManager::ShowPleaseWait(const std::shared_ptr<IDelayedValue<void>>& value) {
    // A null value means that there is nothing to wait for.
    if (value) windows_->Show(PleaseWaitWindow{value});
}

// Returns the id of the phrase that tells the player how to get more of a currency.
static const char* AdviceFor(Currencies missing) {
    switch (missing) {
    case Currencies::Coin: return "error.insufficientfunds.coins";
    case Currencies::Diamond: return "error.insufficientfunds.diamonds";
    case Currencies::SkillPoint: return "error.insufficientfunds.skillpoints";
    // A currency without a phrase of its own still gets the general advice.
    default: return "error.insufficientfunds";
    }
}

// Shared end of the paid actions. `canBeHelped` says that more funds would solve the problem, and
// `text` turns the result into a message for the cases where they wouldn't. Example: if diamonds
// are missing and no packs could be offered, the player reads the phrase for diamonds and not the
// text of the result.
template <class TResult, class TText>
void UIManager::HandlePaidError(TResult result, bool canBeHelped, const Price& price, TText text) {
    // The order matters: OfferPacks has a visible effect, so it may run only with a loaded game
    // and an error that funds can solve. If it returns true, no error message follows.
    if (!CheckGameLoaded() || (canBeHelped && OfferPacks(price, false))) return;
    ShowErrorMessage(canBeHelped ? Texts().GetLocalizedString(AdviceFor(price.Currency)) : text(result, *uiContext_));
}

void UIManager::HandleBuyError(BuyResults result, const Price& price) {
    HandlePaidError(result, BuyResultExtensions::CanBeHelpedWithIAP(result), price,
                    &BuyResultExtensions::GetErrorString);
}
void UIManager::HandleSellError(SellResults result, const Price& price) {
    // More funds don't help with a failed sale, so no packs are offered.
    HandlePaidError(result, false, price, &SellResultExtensions::GetErrorString);
}
void UIManager::HandleInstantGrowError(InstantGrowResults result, const Price& price) {
    HandlePaidError(result, InstantGrowResultExtensions::CanBeHelpedWithIAP(result), price,
                    &InstantGrowResultExtensions::GetErrorString);
}
void UIManager::HandleRecolorError(RecolorResults result, const Price& price) {
    HandlePaidError(result, RecolorResultExtensions::CanBeHelpedWithIAP(result), price,
                    &RecolorResultExtensions::GetErrorString);
}
void UIManager::HandlePostalDeliveryError(PostalDeliveryResults result, const Price& price) {
    HandlePaidError(result, PostalDeliveryResultExtensions::CanBeHelpedWithIAP(result), price,
                    &PostalDeliveryResultExtensions::GetErrorString);
}
void UIManager::HandlePlaceStickerError(PersonalizeResults result, const Price& price) {
    HandlePaidError(result, PersonalizeResultExtensions::CanBeHelpedWithIAP(result), price,
                    &PersonalizeResultExtensions::GetErrorString);
}
void UIManager::HandleOfflineError() { ShowErrorMessage(Texts().ErrorOffline()); }

void UIManager::HandleXBreedError(BuyResults result, CreaturePrototype&, const Price& price) {
    // Only the lack of room is dealt with here; everything else is an ordinary error of buying.
    if (result != BuyResults::ErrorNoCapacity) return HandleBuyError(result, price);
    if (!CheckGameLoaded()) return;
    constexpr auto skill = ILogicSkillTypes::ScientistXLibraryUpgrade;
    // Tested before the question, so that the player isn't offered an upgrade that he can't have.
    if (!SkillEncapsulation::CanIncreaseCount(*game_, skill))
        return ShowInfoMessage(Texts().ErrorNoXBreedCapacityAdvancedCannotEnlarge(), {}, {});
    // Holds the game that the error belongs to, so the click can't act on another one that has
    // been loaded since.
    const Action<> increase = Fn(this, [this, game = game_] {
        SkillEncapsulation::IncreaseCountWithUIIntegration(*game, skill, *uiContext_, {}, false);
    });
    ShowChooseMessage(Texts().ErrorNoXBreedCapacityAdvanced(), increase, {}, Texts().Increase(), Texts().Cancel(), {},
                      nullptr);
}

void UIManager::HandleBreedError(BreedResults result, CreaturePrototype& kind, const Price& price,
                                 const Action<>& breedAgain) {
    // Errors about a missing nursery: the dialog offers to add one.
    struct WayOut {
        BreedResults Result;
        // A plain function pointer: the table is static and is built once, so its entries can't
        // capture this object or the arguments of a call. The text is fetched when the dialog is
        // shown.
        Text (*Message)(ILidManager&);
        std::optional<IndividualWaterTypes> Water; // none: the water that the kind needs
    };
    using enum BreedResults;
    static const WayOut waysOut[] = {
        {ErrorNoNurseryAtAll, [](ILidManager& t) { return t.ErrorNoNurseryAtAllAdvanced(); }, {}},
        {ErrorNoSaltwaterNurseryAtAllHasSpaceForNewOne,
         [](ILidManager& t) { return t.ErrorNoSaltwaterNurseryAtAllAdvanced(); }, IndividualWaterTypes::Salt},
        {ErrorNoFreshwaterNurseryAtAllHasSpaceForNewOne,
         [](ILidManager& t) { return t.ErrorNoFreshwaterNurseryAtAllAdvanced(); }, IndividualWaterTypes::Fresh},
        {ErrorNoSuitableNurseryFoundHasSpaceForNewOne,
         [](ILidManager& t) { return t.ErrorNoSuitableNurseryFoundHasSpaceForNewOne(); },
         {}},
        {ErrorNoJellyNurseryAtAllHasSpaceForNewOne,
         [](ILidManager& t) { return t.ErrorNoJellywaterNurseryAtAllAdvanced(); }, IndividualWaterTypes::Jelly}};
    if (!CheckGameLoaded()) return;
    // Used where the result itself names no water: for the open entries of the table and for the
    // way through the skills.
    const IndividualWaterTypes waterOfKind =
        IndividualWaterTypesExtensions::ToOneIndividual(kind.SupportedWaterTypes());
    // Makes the action that adds a nursery with the given water and then breeds again. The new
    // nursery is handed over but not needed, since `breedAgain` starts the whole attempt anew.
    const auto addNursery = [this, breedAgain](IndividualWaterTypes water) {
        return Action<>(Fn(this, [this, breedAgain, water] {
            ShowAddNursery(Fn([breedAgain](const std::shared_ptr<EditNurseryEncapsulation>&) { breedAgain(); }), water);
        }));
    };
    const auto way = std::ranges::find(waysOut, result, &WayOut::Result);
    if (way != std::end(waysOut)) {
        // Example: ErrorNoJellyNurseryAtAllHasSpaceForNewOne asks for jelly whatever the kind is,
        // while ErrorNoNurseryAtAll takes the water of the kind.
        const IndividualWaterTypes water = way->Water.value_or(waterOfKind);
        return ShowChooseMessage(way->Message(Texts()), addNursery(water), {}, Texts().Add(), Texts().Cancel(), {},
                                 nullptr);
    }
    // There are nurseries but no room, so the player is sent to the overview. `breedAgain` isn't
    // called on this way; he has to start again himself.
    if (result == ErrorNoNurseryCapacity)
        return ShowChooseMessage(Texts().ErrorNoNurseryCapacityAdvanced(),
                                 Bind<&UIManager::ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew>(this), {},
                                 Texts().Show(), Texts().Cancel(), {}, nullptr);
    if (result == ErrorNoMateFound)
        return ShowInfoMessage(Texts().GetErrorNoMateFoundMessage(kind.GetFixedName(*uiContext_)), {}, {});
    if (result == ErrorNoSuitableNurseryFoundCanApplySkills) {
        // Three steps in a row: the number of possible nurseries is raised, then a nursery is
        // added, and then the breeding is tried again. Each step is started by the one before it.
        const Action<> increase = Fn(this, [this, game = game_, then = addNursery(waterOfKind)] {
            EditNurseryEncapsulation::IncreaseCountWithUIIntegration(*uiContext_, game->Nurseries(), then);
        });
        return ShowChooseMessage(Texts().ErrorNoSuitableNurseryFoundCanApplySkills(), increase, {}, Texts().Add(),
                                 Texts().Cancel(), {}, nullptr);
    }
    HandlePaidError(result, BreedResultExtensions::CanBeHelpedWithIAP(result), price,
                    &BreedResultExtensions::GetErrorString);
}

void UIManager::HandleMoveToStorageError(AddResults result, const Text& errorMessage, Storage* storageOrNull) {
    // The message from the caller is used for every error that an upgrade can't solve.
    if (!CheckGameLoaded() || result != AddResults::ErrorNoCapacity) return ShowErrorMessage(errorMessage);
    const auto storage = storageOrNull ? std::make_shared<EditStorageEncapsulation>(Hold(storageOrNull)) : nullptr;
    // No storage at all and a storage that can't be upgraded end in the same message.
    if (!storage || !BuyResultExtensions::TreatAsSuccessInUI(CodeOf(storage->CanUpgrade())))
        return ShowInfoMessage(Texts().ErrorNoStorageCapacityAdvancedCannotEnlarge(), {}, {});
    const Action<> upgrade = Fn(this, [this, storage] { storage->UpgradeWithUIIntegration(*uiContext_, {}); });
    ShowChooseMessage(Texts().ErrorNoStorageCapacityAdvanced(), upgrade, {}, Texts().Yes(), Texts().No(), {}, nullptr);
}

} // namespace kt7
