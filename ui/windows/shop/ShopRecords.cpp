#include "ui/windows/shop/ShopRecords.h"

#include "contracts/managers/IIAPManager.h"
#include "contracts/managers/IShopPurchaseEncapsulation.h"
#include "contracts/managers/IUIManager.h"
#include "game/core/GameBase.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent ShopWindow::Plain(const IUIContext& ui) const { return PlainGame::Shop(*Game, ToScrollTo, ui); }
PlainContent ShopSimpleWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Title = texts.SimpleShopWindowHeader(), .Message = Message};
    const auto isBought = std::make_shared<bool>();
    const Action<> onBought = Fn([isBought] { *isBought = true; });
    for (const auto& pack : Packs)
        content.Offers.push_back({pack, Stay([&ui, pack, onBought] { pack->BuyWithUIIntegration(ui, onBought); })});
    content.Buttons = {{texts.MoreIAPOffers(), Leave([&ui, first = Packs.front()] {
                            ui.UIManager()->ShowShopByClosingAllAboveOrCreatingNew(first);
                        }),
                        IconTypesV2::Next}};
    content.IsOver = Fn([isBought] { return *isBought; });
    return content;
}

// It closes once the product is paid for.
PlainContent PurchaseWindow::Plain(const IUIContext& ui) const {
    const std::shared_ptr<IShopPurchaseEncapsulation> offer = Purchase->AsNewEncapsulation(*Game);
    const auto isBought = std::make_shared<bool>();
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
    const Action<> onClose = OnClose;
    return {.Title = texts.AdFallbackAdFreeTitle(),
            .Message = texts.AdFallbackAdFreeText(),
            .Buttons = {{texts.Continue(), Leave([onClose] { onClose(); })}},
            .OnCloseOnly = onClose};
}

} // namespace kt7
