#include "contracts/windows/IModalWindowManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/friends/Friends.h"
#include "platform/maths/Random.h"
#include "support/core/StandInEngine.h"
#include "support/game/OwnedTank.h"
#include "support/platform/RecordingLog.h"
#include "support/server/Sea.h"
#include "support/ui/WindowedCareer.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/friends/FriendEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/looks/Choices.h"

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <string>
#include <thread>

namespace kt7 {
namespace {

using Types = ModalWindowTypes;

// Tests the messages that the player gets about shared tanks, and what his own tanks know about their publication.
struct SharedTanksInWindows : testing::Test {
    SharedTanksInWindows() { Begin(); }

    void Begin() {
        career.stage.Engine().IsOnline().Set(true);
        career.Windows().CloseAllAboveOrAll(Types::MainMenu);
        career.Play(0.1);
    }
    Aquarium& Tank() { return *career.stage.Game().Aquariums().TheItems()[0]; }
    EditAquariumEncapsulation Facade() { return EditAquariumEncapsulation(Hold(&Tank())); }

    void Publish() {
        career.screen.World().Chance().Script({0}); // the headless game then finds the tank ready for publishing
        Facade().PublishWithUIIntegration(career.stage.UIContext(), {});
    }
    void Withdraw() { Facade().UnpublishWithUIIntegration(career.stage.UIContext(), {}); }
    void AskForSupport() {
        career.UI().ShowOpenSupportCase();
        career.Tap("OK");
    }
    void DeleteData() {
        career.UI().ShowSettings(ModalWindowSettingsUITabs::Backup);
        career.Tap("Delete my data");
        career.Tap("Yes");
    }
    // Waits in real time, too, as other threads unpack shared tanks.
    void Wait() {
        career.Play(0.3);
        for (int i = 0; i < 10'000 && career.Windows().IsOpen(Types::PleaseWait); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            career.Frame();
        }
        career.Play(0.3);
    }
    // Returns the text of the message that is shown now, and closes it. No other message may follow.
    std::string Read() {
        Wait();
        EXPECT_FALSE(career.Windows().IsOpen(Types::PleaseWait));
        const std::string text = career.TopMessage();
        if (!text.empty()) career.Press(0);
        career.Play(0.1);
        EXPECT_EQ(career.TopMessage(), "");
        return text;
    }

    tests::Sea sea;
    tests::WindowedCareer career{{.Configure =
                                      [this](StartUp& startUp) {
                                          startUp.Use<ICloudStoreManager>([this] {
                                              return std::make_shared<CloudStoreManager>(
                                                  BackendSettings::Load(sea.Backend.GameFile()), sea.Wire);
                                          });
                                      },
                                  .Language = SupportedLanguages::English}};
};

TEST_F(SharedTanksInWindows, SayOnceWhatWentWrong) {
    const tests::RecordingLog log;
    tests::OwnTank(career.stage.Game());
    Publish();
    EXPECT_EQ(Read(), "");
    const std::string code = Tank().ServerAssignedPublicationIdUserFacing();
    struct Row {
        const char* Name;
        std::function<void()> Ask;
        const char* Lost;   // part of the message if the answer is lost
        const char* Broken; // part of the message if handling the answer throws
    };
    const Row rows[] = {
        {"visit", [&] { career.UI().ViewAquariumByCode(code); }, "ErrorExternal", "ErrorInternal"},
        {"chance", [&] { career.UI().ViewRandomAquarium(); }, "ErrorExternal", "ErrorInternal"},
        {"publish", [&] { Publish(); }, "E_External", "E_Internal"},
        {"withdraw", [&] { Withdraw(); }, "ErrorExternal", "ErrorInternal"},
        {"support", [&] { AskForSupport(); }, "E_External", "E_Internal"},
        {"delete", [&] { DeleteData(); }, "ErrorExternal", "ErrorInternal"},
    };
    for (const Row& row : rows) {
        SCOPED_TRACE(row.Name);
        sea.Wire->Instead = [](const HttpAnswer&) { return std::optional(HttpAnswer{.Error = "lost"}); };
        row.Ask();
        EXPECT_NE(Read().find(row.Lost), std::string::npos);
        sea.Wire->Instead = [](const HttpAnswer&) -> std::optional<HttpAnswer> { throw std::runtime_error("broken"); };
        row.Ask();
        EXPECT_NE(Read().find(row.Broken), std::string::npos);
        career.stage.Engine().IsOnline().Set(false);
        row.Ask();
        EXPECT_NE(Read().find("offline"), std::string::npos);
        career.stage.Engine().IsOnline().Set(true);
        EXPECT_TRUE(Tank().MightBeOnline()); // so it can still be withdrawn
    }
}

TEST_F(SharedTanksInWindows, ForgetTheirPublicationOnlyWithTheServer) {
    const tests::RecordingLog log;
    tests::OwnTank(career.stage.Game());
    Publish();
    Read();
    sea.Wire->Instead = [](const HttpAnswer&) { return std::optional(HttpAnswer{.Status = 500}); };
    DeleteData();
    Read();
    career.Restart();
    Begin();
    EXPECT_TRUE(Tank().MightBeOnline());

    // Cancelling only stops waiting: the request still takes effect.
    sea.Wire->Instead = {};
    sea.Wire->IsSlow = true;
    DeleteData();
    career.Play(0.3);
    career.PressBack();
    career.Play(0.2);
    EXPECT_FALSE(career.Windows().IsOpen(Types::PleaseWait));
    EXPECT_TRUE(Tank().MightBeOnline());
    sea.Wire->Deliver();
    EXPECT_NE(Read(), "");
    EXPECT_FALSE(Tank().MightBeOnline());
    career.Restart();
    Begin();
    EXPECT_FALSE(Tank().MightBeOnline());
}

// The tank is sold before the server has confirmed its publication, so it must be withdrawn after that.
TEST_F(SharedTanksInWindows, SoldWhileTheyArePublishedAreWithdrawn) {
    tests::OwnTank(career.stage.Game());
    sea.Wire->IsSlow = true;
    Publish();
    career.Play(0.3);
    ASSERT_TRUE(career.stage.Game().Aquariums().Sell(&Tank()).Success());
    for (int i = 0; i < 3; ++i) sea.Wire->Deliver(), career.Play(0.2);
    std::vector<std::string> sent;
    for (const HttpRequest& request : sea.Wire->Sent) sent.push_back(request.Method);
    ASSERT_GE(sent.size(), 2u);
    EXPECT_EQ(sent.back(), "DELETE");
    EXPECT_EQ(sent[sent.size() - 2], "PUT");
}

// An answer for the old game must not change the tanks of the new one.
TEST_F(SharedTanksInWindows, OfAnotherGameKeepTheirPublication) {
    tests::OwnTank(career.stage.Game());
    sea.Wire->IsSlow = true;
    DeleteData();
    career.Play(0.3);
    career.PressBack();
    career.stage.Game().StartAnotherNewGame();
    career.Play(0.5);
    sea.Wire->IsSlow = false;
    Begin();
    tests::OwnTank(career.stage.Game());
    Publish();
    Read();
    EXPECT_TRUE(Tank().MightBeOnline());
    sea.Wire->Deliver();
    Read();
    EXPECT_TRUE(Tank().MightBeOnline());
}

TEST_F(SharedTanksInWindows, OfOthersAreNotShownAsOnesOwn) {
    tests::OwnTank(career.stage.Game());
    Publish();
    Read();
    career.UI().ViewAquariumByCode(Tank().ServerAssignedPublicationIdUserFacing());
    Wait();
    ASSERT_NE(career.stage.Game().AquariumWorkingOn(), &Tank());
    career.UI().ShowSocial();
    career.Tap("ButtonPublish");
    career.Tap("ButtonDetails");
    EXPECT_TRUE(career.Windows().IsTopmost(Types::DetailedPublishedAquariumInfo)); // shows the only published tank
}

// While a friend's tank is visited, the list of his tanks shows it as selected.
TEST_F(SharedTanksInWindows, OfAFriendAreListedAndVisited) {
    tests::OwnTank(career.stage.Game()).SetGivenName("My reef");
    Publish();
    Read();
    const Friend::CreationData me{career.stage.Game().GameGuid()}; // the player is his own friend here
    const auto player = std::make_shared<FriendEncapsulation>(std::make_shared<Friend>(career.stage.Game(), me));
    EXPECT_EQ(player->PublishedAquariumCount(), 0); // starts the search
    career.Play(0.2);
    EXPECT_EQ(player->PublishedAquariumCount(), 1);
    career.UI().ShowPublishedAquariumsUnusedNowDummy(player);
    Wait();
    EXPECT_EQ(career.TopMessage(), "");
    ASSERT_TRUE(career.Windows().IsTopmost(Types::PublishedAquariums_UnusedNow_DummyInUI));
    career.Tap("ButtonChoose");
    career.Play(0.3);
    const auto* const shown = dynamic_cast<IFriendAquarium*>(career.stage.Game().AquariumWorkingOn());
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->GameIdPublisher(), career.stage.Game().GameGuid());
    career.UI().ShowPublishedAquariumsUnusedNowDummy(player);
    Wait();
    EXPECT_TRUE(career.Canvas().GetInChildren<ModalWindowChoiceUI>()->List->Data[0]->IsSelected());
}

} // namespace
} // namespace kt7
