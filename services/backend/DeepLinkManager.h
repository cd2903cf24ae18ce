#pragma once

#include "contracts/services/IDeepLinkManager.h"
#include "core/managers/ManagerBase.h"
#include "core/ui/IUIContext.h"

#include <string>

namespace kt7 {

class GameBase;

// Creates links to published tanks, and shows the tank when the player opens such a link.
class DeepLinkManager final : public ManagerBase<IDeepLinkManager> {
public:
    // If `domain` is empty, GetDeepLink returns an empty text.
    DeepLinkManager(std::string domain, const IUIContext& ui) : domain_(std::move(domain)), ui_(ui) {}
    ~DeepLinkManager() override;

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;
    std::string GetDeepLink(const std::string& tankId) override;
    static std::string GetTankIdFromUrl(const std::string& url); // empty if it isn't a link to a tank

private:
    void OpenedByDeepLink(const std::string& url);

    const std::string domain_;
    const IUIContext& ui_;
    GameBase* game_ = nullptr;
    bool everPlayedAGame_ = false;
};

} // namespace kt7
