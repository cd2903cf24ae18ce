/*
 * Loads assets and records through a World and checks when they arrive, who shares them and when
 * they go. Each test runs twice, with no loading thread and with four. A request returns a handle;
 * frames move it on and run its callback, Wait gets the result at once, and after the last handle
 * is released the asset goes at the end of a frame. Shell::alive tells how many assets exist,
 * while Nest and Hut are records that need assets or other records.
 */
#include "platform/content/ComponentFields.h"
#include "platform/scene/World.h"
#include "support/platform/RecordingLog.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <array>
#include <atomic>
#include <chrono>
#include <new>
#include <random>
#include <thread>

namespace platform {
namespace {

// An asset that counts its instances.
struct Shell : Object {
    std::string text;
    // A plain int without a lock, so Shells must be made and destroyed on a single thread.
    static inline int alive = 0;

    explicit Shell(std::string content) : text(std::move(content)) { ++alive; }
    ~Shell() override { --alive; }
};

// A record that is loaded on demand and refers to an asset.
struct Nest : Record {
    Asset<Shell> shell;
    AssetRef<Nest> neighbour;
    bool complete = false;

    // Get() must already find the shell here, which shows that assets are loaded before their
    // record is completed. A record without a shell counts as complete.
    void OnLoaded() override { complete = shell.Path().empty() || shell.Get(); }
    static void Describe(Fields<Nest>& f) {
        f("shell", &Nest::shell).Optional();
        f("neighbour", &Nest::neighbour).Optional();
    }
};

// A record that loads another one while it is completed itself, as windows load the views inside them.
struct Hut : Record {
    AssetRef<Hut> part;
    Asset<Shell> shell;

    void OnLoaded() override {
        if (part && !part.Load().Wait()) throw std::runtime_error("a part is missing");
    }
    static void Describe(Fields<Hut>& f) {
        f("part", &Hut::part).Optional();
        f("shell", &Hut::shell).Optional();
    }
};

struct AssetsTest : testing::TestWithParam<int> {
    tests::TemporaryFolder folder;
    std::unique_ptr<World> world;

    void SetUp() override {
        for (const char* name : {"a", "b", "c", "slow", "large"})
            folder.Write(std::string("shells/") + name + ".shell", name);
        folder.Write("shells/broken.shell", "broken");
        // Records can have a file each, like Reed, or share one with their names as keys, like
        // Rock and Hole. Hole names a shell that doesn't exist, for the content check to find.
        folder.Write("Nest/Reed.json", R"({"shell": "shells/a", "neighbour": "Rock"})");
        // These form a chain: Hut needs Door, Door needs Lock, and Lock needs the slow shell.
        folder.Write("Hut.json",
                     R"({"Door": {"part": "Lock"}, "Lock": {"shell": "shells/slow"}, "Hut": {"part": "Door"}})");
        folder.Write("Nest.json", R"({"Rock": {"shell": "shells/b"}, "Hole": {"shell": "shells/x"}})");
        WorldSettings settings;
        settings.ContentFolder = folder.Path();
        settings.LoadThreads = GetParam();
        world = std::make_unique<World>(settings);
        world->Content().AddKind<Shell, std::string>(
            {".shell"},
            [main = std::this_thread::get_id()](const AssetFile& file) {
                // The text of a file decides how its reading goes: "slow" takes 20 ms, "broken"
                // fails, and "large" runs out of memory on each thread but the one that ran SetUp.
                std::string text(file.Bytes.begin(), file.Bytes.end());
                if (text == "large" && std::this_thread::get_id() != main) throw std::bad_alloc();
                if (text == "broken") throw std::runtime_error("can't be read");
                if (text == "slow") std::this_thread::sleep_for(std::chrono::milliseconds(20));
                return text;
            },
            [](std::string& text) { return New<Shell>(text); });
        world->Content().AddType<Nest>(true);
        world->Content().AddType<Hut>(true);
    }

    // Without threads the frames do all the work and no time needs to pass. With threads, 2000
    // pauses of 1 ms leave them at least 2 seconds. A failed ASSERT leaves only this function, so
    // the test itself goes on.
    void Frames(const std::function<bool()>& until) {
        for (int i = 0; i < 2000 && !until(); ++i) {
            world->Frame(0.016);
            if (GetParam()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(until());
    }
};

TEST_P(AssetsTest, RequestsShareAndEndWithTheLastOne) {
    const AssetRef<Shell> a("shells/a");
    std::string order;
    AssetLoad<Shell> first = a.Load([&](Shell* shell) { order += "1" + shell->text; });
    AssetLoad<Shell> second = a.Load([&](Shell* shell) { order += "2" + shell->text; });
    AssetLoad<Shell> other = AssetRef<Shell>("shells/b").Load([&](Shell* shell) { order += "3" + shell->text; });
    EXPECT_TRUE(first.Running());
    EXPECT_EQ(first.Key(), second.Key());
    EXPECT_NE(first.Key(), other.Key());
    EXPECT_EQ(order, "") << "never inside Load";
    // Three callbacks add two characters each. With threads "b" may be ready before "a", so the
    // order is only checked without them.
    Frames([&] { return order.size() == 6; });
    EXPECT_TRUE(GetParam() || order == "1a2a3b") << order;
    EXPECT_EQ(first.Get(), second.Get());
    EXPECT_EQ(Shell::alive, 2);

    AssetLoad<Shell> third = second.Share();
    first.Release();
    second = {};
    world->Frame(0.016);
    EXPECT_EQ(third.Get()->text, "a");
    third.Release();
    EXPECT_EQ(Shell::alive, 2) << "goes at the end of the frame";
    world->Frame(0.016);
    EXPECT_EQ(Shell::alive, 1);
    EXPECT_EQ(first.Get(), nullptr);
}

TEST_P(AssetsTest, EachCompletionRunsOnceOrNever) {
    int failed = 0, released = 0, inside = 0, ownerGone = 0, waited = 0;
    tests::RecordingLog log;

    // A failed load calls back with null. A callback that got a shell would add 100, and the sum
    // of 2 could not come out.
    AssetLoad<Shell> broken = AssetRef<Shell>("shells/broken").Load([&](Shell* shell) { failed += shell ? 100 : 1; });
    AssetLoad<Shell> missing = AssetRef<Shell>("shells/none").Load([&](Shell* shell) { failed += shell ? 100 : 1; });
    AssetLoad<Shell> early = AssetRef<Shell>("shells/a").Load([&](Shell*) { ++released; });
    early.Release();

    struct Owner {
        AssetLoad<Shell> load;
    };
    auto owner = std::make_unique<Owner>(); // destroyed by the callback of its own load
    // The captured string is used after the reset, so the callback must stay alive although the
    // handle it belongs to is destroyed while it runs.
    owner->load = AssetRef<Shell>("shells/b").Load([&, padding = std::string(100, 'x')](Shell*) {
        owner.reset();
        inside += padding.size() == 100;
    });
    auto other = std::make_unique<Owner>();
    other->load = AssetRef<Shell>("shells/b").Load([&](Shell*) { ++ownerGone; });
    other.reset();

    AssetLoad<Shell> now = AssetRef<Shell>("shells/c").Load([&](Shell*) { ++waited; });
    EXPECT_EQ(now.Wait()->text, "c");
    EXPECT_EQ(waited, 0) << "comes with a later frame";

    Frames([&] { return failed == 2 && inside && waited; });
    // A few more frames give a wrong second call, or one for a released handle, the time to show.
    for (int i = 0; i < 5; ++i) world->Frame(0.016);
    EXPECT_EQ(failed, 2);
    EXPECT_TRUE(broken.Failed());
    EXPECT_EQ(broken.Error(), "can't be read");
    EXPECT_TRUE(log.Has("shells/broken.shell: can't be read"));
    EXPECT_EQ(released, 0);
    EXPECT_EQ(inside, 1);
    EXPECT_EQ(ownerGone, 0);
    EXPECT_EQ(waited, 1);
    EXPECT_EQ(Shell::alive, 1);
    world.reset();
    EXPECT_EQ(Shell::alive, 0);
    EXPECT_EQ(now.Get(), nullptr) << "may outlive the world";
}

TEST_P(AssetsTest, ARecordOnDemandCompletesWithItsAssets) {
    Nest* reed = nullptr;
    AssetLoad<Nest> load = AssetRef<Nest>("Reed").Load([&](Nest* nest) { reed = nest; });
    Frames([&] { return reed != nullptr; });
    EXPECT_TRUE(reed->complete);
    EXPECT_EQ(reed->Name, "Reed");
    EXPECT_EQ(Shell::alive, 1) << "its neighbour loads on demand";
    AssetLoad<Nest> rock = reed->neighbour.Load();
    EXPECT_EQ(rock.Wait()->shell->text, "b");
    load.Release();
    world->Frame(0.016);
    // Reed and its shell "a" are gone, and rock keeps "b". From here on the pointer reed must not
    // be used.
    EXPECT_EQ(Shell::alive, 1);

    EXPECT_EQ(*world->Content().Load<std::string>("shells/a"), "a");
    EXPECT_EQ(world->Content().Load<std::string>("shells/none"), nullptr);

    tests::RecordingLog log;
    const std::vector<std::string> faults = world->Content().Check();
    ASSERT_EQ(faults.size(), 2u);
    EXPECT_NE(faults[1].find("there is no Shell \"shells/x\""), std::string::npos) << faults[1];
}

// A loading thread may finish at any moment. That must not be mistaken for a circular reference.
TEST_P(AssetsTest, WaitingForAThreadIsNoCircle) {
    for (int i = 0; i < 1000; ++i) {
        AssetLoad<Nest> load = AssetRef<Nest>("Reed").Load();
        // Odd rounds wait at once and even ones step frames, so a thread may finish at any point
        // of either path.
        if (i % 2 > 0) load.Wait();
        while (load.Running()) world->Frame(0.001);
        ASSERT_TRUE(load.Get()) << i;
        load.Release();
        world->Frame(0.001);
    }
}

// Nothing that needs an asset may be completed while that asset is: it would take itself for a circular reference.
TEST_P(AssetsTest, OthersWaitForAnAssetThatWaitsForAThread) {
    const AssetLoad<Shell> slow = AssetRef<Shell>("shells/slow").Load();
    // While Door is completed it waits for Lock, and Lock for the slow read. Hut needs Door, so it
    // must not be completed in that time.
    const AssetLoad<Hut> door = AssetRef<Hut>("Door").Load(), hut = AssetRef<Hut>("Hut").Load();
    Frames([&] { return !door.Running() && !hut.Running(); });
    EXPECT_TRUE(door.Get());
    EXPECT_TRUE(hut.Get());
}

// Whoever leaves a place while it loads releases its assets. The next place may need the same ones.
TEST_P(AssetsTest, AReleasedAssetIsNeededAgainWhileAThreadReadsIt) {
    AssetLoad<Shell> slow = AssetRef<Shell>("shells/slow").Load();
    std::this_thread::sleep_for(std::chrono::milliseconds(5)); // until a thread reads it
    slow.Release();
    const AssetLoad<Hut> lock = AssetRef<Hut>("Lock").Load();
    Frames([&] { return !lock.Running(); });
    EXPECT_TRUE(lock.Get());
}

// Loading threads read several files at a time, which can take more memory than a phone has left.
TEST_P(AssetsTest, WhatAThreadHasNoMemoryForIsReadAgain) {
    const tests::RecordingLog log;
    const AssetLoad<Shell> large = AssetRef<Shell>("shells/large").Load();
    // A thread's attempt throws bad_alloc, so with threads the load succeeds only if the file is
    // read once more on the main thread.
    Frames([&] { return !large.Running(); });
    EXPECT_TRUE(large.Get());
}

// Players enter and leave places at any moment, while threads read.
TEST_P(AssetsTest, EverythingLoadsInAnyOrder) {
    // Each part has a lower number than the Hut that names it, so there is no circle. The longest
    // chain is 5, 2, 1, 0, with slow shells in 2 and 0.
    folder.Write("Hut.json", R"({"0": {"shell": "shells/slow"}, "1": {"shell": "shells/a", "part": "0"},
        "2": {"shell": "shells/slow", "part": "1"}, "3": {"shell": "shells/b"}, "4": {"shell": "shells/a", "part": "3"},
        "5": {"shell": "shells/b", "part": "2"}, "6": {"part": "4"}, "7": {"shell": "shells/slow", "part": "4"}})");
    std::mt19937 draw(1);
    for (int round = 0; round < 20; ++round) {
        std::array<AssetLoad<Hut>, 4> loads;
        for (int step = 0; step < 40; ++step) {
            AssetLoad<Hut>& load = loads[draw() % loads.size()];
            // Of ten values, 0 to 2 load, 3 releases, 4 finishes and 5 to 9 step a frame. A new
            // load replaces the handle in its place, whether or not the old one was done.
            const auto action = draw() % 10;
            if (action < 3) load = AssetRef<Hut>(std::to_string(draw() % 8)).Load();
            if (action == 3) load.Release();
            if (action == 4) load.Finish();
            if (action > 4) world->Frame(0.001);
        }
        for (const AssetLoad<Hut>& load : loads) {
            Frames([&] { return !load.Running(); });
            ASSERT_EQ(load.Error(), "") << round;
        }
    }
}

struct Wearer : Component {
    Ref<Shell> shell;
    static void Describe(Fields<Wearer>& f) { f("shell", &Wearer::shell); }
};

TEST_P(AssetsTest, TemplatesLoadWithTheirAssets) {
    folder.Write("templates/Crab.json", R"({"has": {"Wearer": {"shell": "shells/a"}}})");
    folder.Write("templates/Bare.json", R"({"has": {"Wearer": {"shell": "shells/x"}}})");
    // The old world goes first, since SetUp builds the new one before assigning it. SetUp writes
    // its own files again and leaves the templates.
    world = nullptr;
    SetUp();
    world->Content().AddType<Wearer>();
    SceneObject* crab = nullptr;
    AssetLoad<SceneObject> load = AssetRef<SceneObject>("templates/Crab").Load([&](SceneObject* tree) { crab = tree; });
    // Releasing this second request for the same template must not end the first.
    AssetLoad<SceneObject> released = AssetRef<SceneObject>("templates/Crab").Load();
    released.Release();
    Frames([&] { return crab != nullptr; });
    EXPECT_EQ(Instantiate(*crab).Get<Wearer>()->shell->text, "a");

    tests::RecordingLog log;
    // One missing asset fails the whole template, and the message leads to it through the nesting
    // of the file.
    EXPECT_EQ(world->Content().Load<SceneObject>("templates/Bare"), nullptr);
    EXPECT_TRUE(log.Has("has: Wearer: shell: there is no Shell \"shells/x\""));
}

INSTANTIATE_TEST_SUITE_P(Threads, AssetsTest, testing::Values(0, 4));

} // namespace
} // namespace platform
