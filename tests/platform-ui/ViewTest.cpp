/*
 * Writes small view files into a temporary folder, opens them on a UiStage and checks which nodes
 * end up in the fields of the components. Files are written before the stage that reads them is
 * made; Stage() registers the component types and keeps the stage in the fixture. The Describe
 * functions give the names under which fields look for their nodes. Faulty files are judged by the
 * log or by the list from the content check.
 */
#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Control.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "platform/views/Mapping.h"
#include "platform/views/Views.h"
#include "support/platform/RecordingLog.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace platform {

PLATFORM_ENUM(TestIcons, uint8_t, Heart, Coin)

namespace {

struct Pair {
    Ref<Text> Phone, Tablet;
    static void Describe(Fields<Pair>& f) {
        f("Phone", &Pair::Phone);
        f("Tablet", &Pair::Tablet);
    }
};

class SmallUI : public Component {
public:
    Ref<Text> Title;
    static void Describe(Fields<SmallUI>& f) { f("Title", &SmallUI::Title); }
};

// Has a field of each type that a view can fill.
class WindowUI : public Component {
public:
    Ref<Text> Title;
    Ref<Button> CloseButton;
    Ref<Graphic> Back; // filled with an object of a derived class
    std::vector<Ref<Toggle>> Tabs;
    std::map<TestIcons, Ref<Image>> Icons;
    Pair Sizes;
    Ref<SceneObject> Self;
    Ref<SmallUI> Row;
    float Width = 3;
    Color Shade;
    // Set by SetShade and named in no file below, so it shows that the view went through the
    // setter and didn't write Shade directly.
    bool shaded = false;

    void SetShade(Color color) { Shade = color, shaded = true; }
    static void Describe(Fields<WindowUI>& f) {
        f("Title", &WindowUI::Title);
        f("CloseButton", &WindowUI::CloseButton);
        f("Back", &WindowUI::Back);
        f("Tabs", &WindowUI::Tabs);
        f("Icons", &WindowUI::Icons);
        f("Sizes", &WindowUI::Sizes);
        // The test's file has no node "Self", so the mark makes the field take the object that
        // holds the component.
        f("Self", &WindowUI::Self).Mark("OrSelf");
        f("Row", &WindowUI::Row).Mark("Template");
        f("Width", &WindowUI::Width);
        f.Set<Color, &WindowUI::SetShade>("Shade");
        f("shaded", &WindowUI::shaded).Copied();
    }
};

// Creates a child when it is created itself, unless it has one already.
class Holder : public Component {
public:
    Ref<SceneObject> Held;
    void OnCreated() override {
        // A copy of a woken Holder already has the child, and its copied field refers to it.
        // Without this check the copy would get a second one.
        if (!Held) Held = &Create<RectTransform>("Held", &Transform());
    }
    static void Describe(Fields<Holder>& f) { f("Held", &Holder::Held).Copied(); }
};

class ViewTest : public testing::Test {
public:
    ViewTest() {
        // The folder is named after the process, so test processes that run side by side don't
        // share it. An earlier process with the same number may have left files in it.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder / "ui" / "mappings");
        // remove_all deletes this link itself and doesn't follow it, so the real shaders stay.
        std::filesystem::create_directory_symlink(std::filesystem::path(CONTENT_FOLDER) / "shaders",
                                                  folder / "shaders");
    }
    ~ViewTest() override {
        // Members are destroyed only after this body, so the stage has to go by hand before its
        // folder does.
        stage.reset();
        std::filesystem::remove_all(folder);
    }
    void Write(const std::string& name, const std::string& text) const {
        const std::filesystem::path file = folder / "ui" / (name + ".json");
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
    UiStage& Stage() {
        StageSettings settings;
        settings.ContentFolder = folder;
        settings.RegisterTypes = [](Content& files) {
            files.AddType<WindowUI>();
            files.AddType<SmallUI>();
            files.AddType<Holder>();
        };
        // The new stage is built before the assignment destroys an old one, so a test that needs a
        // second stage resets the first.
        stage = std::make_unique<UiStage>(settings);
        return *stage;
    }

    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("views-" + std::to_string(getpid()));
    std::unique_ptr<UiStage> stage;
};

TEST_F(ViewTest, FieldsTakeTheNearestNodes) {
    // The view lies in a subfolder, yet is used below by its bare name "SmallUI".
    Write("parts/SmallUI",
          R"({ "has": "SmallUI", "size": [100, 20], "children": [ { "id": "Title", "has": "Text" } ] })");
    // The nodes "Title" within both uses of SmallUI belong to those, so only the one under "Back"
    // is left for the window. "Tabs.0" lies inside such a use as well, but is written in this file
    // and so counts for the window, which gives three tabs.
    Write(
        "WindowUI",
        R"({ "has": { "WindowUI": { "Width": 7, "Shade": "#ff0000" } }, "size": [400, 300], "at": "top", "by": [0, -10],
        "column": 4,
        "children": [
          { "id": "Inner", "use": "SmallUI", "set": { "Title.text": "changed" },
            "children": [ { "id": "Added", "use": "SmallUI", "children": [ { "id": "Tabs.0", "has": "Toggle" } ] } ] },
          { "id": "Back", "has": "Image", "children": [ { "id": "Title", "has": { "Text": { "text": "deep" } } } ] },
          { "id": "CloseButton", "has": ["Image", "Button"], "size": [53, 55], "at": "right" },
          { "id": "Tabs.1", "has": ["Image", "Toggle"] },
          { "id": "Tabs.2", "has": ["Image", "Toggle"] },
          { "id": "Icons.Coin", "has": "Image" },
          { "id": "Sizes", "children": [ { "id": "Phone", "has": "Text" }, { "id": "Tablet", "has": "Text" } ] },
          { "id": "Phone", "has": "Text" } ] })");
    Write("Another",
          R"({ "children": [ { "id": "Inner", "use": "SmallUI" }, { "id": "Second", "use": "SmallUI" } ] })");
    UiStage& stage = Stage();
    const SceneObject& window = stage.Open("ui/WindowUI");
    const WindowUI& view = *window.Get<WindowUI>();
    EXPECT_EQ(view.Title->String(), "deep"); // not the "Title" inside a view that is used
    EXPECT_EQ(stage.TextOf("Inner"), "changed");
    // Another view has its own node "Inner".
    EXPECT_NE(stage.TextOf(stage.Open("ui/Another").Name() + "/Inner"), "changed");
    EXPECT_EQ(view.Tabs.size(), 3u);
    EXPECT_EQ(view.Icons.size(), 1u);
    EXPECT_EQ(view.Icons.at(TestIcons::Coin)->Owner().Name(), "Icons.Coin");
    // A second "Phone" lies directly under the window. The pair must take the one inside "Sizes".
    EXPECT_EQ(view.Sizes.Phone->Transform().Parent()->Owner().Name(), "Sizes");
    EXPECT_EQ(view.Self, &window);
    EXPECT_TRUE(view.Row->Title);
    EXPECT_TRUE(view.shaded);
    EXPECT_EQ(view.Width, 7);
    int clicks = 0;
    view.CloseButton->Clicked.Add([&] { ++clicks; });
    stage.Tap("WindowUI.CloseButton");
    EXPECT_EQ(clicks, 1);
}

TEST_F(ViewTest, ViewsWithoutAFileStandIn) {
    UiStage& stage = Stage();
    const SceneObject& window = stage.Open("WindowUI");
    const WindowUI& view = *window.Get<WindowUI>();
    EXPECT_TRUE(view.Title && view.CloseButton && view.Back && view.Sizes.Tablet && view.Row);
    // A generated view gets two entries for a list and one for each value of the enum, here Heart
    // and Coin.
    EXPECT_EQ(view.Tabs.size(), 2u);
    EXPECT_EQ(view.Icons.size(), 2u);
    int clicks = 0;
    view.CloseButton->Clicked.Add([&] { ++clicks; });
    stage.Tap("WindowUI.CloseButton");
    EXPECT_EQ(clicks, 1);

    // A view that was generated and written to a file has the same nodes when it is read again.
    const std::string text = StandInView("WindowUI").Text();
    // Counted now, as the window is destroyed with the stage below.
    const size_t nodes = window.Tree().size();
    Write("WindowUI", text);
    this->stage.reset();
    EXPECT_EQ(Stage().Open("ui/WindowUI").Tree().size(), nodes);
}

TEST_F(ViewTest, CopiesOfWokenViewsHoldOneInstance) {
    Write("Holder", R"({ "has": "Holder" })");
    UiStage& stage = Stage();
    const SceneObject& woken = stage.Open("ui/Holder");
    const SceneObject& copy = Instantiate(woken, &stage.Root());
    ASSERT_EQ(copy.Transform().Children().size(), 1u);
    EXPECT_EQ(copy.Get<Holder>()->Held, &copy.Transform().Children()[0]->Owner());
}

TEST_F(ViewTest, FaultsAreReportedAtTheirPlace) {
    Write("SmallUI", R"({ "has": "SmallUI" })");
    Write("A", R"({ "children": [ { "use": "B" } ] })");
    Write("B", R"({ "children": [ { "use": "A" } ] })");
    // Reading must go on after the first fault, since four are expected from one attempt: the
    // repeated id, the misspelt "colum", the unknown place and the wrong rect.
    Write(
        "C",
        R"({ "children": [ { "id": "x" }, { "id": "x" }, { "colum": 3 }, { "at": "middle" }, { "rect": { "min": 3 } } ] })");
    UiStage& stage = Stage();
    tests::RecordingLog log;
    // The text is generated, as the view has no such node.
    EXPECT_TRUE(stage.World().Content().Load<SceneObject>("ui/SmallUI")->Get<SmallUI>()->Title);
    EXPECT_TRUE(log.Has("has no node \"Title\" for a Text"));
    EXPECT_FALSE(stage.World().Content().Load<SceneObject>("ui/A"));
    EXPECT_TRUE(log.Has("uses itself"));
    EXPECT_FALSE(stage.World().Content().Load<SceneObject>("ui/C"));
    EXPECT_TRUE(log.Has("two nodes \"x\"") && log.Has("colum") && log.Has("\"middle\" is no place") &&
                log.Has("rect: min"));
}

TEST_F(ViewTest, TheContentCheckReadsViewsAndMappings) {
    Write("SmallUI", R"({ "has": "SmallUI" })");
    Write("mappings/Colors", R"({ "Hart": "#ffcc00" })");
    Write("mappings/Sizes", R"({})");
    Content& files = Stage().World().Content();
    // Colors now has a reader, which finds the misspelt key. Sizes gets none and is reported for
    // that.
    AddMapping<TestIcons, Color>(files, "Colors");
    const tests::RecordingLog log;
    const std::vector<std::string> faults = files.Check();
    for (const char* fault : {"no node \"Title\"", "did you mean \"Heart\"", "Sizes.json: nothing reads"})
        EXPECT_THAT(faults, testing::Contains(testing::HasSubstr(fault)));
}

TEST_F(ViewTest, MappingsGiveTheEmptyValueForWhatIsMissing) {
    Write("mappings/Colors", R"({ "Coin": "#ffcc00", "Hart": "#ff3040" })");
    // Mapping is given a name but no Content, so a stage must exist first.
    Stage();
    tests::RecordingLog log;
    const Mapping<TestIcons, Color> colors("Colors");
    EXPECT_TRUE(log.Has("did you mean \"Heart\""));
    // The hex cc is 204, and 204 / 255 gives 0.8. Six digits leave the alpha at 1.
    EXPECT_EQ(colors[TestIcons::Coin], Color(1, 0.8f, 0, 1));
    EXPECT_EQ(colors[TestIcons::Heart], Color());
}

} // namespace

} // namespace platform
