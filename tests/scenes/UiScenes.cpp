/*
 * Builds user interfaces in code, so that a picture shows how texts, images and controls are laid
 * out and drawn. Each scene starts with Window, which makes the camera and canvas, and hangs its
 * elements below the returned transform. Panel and Label go through Node, which places them by
 * their parent's upper left corner, and Box joins the two. The scenes return without cleaning up,
 * as the picture is taken from what they leave. Where a control has parts, these are made first
 * and then handed to it.
 */
#include "platform/content/Content.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ScrollArea.h"
#include "platform/ui/Text.h"
#include "platform/views/Views.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

#include <cmath>

namespace scenes {

using namespace platform;

namespace {

RectTransform& Window() {
    Look({0, 0, -10}, {}, {0.1f, 0.3f, 0.4f, 1});
    SceneObject& root = Create<RectTransform>("Canvas");
    root.Add<Canvas>();
    root.Add<GraphicRaycaster>();
    return *root.Get<RectTransform>();
}

RectTransform& Node(Transform& parent, Rect place) { // `place`: from the parent's upper left corner, y downwards
    RectTransform& rect = *Create<RectTransform>("Node", &parent).Get<RectTransform>();
    // Both anchors lie in the parent's upper left corner, so the size delta is the size itself.
    // Anchored positions grow upwards, hence the minus: a place at y 30 gets -30.
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetPivot({0, 1});
    rect.SetSizeDelta({place.width, place.height});
    rect.SetAnchoredPosition({place.x, -place.y});
    return rect;
}

Image& Panel(Transform& parent, Rect place, Color tint) {
    Image& image = Node(parent, place).Owner().Add<Image>();
    image.SetTint(tint);
    return image;
}

Text& Label(Transform& parent, Rect place, const std::string& string, float size = 20) {
    Text& text = Node(parent, place).Owner().Add<Text>();
    text.SetString(string);
    text.SetFontSize(size);
    return text;
}

// A ring with a soft edge, on which one sees how borders and fills are drawn.
Sprite Ring() {
    constexpr int size = 48;
    const Ref<Texture2D> texture = New<Texture2D>(size, size, TextureFormat::Argb32, true);
    std::vector<Color32> pixels;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Distance from the middle of the 48 pixels, which lies between pixels 23 and 24.
            // Beyond 17 the ring is white; within, green grows with the row, so a flipped or
            // turned picture can be told from an upright one.
            const float away = Vector2(static_cast<float>(x) - 23.5f, static_cast<float>(y) - 23.5f).Length();
            const Color color = away > 17 ? Color(1, 1, 1, 1) : Color(0.6f, 0.75f + static_cast<float>(y) / 200, 1, 1);
            // Opaque up to a distance of 22.5 and clear from 23.5, which makes an edge one pixel
            // soft.
            pixels.emplace_back(color.WithAlpha(Clamp01(23.5f - away)));
        }
    texture->SetPixels(pixels);
    texture->Upload();
    Sprite sprite;
    sprite.Picture = texture;
    sprite.Area = {0, 0, size, size};
    // Borders of 20 on all sides leave a middle of 8 by 8 pixels to be stretched or repeated.
    sprite.Borders = {20, 20, 20, 20};
    return sprite;
}

void Texts() {
    RectTransform& window = Window();
    // Pairs of font size and box height. Panel and label get the same place, so a text that
    // doesn't fit its height shows against the dark box.
    static constexpr std::pair<float, float> styles[] = {{40, 47}, {30, 35}, {22, 27}, {20, 24}, {16, 19}, {10, 12}};
    static const char* const scripts[] = {"Ångström fjord", "Морской ёж", "水族館のさかな", "한국어 물고기"};
    float y = 10;
    for (const auto& [size, height] : styles) {
        for (int i = 0; i < 4; ++i) {
            const Rect place{10 + static_cast<float>(i) * 238, y, 230, height};
            Panel(window, place, {0, 0, 0, 0.4f});
            Label(window, place, scripts[i], size);
        }
        y += height + 6;
    }
    const char* words = "Water must be changed now and then, or the fish fall ill.";
    for (int anchor = 0; anchor < 9; ++anchor) {
        // A grid of three by three boxes. It starts at 240, below the rows of styles, which end at
        // 210.
        const Rect place{10 + static_cast<float>(anchor % 3) * 318, 240 + static_cast<float>(anchor / 3) * 98, 310, 92};
        Panel(window, place, {1, 1, 1, 0.15f});
        Text& text = Label(window, place, words, 18);
        // Relies on the anchors having the values 0 to 8.
        text.SetAnchor(static_cast<TextAnchors>(anchor));
        // The odd boxes also get a shadow and the last one an outline, so effects are seen
        // together with different anchors.
        if (anchor % 2 == 1) text.Owner().Add<DropShadow>().SetDistance({1.5f, -1.5f});
        if (anchor == 8) text.Owner().Add<platform::Outline>();
    }
}

void Images() {
    RectTransform& window = Window();
    const Sprite ring = Ring();
    // Puts the ring into a grid of six columns: index 16 is column 4, row 2, at (640, 270). The
    // reference it returns lets each example change only what it shows.
    const auto put = [&](int index, float width = 130) -> Image& {
        Image& image = Panel(
            window, {20 + static_cast<float>(index % 6) * 155, 20 + static_cast<float>(index / 6) * 125, width, 110},
            White);
        image.SetShown(ring);
        return image;
    };
    put(0);
    put(1).SetPreserveAspect(true);
    put(2).SetType(ImageTypes::Sliced);
    Image& frame = put(3);
    frame.SetType(ImageTypes::Sliced);
    frame.SetFillCenter(false);
    // Only 24 wide, while the ring's left and right borders are 20 each: a sliced image too narrow
    // for its borders.
    put(4, 24).SetType(ImageTypes::Sliced);
    put(5).SetType(ImageTypes::Tiled);
    for (int i = 0; i < 6; ++i) {
        Image& filled = put(6 + i);
        filled.SetType(ImageTypes::Filled);
        filled.SetFillAmount(0.65f);
        // The pairs 0-1, 2-3 and 4-5 share a fill method, and the second of each pair fills from
        // the other end.
        filled.SetFillMethod(static_cast<FillMethods>(i / 2));
        filled.SetFillReversed(i % 2 == 1);
    }
    // Masks: a hard one, a soft one, one in the shape of the ring, and one within another
    for (int i = 0; i < 4; ++i) {
        Image& holder = put(12 + i);
        holder.SetTint({0, 0, 0, 0.3f});
        SceneObject& object = holder.Owner();
        if (i < 2) object.Add<RectMask>().SetSoftness(i == 0 ? Vector2Int() : Vector2Int(30, 20));
        if (i >= 2) {
            holder.SetTint(White);
            object.Add<Mask>().SetShowGraphic(i == 3);
        }
        // As large as the holder but moved by 30 both ways, so it sticks out to the right and
        // below, where the mask must cut it off.
        Image& inside = Panel(object.Transform(), {30, 30, 130, 110}, {1, 0.5f, 0.2f, 1});
        if (i == 3) {
            inside.SetShown(ring);
            inside.Owner().Add<Mask>();
            // Reaches from -40 to 160 across a parent 130 wide, so it sticks out on both sides and
            // is cut by the inner and the outer mask.
            Panel(inside.Transform(), {-40, 40, 200, 30}, {0.2f, 0.8f, 0.3f, 1});
        }
    }
    Image& shadowed = put(16);
    shadowed.Owner().Add<DropShadow>().SetDistance({6, -6});
    Image& turned = put(17);
    turned.Transform().SetLocalEuler({0, 0, 20});
    // The pivot is the upper left corner, so with a negative x scale the mirrored image reaches to
    // the left of its place, towards the image before it.
    turned.Transform().SetLocalScale({-0.8f, 0.8f, 1});
    turned.Owner().Add<CanvasGroup>().SetAlpha(0.5f);
    put(18).SetTint({1, 0.3f, 0.3f, 1});
    // Made after the tinted ring and laid over its right half, so there is something behind the
    // pane to blur.
    Panel(window, {85, 415, 160, 60}, {0.8f, 0.9f, 1, 1}).SetOwnMaterial(New<Material>(Shader::Find("Backdrop")));
}

// A button with a colour for each state.
class Shown : public Button {
public:
    void OnState(SelectionStates state, bool) override {
        // Indexed by the value of the state, so the colours must stay in the order of
        // SelectionStates, one for each.
        static const Color colors[] = {{0.2f, 0.4f, 0.8f, 1},
                                       {0.4f, 0.6f, 1, 1},
                                       {0.1f, 0.2f, 0.4f, 1},
                                       {0.2f, 0.7f, 0.7f, 1},
                                       {0.4f, 0.4f, 0.4f, 1}};
        // Does nothing on an object without an image.
        if (Image* image = Owner().Get<Image>()) image->SetTint(colors[static_cast<int>(state)]);
    }
};

// Keeps a control selected, whatever is touched.
class Chosen : public Component {
public:
    // Done anew each frame, so a selection that goes elsewhere comes back in the next one.
    void OnFrame() override { UiEvents::Now().SetSelected(&Owner()); }
};

void Controls() {
    RectTransform& window = Window();
    // Makes one button per state, in a row chosen by the state's value, and brings it into that
    // state the way a user would: by switching it off, selecting it or feeding input. A new state
    // would add a row by itself, but it also needs a colour in Shown.
    for (const SelectionStates state : EnumValues<SelectionStates>()) {
        const int i = static_cast<int>(state);
        Image& back = Panel(window, {30, 30 + static_cast<float>(i) * 60, 200, 48}, White);
        Button& button = back.Owner().Add<Shown>();
        Label(back.Transform(), {0, 0, 200, 48}, EnumName(state), 22).SetAnchor(TextAnchors::MiddleCenter);
        button.SetInteractable(state != SelectionStates::Disabled);
        if (state == SelectionStates::Selected) back.Owner().Add<Chosen>();
        // The kind matters only for the two states that feed the event below: a finger for the
        // pressed button, a mouse for the highlighted one. No release follows, so the button stays
        // pressed.
        DeviceEvent touch{.Kind = state == SelectionStates::Pressed ? DeviceEvent::Kinds::FingerDown
                                                                    : DeviceEvent::Kinds::MouseMove};
        // The middle of the button in world space serves as the touch position, which takes the
        // canvas's world units to be those of the input.
        touch.Position = back.Transform().PointToWorld(Vector3(back.Place().LocalRect().Center())).XY();
        if (state == SelectionStates::Pressed || state == SelectionStates::Highlighted) Input::Now().Feed(touch);
    }
    for (const bool on : {false, true}) {
        Image& box = Panel(window, {280 + (on ? 60.0f : 0.0f), 220, 40, 40}, {0, 0, 0, 0.5f});
        Toggle& toggle = box.Owner().Add<Toggle>();
        toggle.SetCheckmark(&Panel(box.Transform(), {8, 8, 24, 24}, {0.3f, 0.8f, 0.4f, 1}));
        toggle.SetIsOn(on);
    }
    for (int i = 0; i < 3; ++i) {
        Image& bar = Panel(window, {280, 40 + static_cast<float>(i) * 60, 300, 20}, {0, 0, 0, 0.5f});
        Slider& slider = bar.Owner().Add<Slider>();
        RectTransform& fill = Panel(bar.Transform(), {0, 0, 0, 0}, {0.3f, 0.8f, 0.4f, 1}).Place();
        // Anchored along the whole left edge with a size of zero, the fill gets the bar's height
        // and starts with no width.
        fill.SetAnchors({0, 0}, {0, 1});
        RectTransform& handle = Panel(bar.Transform(), {0, 0, 16, 30}, White).Place();
        handle.SetAnchors({0, 0.5f}, {0, 0.5f});
        // Centred on its anchor, the handle stands out 5 units above and below the bar, which is
        // 20 high.
        handle.SetPivot({0.5f, 0.5f});
        slider.SetFill(&fill);
        slider.SetHandle(&handle);
        slider.SetDirection(i == 2 ? SliderDirections::RightToLeft : SliderDirections::LeftToRight);
        // The bars stand at 0.3, 0.6 and 0.9, the last one measured from the right.
        slider.SetValue(0.3f * static_cast<float>(i + 1));
    }
    // A column of rows with different heights, half scrolled
    Image& view = Panel(window, {620, 30, 310, 480}, {0, 0, 0, 0.3f});
    view.Owner().Add<RectMask>().SetSoftness({0, 20});
    // The height of 100 is only a start; the fitter below makes the content as high as its rows.
    RectTransform& content = Node(view.Transform(), {0, 0, 310, 100});
    VerticalGroup& column = content.Owner().Add<VerticalGroup>();
    column.SetSpacing(6);
    column.SetControlWidth(true);
    column.SetExpandWidth(true);
    content.Owner().Add<SizeFitter>().SetFitHeight(true);
    for (int i = 0; i < 20; ++i)
        Label(Panel(content, {0, 0, 100, static_cast<float>(30 + i % 3 * 14)},
                    FromHsv(static_cast<float>(i) / 20, 0.6f, 0.7f))
                  .Transform(),
              {8, 3, 200, 24}, "Row " + std::to_string(i));
    ScrollView& scroll = view.Owner().Add<ScrollView>([&](ScrollView& made) {
        made.Params().Viewport = &view.Place();
        made.Params().Content = &content;
    });
    // The position set next is a share of the way the content can scroll. Before the layout the
    // content is still 100 high, less than the view, and a half would mean nothing.
    Canvas::LayoutNow();
    scroll.SetNormalizedPosition({0, 0.5f});
}

// The box in which an input field or a dropdown shows its text.
Text& Box(Transform& parent, Rect place, const std::string& string, Color tint = {0.1f, 0.1f, 0.2f, 1}) {
    Image& back = Panel(parent, place, {0.9f, 0.95f, 1, 1});
    // The text keeps 8 units free on both sides: 284 in a box 300 wide. Callers reach the box
    // itself as the parent of the returned text.
    Text& text = Label(back.Transform(), {8, 0, place.width - 16, place.height}, string, 20);
    text.SetAnchor(TextAnchors::MiddleLeft);
    text.SetTint(tint);
    return text;
}

void Fields() {
    RectTransform& window = Window();
    const auto field = [&](float y, const char* string) -> InputField& {
        Text& text = Box(window, {30, y, 300, 36}, "");
        // The field goes on the box, not on the text in it. The hint below gets the same inset and
        // size as the text, so both start at the same spot.
        InputField& made = text.Transform().Parent()->Owner().Add<InputField>();
        Text& hint = Label(*text.Transform().Parent(), {8, 0, 284, 36}, "Give it a name", 20);
        hint.SetAnchor(TextAnchors::MiddleLeft);
        hint.SetTint({0.5f, 0.5f, 0.6f, 1});
        made.SetDisplay(&text);
        made.SetPlaceholder(&hint);
        made.SetString(string);
        return made;
    };
    field(30, "");
    field(80, "Goldie");
    field(130, "A name that is far too long for its field");
    InputField& edited = field(180, "Nemo and friends, all of them");
    // Editing begins before the keys are pressed, so that they act on a field that is in use.
    edited.BeginEditing();
    for (int i = 0; i < 4; ++i) edited.Press(InputField::Keys::Left, true);

    for (const bool below : {true, false}) { // a dropdown with room below it, and one at the lower edge
        Text& caption = Box(window, {below ? 380.0f : 660.0f, below ? 30.0f : 660.0f, 240, 36}, "");
        SceneObject& owner = caption.Transform().Parent()->Owner();
        // The list hangs right below its box and is 200 high: for the lower dropdown it would
        // reach from 696 to 896.
        Image& list = Panel(owner.Transform(), {0, 36, 240, 200}, {0.8f, 0.85f, 0.9f, 1});
        Text& label = Box(list.Transform(), {2, 2, 236, 34}, "Item");
        label.Transform().Parent()->Owner().Add<Button>();
        // Switched off before the dropdown gets it, so the list and its sample item aren't drawn
        // by themselves.
        list.Owner().SetActive(false);
        Dropdown& dropdown = owner.Add<Dropdown>();
        dropdown.SetList(&list.Place());
        dropdown.SetCaptionText(&caption);
        dropdown.SetItemText(&label);
        dropdown.SetOptions({{"Fresh water", {}}, {"Salt water", {}}, {"Brackish water", {}}});
        // Options count from 0, so this chooses "Salt water".
        dropdown.SetValue(1);
        dropdown.Open();
    }
}

void StandIn() {
    RectTransform& window = Window();
    // Puts a copy of the view below the canvas. The result of ViewOf is dereferenced at once, so
    // there must be a view for this name.
    Instantiate(*ViewOf("Dropdown"), &window);
}

} // namespace

std::span<const TestScene> UiScenes() {
    static constexpr TestScene scenes[] = {
        {"Texts", "Every size in four scripts, in boxes of the promised heights; the nine anchors", Texts, 3, 1920,
         1080},
        {"Images", "Simple, sliced, tiled and filled images; masks; shadow, turn, tint and a pane that blurs", Images,
         3, 1280, 960},
        {"Controls", "Buttons in their states, toggles, sliders, a column half scrolled", Controls, 3, 1280, 960},
        {"Fields", "Input fields: empty, filled, too long, edited; dropdowns open downwards and upwards", Fields, 3,
         1280, 960},
        {"StandIn", "A view that nobody has laid out yet", StandIn, 3, 960, 540},
    };
    return scenes;
}

} // namespace scenes
