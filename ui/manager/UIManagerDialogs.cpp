#include "contracts/items/BreedResults.h"
#include "contracts/items/InstantGrowResults.h"
#include "contracts/items/PersonalizeResults.h"
#include "contracts/items/PostalDelivery.h"
#include "contracts/items/RecolorResults.h"
#include "contracts/managers/ITutorialManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "core/async/IDelayedValue.h"
#include "core/money/MonetaryValuesForComponents.h"
#include "core/results/CodeOf.h"
#include "core/texts/Utf16.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GameBase.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSettingsBase.h"
#include "ui/manager/UIManager.h"
#include "ui/manager/WindowRecords.h"

namespace kt7 {

namespace {

// Closes in any case.
Func<bool> AndClose(const Action<>& action) {
    return Fn([action] {
        action();
        return true;
    });
}

} // namespace

void UIManager::ShowErrorMessage(const Text& details) {
    ShowErrorMessage(Texts().ErrorWindowHeader(), details, Texts().Okay(), {});
}

void UIManager::ShowErrorMessage(const Text& title, const Text& message, const Text& buttonText,
                                 const Action<>& clickAction) {
    windows_->Show(DialogWindow{.Content = {title, message, {{buttonText, AndClose(clickAction)}}}});
}

void UIManager::ShowInfoMessage(const Text& details, const Action<>& onClose,
                                std::optional<ModalWindowTextOnlyTextOptions>) {
    PlainContent content{AsDirectString(" "), details, {{Texts().Okay(), AndClose(onClose)}}};
    content.OnCloseOnly = onClose;
    windows_->Show(DialogWindow{.Content = content});
}

void UIManager::ShowYesNoMessage(const Text& message, const Action<>& onYes, const Action<>& onNo,
                                 const Action<>& onCloseOnly) {
    ShowChooseMessage(message, onYes, onNo, Texts().Yes(), Texts().No(), onCloseOnly, Texts().YesNoWindowHeader());
}

void UIManager::ShowChooseMessage(const Text& message, const Action<>& onYes, const Action<>& onNo, const Text& yes,
                                  const Text& no, const Action<>& onCloseOnly, const Text& highlightedTitle) {
    PlainContent content{highlightedTitle, message, {{no, AndClose(onNo)}, {yes, AndClose(onYes)}}};
    content.OnCloseOnly = onCloseOnly;
    windows_->Show(DialogWindow{.Content = content});
}

// A question with its price, its picture and, for one that the player can switch off, its toggle. A short one is the
// title.
void UIManager::Confirm(std::optional<ConfirmationTypes> switchable, const Text& message, const Price& price,
                        const Func<bool>& onYes, const Action<>& onNo, const Picture& picture) {
    constexpr size_t ShortMessage = 30;
    const std::string paid = price.IsRealAmount() ? price.GetText(*uiContext_, true) : "";
    const std::string question = message ? message->Value() : "";
    PlainContent content{.Buttons = {{Texts().No(), AndClose(onNo)}, {Texts().Yes(), onYes}}};
    if (Utf16Length(question) <= ShortMessage) {
        content.Title = message;
        content.Message = AsDirectString(paid);
    } else {
        content.Title = Texts().YesNoWindowHeader();
        content.Message = AsDirectString(question + (paid.empty() ? "" : "\n" + paid));
    }
    if (picture) content.Picture = picture->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    using Types = ModalWindowTypes;
    Types type = Types::TextWithPotentialThumbnailOrMonetaryValuePartialScreen;
    if (switchable) {
        type = Types::TextWithPotentialThumbnailOrMonetaryValuePartialScreenWithToggle;
        content.Toggles = {{Texts().ShowThisConfirmation(), game_->SettingsBase().GetNewToggleEncapsulationCallback(
                                                                *switchable, uiContext_->ObservableObjectContext())}};
    } else {
        content.OnCloseOnly = onNo;
    }
    windows_->Show(DialogWindow{type, content});
}

void UIManager::ShowConfirmationMessage(const Text& message, const Price& price, const Func<bool>& onYes,
                                        const Action<>& onNo, const Picture& picture) {
    if (CheckGameLoaded()) Confirm({}, message, price, onYes, onNo, picture);
}

void UIManager::ShowConfirmationMessageIfNeeded(ConfirmationTypes type, const Text& message, const Price& price,
                                                const Func<bool>& onYes, const Action<>& onNo, const Picture& picture) {
    if (!CheckGameLoaded()) return;
    ITutorialManager* const tutorial = uiContext_->TutorialManager();
    if (game_->SettingsBase().IsNotShown(type) || (tutorial && !tutorial->ShowConfirmationMessagesOrSimilar()))
        static_cast<void>(onYes());
    else
        Confirm(type, message, price, onYes, onNo, picture);
}

void UIManager::ShowMonetaryValueConfirmationWithDetails(const Text& details, const Price& sum,
                                                         const std::vector<SimpleMonetaryValueAndComponentType>&,
                                                         const Func<Result<SellResults>>& operation) {
    PlainContent content{Texts().ConfirmMonetaryOperationHeader(),
                         AsDirectString((details ? details->Value() : "") + "\n" + sum.GetText(*uiContext_, true))};
    content.Buttons = {{Texts().Cancel(), AndClose({})}, {Texts().Yes(), Fn(this, [this, operation, sum] {
                                                              const SellResults code = CodeOf(operation());
                                                              if (!SellResultExtensions::IsSuccess(code))
                                                                  HandleSellError(code, sum);
                                                              return true;
                                                          })}};
    windows_->Show(DialogWindow{ModalWindowTypes::MonetaryValueConfirmationSellWithDetails, content});
}

void UIManager::ShowPleaseWait(const std::shared_ptr<IDelayedValue<void>>& value) {
    if (!value) return;
    PlainContent content{AsDirectString(" "), Texts().PleaseWait()};
    content.OnShown = Fn([value] { value->StartGettingIfNeeded(); });
    content.IsOver = Fn([value] { return value->Has(); });
    content.OnCloseOnly = std::nullopt;
    const auto cancellable = std::dynamic_pointer_cast<ICancellableDelayedValue<void>>(value);
    if (cancellable && cancellable->CanCancel()) {
        const Action<> cancel = Fn([cancellable] { cancellable->Cancel(); });
        content.Buttons = {{Texts().Cancel(), AndClose(cancel)}};
        content.OnCloseOnly = cancel;
    }
    windows_->Show(DialogWindow{ModalWindowTypes::PleaseWait, content});
}

// Errors

bool UIManager::OffersShop(const Price& price) {
    if (!game_ || uiContext_->ModalWindowManager()->IsTopmost(ModalWindowTypes::ShopSimple) ||
        game_->GetIAPsForCurrencySortedAsNewList(price.Currency, false).empty())
        return false;
    windows_->Show(ShopSimpleWindow{game_, price});
    return true;
}

template <class TResult, class TText>
void UIManager::HandlePaidError(TResult result, bool canBeHelped, const Price& price, TText text) {
    if (CheckGameLoaded() && !(canBeHelped && OffersShop(price))) ShowErrorMessage(text(result, *uiContext_));
}

void UIManager::HandleBuyError(BuyResults result, const Price& price) {
    HandlePaidError(result, BuyResultExtensions::CanBeHelpedWithIAP(result), price,
                    &BuyResultExtensions::GetErrorString);
}
void UIManager::HandleSellError(SellResults result, const Price& price) {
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
    if (result != BuyResults::ErrorNoCapacity) return HandleBuyError(result, price);
    if (!CheckGameLoaded()) return;
    const std::shared_ptr<GameReal> career = Career();
    if (!career || !BuyResultExtensions::TreatAsSuccessInUI(
                       CodeOf(career->CanBuyNextSkillLevel(ILogicSkillTypes::ScientistXLibraryUpgrade))))
        return ShowInfoMessage(Texts().ErrorNoXBreedCapacityAdvancedCannotEnlarge(), {}, {});
    const Action<> show = Fn(this, [this] {
        ShowDetailedSkillOverview(ILogicSkillTypes::ScientistXLibraryUpgrade);
    }); // where the library grows
    ShowChooseMessage(Texts().ErrorNoXBreedCapacityAdvanced(), show, {}, Texts().Increase(), Texts().Cancel(), {},
                      nullptr);
}

void UIManager::HandleBreedError(BreedResults result, CreaturePrototype& kind, const Price& price) {
    // Where a nursery is missing, the way to one.
    struct WayOut {
        BreedResults Result;
        Text (*Message)(ILidManager&);
        std::optional<IndividualWaterTypes> Water; // none: that of the kind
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
    const auto way = std::ranges::find(waysOut, result, &WayOut::Result);
    if (way != std::end(waysOut)) {
        const IndividualWaterTypes water =
            way->Water.value_or(IndividualWaterTypesExtensions::ToOneIndividual(kind.SupportedWaterTypes()));
        const Action<> add = Fn(this, [this, water] { ShowAddNursery({}, water); });
        return ShowChooseMessage(way->Message(Texts()), add, {}, Texts().Add(), Texts().Cancel(), {}, nullptr);
    }
    if (result == ErrorNoNurseryCapacity)
        return ShowChooseMessage(Texts().ErrorNoNurseryCapacityAdvanced(),
                                 Bind<&UIManager::ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew>(this), {},
                                 Texts().Show(), Texts().Cancel(), {}, nullptr);
    HandlePaidError(result, BreedResultExtensions::CanBeHelpedWithIAP(result), price,
                    &BreedResultExtensions::GetErrorString);
}

void UIManager::HandleMoveToStorageError(AddResults result, const Text& errorMessage, Storage* storageOrNull) {
    if (!CheckGameLoaded() || result != AddResults::ErrorNoCapacity) return ShowErrorMessage(errorMessage);
    const std::shared_ptr<Storage> storage = storageOrNull ? Hold(storageOrNull) : nullptr;
    if (!storage) return ShowInfoMessage(Texts().ErrorNoStorageCapacityAdvancedCannotEnlarge(), {}, {});
    const Action<> show = Fn(this, [this, storage] { ShowItemsInStorage(storage.get()); }); // where it is upgraded
    ShowChooseMessage(Texts().ErrorNoStorageCapacityAdvanced(), show, {}, Texts().Yes(), Texts().No(), {}, nullptr);
}

} // namespace kt7
