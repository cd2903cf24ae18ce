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

// What the windows of this folder are opened with.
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
    std::shared_ptr<IShopPurchaseEncapsulation> ToScrollTo; // may be none
};

// The packs that make up for a missing amount, 1 to 3; or one product with its own title and text
struct ShopSimpleWindow {
    std::shared_ptr<GameBase> Game;
    std::shared_ptr<const IString> Message;
    std::vector<std::shared_ptr<IShopPurchaseEncapsulation>> Packs;
    std::optional<SimpleMonetaryValueStructBased> Missing = {};
    std::shared_ptr<const IString> Title = {}; // none: the usual one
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

// The maker's other game, where there is no other advert
struct InterstitialWindow {
    static constexpr auto Type = ModalWindowTypes::Interstitial;
    std::shared_ptr<GameBase> Game;
    std::string Address; // of its page
    Action<> OnClose;
};

using BubblesBankWindow = GameWindow<ModalWindowTypes::BubblesBank>;

// What can be put into a tank or a deep habitat
struct BuyCreatureWindow {
    std::shared_ptr<ContainerBase> Container;
    std::shared_ptr<CreaturePrototype> Hybrid = {}; // at which it opens; none: where it was left
    ModalWindowTypes Type() const;
};
struct BuyDecorationWindow {
    std::shared_ptr<ContainerBase> Container;
    bool IsAquascapeMission() const;
    ModalWindowTypes Type() const {
        return IsAquascapeMission() ? ModalWindowTypes::AquascapeMissionBuyDecoration : ModalWindowTypes::BuyDecoration;
    }
};
// For one place of a tank
template <ModalWindowTypes TType>
struct PlacedShopWindow {
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<ContainerBase> Container;
    int32_t Place = 0; // the layer, for what lies on the ground
};
using BuyBackgroundWindow = PlacedShopWindow<ModalWindowTypes::BuyBackground>;
using BuyLightWindow = PlacedShopWindow<ModalWindowTypes::BuyLight>;
using BuyGravelWindow = PlacedShopWindow<ModalWindowTypes::BuyGravel>;
using BuyScatteredWindow = PlacedShopWindow<ModalWindowTypes::BuyScattered>;

} // namespace kt7
