/*
 * Follows objects and components from creation to the freeing of their memory. Witness components
 * record their hooks in one shared list, which a test takes and compares after it has activated,
 * moved, copied or destroyed something. Destroying has two stages: Destroy hides the object from
 * references and look-ups and disables it at once, while the Destroyed hooks and the freeing wait
 * for a later frame, DestroyNow or Quit. The last tests check when memory is really released, with
 * live counts and shared pointers.
 */
#include "platform/scene/Copies.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "support/platform/RecordingLog.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

namespace platform {

namespace {

using testing::ElementsAre;
using Calls = std::vector<std::string>;

Calls calls;

// Empties the list as well; tests also call it alone to drop the calls that their setup caused.
Calls Taken() { return std::exchange(calls, {}); }

// Not derived from Object or Component, to show that references and look-ups also work through a
// plain interface.
struct ITalker {
    virtual ~ITalker() = default;
    virtual std::string Say() const = 0;
};

// Records each call of a hook as "object.Hook".
class Witness : public Component, public ITalker {
public:
    // Runs after the hook was recorded, so the call is in the list even if this destroys, moves or
    // throws something.
    std::function<void(Witness&, const std::string& hook)> also;
    Ref<Component> friendly;

    std::string Say() const override { return Owner().Name(); }
    void OnCreated() override { Note("Created"); }
    void OnStart() override { Note("Start"); }
    void OnEnabled() override { Note("Enabled"); }
    void OnDisabled() override { Note("Disabled"); }
    void OnDestroyed() override { Note("Destroyed"); }
    void OnAppPause(bool paused) override { Note(paused ? "Pause" : "Return"); }
    void OnAppQuit() override { Note("Quit"); }
    void OnSceneChanged(Scene& from) override { Note("SceneChanged from " + from.Name()); }

    // Never ends by itself. The guard records the moment when the routine is ended from outside,
    // and to do so it needs the component and its owner still intact.
    Routine Wait() {
        struct Guard {
            Witness& owner;
            ~Guard() { owner.Note("RoutineEnd"); }
        } guard{*this};
        for (;;) co_await NextFrame{};
    }

private:
    void Note(const std::string& hook) {
        calls.push_back(Owner().Name() + "." + hook);
        if (also) also(*this, hook);
    }
};

class Clip : public Object {};

// The members are initialised in the order of their declaration, and each parent must come before
// its child.
struct Tree {
    SceneObject& root = Create("root");
    SceneObject& child = Create("child", &root.Transform());
    SceneObject& leaf = Create("leaf", &child.Transform());
};

} // namespace

class LifeTest : public testing::Test {
protected:
    void SetUp() override { calls.clear(); }
    World world;
};

TEST_F(LifeTest, EveryHookRunsOnceAndInOrder) {
    SceneObject& stage = Create("stage");
    stage.SetActive(false);
    SceneObject& parent = Create("parent", &stage.Transform());
    SceneObject& child = Create("child", &parent.Transform());
    // The child's component is added first and disabled on purpose. That makes it the older one
    // and separates the order of the tree from the order of age in the lists below.
    child.Add<Witness>().SetEnabled(false);
    parent.Add<Witness>();
    EXPECT_EQ(Taken(), Calls{}) << "nothing is created below an inactive object";

    stage.SetActive(true);
    // Created runs down the tree, parent first, and also for a disabled component; Enabled runs
    // only for the enabled one.
    EXPECT_THAT(Taken(), ElementsAre("parent.Created", "child.Created", "parent.Enabled"));
    child.Get<Witness>()->SetEnabled(true);
    world.Frame(0.01);
    // Start waits for the first frame and goes by age, so the child comes before its parent here.
    EXPECT_THAT(Taken(), ElementsAre("child.Enabled", "child.Start", "parent.Start"));

    stage.SetActive(false);
    stage.SetActive(true);
    world.Frame(0.01);
    // Switching off and on repeats neither Created nor Start.
    EXPECT_THAT(Taken(), ElementsAre("parent.Disabled", "child.Disabled", "parent.Enabled", "child.Enabled"));

    Scene& other = world.CreateScene("other");
    // Takes the parent with everything below it out of the stage. Both sides are active, so
    // nothing is disabled on the way.
    other.Take(parent);
    EXPECT_THAT(Taken(), ElementsAre("parent.SceneChanged from Main", "child.SceneChanged from Main"));
    EXPECT_EQ(&child.Scene(), &other);

    const Ref<Witness> seen = child.Get<Witness>();
    other.Unload();
    // References read null as soon as the scene is unloaded, although the Destroyed hooks run only
    // in the next frame.
    EXPECT_EQ(seen, nullptr);
    EXPECT_THAT(Taken(), ElementsAre("parent.Disabled", "child.Disabled"));
    world.Frame(0.01);
    EXPECT_THAT(Taken(), ElementsAre("parent.Destroyed", "child.Destroyed"));
}

TEST_F(LifeTest, ReferencesReadNoneFromDestroyOnButNotInTheDestroyHooksOfTheirTree) {
    Tree tree;
    const Ref<SceneObject> root = &tree.root;
    const Ref<Transform> place = &tree.leaf.Transform();
    // Added before the root's witness, which makes it the oldest and thus the one that FindFirst
    // returns.
    const Ref<ITalker> talker = &tree.leaf.Add<Witness>();
    Witness& top = tree.root.Add<Witness>();
    top.friendly = tree.leaf.Get<Witness>();
    bool present = false;
    // While the Destroyed hooks of the tree run, references between its parts work again, so a
    // component can still reach the others to tidy up.
    top.also = [&](Witness& self, const std::string& hook) {
        if (hook == "Destroyed") present = self.friendly != nullptr && talker->Say() == "leaf";
    };
    const size_t hash = talker.Hash();
    EXPECT_EQ(world.FindFirst<ITalker>(), talker) << "the oldest";

    Destroy(&tree.root);
    EXPECT_TRUE(root == nullptr && place == nullptr && talker == nullptr);
    EXPECT_THROW(talker->Say(), std::logic_error);
    // The hash outlives the object, so a reference kept as a key in a hashed container can still
    // be found.
    EXPECT_EQ(talker.Hash(), hash);
    EXPECT_EQ(world.FindFirst<Witness>(true), nullptr);
    EXPECT_TRUE(world.Main().Roots().empty());
    EXPECT_EQ(top.Owner().Name(), "root") << "code of the object may go on";
    // Destroying the root again, or a part of what is already destroyed, changes nothing: each
    // Destroyed hook still runs once, at the end of the frame.
    Destroy(&tree.root);
    DestroyNow(&tree.leaf);
    Taken();
    world.Frame(0.01);
    EXPECT_THAT(Taken(), ElementsAre("root.Destroyed", "leaf.Destroyed"));
    EXPECT_TRUE(present);
    EXPECT_TRUE(root == nullptr && talker == nullptr);
}

TEST_F(LifeTest, DestroyNowRunsTheHooksInsideTheCall) {
    Tree tree;
    Witness& witness = tree.child.Add<Witness>();
    const RoutineHandle routine = witness.StartRoutine(witness.Wait());
    Taken();
    DestroyNow(&tree.root);
    EXPECT_FALSE(routine.Running());
    // The routine ends between the two hooks, while its component still exists.
    EXPECT_THAT(Taken(), ElementsAre("child.Disabled", "child.RoutineEnd", "child.Destroyed"));
}

TEST_F(LifeTest, DestroyNowAlsoEndsWhatWasDestroyedBelowBefore) {
    Tree tree;
    SceneObject& other = Create("other");
    for (SceneObject* const object : {&tree.root, &tree.child, &tree.leaf, &other}) object->Add<Witness>();
    const Ref<Witness> above = tree.root.Get<Witness>();
    bool present = false;
    tree.leaf.Get<Witness>()->also = [&](Witness&, const std::string& hook) {
        if (hook == "Destroyed") present = above != nullptr;
    };
    // Three things are now waiting for the end of the frame: an object outside the tree, an object
    // within it and a single component of it.
    Destroy(&other);
    Destroy(&tree.leaf);
    Destroy(tree.child.Get<Witness>());
    Taken();
    DestroyNow(&tree.root);
    // What was waiting inside the tree ends first, before the root is even disabled. The object
    // outside keeps waiting for the frame.
    EXPECT_THAT(Taken(), ElementsAre("leaf.Destroyed", "child.Destroyed", "root.Disabled", "root.Destroyed"));
    EXPECT_TRUE(present) << "as at the end of a frame";
    world.Frame(0.01);
    EXPECT_THAT(Taken(), ElementsAre("other.Destroyed"));
}

// An object may destroy itself in its hooks, in a click handler and in its own routine. The function that does it still
// runs to its end.
TEST_F(LifeTest, ObjectsMayDestroyThemselvesAnywhere) {
    for (const std::string when : {"Created", "Enabled", "Start", "Disabled", "Destroyed"}) {
        SceneObject& object = Create("object");
        const Ref<SceneObject> present = &object;
        // While the object is inactive no hook runs, so both witnesses have their callback before
        // the first one.
        object.SetActive(false);
        for (int i = 0; i < 2; ++i)
            object.Add<Witness>([&](Witness& witness) {
                witness.also = [&](Witness& self, const std::string& hook) {
                    if (hook != when) return;
                    // After destroying its owner the hook goes on to create a child, add a
                    // component and disable itself. None of this may bring the object back or
                    // leave anything behind.
                    Destroy(&self.Owner());
                    Create("late", &self.Transform()).Add<Witness>();
                    self.Owner().Add<Witness>();
                    self.SetEnabled(false);
                };
            });
        object.SetActive(true);
        world.Frame(0.01);
        // Needed where the hook in question runs only on destruction. In the other rounds the
        // object is already destroyed and the reference reads null.
        Destroy(present);
        world.Frame(0.01);
        const Calls all = Taken();
        for (const char* hook : {"object.Created", "object.Start", "object.Destroyed"})
            EXPECT_LE(std::count(all.begin(), all.end(), hook), hook == std::string("object.Destroyed") ? 4 : 2)
                << hook << " when destroyed in " << when;
        // Whatever was enabled must be disabled exactly once, even if the object was destroyed in
        // the middle of its hooks.
        EXPECT_EQ(std::count(all.begin(), all.end(), "object.Enabled"),
                  std::count(all.begin(), all.end(), "object.Disabled"));
        EXPECT_EQ(world.FindFirst<Witness>(true), nullptr);
    }

    Witness& witness = Create("last").Add<Witness>();
    bool wentOn = false;
    // Takes what it needs as parameters because a coroutine keeps those in its frame, whereas
    // captures stay in the lambda object. The references must still outlive the routine.
    const auto leave = [](Witness& self, bool& wentOn) -> Routine {
        co_await NextFrame{};
        Destroy(&self.Owner());
        wentOn = true;
        co_await NextFrame{};
        ADD_FAILURE() << "the routine outlived its component";
    };
    const RoutineHandle routine = witness.StartRoutine(leave(witness, wentOn));
    EXPECT_TRUE(routine.Running());
    world.Frame(0.01);
    // Would resume the routine after its second wait if destroying the component had not ended it.
    world.Frame(0.01);
    EXPECT_TRUE(wentOn);
    EXPECT_FALSE(routine.Running());
}

TEST_F(LifeTest, AHookMayMoveOnWhatAnotherSceneTakes) {
    SceneObject &stage = Create("stage"), &home = Create("home");
    stage.SetActive(false);
    SceneObject& object = Create("object", &stage.Transform());
    // Leaving the inactive stage enables the component while Take is still at work, and the hook
    // moves the object back to the main scene. The later move must win.
    object.Add<Witness>().also = [&](Witness& self, const std::string& hook) {
        if (hook == "Enabled") self.Transform().SetParent(&home.Transform());
    };
    Scene& other = world.CreateScene("other");
    other.Take(object);
    EXPECT_EQ(object.Transform().Parent(), &home.Transform());
    EXPECT_EQ(&object.Scene(), &world.Main());
    EXPECT_TRUE(other.Roots().empty());
}

TEST_F(LifeTest, CopiesOwnWhatIsTheirsAndPointIntoThemselves) {
    // Describes how the fields of a Witness are copied. `copies` turns a reference to something
    // within the copied tree into one to its copy and leaves a reference to anything outside as it
    // is.
    ComponentType::Of<Witness>().CopyFields = [](const Component& from, Component& to, const Copies& copies) {
        static_cast<Witness&>(to).friendly = copies(static_cast<const Witness&>(from).friendly);
    };
    SceneObject& outside = Create("outside");
    // Below the templates no hooks run and look-ups find nothing, so only the witness of "outside"
    // is counted.
    SceneObject& root = Create("root", &world.Templates().Transform());
    SceneObject& leaf = Create("leaf", &root.Transform());
    leaf.Transform().SetLocalPosition({1, 2, 3});
    leaf.SetLayer(7);
    Witness& inner = root.Add<Witness>();
    inner.friendly = &leaf.Add<Witness>();
    leaf.Get<Witness>()->friendly = &outside.Add<Witness>();
    leaf.Get<Witness>()->SetEnabled(false);
    Taken();
    EXPECT_EQ(world.FindAll<Witness>(true).size(), 1u) << "templates are found by no look-up";

    SceneObject& copy = Instantiate(root, &outside.Transform());
    // The copy comes to life under an active parent. Its leaf keeps the disabled state of the
    // template and therefore gets no Enabled.
    EXPECT_THAT(Taken(), ElementsAre("root.Created", "leaf.Created", "root.Enabled"));
    Witness& copied = *copy.GetInChildren<Witness>("leaf");
    EXPECT_EQ(copy.Get<Witness>()->friendly, &copied);
    EXPECT_EQ(copied.friendly, outside.Get<Witness>());
    EXPECT_EQ(copied.Transform().LocalPosition(), Vector3(1, 2, 3));
    EXPECT_EQ(copied.Owner().Layer(), 7);
    EXPECT_FALSE(copied.Enabled());
    // Belongs to the type and not to this test's world, so it has to be put back by hand.
    ComponentType::Of<Witness>().CopyFields = nullptr;
}

TEST_F(LifeTest, LookUpsBeginWithTheObjectItself) {
    Tree tree;
    tree.child.Add<Witness>();
    tree.leaf.Add<Witness>();
    EXPECT_EQ(tree.child.GetInParents<ITalker>()->Say(), "child");
    EXPECT_EQ(tree.root.GetInChildren<ITalker>()->Say(), "child");
    EXPECT_EQ(tree.root.GetInChildren<Transform>("leaf"), &tree.leaf.Transform());
    // Only the two witnesses are counted: the transforms of the three objects are not among the
    // components, though the line above finds one when asked for its type.
    EXPECT_EQ(tree.root.GetAllInChildren<Component>().size(), 2u);
    tree.leaf.SetActive(false);
    EXPECT_EQ(tree.root.GetAllInChildren<ITalker>(false).size(), 1u);
    EXPECT_EQ(tree.root.GetInChildren<ITalker>("leaf", false), nullptr);
    // The look-up by name passes over inactive objects unless told otherwise.
    EXPECT_EQ(world.FindByName("leaf"), nullptr);
    EXPECT_EQ(world.FindByName("child"), &tree.child);
    EXPECT_EQ(world.Single<Witness>(), tree.child.Get<Witness>());
    Destroy(tree.child.Get<Witness>());
    tree.leaf.SetActive(true);
    EXPECT_EQ(world.Single<Witness>(), tree.leaf.Get<Witness>());
}

TEST_F(LifeTest, QuitTellsAllBeforeAnythingEnds) {
    tests::RecordingLog log;
    Create("kept").Add<Witness>().Owner().KeepAcrossScenes();
    Witness& witness = Create("game").Add<Witness>();
    witness.also = [&](Witness&, const std::string& hook) {
        if (hook == "Quit") throw std::runtime_error("no space left");
    };
    // Ends "game" but not "kept", which was told to stay across scenes.
    world.Main().Unload();
    Create("next").Add<Witness>();
    world.Frame(0.01);
    Taken();
    world.Pause(true);
    // A repeated pause is ignored, so each witness records one Pause and one Return.
    world.Pause(true);
    world.Pause(false);
    EXPECT_THAT(Taken(), ElementsAre("kept.Pause", "next.Pause", "kept.Return", "next.Return"));
    const Ref<Clip> clip = New<Clip>();
    Create("never").SetActive(false);
    world.Quit();
    // Both hear of the quitting while everything still exists. Only then do the objects end, the
    // scene's first and the kept one last.
    EXPECT_THAT(Taken(), ElementsAre("kept.Quit", "next.Quit", "next.Disabled", "next.Destroyed", "kept.Disabled",
                                     "kept.Destroyed"));
    // Belongs to no scene, so quitting leaves it alone and its owner has to destroy it.
    EXPECT_TRUE(clip);
    DestroyNow(clip);
    EXPECT_FALSE(clip);
}

TEST(WorldTest, FreesLargeTreesInSeveralFrames) {
    // Static because a local class cannot use the automatic variables of the function around it.
    static int alive;
    struct Part : Component {
        Part() { ++alive; }
        ~Part() override { --alive; }
    };
    World world;
    const auto destroyReef = [] {
        SceneObject& reef = Create("reef");
        for (int i = 0; i < 1000; ++i) Create("coral", &reef.Transform()).Add<Part>();
        Destroy(&reef);
    };
    destroyReef();
    world.Frame(0.01);
    // One frame frees only part of the thousand components, which spreads the cost of a large
    // tree; ten more frames must finish it.
    EXPECT_GT(alive, 500);
    for (int frame = 0; frame < 10; ++frame) world.Frame(0.01);
    EXPECT_EQ(alive, 0);
    destroyReef();
    world.Frame(0.01);
    // Quitting does not spread the work: all that is left is freed within the call.
    world.Quit();
    EXPECT_EQ(alive, 0);
}

// Windows that close when the program quits hold parts of the game, which ends after them.
TEST(WorldTest, FreesWhatEndsWhileQuittingBeforeTheRest) {
    struct Window : Component {
        std::shared_ptr<int> Held;
    };
    struct Game : Component {
        std::shared_ptr<int> Part = std::make_shared<int>();
        void OnAppQuit() override { Destroy(&World::Now().FindFirst<Window>()->Owner()); }
        // The window's shared pointer is released only by its destructor. A count of 1 thus proves
        // that the window was freed, and not merely marked as destroyed, before the game got this
        // hook.
        void OnDestroyed() override { EXPECT_EQ(Part.use_count(), 1); }
    };
    World world;
    const Game& game = Create("game").Add<Game>();
    Create("window").Add<Window>().Held = game.Part;
    world.Quit();
}

TEST(WorldTest, FreesWhatNobodyDestroyedAndKeepsServicesUntilThen) {
    static int alive;
    struct Counted : Object {
        Counted() { ++alive; }
        ~Counted() override { --alive; }
    };
    struct Pool {
        explicit Pool(World&) {}
        // Services end after the objects, so an object's destructor may still use one.
        ~Pool() { EXPECT_EQ(alive, 0); }
    };
    Ref<Counted> left;
    {
        World world;
        world.Service<Pool>();
        EXPECT_EQ(&world.Service<Pool>(), &world.Service<Pool>());
        left = New<Counted>();
        // No frame follows, so the end of the world has to free this one as well as the one that
        // nobody destroyed.
        Destroy(New<Counted>());
        // Only one world may exist at a time; a new one can be made once the first has ended.
        EXPECT_THROW(World(), std::logic_error);
    }
    EXPECT_EQ(alive, 0);
    // The reference outlives its world and still reads null instead of dangling.
    EXPECT_FALSE(left);
    World next;
    EXPECT_EQ(&World::Now(), &next);
}

} // namespace platform
