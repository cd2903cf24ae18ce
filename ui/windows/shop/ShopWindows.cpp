/*
 * Connects the shop's user interface with the rest of the program in two separate steps. One makes
 * the component types known to the content system, the other pairs each record that opens a shop
 * window with the component that displays it. The component of every window paired in the second
 * step is also named in the first. Neither step keeps any state here; both only fill the object
 * they are given.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "ui/windows/AllWindows.h"
#include "ui/windows/Windows.h"
#include "ui/windows/shop/BuyDecorationCard.h"
#include "ui/windows/shop/BuyPlacedWindows.h"
#include "ui/windows/shop/ModalWindowBubblesBankUIV2.h"
#include "ui/windows/shop/ModalWindowBuyCreatureUI.h"
#include "ui/windows/shop/ModalWindowBuyDecorationUI.h"
#include "ui/windows/shop/ModalWindowShopUI.h"
#include "ui/windows/shop/MoneyDialogs.h"
#include "ui/windows/shop/OfferCard.h"
#include "ui/windows/shop/ShopDialogs.h"

namespace kt7 {

// Covers more than whole windows: BuyDecorationCardUI, PlacedCardUI, OfferCardUI and
// BubblesBankLevelV2 are registered too, though AddShopWindows pairs them with no record.
void RegisterShopTypes(platform::Content& content) {
    content.AddType<BuyDecorationCardUI>();
    content.AddType<PlacedCardUI>();
    content.AddType<OfferCardUI>();
    content.AddType<ModalWindowBuyCreatureUI>();
    content.AddType<ModalWindowBuyDecorationUI>();
    content.AddType<ModalWindowBuyBackgroundUI>();
    content.AddType<ModalWindowBuyGravelUI>();
    content.AddType<ModalWindowBuyLightUI>();
    content.AddType<ModalWindowBuyScatteredUI>();
    content.AddType<ModalWindowShopUI>();
    content.AddType<ModalWindowShopSimpleV2UI>();
    content.AddType<ModalWindowShopPaidOutV2UI>();
    content.AddType<BubblesBankLevelV2>();
    content.AddType<ModalWindowBubblesBankUIV2>();
    content.AddType<ModalWindowExchangeUI>();
    content.AddType<ModalWindowOfflineEarningsV2UI>();
    content.AddType<ModalWindowInterstitialAdUIV2>();
}

// The first template argument is the record, the second the component. Giving a window another
// component means changing the second one here and its entry in RegisterShopTypes.
void AddShopWindows(Windows& windows) {
    windows.Add<BuyCreatureWindow, ModalWindowBuyCreatureUI>();
    windows.Add<BuyDecorationWindow, ModalWindowBuyDecorationUI>();
    windows.Add<BuyBackgroundWindow, ModalWindowBuyBackgroundUI>();
    windows.Add<BuyGravelWindow, ModalWindowBuyGravelUI>();
    windows.Add<BuyLightWindow, ModalWindowBuyLightUI>();
    windows.Add<BuyScatteredWindow, ModalWindowBuyScatteredUI>();
    windows.Add<ShopWindow, ModalWindowShopUI>();
    windows.Add<ShopSimpleWindow, ModalWindowShopSimpleV2UI>();
    windows.Add<PaidOutWindow, ModalWindowShopPaidOutV2UI>();
    windows.Add<BubblesBankWindow, ModalWindowBubblesBankUIV2>();
    windows.Add<ExchangeWindow, ModalWindowExchangeUI>();
    windows.Add<OfflineEarningsWindow, ModalWindowOfflineEarningsV2UI>();
    windows.Add<InterstitialWindow, ModalWindowInterstitialAdUIV2>();
}

} // namespace kt7
