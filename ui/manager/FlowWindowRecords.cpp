#include "ui/manager/FlowWindowRecords.h"

#include "contracts/managers/IIAPManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameBase.h"
#include "ui/encapsulations/TypedGamePersistedEncapsulation.h"

namespace kt7 {

PlainContent BackupsWindow::Plain(const IUIContext& ui) const {
    PlainContent content;
    for (const auto& backup : TypedGamePersistedEncapsulation::Create(Backups)) {
        const std::string played = backup->IsCorrupted() ? "" : " " + backup->GetDateLastPlayed(ui);
        content.Buttons.push_back(
            {AsDirectString(backup->GetName(ui)->Value() + played), Fn([&ui, backup, game = Game, network = IsNetwork] {
                 if (backup->IsCorrupted())
                     backup->TransferInvalidGameWithUIIntegration(ui, *game);
                 else
                     backup->TakeOverBackupWithUIIntegration(ui, *game, network);
                 return false;
             })});
    }
    return content;
}

PlainContent PurchaseWindow::Plain(const IUIContext& ui) const {
    const std::shared_ptr<IShopPurchaseEncapsulation> offer = Purchase->AsNewEncapsulation(*Game);
    PlainContent content{offer->Title(), offer->Description()};
    content.Buttons.push_back({AsDirectString(offer->PriceString()), Fn([&ui, offer, onBought = OnBought] {
                                   offer->BuyWithUIIntegration(ui, onBought);
                                   return true;
                               })});
    return content;
}

PlainContent PaidOutWindow::Plain(const IUIContext& ui) const {
    const std::shared_ptr<IShopPurchaseEncapsulation> offer = Purchase->AsNewEncapsulation(*Game);
    PlainContent content{offer->Title(), offer->DescriptionDelivered()};
    content.Buttons.push_back({ui.LidManager()->Okay(), {}});
    return content;
}

PlainContent InterstitialWindow::Plain(const IUIContext&) const {
    PlainContent content;
    content.OnCloseOnly = OnClose;
    return content;
}

} // namespace kt7
