/*
 * Drives controls, layout groups, particles and blurred layers with simulated input and frames,
 * then checks their values, events and places. Every ControlTest gets a new stage, builds a small
 * tree under its root and acts on it through taps, drags and keys. Sizes and anchored positions
 * are in canvas units, but the stage takes pixels and PointToWorld gives them: on the default
 * stage, a unit has two. Layout is read after a frame has run, since a changed size or setting
 * shows its effect only then. The blur test uses a smaller stage of its own that really draws, and
 * compares pixels and the number of draws.
 */
#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiParticles.h"
#include "scenes/Shapes.h"

#include <gtest/gtest.h>

#include <array>

namespace platform {

namespace {

class ControlTest : public testing::Test {
public:
    // Makes a child of the given parent. The size and place are in units, so expectations in
    // pixels must double them.
    static RectTransform& Node(const char* name, Transform& parent, Vector2 size, Vector2 place = {}) {
        RectTransform& rect = *Create<RectTransform>(name, &parent).Get<RectTransform>();
        rect.SetSizeDelta(size);
        rect.SetAnchoredPosition(place);
        return rect;
    }
    // Returns the centre of the rectangle itself, wherever its pivot is, in the pixels that Tap
    // and Drag expect.
    static Vector2 Middle(const RectTransform& rect) {
        return rect.PointToWorld(Vector3(rect.LocalRect().Center())).XY();
    }

    UiStage stage;
};

TEST_F(ControlTest, SlidersKeepExactValues) {
    RectTransform& bar = Node("Bar", stage.Root(), {200, 20});
    bar.Owner().Add<Image>();
    Slider& slider = bar.Owner().Add<Slider>();
    std::vector<float> told;
    slider.Changed.Add([&](float value) { told.push_back(value); });
    RectTransform& handle = Node("Handle", bar, {10, 20});
    handle.Owner().Add<Image>();
    slider.SetHandle(&handle);
    slider.SetLimits(-1, 7);
    slider.SetValue(0.1f);
    slider.SetValue(0.1f);
    EXPECT_EQ(slider.Value(), 0.1f);
    slider.SetValue(99);
    // Only real changes are told: the second 0.1 adds nothing, and 99 arrives as 7, the upper
    // limit.
    EXPECT_EQ(told, (std::vector<float>{0.1f, 7}));
    // At the limit, the handle stands at the right end: half of the bar's 200 units is 100 units,
    // or 200 pixels.
    EXPECT_FLOAT_EQ(Middle(handle).x, Middle(bar).x + 200);
    stage.Tap(Middle(bar)); // a tap beside the handle moves it there
    // The middle of the bar is halfway from -1 to 7.
    EXPECT_FLOAT_EQ(slider.Value(), 3);
    // The finger holds the handle beside its middle.
    stage.Drag(Middle(bar) + Vector2(5, 0), Middle(bar) + Vector2(105, 0));
    // The finger moves 100 pixels, which is 50 units or a quarter of the bar. A quarter of the
    // range of 8 is 2, so 3 becomes 5. If the handle jumped to the finger's place first, the 5
    // pixels beside its middle would count too and give 5.1.
    EXPECT_NEAR(slider.Value(), 5, 1e-4f);
    slider.SetWholeNumbers(true);
    slider.SetLimits(0, 2);
    // New limits apply to the present value at once: 5 is cut to 2.
    EXPECT_EQ(slider.Value(), 2);
    // A range without any width is allowed and leaves just one value.
    slider.SetLimits(3, 3);
    EXPECT_EQ(slider.Value(), 3);
}

TEST_F(ControlTest, NamesAreTypedThroughComposition) {
    RectTransform& box = Node("Name", stage.Root(), {300, 30});
    box.Owner().Add<Image>();
    InputField& field = box.Owner().Add<InputField>();
    Text& text = Node("Text", box, {300, 30}).Owner().Add<Text>();
    field.SetDisplay(&text);
    Text& hint = Node("Hint", box, {300, 30}).Owner().Add<Text>();
    field.SetPlaceholder(&hint);
    field.SetCharacterLimit(5);
    int edits = 0;
    field.EndEdit.Add([&](const std::string&) { ++edits; });
    stage.Tap(box.Owner());
    // Selecting the field isn't enough to hide the hint: nothing has been entered yet.
    EXPECT_EQ(hint.RendererAlpha(), 1);
    stage.Compose("にも");
    stage.Key(static_cast<int>(InputField::Keys::Return)); // belongs to the composition
    // Composed text is shown and hides the hint, but it is no part of the field's value until it
    // is typed.
    EXPECT_EQ(text.String(), "にも");
    EXPECT_EQ(hint.RendererAlpha(), 0);
    EXPECT_EQ(field.String(), "");
    stage.Type("ニモ");
    EXPECT_EQ(field.String(), "ニモ");
    // Damaged bytes are dropped; each emoji takes two UTF-16 units, and the second one doesn't fit.
    stage.Type("\xE3\x81🐠🐟");
    EXPECT_EQ(field.String(), "ニモ🐠");
    // The caret must pass both UTF-16 units of the emoji in one step. Otherwise the next key would
    // cut the emoji in half instead of removing the letter before it.
    stage.Key(static_cast<int>(InputField::Keys::Left));
    stage.Key(static_cast<int>(InputField::Keys::Backspace));
    EXPECT_EQ(field.String(), "ニ🐠");
    stage.Key(static_cast<int>(InputField::Keys::SelectAll));
    stage.Key(static_cast<int>(InputField::Keys::Copy));
    stage.Key(static_cast<int>(InputField::Keys::End));
    stage.Key(static_cast<int>(InputField::Keys::Copy)); // nothing is selected: keeps what was copied before
    stage.Key(static_cast<int>(InputField::Keys::Paste));
    // The copied text has 3 units, as has the field, so only 2 of the 5 are free. The letter takes
    // one, and the emoji, which needs two, is left out whole.
    EXPECT_EQ(field.String(), "ニ🐠ニ");
    stage.Key(static_cast<int>(InputField::Keys::Return));
    // This is the first end of an edit. The Return during the composition must not have counted.
    EXPECT_EQ(edits, 1);
    stage.Tap(box.Owner());
    stage.Type("コイ");
    EXPECT_EQ(field.String(), "コイ"); // replaces the old name
    box.Owner().SetActive(false);      // ends the edit
    EXPECT_EQ(edits, 2);
    EXPECT_EQ(InputField::Editing(), nullptr);
}

// If a name is too long for its display, the part at the caret must be visible, also after a change of the display.
TEST_F(ControlTest, LongNamesMoveWithTheCaret) {
    RectTransform& box = Node("Name", stage.Root(), {100, 30});
    box.Owner().Add<Image>();
    InputField& field = box.Owner().Add<InputField>();
    Text& text = Node("Text", box, {100, 30}).Owner().Add<Text>(); // room for ten letters
    field.SetDisplay(&text);
    stage.Tap(box.Owner());
    stage.Type("abc defghijklmno");
    // The caret stands behind the last of 16 letters, so the display shows the last ten.
    EXPECT_EQ(text.String(), "fghijklmno");
    stage.Key(static_cast<int>(InputField::Keys::Home));
    EXPECT_EQ(text.String(), "abc defghi");
    // This display has room for 20 letters, so the whole name fits and nothing may stay cut off
    // from the narrower one.
    Text& other = Node("Other", box, {200, 30}).Owner().Add<Text>();
    field.SetDisplay(&other);
    stage.Frame();
    EXPECT_EQ(other.String(), "abc defghijklmno");
    EXPECT_EQ(text.Transform().Children().size(), 0u);
    EXPECT_EQ(other.Transform().Children().size(), 1u); // the caret
    std::string edited;
    field.EndEdit.Add([&](const std::string& now) { edited = now; });
    // The caret is still at the start, where Home put it: the change of display must not move it.
    stage.Type("x");
    UiEvents::Now().SetSelected({}); // as a window does when it opens above
    EXPECT_EQ(edited, "xabc defghijklmno");
    stage.Tap(box.Owner());
    // A tap selects the whole name, and typing would replace it. End drops the selection, so that
    // the next letter is appended.
    stage.Key(static_cast<int>(InputField::Keys::End));
    Input::Now().Feed(DeviceEvent{.Kind = DeviceEvent::Kinds::Text, .Text = "y"});
    stage.Back(); // in the same frame as the text before it
    EXPECT_EQ(edited, "xabc defghijklmnoy");
}

TEST_F(ControlTest, DropdownsOpenUpwardsAtTheEdge) {
    // The lower edge of the screen is 270 units below its middle, and the box reaches down to
    // -255. The list hangs directly below the box and is 100 high, so it would end at -355, far
    // outside.
    RectTransform& box = Node("Box", stage.Root(), {200, 30}, {0, -240});
    box.Owner().Add<Image>();
    Dropdown& dropdown = box.Owner().Add<Dropdown>();
    RectTransform& list = Node("List", box, {200, 100}, {0, -65});
    list.Owner().Add<Image>();
    RectTransform& item = Node("Item", list, {200, 25}, {0, 37.5f});
    item.Owner().Add<Image>();
    item.Owner().Add<Button>();
    dropdown.SetList(&list);
    dropdown.SetItemText(&Node("Label", item, {200, 25}).Owner().Add<Text>());
    list.Owner().SetActive(false);
    dropdown.SetOptions({{"Guppy", {}}, {"Neon", {}}, {"Discus", {}}});
    int chosen = -1;
    dropdown.Changed.Add([&](int value) { chosen = value; });

    stage.Tap(box.Owner());
    ASSERT_TRUE(dropdown.IsOpen());
    // World height 0 is the lower edge of the screen.
    EXPECT_GE(dropdown.OpenedList()->PointToWorld(Vector3(dropdown.OpenedList()->LocalRect().Min())).y, 0);
    stage.Tap("Item 2");
    EXPECT_EQ(chosen, 2);
    EXPECT_FALSE(dropdown.IsOpen());
    stage.Tap(box.Owner());
    stage.Tap({5, 1000}); // a tap anywhere else
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(dropdown.Value(), 2);
}

TEST_F(ControlTest, GroupsShareTheirRoom) {
    RectTransform& row = Node("Row", stage.Root(), {300, 100});
    HorizontalGroup& group = row.Owner().Add<HorizontalGroup>();
    group.SetPadding({10, 5, 10, 5});
    group.SetSpacing(10);
    RectTransform& a = Node("a", row, {50, 20});
    RectTransform& b = Node("b", row, {80, 40});
    // Gives the distance between the left edges of the row and a child in units, hence the
    // division by 2.
    const auto left = [&](const RectTransform& rect) {
        return (rect.PointToWorld(Vector3(rect.LocalRect().Min())).x -
                row.PointToWorld(Vector3(row.LocalRect().Min())).x) /
               2;
    };
    stage.Frame();
    EXPECT_FLOAT_EQ(left(a), 10);
    // The padding of 10, the first child's 50 and the spacing of 10 come before it.
    EXPECT_FLOAT_EQ(left(b), 70);
    EXPECT_EQ(a.Size(), Vector2(50, 20));

    a.Owner().Add<LayoutItem>().SetPreferredSize({60, 20});
    LayoutItem& wide = b.Owner().Add<LayoutItem>();
    wide.SetPreferredSize({100, 40});
    wide.SetFlexible({1, 0});
    group.SetControlWidth(true);
    stage.Frame();
    // The preferred widths, padding and spacing take 60 + 100 + 20 + 10 = 190 of the 300. Only the
    // second child is flexible, so the remaining 110 go to it.
    EXPECT_FLOAT_EQ(a.Size().x, 60);
    EXPECT_FLOAT_EQ(b.Size().x, 210); // gets all the free space
    row.SetSizeDelta({110, 100});
    wide.SetMinSize({50, 0});
    stage.Frame();
    // Now only 110 - 20 - 10 = 80 are left for both, less than the 160 they prefer. They must
    // shrink to fit exactly, but the second one not below its minimum of 50.
    EXPECT_FLOAT_EQ(a.Size().x + b.Size().x, 80);
    EXPECT_GE(b.Size().x, 50);

    row.Owner().Add<SizeFitter>().SetFitWidth(true);
    stage.Frame();
    // The fitter sets the row to what its content prefers: 10 + 60 + 10 + 100 + 10.
    EXPECT_FLOAT_EQ(row.Size().x, 190);
    a.Owner().SetActive(false);
    stage.Frame();
    // A hidden child takes its spacing with it: 10 + 100 + 10.
    EXPECT_FLOAT_EQ(row.Size().x, 120);
}

// A group changes the sizes of its children. In each layout it must still use their original sizes.
TEST_F(ControlTest, GroupsRememberPlainChildren) {
    RectTransform& row = Node("Row", stage.Root(), {300, 100});
    HorizontalGroup& group = row.Owner().Add<HorizontalGroup>();
    group.SetControlWidth(true);
    group.SetExpandWidth(true);
    const RectTransform& plain = Node("a", row, {100, 20});
    RectTransform& stated = Node("b", row, {10, 20});
    stated.Owner().Add<LayoutItem>().SetPreferredSize({50, 20});
    // The narrow width comes in the middle on purpose. It shrinks the plain child to 40; if the
    // group took that for its original size, the child would get 90 at a width of 190 instead of
    // 120.
    for (const float width : {300.0f, 60.0f, 190.0f}) {
        row.SetSizeDelta({width, 100});
        stage.Run(0.1);
        // The children want 100 and 50. Free space is shared equally, while a lack of it shrinks
        // them in proportion, two to one.
        const float free = width - 150;
        EXPECT_NEAR(plain.Size().x, free > 0 ? 100 + free / 2 : width * 2 / 3, 0.01f);
        EXPECT_NEAR(stated.Size().x, free > 0 ? 50 + free / 2 : width / 3, 0.01f);
    }

    // A stretched child must not make the group larger each time the group is fitted to its content.
    RectTransform& column = Node("Column", stage.Root(), {100, 40});
    RectTransform& inner = Node("c", column, {});
    inner.Stretch();
    column.Owner().Add<VerticalGroup>().SetPadding({0, 5, 0, 5});
    column.Owner().Add<SizeFitter>().SetFitHeight(true);
    stage.Frame();
    const float height = column.Size().y;
    EXPECT_LT(height, 100);
    column.SetPivot({0, 0}); // causes another layout
    stage.Frame();
    EXPECT_EQ(column.Size().y, height);
    // The child still fills the column, less the padding of 5 above and below.
    EXPECT_EQ(inner.Size(), Vector2(100, height - 10));
}

TEST_F(ControlTest, GroupsFollowTheScaleOfTheirChildren) {
    RectTransform& row = Node("Row", stage.Root(), {300, 100});
    row.Owner().Add<HorizontalGroup>().SetScaleChildren(true);
    RectTransform& first = Node("a", row, {50, 20});
    const RectTransform& second = Node("b", row, {50, 20});
    stage.Frame();
    const float before = Middle(second).x;
    first.SetLocalScale({0.5f, 1, 1});
    stage.Frame();
    // Half the scale takes 25 units from the first child, and the second moves up by these 50
    // pixels. Nothing but the scale has changed, so that alone must cause a layout.
    EXPECT_FLOAT_EQ(Middle(second).x, before - 50);
}

TEST_F(ControlTest, AllCoinsArrive) {
    RectTransform& purse = Node("Purse", stage.Root(), {10, 10}, {-100, 0});
    UiParticles& coins = purse.Owner().Add<UiParticles>([](UiParticles& made) { made.SetMaxParticles(20); });
    UiAttractor& funds = Node("Funds", stage.Root(), {10, 10}, {300, 200}).Owner().Add<UiAttractor>();
    funds.SetParticles(&coins);
    int arrived = 0;
    funds.Arrived.Add([&] { ++arrived; });
    coins.Emit(12);
    coins.Emit(12);
    // The limit of 20 leaves room for only 8 of the second dozen.
    EXPECT_EQ(coins.ParticleCount(), 20);
    stage.Frame();
    // Coins that are under way when everything is hidden must still arrive, each exactly once.
    stage.Root().Owner().SetActive(false);
    stage.Run(1.3);
    EXPECT_EQ(arrived, 20);
    EXPECT_EQ(coins.ParticleCount(), 0);
    UiParticles& unseen = Node("Unseen", stage.Root(), {10, 10}).Owner().Add<UiParticles>(); // was never visible
    funds.SetParticles(&unseen);
    unseen.Emit(3);
    stage.Run(1.3);
    EXPECT_EQ(arrived, 23);

    // A copy of the particles and their attractor must work independently of the original.
    stage.Root().Owner().SetActive(true);
    unseen.Owner().Add<UiAttractor>().SetParticles(&unseen);
    const SceneObject& copy = Instantiate(unseen.Owner(), &stage.Root());
    EXPECT_EQ(copy.Transform().Children().size(), 1u);
    // Only arrivals at the copy's own attractor are added here. If it still belonged to the
    // original's particles, the two coins below would not be counted.
    copy.Get<UiAttractor>()->Arrived.Add([&] { ++arrived; });
    copy.Get<UiParticles>()->Emit(2);
    stage.Run(1.3);
    EXPECT_EQ(arrived, 25);
}

// Behind a layer that blurs the whole screen, nothing is drawn again until something changes there.
TEST(BlurTest, OnlyChangesBehindABlurredLayerAreDrawn) {
    UiStage stage({.Size = {160, 90}, .Draws = true, .ContentFolder = CONTENT_FOLDER});
    // Areas have a single colour because blurring doesn't change it, so that pixels can be
    // compared exactly.
    const auto fill = [&](Color color, float margin) -> Image& {
        SceneObject& object = Create<RectTransform>("Area", &stage.Root());
        object.Get<RectTransform>()->Stretch({margin, margin, margin, margin});
        Image& image = object.Add<Image>();
        image.SetTint(color);
        return image;
    };
    Image& behind = fill({1, 0, 0, 1}, 0);
    Image& layer = fill(White, 0);
    layer.SetOwnMaterial(New<Material>(Shader::Find("Backdrop")));
    // The margin keeps this area away from the corner whose pixel is read.
    Image& front = fill({0, 1, 0, 1}, 30);
    // Lets changes settle first, so that the count is that of a frame in which nothing has
    // changed.
    const auto draws = [&] {
        stage.Run(0.1);
        return Device::Counts().Draws;
    };
    const auto corner = [&] { return stage.Picture()->Pixels().front(); };

    EXPECT_EQ(draws(), 2); // the layer and what is in front of it
    EXPECT_EQ(corner(), Color32(255, 0, 0));
    behind.SetTint({0, 0, 1, 1});
    stage.Frame();
    EXPECT_EQ(corner(), Color32(0, 0, 255));
    EXPECT_EQ(draws(), 2);
    const Ref<Texture2D> picture = New<Texture2D>(1, 1);
    Sprite shown;
    shown.Picture = picture;
    shown.Area = {0, 0, 1, 1};
    behind.SetShown(shown);
    behind.SetTint(White);
    stage.Frame();
    // Only the content of the texture changes here, nothing in the image that shows it. The
    // blurred picture must be renewed all the same.
    picture->SetPixels(std::array{Color32(0, 0, 255)}); // as on a card whose picture is loaded later
    picture->Upload();
    stage.Frame();
    EXPECT_EQ(corner(), Color32(0, 0, 255));
    EXPECT_EQ(draws(), 2);
    front.SetTint({1, 1, 0, 1});
    stage.Frame();
    // Counted right after the change, without settling: what lies in front of the layer must never
    // cause the part behind it to be drawn again.
    EXPECT_EQ(Device::Counts().Draws, 2);
    const Ref<Material> shine = New<Material>(Shader::Find("UiBright"));
    behind.SetOwnMaterial(shine);
    stage.Run(0.1);
    shine->Set("_Shine", Vector4(1, 0, 0, 1));
    stage.Frame();
    EXPECT_EQ(corner(), Color32(255, 0, 0)) << "a material has changed";
    layer.SetTint({1, 1, 1, 0.5f}); // now one sees through it
    EXPECT_GT(draws(), 2);
    // Red seen through the layer mixes with blurred red, so the colour stays the same.
    EXPECT_EQ(corner(), Color32(255, 0, 0));

    layer.SetTint(White);
    // With the image gone, the layer blurs what the camera sees: a wall large enough to fill the
    // view.
    behind.SetEnabled(false);
    const Ref<Material> paint = scenes::Paint({0, 1, 0, 1}, "Unlit");
    scenes::Look({0, 0, -5}, {});
    scenes::Put("Wall", scenes::Block({20, 20, 1}), paint, {});
    stage.Run(0.1);
    paint->Set("_Color", Color(0, 0, 1, 1));
    stage.Frame();
    EXPECT_EQ(corner(), Color32(0, 0, 255)) << "a camera shows something else";
}

} // namespace

} // namespace platform
