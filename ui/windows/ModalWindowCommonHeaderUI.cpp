/*
 * Keeps the bar in step with a game's funds and points and with two observed values, the title and
 * the visibility. Configure stops listening to the old values, stores the new configuration, hands
 * the data to the widgets and listens again; from then on the two callbacks switch parts of the
 * bar on and off. DestroyInternal ends the listening.
 */
#include "ui/windows/ModalWindowCommonHeaderUI.h"

#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/displays/FundsAndPoints.h"

namespace kt7 {

using ShowTypes = ModalWindowCommonHeaderInfoShowTypes;
using Text = std::shared_ptr<const IString>;

void ModalWindowCommonHeaderUI::Describe(platform::Fields<ModalWindowCommonHeaderUI>& fields) {
    fields("UI", &ModalWindowCommonHeaderUI::UI);
    fields("UIFundsCoins", &ModalWindowCommonHeaderUI::UIFundsCoins);
    fields("UIFundsDiamonds", &ModalWindowCommonHeaderUI::UIFundsDiamonds);
    fields("UIPoints", &ModalWindowCommonHeaderUI::UIPoints);
    fields("UILevel", &ModalWindowCommonHeaderUI::UILevel);
}

// Does nothing unless both values are present, so the two listeners come and go together. Unlisten
// gets newly bound actions, so removal relies on these being equal to the ones passed to Listen.
void ModalWindowCommonHeaderUI::Listen(bool listen) {
    const Action<Text> onText = Bind<&ModalWindowCommonHeaderUI::OnHeaderChanged>(this);
    const Action<ShowTypes> onShown = Bind<&ModalWindowCommonHeaderUI::OnIsShownChanged>(this);
    if (!configuration_.HeaderText || !configuration_.IsShown) return;
    if (listen) {
        configuration_.HeaderText->Listen(onText, true);
        configuration_.IsShown->Listen(onShown, true);
    } else {
        configuration_.HeaderText->Unlisten(onText);
        configuration_.IsShown->Unlisten(onShown);
    }
}

void ModalWindowCommonHeaderUI::DestroyInternal() {
    // Must come before the reset, since Listen finds the observed values through configuration_.
    Listen(false);
    configuration_ = {};
}

std::shared_ptr<OperationWithMethodAndPermission<>> ModalWindowCommonHeaderUI::AddOperation(const IUIContext& uiContext,
                                                                                            Currencies currency) {
    // Keeps a reference to the context, which must outlive the operation. A press while the
    // PleaseWait window is on top does nothing.
    const Action<> add = Fn([&uiContext, currency] {
        if (!uiContext.ModalWindowManager()->IsTopmost(ModalWindowTypes::PleaseWait))
            uiContext.UIManager()->ShowSimpleShop(SimpleMonetaryValueStructBased(currency, 0));
    });
    if (currency != Currencies::LevelInternalOnly) return std::make_shared<OperationWithMethodAndPermission<>>(add);
    return std::make_shared<OperationWithMethodAndPermission<>>( // only a store sells levels
        add, Fn([&uiContext] { return uiContext.UIManager()->HasStore(); }));
}

void ModalWindowCommonHeaderUI::Configure(GameBase* gameOrNull, const Configuration& configuration) {
    Listen(false);
    configuration_ = configuration;
    // Must be set before Listen(true), which runs OnIsShownChanged at once. Without a game the
    // widgets get null and no operation, and the bar is hidden whatever IsShown says.
    hasGame_ = gameOrNull != nullptr;
    const auto add = [&](Currencies currency) {
        return gameOrNull ? AddOperation(*UIContext(), currency) : OperationWithMethodAndPermission<>::None();
    };
    IGameIFunds* const funds = gameOrNull ? &gameOrNull->Funds() : nullptr;
    UIFundsCoins->Reconfigure(funds, UIFundsBaseFundTypes::Coins, add(Currencies::Coin));
    UIFundsDiamonds->Reconfigure(funds, UIFundsBaseFundTypes::Diamonds, add(Currencies::Diamond));
    for (const auto& points : {UIPoints, UILevel})
        points->Reconfigure(gameOrNull ? &gameOrNull->GamePoints() : nullptr, add(Currencies::LevelInternalOnly));
    Listen(true); // calls OnHeaderChanged, which hides UIPoints or UILevel
}

void ModalWindowCommonHeaderUI::OnHeaderChanged(const Text& text) {
    // A null or empty text counts as no title, and UIPoints is shown. With "Missions" as the text,
    // UILevel takes its place.
    const bool hasTitle = text && !text->Value().empty();
    UIPoints->Owner().SetActive(!hasTitle);
    UILevel->Owner().SetActive(hasTitle);
}

void ModalWindowCommonHeaderUI::OnIsShownChanged(ShowTypes shown) {
    UI->SetActive(hasGame_ && ModalWindowCommonHeaderInfo_ShowTypesExtensions::IsAllShown(shown));
}

} // namespace kt7
