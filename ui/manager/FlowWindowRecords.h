#pragma once

#include "contracts/managers/IAdManager.h"
#include "contracts/managers/WindowsData.h"
#include "ui/windows/PlainContent.h"

#include <memory>
#include <string>
#include <vector>

// What the windows are opened with to which flows lead.
namespace kt7 {

class GameBase;
class IIAP;
class TypedGamePersisted;

struct BackupsWindow {
    static constexpr auto Type = ModalWindowTypes::Backups;
    std::shared_ptr<GameBase> Game;
    std::vector<std::shared_ptr<TypedGamePersisted>> Backups;
    bool IsNetwork = false;
    PlainContent Plain(const IUIContext& uiContext) const;
};

// What the window of codes remembers
struct ModalWindowSocialSessionData final : IWindowSessionData {
    explicit ModalWindowSocialSessionData(std::string serverId) : ServerId(std::move(serverId)) {}
    std::string ServerId; // of the tank visited last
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

} // namespace kt7
