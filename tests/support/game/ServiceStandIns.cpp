#include "support/game/ServiceStandIns.h"

#include "core/results/Failures.h"
#include "game/core/StartUp.h"
#include "platform/base/Log.h"
#include "support/game/AdManagerStandIn.h"
#include "support/game/IAPManagerDummy.h"

namespace tests {

using namespace kt7;

void UseServiceStandIns(StartUp& startUp) {
    startUp.Use<IAnalyticsManager>([] { return std::make_shared<AnalyticsManagerStandIn>(); });
    startUp.Use<IDeveloperManager>([] { return std::make_shared<DeveloperManagerStandIn>(); });
    startUp.Use<IIAPManager>([] { return std::make_shared<IAPManagerDummy>(); });
    startUp.Use<IAdManager>([] { return std::make_shared<AdManagerStandIn>(); });
    startUp.Use<IGooglePlayGamesManager>([] { return std::make_shared<GooglePlayGamesManagerStandIn>(); });
    startUp.Use<ICloudBackupManager>([] { return std::make_shared<CloudBackupManagerStandIn>(); });
    startUp.Use<IReviewManager>([] { return std::make_shared<ReviewManagerStandIn>(); });
    startUp.Use<IDeepLinkManager>([] { return std::make_shared<DeepLinkManagerStandIn>(); });
}

void AnalyticsManagerStandIn::ReportException(std::exception_ptr exception) {
    platform::Log(platform::LogLevel::Error, "reported exception: " + FailureMessage(exception));
}

ICloudBackupable& CloudBackupManagerStandIn::GetCloudBackupable() {
    // The manager is looked up at each call, so a test that registers its own games manager gets
    // that one as the cloud, too.
    return *InjectionManager()->Get<IGooglePlayGamesManager>();
}

void DeveloperManagerStandIn::AddOutputLine(const std::string& line) { platform::Log(platform::LogLevel::Info, line); }

} // namespace tests
