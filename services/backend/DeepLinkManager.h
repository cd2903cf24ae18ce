#pragma once

#include "contracts/services/IDeepLinkManager.h"
#include "core/managers/ManagerBase.h"
#include "core/ui/IUIContext.h"

#include <string>

namespace kt7 {

class GameBase;

// Links to published aquariums: it makes them, and shows the aquarium of one that was opened.
class DeepLinkManager final : public ManagerBase<IDeepLinkManager> {
public:
    static constexpr const char* SubfolderTanks = "kt7tanks";

    // Without a domain there are no links to give away.
    DeepLinkManager(std::string domain, const IUIContext& ui) : domain_(std::move(domain)), ui_(ui) {}
    ~DeepLinkManager() override;

    void PlayGame(IGame& game) override;
    void StopPlayingGame(IGame& game) override;
    std::string GetDeepLink(const std::string& tankId) override;
    static std::string GetTankIdFromUrl(const std::string& url); // empty for other links

private:
    void OpenedByDeepLink(const std::string& url);

    const std::string domain_;
    const IUIContext& ui_;
    GameBase* game_ = nullptr;
    bool everPlayedAGame_ = false;
};

} // namespace kt7
