#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "ui/windows/CommonRecords.h"
#include "ui/windows/PlainContent.h"

#include <memory>
#include <vector>

// What the windows of this folder are opened with.
namespace kt7 {

class GameBase;
class IIAP;
class IShopPurchaseEncapsulation;

struct ShopWindow {
    static constexpr auto Type = ModalWindowTypes::Shop;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<IShopPurchaseEncapsulation> ToScrollTo; // may be none
    PlainContent Plain(const IUIContext& uiContext) const;
};

// The packs that make up for a missing amount: 1 to 3
struct ShopSimpleWindow {
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<const IString> Message;
    std::vector<std::shared_ptr<IShopPurchaseEncapsulation>> Packs;
    ModalWindowTypes Type() const {
        return Packs.size() < 2 ? ModalWindowTypes::ShopSimple : ModalWindowTypes::ShopSimpleSeveral;
    }
    PlainContent Plain(const IUIContext& uiContext) const;
};

// One product
struct PurchaseWindow {
    static constexpr auto Type = ModalWindowTypes::ShopSimple;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<IIAP> Purchase;
    Action<> OnBought;
    PlainContent Plain(const IUIContext& uiContext) const;
};

struct PaidOutWindow {
    static constexpr auto Type = ModalWindowTypes::ShopPaidOut;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<IIAP> Purchase;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// The game's own advert, where there is no other
struct InterstitialWindow {
    static constexpr auto Type = ModalWindowTypes::Interstitial;
    std::shared_ptr<GameBase> Game;
    Action<> OnClose;
    PlainContent Plain(const IUIContext& uiContext) const;
};

using ExchangeWindow = GameWindow<ModalWindowTypes::Exchange>;
using BubblesBankWindow = GameWindow<ModalWindowTypes::BubblesBank>;
using BuyCreatureWindow = ContainerWindow<ModalWindowTypes::BuyCreatureAquarium>;
using BuyCreatureInHabitatWindow = ContainerWindow<ModalWindowTypes::BuyCreatureDeepHabitat>;
using BuyDecorationWindow = ContainerWindow<ModalWindowTypes::BuyDecoration>;
using BuyBackgroundWindow = ContainerWindow<ModalWindowTypes::BuyBackground>;
using BuyLightWindow = ContainerWindow<ModalWindowTypes::BuyLight>;
using BuyGravelWindow = ContainerWindow<ModalWindowTypes::BuyGravel>;
using BuyScatteredWindow = ContainerWindow<ModalWindowTypes::BuyScattered>;

} // namespace kt7
