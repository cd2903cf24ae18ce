#include "app/startup/GameServices.h"

#include "game/core/StartUp.h"
#include "game/missions/achievements/AchievementsServer.h"
#include "platform/base/Log.h"
#include "platform/content/ContentSource.h"
#include "platform/drawing/Device.h"
#include "platform/host/Host.h"
#include "services/adverts/AdManager.h"
#include "services/adverts/LocalAdNetwork.h"
#include "services/backend/CloudStoreManager.h"
#include "services/backend/DeepLinkManager.h"
#include "services/cloud/CloudBackupManager.h"
#include "services/cloud/GooglePlayGamesManager.h"
#include "services/cloud/LocalGameServices.h"
#include "services/device/AnalyticsManager.h"
#include "services/device/DesktopReminders.h"
#include "services/device/DeveloperManager.h"
#include "services/device/LocalMeasuring.h"
#include "services/device/LocalRemoteValues.h"
#include "services/device/NotificationsManager.h"
#include "services/device/RemoteConfigurationManager.h"
#include "services/device/ReviewManager.h"
#include "services/device/SupportManager.h"
#include "services/purchases/IAPManagerEngineIAP.h"
#include "services/purchases/LocalStore.h"

namespace kt7 {

std::vector<platform::ExtraOption> ServiceArguments::Options(std::vector<platform::ExtraOption> others) {
    others.push_back(
        {"services", "FOLDER", "uses a test store, test adverts and a test cloud in this folder, without real money"});
    others.push_back({"backend", "FILE",
                      "uses the server for shared aquariums that this file names; the program backend writes it"});
    return others;
}

ServiceArguments::ServiceArguments(int argc, char** argv) : texts_(argv, argv + argc) {
    std::string folder;
    bool hasData = false;
    for (size_t i = 1; i < texts_.size(); ++i) {
        const std::string& text = texts_[i];
        hasData = hasData || text == "--data" || text.starts_with("--data=");
        if (text.starts_with("--services=")) folder = text.substr(text.find('=') + 1);
        if (text == "--services" && i + 1 < texts_.size()) folder = texts_[i + 1];
    }
    if (!folder.empty() && !hasData) texts_.push_back("--data=" + folder);
    for (std::string& text : texts_) pointers_.push_back(text.data());
}

namespace {

// Loads the server's settings from the file of the option --backend; null without this option. If the file can't be
// loaded, the program ends.
std::shared_ptr<const BackendSettings> LoadBackend(platform::Host& host) {
    const auto file = host.Option("backend");
    if (!file) return nullptr;
    try {
        return BackendSettings::Load(*file);
    } catch (const std::exception& failure) {
        platform::Log(platform::LogLevel::Error, std::string("--backend can't be used: ") + failure.what());
        host.Quit();
        return nullptr;
    }
}

// Registers the test versions of the services that a desktop doesn't have.
void UseFolder(StartUp& startUp, const std::string& folder) {
    const IUIContext& ui = startUp.UIContext();
    const std::string device = platform::Host::Now().Folder(platform::SystemFolder::Persistent).string();
    startUp.Use<IAnalyticsManager>(
        [folder] { return std::make_shared<AnalyticsManager>(std::make_shared<LocalMeasuring>(folder)); });
    startUp.Use<IIAPManager>([&ui, folder, device] {
        return std::make_shared<IAPManagerEngineIAP>(std::make_shared<LocalStore>(SystemFiles(), folder, device, ui));
    });
    startUp.Use<IAdManager>([&ui, folder] {
        return std::make_shared<AdManager>(std::make_shared<LocalAdNetwork>(SystemFiles(), folder, ui));
    });
    const auto player = std::make_shared<LocalGameServices>(SystemFiles(), folder + "/cloud", ui);
    startUp.Use<IPlatformAchievements>(std::shared_ptr<IPlatformAchievements>(player));
    startUp.Use<IGooglePlayGamesManager>([player] { return std::make_shared<GooglePlayGamesManager>(player); });
    startUp.Use<IRemoteConfigurationManager>([&ui, folder] {
        return std::make_shared<RemoteConfigurationManager>(
            std::make_shared<LocalRemoteValues>(SystemFiles(), folder, ui));
    });
}

} // namespace

void UseGameServices(StartUp& startUp) {
    const IUIContext& ui = startUp.UIContext();
    platform::Host& host = platform::Host::Now();
    const std::string folder = host.Option("services").value_or("");
    const std::shared_ptr<const BackendSettings> backend = LoadBackend(host);
    if (!folder.empty() || (backend && backend->IsOnThisMachine())) host.SetOnline(true);

    startUp.Use<ISupportManager>([] { return std::make_shared<SupportManager>(); });
    startUp.Use<IReviewManager>([] { return std::make_shared<ReviewManager>(); });
    startUp.Use<IDeveloperManager>(
        [backend] { return std::make_shared<DeveloperManager>(backend ? backend->TestFriends : std::vector<Guid>()); });
    startUp.Use<ICloudStoreManager>([backend] { return std::make_shared<CloudStoreManager>(backend); });
    startUp.Use<IDeepLinkManager>(
        [&ui, backend] { return std::make_shared<DeepLinkManager>(backend ? backend->LinkDomain : "", ui); });
    startUp.Use<CloudBackupDummyManager>([] { return std::make_shared<CloudBackupDummyManager>(); });
    startUp.Use<IAppleICloudManager>([] { return std::make_shared<AppleICloudManager>(); });
    startUp.Use<ICloudBackupManager>([] { return std::make_shared<CloudBackupManager>(); });
    if (platform::Device::Window())
        startUp.Use<INotificationsManager>([] {
            const auto picture = platform::ContentSource::OfProgram() / "pictures/game/missionCatch.png";
            return std::make_shared<NotificationsManager>(std::make_shared<DesktopReminders>(picture.string()),
                                                          SystemFiles());
        });

    if (!folder.empty()) return UseFolder(startUp, folder);
    startUp.Use<IAnalyticsManager>([] { return std::make_shared<AnalyticsManager>(nullptr); });
    startUp.Use<IIAPManager>([] { return std::make_shared<IAPManagerEngineIAP>(nullptr); });
    startUp.Use<IAdManager>([] { return std::make_shared<AdManager>(nullptr); });
}

} // namespace kt7
