/*
 * Implements three dialogs: the question before a sale, the waiting window and the welcome. The
 * sale view lists the parts of the sum, and its button runs the sale and closes the window only on
 * success. The waiting window starts its operation once it is fully shown, then checks in each
 * frame whether the result has come; the close button and the back key work only while the
 * operation can be cancelled. The welcome only shows texts and a picture.
 */
#include "ui/windows/dialogs/OperationDialogs.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "core/async/IDelayedValue.h"
#include "core/results/CodeOf.h"
#include "core/texts/IString.h"
#include "game/containers/aquariums/AquariumPrototype.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "game/creatures/CreaturePrototype.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/dialogs/ShownSum.h"

namespace kt7 {

using SaleView = ModalWindowMonetaryOperationConfirmationUIWithDetailsV2;

void SaleView::Describe(platform::Fields<SaleView>& fields) {
    fields("Commons", &SaleView::Commons);
    fields("AmountSum", &SaleView::AmountSum);
    fields("Rows", &SaleView::Rows);
    fields("Labels", &SaleView::Labels);
    fields("Amounts", &SaleView::Amounts);
    fields("Button", &SaleView::Button);
}

void SaleView::Configure() {
    Commons->Configure(Closer(), Given().Details);
    ShowSum(*AmountSum, Given().Sum, true, *UIContext());
    // A copy, since the record has to keep its components while the zero ones are removed here.
    std::vector<SimpleMonetaryValueAndComponentType> parts = Given().Components;
    std::erase_if(parts, [](const auto& part) { return part.MonetaryValue.IsZero(); });
    // Components of 500, 0 and 200 leave two parts and fill two rows; 500 and 0 leave one part, so
    // all rows are hidden. `Labels` and `Amounts` are read with the index of the row, so they need
    // at least as many entries as `Rows`.
    for (size_t i = 0; i < Rows.size(); ++i) {
        const bool isShown = parts.size() > 1 && i < parts.size(); // a single component equals the sum
        Rows[i]->SetActive(isShown);
        if (!isShown) continue;
        const SimpleMonetaryValueAndComponentType& part = parts[i];
        Labels[i]->Reconfigure(MonetaryValuesForComponentsExtensions::GetText(part.ComponentType, *UIContext()));
        Amounts[i]->Reconfigure(part.MonetaryValue);
    }
    Button->Reconfigure(ButtonReplacementV2Callbacks(*UIContext(), CurrencyExtensions::GetIconV2(Given().Sum.Currency),
                                                     Texts().Sell(), {Closer(Bind<&SaleView::Sell>(this)), true}));
}

bool SaleView::Sell() {
    // The sum and the game are copied, so the code after the sale doesn't need the record.
    const SimpleMonetaryValueStructBased sum = Given().Sum;
    const std::shared_ptr<GameBase> game = Given().Game;
    const auto owned = [&game, &sum] {
        if (!game) return BigInt(0);
        return sum.Currency == Currencies::Diamond ? game->Funds().Diamonds().Get() : game->Funds().Coins().Get();
    };
    // Has to be read before the sale. If the player has 1000 before and 1750 after it, 750 is
    // emitted, even if the question named 700.
    const BigInt before = owned();
    // The function is copied before the call, so it outlives any change to the record during the
    // sale.
    const SellResults code = CodeOf(Func<Result<SellResults>>(Given().Sell)());
    if (SellResultExtensions::IsSuccess(code)) // the sum may differ, as creatures have grown since the question
        Button->EmitMonetaryValueNow({sum.Currency, owned() - before});
    else
        UIContext()->UIManager()->HandleSellError(code, sum);
    // On failure, false keeps the window open behind the error, so the player can try again or
    // close it.
    return SellResultExtensions::IsSuccess(code);
}

void ModalWindowPleaseWaitUI::Describe(platform::Fields<ModalWindowPleaseWaitUI>& fields) {
    fields("Text", &ModalWindowPleaseWaitUI::Text);
    fields("ButtonCancel", &ModalWindowPleaseWaitUI::ButtonCancel);
}

bool ModalWindowPleaseWaitUI::CanCancel() const {
    // The cast gives null both for a missing value and for one that can't be cancelled, so both
    // count as "no".
    const auto* const value = dynamic_cast<ICancellableDelayedValue<void>*>(Given().Value.get());
    return value && value->CanCancel();
}

void ModalWindowPleaseWaitUI::Configure() {
    Text->Reconfigure(Texts().PleaseWait());
    // The button itself only closes the window; the operation is cancelled in OnCloseOnly.
    ButtonCancel->SetEnabled(CanCancel());
    ButtonCancel->Reconfigure(
        ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Close, Texts().Cancel(), {Closer(), true}));
}

void ModalWindowPleaseWaitUI::OnFullyShown() {
    // Started only now, so that the operation doesn't run while the window is still appearing.
    if (const auto value = Given().Value) value->StartGettingIfNeeded();
}

void ModalWindowPleaseWaitUI::OnFrame() {
    // Without a value there is nothing to wait for, so the window closes in the first frame.
    if (!Given().Value || Given().Value->Has()) Close();
}

void ModalWindowPleaseWaitUI::OnCloseOnly() {
    if (const auto value = std::dynamic_pointer_cast<ICancellableDelayedValue<void>>(Given().Value)) value->Cancel();
}

BackKeyHandlerResults ModalWindowPleaseWaitUI::OnBackKeyPressed() {
    // Reporting the key as handled swallows it, so the window stays until the operation has ended.
    return CanCancel() ? ModalWindowUI::OnBackKeyPressed() : BackKeyHandlerResults::Handled;
}

void ModalWindowWelcomeUI::Describe(platform::Fields<ModalWindowWelcomeUI>& fields) {
    fields("Commons", &ModalWindowWelcomeUI::Commons);
    fields("Picture", &ModalWindowWelcomeUI::Picture);
    fields("Text", &ModalWindowWelcomeUI::Text);
    fields("ButtonClose", &ModalWindowWelcomeUI::ButtonClose);
}

void ModalWindowWelcomeUI::Configure() {
    Commons->Configure(Closer(), Texts().FirstContactHeader());
    Text->Reconfigure(Texts().FirstContactHeader2());
    AquariumPrototype* const tank =
        Given().Game->Aquariums().GetTheOnePrototype(ILogicAquariumPrototypeAquariumTypes::Rect);
    // The welcome shows the first creature that the shop has for the rectangular aquarium. `Game`
    // and the prototype must not be null and the list must not be empty, since front() on an empty
    // list is undefined.
    const std::shared_ptr<CreaturePrototype> host = tank->GetAvailableCreaturePrototypesShop().front();
    Picture->Show(host->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard));
    ButtonClose->Reconfigure(
        ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Confirm, Texts().Okay(), {Closer(), true}));
}

} // namespace kt7
