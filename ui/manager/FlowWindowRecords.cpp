/*
 * Turns what a flow opened a window with into the content shown: backups to restore, a product to
 * buy, its delivery, or the game's own advert. Each Plain reads its record and the UI context, and
 * puts later work into handlers. These keep copies of what they need from the record but only a
 * reference to the context, so the context must outlive them.
 */
#include "ui/manager/FlowWindowRecords.h"

#include "contracts/managers/IIAPManager.h"
#include "contracts/managers/IUIManager.h"
#include "game/core/GameBase.h"
#include "ui/encapsulations/TypedGamePersistedEncapsulation.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent BackupsWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Look = PlainLooks::List, .NothingHere = texts.ErrorNoData()};
    for (const auto& backup : TypedGamePersistedEncapsulation::Create(Backups)) {
        // Read once so that icon, details, label and click agree: a corrupted backup is sent in,
        // another one is restored into the game.
        const bool isCorrupted = backup->IsCorrupted();
        Entry card{.Name = backup->GetName(ui), .Icon = isCorrupted ? IconTypesV2::Warning : IconTypesV2::Backup};
        card.Details = isCorrupted ? texts.BackupCorrupted() : AsDirectString(backup->GetDateLastPlayed(ui));
        card.Operation = Button{isCorrupted ? texts.Send() : texts.RestoreBackup(),
                                Stay([&ui, backup, isCorrupted, game = Game, network = IsNetwork] {
                                    if (isCorrupted)
                                        backup->TransferInvalidGameWithUIIntegration(ui, *game);
                                    else
                                        backup->TakeOverBackupWithUIIntegration(ui, *game, network);
                                })};
        content.Entries.push_back(std::move(card));
    }
    return content;
}

// It closes once the product is paid for.
PlainContent PurchaseWindow::Plain(const IUIContext& ui) const {
    const std::shared_ptr<IShopPurchaseEncapsulation> offer = Purchase->AsNewEncapsulation(*Game);
    // Shared by the purchase callback and IsOver, since both run after Plain has returned. It
    // starts as false, and each call of Plain makes its own.
    const auto isBought = std::make_shared<bool>();
    // The flag is set before OnBought runs, so IsOver already answers true to anything that
    // callback sets off.
    const Action<> onBought = Fn([isBought, then = OnBought] {
        *isBought = true;
        then();
    });
    PlainContent content{.Title = offer->Title(), .Message = offer->Description()};
    content.Offers = {{offer, Stay([&ui, offer, onBought] { offer->BuyWithUIIntegration(ui, onBought); })}};
    content.Buttons = {{ui.LidManager()->MoreIAPOffers(),
                        Leave([&ui, offer] { ui.UIManager()->ShowShopByClosingAllAboveOrCreatingNew(offer); }),
                        IconTypesV2::Next}};
    content.IsOver = Fn([isBought] { return *isBought; });
    return content;
}

PlainContent PaidOutWindow::Plain(const IUIContext& ui) const {
    const std::shared_ptr<IShopPurchaseEncapsulation> offer = Purchase->AsNewEncapsulation(*Game);
    return {.Title = offer->Title(),
            .Message = offer->DescriptionDelivered(),
            .Buttons = {{ui.LidManager()->Okay(), {}, IconTypesV2::Confirm}}};
}

PlainContent InterstitialWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    // A local copy lets the handler capture the callback instead of this; the same callback serves
    // Continue and OnCloseOnly.
    const Action<> onClose = OnClose;
    return {.Title = texts.AdFallbackAdFreeTitle(),
            .Message = texts.AdFallbackAdFreeText(),
            .Buttons = {{texts.Continue(), Leave([onClose] { onClose(); })}},
            .OnCloseOnly = onClose};
}

} // namespace kt7
