#include "core/components/RootCanvas.h"
#include "core/components/Singleton.h"
#include "core/engine/AppQuitting.h"
#include "platform/scene/Scene.h"
#include "support/core/BareUIContext.h"
#include "support/core/CoreManagers.h"
#include "support/core/StandInEngine.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>
#include <string>

namespace kt7 {
namespace {

// A UI context with the two managers that components use.
class Context final : public tests::BareUIContext {
public:
    explicit Context(tests::CoreManagers& managers) : managers_(managers) {}
    IThreadingManager* ThreadingManager() const override { return &managers_.threading; }
    IEngineUIManager* EngineUIManager() const override { return &managers_.engine; }

private:
    tests::CoreManagers& managers_;
};

std::string history;

struct View : ComponentExtensionBase {
    using ComponentExtensionBase::ExecuteNowOrAfterStarted;
    using ComponentExtensionBase::GetInChildrenIfNeeded;
    using ComponentExtensionBase::UIContext;
    void AwakeInternal() override { history += uiContextAtAwake = UIContext() ? "awake " : "alone "; }
    void EnableInternal(bool started) override { history += started ? "enable! " : "enable "; }
    void DisableInternal() override { history += "disable "; }
    void DestroyInternal() override { history += "destroy "; }
    Action<> Note(char letter) {
        return Fn([letter] { history += letter; });
    }
    std::string uiContextAtAwake;
};

struct ComponentsTest : testing::Test {
    ComponentsTest() { history.clear(); }
    ~ComponentsTest() override {
        world.Quit();
        AppQuitting::Set(false);
    }

    void Frame() {
        world.Frame(1.0 / 60);
        managers.Frame();
    }

    tests::CoreManagers managers;
    Context context{managers};
    platform::World world;
};

TEST_F(ComponentsTest, FindTheContextOfTheRootCanvasAbove) {
    platform::SceneObject& root = platform::Create("root");
    root.Add<RootCanvas>().SetUIContext(&context);
    platform::SceneObject& window = platform::Create("window", &root.Transform());
    View& view = platform::Create("view", &window.Transform()).Add<View>();
    EXPECT_EQ(view.UIContext(), &context);
    View& outside = platform::Create("outside").Add<View>();
    EXPECT_EQ(outside.UIContext(), nullptr);
    EXPECT_EQ(history, "awake enable alone enable ");

    platform::Ref<View> field;
    EXPECT_TRUE(window.Add<View>().GetInChildrenIfNeeded(field, "view"));
    EXPECT_EQ(field, &view);
    EXPECT_FALSE(view.GetInChildrenIfNeeded(field, "other"));
}

TEST_F(ComponentsTest, ActionsWaitForTheStartInTheirOrder) {
    tests::RecordingLog log;
    platform::SceneObject& root = platform::Create("root");
    root.Add<RootCanvas>().SetUIContext(&context);
    View& view = platform::Create("view", &root.Transform()).Add<View>();
    View& other = platform::Create("other", &root.Transform()).Add<View>();
    View& gone = platform::Create("gone", &root.Transform()).Add<View>();
    history.clear();
    view.ExecuteNowOrAfterStarted(Fn([] { throw std::runtime_error("broken"); }));
    view.ExecuteNowOrAfterStarted({});
    view.ExecuteNowOrAfterStarted(view.Note('a'));
    other.ExecuteNowOrAfterStarted(view.Note('b'));
    gone.ExecuteNowOrAfterStarted(view.Note('x'));
    world.Frame(1.0 / 60);
    EXPECT_EQ(history, "");
    view.ExecuteNowOrAfterStarted(view.Note('c')); // runs at once, although actions of other components still wait
    EXPECT_EQ(history, "ac");
    platform::DestroyNow(&gone.Owner());
    history.clear();
    managers.Frame();
    EXPECT_EQ(history, "b");
    view.ExecuteNowOrAfterStarted(view.Note('d'));
    EXPECT_EQ(history, "bd");
    EXPECT_TRUE(log.Has("broken"));
}

TEST_F(ComponentsTest, EndOnceAtTheQuitOrBefore) {
    platform::SceneObject& owner = platform::Create("view");
    owner.Add<View>();
    owner.SetActive(false);
    world.Frame(1.0 / 60);
    owner.SetActive(true);
    world.Frame(1.0 / 60);
    owner.SetActive(false);
    owner.SetActive(true);
    EXPECT_EQ(history, "alone enable disable enable disable enable! ");
    history.clear();
    world.Quit();
    EXPECT_EQ(history.find("destroy "), history.rfind("destroy "));
    EXPECT_NE(history.find("destroy "), history.npos);
    EXPECT_TRUE(AppQuitting::Get());
}

struct Lake : Singleton<Lake> {};

TEST_F(ComponentsTest, ASingletonIsMadeOncePerWorld) {
    EXPECT_FALSE(Lake::HasInstance());
    Lake& lake = Lake::Instance();
    EXPECT_EQ(&Lake::Instance(), &lake);
    EXPECT_TRUE(lake.Owner().Name().starts_with("(singleton) kt7::"));
    platform::DestroyNow(&lake.Owner());
    EXPECT_FALSE(Lake::HasInstance());

    platform::Scene& park = world.CreateScene("park");
    park.MakeActive();
    Lake& ofPark = platform::Create("lake").Add<Lake>();
    EXPECT_EQ(&Lake::Instance(), &ofPark);
    park.Unload();
    world.Frame(1.0 / 60);
    EXPECT_TRUE(Lake::HasInstance());
}

// If a scene has several components of a singleton's type, Instance keeps none of them alive: all are destroyed with
// their scene.
TEST_F(ComponentsTest, OneOfSeveralSingletonsStaysInItsScene) {
    platform::Scene& park = world.CreateScene("park");
    park.MakeActive();
    platform::Create("north").Add<Lake>();
    platform::Create("south").Add<Lake>();
    Lake::Instance();
    park.Unload();
    world.Frame(1.0 / 60);
    EXPECT_FALSE(Lake::HasInstance());
}

} // namespace
} // namespace kt7
