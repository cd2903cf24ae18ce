#include "services/backend/DeepLinkManager.h"

#include "contracts/services/ICloudStoreManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "game/core/GameBase.h"

namespace kt7 {

DeepLinkManager::~DeepLinkManager() = default;

// From the start of the first game on, opens links, including the one with which the program was started.
void DeepLinkManager::PlayGame(IGame& game) {
    game_ = dynamic_cast<GameBase*>(&game);
    if (!game_ || std::exchange(everPlayedAGame_, true)) return;
    IEngineManager& engine = *InjectionManager()->Get<IEngineManager>();
    engine.RegisterDeepLinkHandler(Action<std::string>(Bind<&DeepLinkManager::OpenedByDeepLink>(this)));
    engine.HandleDeepLinkNow();
}
void DeepLinkManager::StopPlayingGame(IGame& game) {
    if (game_ == dynamic_cast<GameBase*>(&game)) game_ = nullptr;
}

void DeepLinkManager::OpenedByDeepLink(const std::string& url) {
    ui_.UIManager()->ViewAquariumByCodeFromDeepLink(GetTankIdFromUrl(url));
}

std::string DeepLinkManager::GetDeepLink(const std::string& tankId) {
    return domain_.empty() ? "" : "https://" + domain_ + "/" + SubfolderTanks + "/" + tankId;
}

// Returns CODE of "scheme://host/kt7tanks/CODE?query#fragment"; empty for other URLs or an invalid CODE.
std::string DeepLinkManager::GetTankIdFromUrl(const std::string& url) {
    const size_t scheme = url.find("://");
    const size_t path = scheme == url.npos ? url.npos : url.find_first_of("/?#", scheme + 3);
    if (path == url.npos) return {};
    const std::string begin = std::string("/") + SubfolderTanks + "/";
    if (url.compare(path, begin.size(), begin) != 0) return {};
    const size_t code = path + begin.size();
    const std::string tank = url.substr(code, url.find_first_of("?#", code) - code);
    return Base64AquariumServerIdEncoder::IsValid(tank) ? tank : "";
}

} // namespace kt7
