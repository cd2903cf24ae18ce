/*
 * Plays games with real managers for measuring, remote values and reminders on top of services
 * that the tests control. The Configure functions bind these services to their interfaces as the
 * game starts, and the tests keep a pointer to them or to their files. A test then changes what
 * the manager depends on, such as the player's consent, a file or a pause, and checks what reached
 * the service.
 */
#include "contracts/services/Notifications.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/engine/IEngineManager.h"
#include "core/persistence/files/FileLayer.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "game/modes/GameReal.h"
#include "game/settings/GameGlobalSettings.h"
#include "game/standins/SpokenUI.h"
#include "game/texts/LidManager.h"
#include "platform/maths/Random.h"
#include "services/adverts/AdManager.h"
#include "services/device/AnalyticsManager.h"
#include "services/device/LocalMeasuring.h"
#include "services/device/LocalRemoteValues.h"
#include "services/device/NotificationsManager.h"
#include "services/device/RemoteConfigurationManager.h"
#include "support/core/FaultyFiles.h"
#include "support/core/StandInEngine.h"
#include "support/game/AdManagerStandIn.h"
#include "support/game/CareerStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

namespace kt7 {
namespace {

// An advert manager whose consent to measuring is switched by the test. The value starts as false
// and is only created when the injection manager is set, because the observable needs it. Until
// the stage has started the game, may is null.
struct AskingAdverts final : tests::AdManagerStandIn {
    IObservableObject<bool>& MayMeasure() override { return *may; }
    void InjectionManagerSetCalledOnceOnly() override {
        AdManagerStandIn::InjectionManagerSetCalledOnceOnly();
        may = std::make_unique<WritableObservableObject<bool>>(false, ObservableObjectBaseContext(*InjectionManager()));
    }
    std::unique_ptr<WritableObservableObject<bool>> may;
};

TEST(Measuring, BeginsWithAYesAndForgetsAfterANo) {
    const auto adverts = std::make_shared<AskingAdverts>();
    tests::TemporaryFolder folder;
    const std::string path = folder.Path() / "measured.jsonl";
    tests::CareerStage stage({.Configure = [&](StartUp& startUp) {
        // Registers this very object rather than a factory, so that the test can switch the
        // consent that the game sees.
        startUp.Use<IAdManager>(std::shared_ptr<IAdManager>(adverts));
        startUp.Use<IAnalyticsManager>([&] {
            return std::make_shared<AnalyticsManager>(std::make_shared<LocalMeasuring>(folder.Path().string()));
        });
    }});
    // A file that doesn't exist reads as an empty text.
    const auto read = [&path] {
        std::stringstream text;
        text << std::ifstream(path).rdbuf();
        return text.str();
    };
    IAnalyticsManager& analytics = *stage.Context().AnalyticsManager();
    analytics.InitializeToBeCalledNotBeforeStart();
    analytics.LogLevelUp(1);
    // Level 1 came before the consent, so not even a file may exist. The search for it further
    // down shows that the event was dropped and not kept for later.
    EXPECT_FALSE(std::filesystem::exists(path));
    adverts->may->Set(true);
    for (int level = 2; level <= 4; ++level) analytics.LogLevelUp(level);
    const std::string text = read();
    EXPECT_EQ(text.find("\"level\":1"), text.npos);
    EXPECT_LT(text.find("\"level\":2"), text.find("\"level\":4"));
    // The id of the game must not be in the measured text, or the events could be matched to the
    // game by it.
    EXPECT_EQ(text.find(stage.Game().GameGuid().ToString()), text.npos);
    // Withdrawing the consent deletes what was measured, and level 5 must not create the file
    // again.
    adverts->may->Set(false);
    analytics.LogLevelUp(5);
    EXPECT_FALSE(std::filesystem::exists(path));
    adverts->may->Set(true);
    analytics.LogLevelUp(6);
    // The file was deleted in between, so both texts begin with the first line of a new file.
    EXPECT_NE(read().substr(0, 45), text.substr(0, 45)); // the player has a new id
}

// A service that only becomes ready when the test calls `Ready`.
struct SlowMeasuring final : IMeasuring {
    void Start(const Action<>& onReady) override { Ready = onReady; }
    void SetProperty(const std::string&, const std::string&) override {}
    // Events, failures and the call to forget go into the same list, so a test can check their
    // order.
    void Log(const MeasuredEvent& event) override { Sent.push_back(event.Name); }
    void ReportFailure(const std::string& text) override { Sent.push_back(text); }
    void Forget() override { Sent.push_back("forgotten"); }
    Action<> Ready;
    std::vector<std::string> Sent;
};

TEST(Measuring, WaitsInOrderForItsService) {
    const tests::RecordingLog log;
    const auto adverts = std::make_shared<AskingAdverts>();
    const auto service = std::make_shared<SlowMeasuring>();
    tests::CareerStage stage({.Configure = [&](StartUp& startUp) {
        startUp.Use<IAdManager>(std::shared_ptr<IAdManager>(adverts));
        startUp.Use<IAnalyticsManager>([&] { return std::make_shared<AnalyticsManager>(service); });
    }});
    IAnalyticsManager& analytics = *stage.Context().AnalyticsManager();
    analytics.InitializeToBeCalledNotBeforeStart();
    // Without consent, the start itself already tells the service to forget. The exchange empties
    // the list, so that the later checks begin from nothing.
    EXPECT_EQ(std::exchange(service->Sent, {}), std::vector<std::string>{"forgotten"});
    adverts->may->Set(true);
    analytics.LogShare("text", "share");
    for (int level = 0; level < 60; ++level) analytics.LogLevelUp(level);
    analytics.ReportException(std::make_exception_ptr(std::runtime_error("broken")));
    // A copy, so that the same callback can be called again after the refusal, whatever the
    // service holds by then.
    const Action<> ready = service->Ready;
    // The service has been started but isn't ready, so nothing may have reached it yet.
    EXPECT_TRUE(service->Sent.empty());
    ready();
    stage.Frame();
    // One failure, 50 of the 60 level events and one share make 52.
    ASSERT_EQ(service->Sent.size(), 52u); // only 50 events of a kind are kept while the service isn't ready
    // The failure was reported last but is sent first, and the share was logged before the levels
    // but is sent last. Waiting entries therefore don't go out in the order of their time.
    EXPECT_NE(service->Sent.front().find("broken"), std::string::npos);
    EXPECT_EQ(service->Sent[1], "level_up");
    EXPECT_EQ(service->Sent.back(), "share");

    adverts->may->Set(false);
    // A late answer to a start must not undo the refusal. If it did, the level event would follow
    // "forgotten" in the list.
    ready(); // the callback of the start before the player refused
    stage.Frame();
    analytics.LogLevelUp(1);
    EXPECT_EQ(service->Sent.back(), "forgotten");
}

TEST(RemoteValues, CountWhenTheyCanBeRight) {
    using Longs = IRemoteConfigurationManagerLongConfigs;
    using Jsons = IRemoteConfigurationManagerJsonConfigs;
    const tests::RecordingLog log;
    tests::FaultyFiles files;
    const auto write = [&files](const std::string& text) {
        files.Write("/services/configuration.json", {reinterpret_cast<const uint8_t*>(text.data()), text.size()});
    };
    // Holds a usable number, a negative level, a text where a number belongs, and a complete sale.
    write(R"({"InterstitialAdInitialDelayInSeconds": 300, "InterstitialAdFromLevelPremium": -5,
              "MaxDifficultyMissionEat": "much", "SaleIAP": {"Enabled": true, "StartUtc": "2025-05-10T12:00:00Z",
              "EndUtc": "2025-05-21T12:00:00Z", "IncreasingId": 1}})");
    tests::CareerStage stage({.Configure = [&files](StartUp& startUp) {
        startUp.Use<IAdManager>([] { return std::make_shared<AdManager>(nullptr); });
        startUp.Use<IRemoteConfigurationManager>([&files, &ui = startUp.UIContext()] {
            return std::make_shared<RemoteConfigurationManager>(
                std::make_shared<LocalRemoteValues>(files, "/services", ui));
        });
    }});
    IRemoteConfigurationManager& values = *stage.Context().RemoteConfigurationManager();
    // The file's value wins over the default of 0 that the caller passes.
    EXPECT_EQ(values.GetValue(Longs::InterstitialAdInitialDelayInSeconds, int64_t{0}), 300);
    // The file says -5, which isn't accepted. The result is 2 and not 7, so the built-in value
    // comes before the caller's default.
    EXPECT_EQ(values.GetValue(Longs::InterstitialAdFromLevelPremium, int64_t{7}), 2); // built-in value
    // "much" isn't a number, so this is 1, again not the caller's default.
    EXPECT_EQ(values.GetValue(IRemoteConfigurationManagerDoubleConfigs::MaxDifficultyMissionEat, 0.0), 1);
    // GetValue returns a variant. std::get throws if it holds another type than the sale, which
    // fails the test.
    const auto sale = std::get<IRemoteConfigurationManagerSaleConfig>(
        values.GetValue(Jsons::SaleIAP, IRemoteConfigurationManagerSaleConfig::None()));
    EXPECT_TRUE(sale.IsValid());

    // The closing brace is missing, as in a file that is only half written.
    write("{\"InterstitialAdInitialDelayInSeconds\": 30");
    stage.Play(11, 5);
    // The result is neither the 30 of the broken file nor the 300 read before. The values were
    // read again while the stage played, without a call from the test.
    EXPECT_EQ(values.GetValue(Longs::InterstitialAdInitialDelayInSeconds, int64_t{0}), 120);
}

struct WrittenReminders final : IReminders {
    // Replaces the list instead of adding to it, so Waiting holds just what the last call asked
    // for.
    void Schedule(const std::vector<Reminder>& reminders) override { Waiting = reminders; }
    void Clear() override { Waiting.clear(); }
    std::vector<Reminder> Waiting;
};

TEST(Reminders, WaitWhileTheGameIsMinimisedIfThePlayerWantsThem) {
    using Statuses = INotificationsManagerPermissionStatus;
    const auto reminders = std::make_shared<WrittenReminders>();
    // Lives outside the stage and is handed to each manager, so the player's choice can outlast a
    // restart.
    tests::FaultyFiles files;
    std::shared_ptr<SpokenUI> player;
    tests::CareerStage stage({.Configure = [&](StartUp& startUp) {
        SpokenUI::Installer(player)(startUp);
        startUp.Use<ILidManager>([] { return std::make_shared<LidManager>(); });
        startUp.Use<INotificationsManager>([&] { return std::make_shared<NotificationsManager>(reminders, files); });
    }});
    // Looked up at each use, so that the check after the restart asks the manager of the restarted
    // game.
    const auto manager = [&]() -> INotificationsManager& { return *stage.Context().NotificationsManager(); };
    // Pauses and resumes the game and returns how many reminders waited in between. The count is
    // taken before resuming, because that has to clear them.
    const auto minimise = [&] {
        stage.Engine().RaisePause(true);
        const size_t count = reminders->Waiting.size();
        stage.Engine().RaisePause(false);
        EXPECT_TRUE(reminders->Waiting.empty());
        return count;
    };
    EXPECT_EQ(minimise(), 0u); // the player wasn't asked for permission yet
    manager().RequestPermissionsOrOpenSettings(stage.UIContext(), true);
    EXPECT_EQ(manager().Status().Get(), Statuses::Granted);
    EXPECT_GE(minimise(), 6u); // the daily rewards of the next days
    // The title below is German, so the texts are made when the game is paused and not when
    // permission is given.
    stage.UIContext().GlobalSettingsManager()->GlobalSettings().SetLanguage(SupportedLanguages::German);
    stage.Engine().RaisePause(true);
    EXPECT_EQ(reminders->Waiting.at(0).Title, "Deine Tagesbelohnung ist da");
    stage.Engine().RaisePause(false);
    manager().TurnOff();
    EXPECT_EQ(minimise(), 0u);
    stage.Restart();
    // The refusal has to be remembered. Otherwise the restarted game could send reminders that the
    // player turned off.
    EXPECT_EQ(manager().Status().Get(), Statuses::Denied);
}

TEST(Reminders, OfAKindLieTwoHoursApart) {
    using enum NotificationTypes;
    INotificationCollector::Notifications all;
    // The times are out of order, and two kinds occur more than once.
    for (const auto& [type, seconds] : std::initializer_list<std::pair<NotificationTypes, double>>{{FishHungry, 9000},
                                                                                                   {DailyReward, 110},
                                                                                                   {FishHungry, 100},
                                                                                                   {AquariumDirty, 120},
                                                                                                   {DailyReward, 105},
                                                                                                   {FishHungry, 150}})
        all.push_back(std::make_shared<NotificationAbstractionBase>(type, "", "", seconds));
    // Sorts by time and moves reminders about hungry fish at least 7200 seconds apart. The one at
    // 150 moves to 100 + 7200 = 7300, and the one at 9000 then moves to 7300 + 7200 = 14,500. The
    // daily rewards at 105 and 110 keep their times.
    NotificationsManager::SpaceOut(all);
    std::vector<double> times;
    for (const auto& each : all) times.push_back(each->InSeconds());
    EXPECT_EQ(times, (std::vector<double>{100, 105, 110, 120, 7300, 14'500}));
    // The reminder at 7300 was added sixth but has number 5, so numbers count from 1 in the new
    // order.
    EXPECT_EQ(all[4]->NotificationNumber(), 5);
}

} // namespace
} // namespace kt7
