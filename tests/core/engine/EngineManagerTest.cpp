/*
 * Drives the engine manager with a real host and world and checks frame order, the network check,
 * system notifications and small platform calls. The fixture puts the managers into one injection
 * container, and the tests move time on by calling Frames. Handlers made by Note append a letter
 * to a shared string, which then shows both which handlers ran and in which order. The engine
 * comes from Instance() and isn't built anew by the fixture, so the destructor quits the world and
 * resets the quitting flag before the next test.
 */
#include "core/engine/EngineManager.h"
#include "core/binding/DataBindingManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/engine/EngineManagerSettings.h"
#include "core/events/EventManager.h"
#include "core/logging/LoggingManager.h"
#include "core/managers/InjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/threading/ThreadingManager.h"
#include "platform/host/Host.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>
#include <string>

namespace kt7 {
namespace {

struct EngineManagerTest : testing::Test {
    EngineManagerTest() {
        injection.Register<IEventManager>(std::make_shared<EventManager>());
        injection.Register<IEngineManagerSettings>(
            std::make_shared<EngineManagerSettings>(MaximumFramerateOptions::V30, MaximumFramerateOptions::V60));
        // The engine isn't created here, so the container gets it without ownership, unlike the
        // shared managers around it.
        injection.RegisterUnowned<IEngineManager>(engine);
        injection.Register<IThreadingManager>(std::make_shared<ThreadingManager>());
        injection.Register<IDataBindingManager>(std::make_shared<DataBindingManager>());
        injection.Register<ILoggingManager>(std::make_shared<LoggingManager>());
    }
    ~EngineManagerTest() override {
        world.Quit();
        // The flag is static, so a value left at true would reach the next test in this process.
        AppQuitting::Set(false);
    }

    Action<> Note(char letter) {
        return Fn([this, letter] { order += letter; });
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) world.Frame(1.0 / 60);
    }

    // Members end in reverse order, after the destructor body: the container goes before the world
    // and the host, so the managers it owns are released while both still exist.
    platform::Host host{platform::HostSettings{}, 0, nullptr};
    platform::World world;
    InjectionManager injection;
    EngineManager& engine = EngineManager::Instance();
    std::string order;
};

TEST_F(EngineManagerTest, RunsQueuedActionsThenHandlersThenLateOnes) {
    engine.RegisterLateUpdateHandler(Note('l'));
    engine.RegisterUpdateHandler(Note('u'));
    // The three are registered in the reverse of the expected order, so "qul" can't come from the
    // order of registration.
    injection.Get<IThreadingManager>()->ExecuteOnMainThreadLater(Note('q'), 0);
    Frames(1);
    EXPECT_EQ(order, "qul");
    const DateTimeReplacement now = DateTimeReplacement::UTCNowCachedCanBeCheated();
    EXPECT_EQ(DateTimeReplacement::UTCNowCachedCanBeCheated(), now);
    Frames(1);
    EXPECT_GT(DateTimeReplacement::UTCNowCachedCanBeCheated(), now);
    EXPECT_NEAR(DateTimeReplacement::SecondsSinceStartup(), 2.0 / 60, 1e-6);
}

TEST_F(EngineManagerTest, LooksForTheNetworkEverySixtiethFrame) {
    host.SetOnline(true);
    EXPECT_FALSE(engine.IsOnline().Get());
    // The first frame looks and finds the network. Frames 2 to 60 keep that answer, and frame 61
    // looks again.
    Frames(1);
    EXPECT_TRUE(engine.IsOnline().Get());
    host.SetOnline(false);
    Frames(59);
    EXPECT_TRUE(engine.IsOnline().Get());
    Frames(1);
    EXPECT_FALSE(engine.IsOnline().Get());
}

TEST_F(EngineManagerTest, PassesOnWhatTheSystemTells) {
    engine.RegisterLowMemoryHandlers(Note('['), Note(']'));
    engine.RegisterApplicationPauseHandler(Fn([this](bool paused) { order += paused ? 'p' : 'r'; }));
    engine.RegisterDeepLinkHandler(Fn([this](const std::string& link) { order += link; }));
    Frames(1);
    host.OnLowMemory(); // called by hand, as Host::Run isn't running
    world.Pause(true);
    world.Pause(false);
    EXPECT_FALSE(host.OnDeepLink) << "the host keeps a link until the game can open it";
    engine.HandleDeepLinkNow();
    // The link arrives between two frames, so the handler hears nothing until the next frame runs.
    host.OnDeepLink("kt7tanks");
    EXPECT_EQ(order, "[]pr");
    Frames(1);
    EXPECT_EQ(order, "[]prkt7tanks");
}

TEST_F(EngineManagerTest, ThinOperations) {
    Frames(1);
    EXPECT_EQ(host.TargetFrameRate(), 60); // the fallback from the manager's settings
    engine.SetMaximumFrameRate(MaximumFramerateOptions::V20);
    EXPECT_EQ(host.TargetFrameRate(), 20);
    EXPECT_EQ(engine.GetSystemFolder(SystemFolders::None), "");
    EXPECT_FALSE(engine.GetSystemFolder(SystemFolders::Persistent).empty());
    bool asks = false;
    // The assignment gives true and the negation turns it into false, so the handler notes that it
    // was asked and answers no.
    host.OnClose = [&asks] { return !(asks = true); };
    engine.QuitApp();
    EXPECT_TRUE(asks) << "the game may not be saved yet";
    engine.CopyToClipboard("coral");
    EXPECT_EQ(engine.PasteFromClipboard(), "coral");

    tests::RecordingLog log;
    // An ampersand left as it is would end the subject and begin another field of the link. The
    // "ü" becomes its two UTF-8 bytes, C3 and BC, while "~" may stay.
    engine.OpenEMail("help@example.com", "Fish & chips", "ü~");
    EXPECT_TRUE(log.Has("mailto:help@example.com?subject=Fish%20%26%20chips&body=%C3%BC~"));

    platform::SceneObject& tank = platform::Create("tank");
    // Three children matter: a loop that removes by a rising index would take out a and c but
    // leave b.
    for (const char* name : {"a", "b", "c"}) platform::Create(name, &tank.Transform());
    engine.RemoveAllChildren(tank.Transform());
    EXPECT_TRUE(tank.Transform().Children().empty());
}

} // namespace
} // namespace kt7
