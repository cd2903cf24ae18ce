#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/windows/CommonRecords.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// Records with which the windows of this folder are opened.
namespace kt7 {

class ContainerBase;
class CreaturePrototype;
class GameBase;
class IIAP;
class IShopPurchaseEncapsulation;
class IString;

struct ShopWindow {
    static constexpr auto Type = ModalWindowTypes::Shop;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<IShopPurchaseEncapsulation> ToScrollTo; // may be null
};

// Data for the window that sells up to three packs of a currency, or one product with texts of its own
struct ShopSimpleWindow {
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<const IString> Message;
    std::vector<std::shared_ptr<IShopPurchaseEncapsulation>> Packs;
    std::optional<SimpleMonetaryValueStructBased> Missing = {};
    std::shared_ptr<const IString> Title = {}; // null: the usual one
    ModalWindowTypes Type() const {
        return Packs.size() < 2 ? ModalWindowTypes::ShopSimple : ModalWindowTypes::ShopSimpleSeveral;
    }
};

struct PaidOutWindow {
    static constexpr auto Type = ModalWindowTypes::ShopPaidOut;
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<IIAP> Purchase;
};

struct ExchangeWindow {
    static constexpr auto Type = ModalWindowTypes::Exchange;
    std::shared_ptr<GameBase> Game;
};

struct OfflineEarningsWindow {
    static constexpr auto Type = ModalWindowTypes::OfflineEarnings;
    std::shared_ptr<GameBase> Game;
    int32_t Coins = 0, GamePoints = 0;
    double Seconds = 0;
};

// Data for the window that advertises another game by the same makers
struct InterstitialWindow {
    static constexpr auto Type = ModalWindowTypes::Interstitial;
    std::shared_ptr<GameBase> Game;
    std::string Address; // URL of its page
    // Called once, however the window closes
    Action<> OnClose;
};

using BubblesBankWindow = GameWindow<ModalWindowTypes::BubblesBank>;

// Data for the windows that offer creatures and decorations for a tank; creatures also for a deep habitat
struct BuyCreatureWindow {
    std::shared_ptr<ContainerBase> Container;
    std::shared_ptr<CreaturePrototype> Hybrid = {}; // the kind to scroll to, or null
    ModalWindowTypes Type() const;
};
struct BuyDecorationWindow {
    std::shared_ptr<ContainerBase> Container;
    bool IsAquascapeMission() const;
    ModalWindowTypes Type() const {
        return IsAquascapeMission() ? ModalWindowTypes::AquascapeMissionBuyDecoration : ModalWindowTypes::BuyDecoration;
    }
};
// Data for the shops that sell items with a fixed place in a tank: backgrounds, lights, gravel and carpets
template <ModalWindowTypes TType>
struct PlacedShopWindow {
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<ContainerBase> Container;
    int32_t Place = 0; // index of the layer; unused for backgrounds and lights
};
using BuyBackgroundWindow = PlacedShopWindow<ModalWindowTypes::BuyBackground>;
using BuyLightWindow = PlacedShopWindow<ModalWindowTypes::BuyLight>;
using BuyGravelWindow = PlacedShopWindow<ModalWindowTypes::BuyGravel>;
using BuyScatteredWindow = PlacedShopWindow<ModalWindowTypes::BuyScattered>;

} // namespace kt7
