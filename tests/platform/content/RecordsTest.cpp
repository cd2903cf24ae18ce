/*
 * Writes JSON files into a temporary folder, opens a World on it, and checks both the records that
 * come out and the lines that were logged. Each type lists its fields in Describe, and reading,
 * writing and copying go by that list, so a member that isn't listed is run-time state. Types are
 * added after the World is made but before its Content is first asked for anything. The last test
 * does the same for templates, whose components refer to each other and must do so within each
 * copy.
 */
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"
#include "platform/content/Template.h"
#include "platform/scene/Component.h"
#include "platform/scene/World.h"
#include "support/platform/RecordingLog.h"
#include "support/platform/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace platform {

// Powers of two, because a list of names is combined into one value: ["Fresh", "Salt"] gives 1 | 2
// = 3. TestKinds takes just one name and refuses a list.
PLATFORM_ENUM(TestWaters, int, None = 0, Fresh = 1, Salt = 2, Brackish = 4)
PLATFORM_ENUM(TestKinds, int, Plain, Fancy, Wild = 6)

namespace {

using testing::HasSubstr;

// Not a Record: it has no name of its own and stands inside the record that uses it. Its defaults
// differ from those Gravel gives to its `grain`, which shows whose defaults count.
struct Grain {
    float size = 1;
    std::string shape = "round";
    static void Describe(Fields<Grain>& f) {
        f("size", &Grain::size).AtLeast(0);
        f("shape", &Grain::shape);
    }
};

struct Treat : Record {
    int points = 0;
    static void Describe(Fields<Treat>& f) { f("points", &Treat::points).Required(); }
};
struct Snack : Treat {
    bool salty = false;
    static void Describe(Fields<Snack>& f) {
        // Takes over the fields of Treat with their rules. Without it `points` would be reported
        // as a field that Snack doesn't have.
        f.Base<Treat>();
        f("salty", &Snack::salty);
    }
};

// Has a field for each kind of type that can be read. Several defaults aren't zero, so that a
// field that was left out can be told from one that was read as zero.
struct Gravel : Record {
    float dirt = 0.25f;
    int64_t count = 7;
    uint8_t small = 0;
    bool wild = false;
    std::string title;
    TestWaters waters{};
    TestKinds kind = TestKinds::Plain, kinds = TestKinds::Plain;
    Color tint = White;
    Color32 dark;
    Vector3 size{1, 2, 3};
    Vector2Int cell;
    Quaternion turn;
    Grain grain{2, "flat"};
    std::vector<Grain> grains;
    std::array<float, 2> range{};
    std::optional<int> most;
    std::vector<std::pair<float, Color>> steps;
    Gravel* next = nullptr;
    Record* any = nullptr;
    // Not listed in Describe, so it is neither read nor written.
    int loaded = 0;

    // Looks into `next`, so references must be resolved before this is called.
    void OnLoaded() override { loaded = next ? next->count > 0 : 1; }
    static void Describe(Fields<Gravel>& f) {
        f("dirt", &Gravel::dirt).AtLeast(0).AtMost(1);
        f("count", &Gravel::count);
        f("small", &Gravel::small);
        f("wild", &Gravel::wild);
        f("title", &Gravel::title);
        f("waters", &Gravel::waters).Required();
        f("kind", &Gravel::kind);
        f("kinds", &Gravel::kinds);
        f("tint", &Gravel::tint);
        f("dark", &Gravel::dark);
        f("size", &Gravel::size);
        f("cell", &Gravel::cell);
        f("turn", &Gravel::turn);
        f("grain", &Gravel::grain);
        f("grains", &Gravel::grains);
        f("range", &Gravel::range);
        f("most", &Gravel::most);
        f("steps", &Gravel::steps);
        // Optional forgives a reference to a record that has faults, which then becomes null. It
        // doesn't forgive a name that doesn't exist: that is a fault of the record itself.
        f("next", &Gravel::next).Optional();
        f("any", &Gravel::any).Optional();
    }
};

struct RecordsTest : testing::Test {
    tests::TemporaryFolder folder;

    // Can be called again for the same folder, to read what a test has written in between. The
    // caller owns the World, and the records go with it.
    std::unique_ptr<World> Open() {
        WorldSettings settings;
        settings.ContentFolder = folder.Path();
        auto world = std::make_unique<World>(settings);
        world->Content().AddType<Gravel>();
        world->Content().AddType<Treat>();
        world->Content().AddType<Snack>();
        return world;
    }
};

TEST_F(RecordsTest, EveryFaultIsReportedAtItsPlaceAndTheRestStays) {
    // `any` can point to records of different types, so the text names the type before the colon.
    folder.Write("Gravel/Good.json", R"({"waters": ["Fresh", "Salt"], "dirt": 0.4, "any": "Snack:Chips"})");
    // Differs from Good.json only in its case, which counts as the same name. The first one stays,
    // as its waters (3, not 2) show below.
    folder.Write("Gravel/good.json", R"({"waters": "Salt"})");
    folder.Write("Gravel/Broken.json", "{\"waters\": \"Salt\",\n}");
    folder.Write("Gravel/Twice.json", R"({"waters": "Salt", "waters": "Fresh"})");
    // Leads exists but has a fault. Follows is still loaded, with `next` null, and gets no line of
    // its own.
    folder.Write("Gravel/Follows.json", R"({"waters": "Salt", "next": "Leads"})");
    folder.Write("Gravel/Leads.json", R"({"waters": "Salt", "any": "Snack:Chps"})");
    // One fault doesn't end the reading of a file: this one gives 14 lines, among them one for
    // `waters`, which is missing. `next` is right and gives none.
    folder.Write("Gravel/Bad.json", R"({
        "dirt": 1.5, "count": 3.7, "small": 256, "wild": 1, "title": true, "kind": "Fanci", "kinds": ["Plain", "Fancy"], "tint": "#12345",
        "size": [1, 2], "grain": {"sice": 1}, "grains": [{"size": 1}, {"size": -1}], "range": [1, "x"],
        "titel": "x", "next": "Good"})");
    // A file named after the type holds several records by name. 5000000000 doesn't fit into an
    // int and must be refused, not wrapped around; Chips isn't affected by the fault in Nuts.
    folder.Write("Snack.json", R"({"Chips": {"points": 3, "salty": true}, "Nuts": {"points": 5000000000}})");

    tests::RecordingLog log;
    const auto world = Open();
    const std::span<Gravel* const> all = world->Content().All<Gravel>();
    // The records come sorted by name. The test ends here if the count is wrong, because the lines
    // below use the indices.
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0]->Name, "Follows"); // its optional reference is to a record with errors
    EXPECT_EQ(all[0]->next, nullptr);
    EXPECT_EQ(all[1]->Name, "Good");
    EXPECT_EQ(static_cast<int>(all[1]->waters), 3);
    EXPECT_EQ(all[1]->any, world->Content().Find<Snack>("Chips"));
    EXPECT_EQ(all[1]->loaded, 1);
    EXPECT_EQ(world->Content().Find<Gravel>("Bad"), nullptr);
    // Chips is a Snack and so derives from Treat, yet All<Treat> doesn't list it. All<Record>
    // counts Follows, Good and Chips.
    EXPECT_EQ(world->Content().All<Treat>().size(), 0u);
    EXPECT_EQ(world->Content().All<Record>().size(), 3u);

    const char* expected[] = {
        "Gravel/good.json: there is a Gravel \"Good\" already",
        "Gravel/Broken.json: parse error at line 2",
        "Gravel/Twice.json: the key \"waters\" stands twice",
        "Gravel/Leads.json: any: there is no Snack \"Chps\", did you mean \"Chips\"?",
        "Gravel/Bad.json: dirt: must be at most 1, not 1.5",
        "Gravel/Bad.json: count: must be a whole number, not 3.7",
        "Gravel/Bad.json: small: must be at most 255, not 256",
        "Gravel/Bad.json: wild: must be true or false, not a number",
        "Gravel/Bad.json: title: must be a text, not a flag",
        "Gravel/Bad.json: kind: \"Fanci\" is none of its values, did you mean \"Fancy\"?",
        "Gravel/Bad.json: kinds: takes one name, not a list",
        "Gravel/Bad.json: tint: must be a colour such as",
        "Gravel/Bad.json: size: must be a list of 3 numbers",
        "Gravel/Bad.json: grain: has no field \"sice\", did you mean \"size\"?",
        "Gravel/Bad.json: grains[1]: size: must be at least 0, not -1",
        "Gravel/Bad.json: range[1]: must be a number, not a text",
        "Gravel/Bad.json: has no field \"titel\", did you mean \"title\"?",
        "Gravel/Bad.json: waters: is missing",
        "Snack.json: Nuts: points: must be at most 2147483647, not 5000000000",
    };
    for (const char* line : expected) EXPECT_TRUE(log.Has(line)) << line;
    // With each expected line found above, the equal count shows that nothing else was logged,
    // such as a second complaint about the same fault.
    EXPECT_EQ(log.Lines().size(), std::size(expected));
}

TEST_F(RecordsTest, OneLikeAnotherSaysOnlyWhatDiffers) {
    // Black is like Dark, which is like Sand, and both are read from files that come later by
    // name. The null sets `title` back to its default instead of taking over "Dark", and the list
    // replaces the two grains of Sand.
    folder.Write("Gravel/Black.json", R"({"like": "Dark", "dirt": 0.1, "grains": [{"size": 3}], "title": null})");
    folder.Write("Gravel/Dark.json", R"({"like": "Sand", "title": "Dark", "grain": {"size": 4}})");
    folder.Write("Gravel/Sand.json", R"({"waters": "Salt", "grains": [{}, {}], "grain": {"shape": "sharp"}})");
    // Egg and Hen are like each other, which must end in a line for each of them and not in an
    // endless search. Heir is refused because the record it builds on has faults.
    folder.Write("Gravel.json", R"({"Egg": {"like": "Hen"}, "Hen": {"like": "Egg"}, "Lost": {"like": "Sandd"},
        "Heir": {"like": "Lost"}})");
    tests::RecordingLog log;
    const auto world = Open();
    ASSERT_EQ(world->Content().All<Gravel>().size(), 3u);
    const Gravel& black = *world->Content().Find<Gravel>("Black");
    EXPECT_EQ(black.waters, TestWaters::Salt);
    EXPECT_EQ(black.dirt, 0.1f);
    EXPECT_EQ(black.title, "");
    EXPECT_EQ(black.grains.size(), 1u);
    EXPECT_EQ(black.grain.size, 4);
    EXPECT_EQ(black.grain.shape, "flat"); // `grain` is taken over as a whole, so the shape of Sand isn't used
    EXPECT_TRUE(log.Has("Gravel.json: Lost: like: there is no \"Sandd\", did you mean \"Sand\"?"));
    EXPECT_TRUE(log.Has("Gravel.json: Heir: like: \"Lost\" has faults"));
    EXPECT_TRUE(log.Has("Gravel.json: Egg: like: "));
    EXPECT_TRUE(log.Has("Gravel.json: Hen: like: "));
    EXPECT_EQ(log.Lines().size(), 4u);
}

TEST_F(RecordsTest, WhatIsWrittenReadsBackIdentical) {
    // The values are those that are easily lost: a whole number beyond 2^53, a colour with a part
    // above 1, an optional that holds 0 and so isn't empty, and a record that refers to itself.
    const char* text =
        R"({"dirt": 0.1, "count": -9007199254740993, "small": 255, "wild": true, "title": "a \"b\"\n\u00e9",
        "waters": ["Fresh", "Brackish"], "kind": "Fancy", "tint": [0.5, 2, 0, 1], "dark": "#01020304",
        "size": [0.1, -1e-12, 3], "cell": [-4, 5], "turn": [33, 271.5, 12], "grain": {"size": 3, "shape": "flat"},
        "grains": [{}, {"shape": "long"}], "range": [0, 1], "most": 0, "steps": [[0.5, "#ffffff"], [1, "#000000"]],
        "next": "A", "any": "Gravel:A"})";
    folder.Write("Gravel/A.json", text);
    // Outside the block because it is needed after the first World has ended.
    Json first;
    {
        const auto world = Open();
        Gravel* loaded = world->Content().Find<Gravel>("A");
        ASSERT_TRUE(loaded);
        EXPECT_EQ(loaded->next, loaded);
        EXPECT_EQ(loaded->grain.shape, "flat");
        EXPECT_EQ(loaded->count, -9007199254740993);
        first = TableOf<Gravel>().Write(loaded);
        // Only `size` is written. `shape` is "flat", the default that Gravel gives to its grain,
        // although a Grain alone would be "round".
        EXPECT_EQ(first.Find("grain")->AsObject()->size(), 1u) << "what is as usual is left out";

        const std::shared_ptr<Gravel> copy = CopyRecord(*loaded);
        EXPECT_EQ(Json(TableOf<Gravel>().Write(copy.get())), first);
        EXPECT_EQ(copy->loaded, 0) << "run-time state starts empty";
    }
    // Replaces the file with what was written, so the second World reads our own output. Writing
    // that again must give the same text.
    folder.Write("Gravel/A.json", first.Text());
    const auto world = Open();
    Gravel* again = world->Content().Find<Gravel>("A");
    ASSERT_TRUE(again);
    EXPECT_EQ(Json(TableOf<Gravel>().Write(again)).Text(), first.Text());
    // Compared exactly: the turn is written as angles, and these must lead to the same quaternion.
    EXPECT_EQ(again->turn, FromEuler(33, 271.5f, 12));
    EXPECT_EQ(again->size.x, 0.1f);
    // As a double, 0.1f would be 0.10000000149...; a float is written with just the digits it
    // needs.
    EXPECT_THAT(first.Text(), HasSubstr("\"dirt\": 0.1,"));
}

// Not a Component, so `knob` can only be filled by finding a component that also derives from this
// type.
struct Handle {
    virtual ~Handle() = default;
};

struct DoorTest : Component, Handle {
    Ref<SceneObject> frame;
    Ref<platform::Transform> hinge;
    Ref<Handle> knob;
    std::vector<Ref<DoorTest>> others;
    Gravel* floor = nullptr;
    float width = 3;
    // 0 until OnCreated has run, then 2 if `frame` was already set and 1 if not. So 2 shows that
    // references are filled in before OnCreated.
    int created = 0;

    void OnCreated() override { created = frame ? 2 : 1; }
    static void Describe(Fields<DoorTest>& f) {
        f("frame", &DoorTest::frame);
        f("hinge", &DoorTest::hinge).Optional();
        f("knob", &DoorTest::knob).Optional();
        f("others", &DoorTest::others);
        f("floor", &DoorTest::floor).Optional();
        f("width", &DoorTest::width);
    }
};

TEST_F(RecordsTest, ACopiedTemplatePointsIntoItself) {
    folder.Write("Gravel/Sand.json", R"({"waters": "Salt"})");
    // The root has no "id" and goes by the name of the file, so "House" in `frame` means the root.
    // Front refers to Back, which comes after it, so references can only be resolved once the
    // whole tree is there.
    folder.Write("templates/House.json", R"({"layer": 3, "children": [
        {"id": "Front", "position": [1, 2, 3], "euler": [0, 90, 0],
         "has": {"DoorTest": {"frame": "House", "hinge": "Back", "knob": "Back", "others": ["Back", "Front"], "floor": "Sand"}}},
        {"id": "Back", "off": true, "scale": [2, 2, 2], "has": {"DoorTest": {"frame": "Front", "width": 4}}}]})");
    folder.Write("templates/Bad.json",
                 R"({"layr": 3, "children": [{"has": "DoorTst"}, {"has": {"DoorTest": {"frame": "Hose"}}}]})");
    const auto world = Open();
    // Must come before the first Load, as "has" looks up components by their name.
    world->Content().AddType<DoorTest>();

    SceneObject* house = world->Content().Load<SceneObject>("templates/House");
    ASSERT_TRUE(house);
    // The template itself stays inactive. Load returns this same object each time, so a test or
    // game changes copies, not the template.
    EXPECT_FALSE(house->ActiveInHierarchy());
    EXPECT_EQ(world->Content().Load<SceneObject>("templates/House"), house);

    SceneObject& copy = Instantiate(*house);
    DoorTest* front = copy.GetInChildren<DoorTest>("Front");
    DoorTest* back = copy.GetInChildren<DoorTest>("Back");
    ASSERT_TRUE(front && back);
    EXPECT_EQ(front->created, 2);
    // Back is off, so its OnCreated hasn't run, although its fields are filled in.
    EXPECT_EQ(back->created, 0);
    // References within the tree lead to the copy and not to `house`, while `floor` below leads to
    // the same record as before, since records aren't part of the tree.
    EXPECT_EQ(front->frame, &copy);
    EXPECT_EQ(front->hinge, &back->Transform());
    // Handle is the second base of DoorTest and usually lies at another address than the
    // component, so the pointer must have been converted and not just reinterpreted.
    EXPECT_EQ(front->knob.Get(), static_cast<Handle*>(back));
    EXPECT_EQ(front->others[1], front);
    EXPECT_EQ(front->floor, world->Content().Find<Gravel>("Sand"));
    EXPECT_EQ(back->width, 4);
    EXPECT_EQ(copy.Layer(), 3);
    // References are written as names, not as addresses, so template and copy give the same text.
    EXPECT_EQ(WriteTemplate(*house), WriteTemplate(copy));

    tests::RecordingLog log;
    EXPECT_EQ(world->Content().Load<SceneObject>("templates/Bad"), nullptr);
    EXPECT_TRUE(log.Has("layr: is no key of a template, did you mean \"layer\"?"));
    EXPECT_TRUE(log.Has("children[0]: has: there is no component \"DoorTst\", did you mean \"DoorTest\"?"));
    EXPECT_TRUE(log.Has("children[1]: has: DoorTest: frame: the tree has no \"Hose\""));
}

} // namespace
} // namespace platform
