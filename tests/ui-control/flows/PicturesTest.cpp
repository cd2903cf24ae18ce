/*
 * Opens two picture views on their own and connects them to small sources that record what the
 * views do. The map test sets what the source reports and checks the markers, while the sticker
 * test sends presses and drags through the input manager and checks what reaches the source. The
 * sources also count their users, so a view that forgets to release one when it is reconfigured or
 * destroyed is noticed.
 */
#include "contracts/items/GestureSpecifications.h"
#include "contracts/pictures/DynamicThumbnails.h"
#include "game/core/StartUp.h"
#include "platform/drawing/Texture.h"
#include "platform/ui/Control.h"
#include "support/ui/WidgetTest.h"
#include "ui/input/InputManager.h"
#include "ui/pictures/HabitatMapUI.h"
#include "ui/pictures/PlaceStickersUI.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"

#include <memory>

namespace kt7 {
namespace {

using platform::Vector2;

class Map final : public DynamicThumbnailHabitatMapBase {
public:
    // Position {0, 1} is the upper left corner, since y grows upwards, and direction {1, 0} points
    // to the right. The test looks for exactly this on the view.
    Map() : DynamicThumbnailHabitatMapBase({0, 1}, {1, 0}, 0.3f, 90) {}
    // Users rises with Use and falls with Release, so it must be back at 0 once no view shows the
    // map.
    int Hints = 0, Users = 0;

    IDynamicThumbnailUIStates UIState() override { return IDynamicThumbnailUIStates::Rotation90FlipX; }
    int32_t MaxHintCount() override { return 10; }
    // Writes as many entries as Hints says and returns that number. Hints must not be greater than
    // the span, for which MaxHintCount names 10.
    int32_t PopulateCurrentHints(std::span<platform::Vector3> hints) override {
        for (int i = 0; i < Hints; ++i) hints[static_cast<size_t>(i)] = {0.5f, 0.5f, 0};
        return Hints;
    }
    void Use(IDynamicThumbnailIApplier&) override { ++Users; }
    void Release(IDynamicThumbnailIApplier&) override { --Users; }
};

// Remembers the last place and size and adds up the turning, so the test can read what the
// gestures have led to.
class Stickers final : public IDynamicThumbnailPlaceStickers {
public:
    int Users = 0;
    Vector2 Place;
    float Turned = 0, Size = 0;

    GetDynamicThumbnailUseCases UseCase() override { return GetDynamicThumbnailUseCases::PlaceStickers; }
    IDynamicThumbnailUIStates UIState() override { return IDynamicThumbnailUIStates::Default; }
    void Use(IDynamicThumbnailIApplier&) override { ++Users; }
    void Release(IDynamicThumbnailIApplier&) override { --Users; }
    void SetPrototype(ILogicStickerPrototype*) override {}
    void SetFlipX(bool) override {}
    void SetFlipY(bool) override {}
    // The comma operator stores the value first and then returns true. Rotate and Zoom work in the
    // same way.
    bool Move(const IMoveSpecification& to) override {
        return Place = to.AsOnePointerDown()->RelativePositionNow, true;
    }
    // Adds the seconds the button was held, not an angle, so the expected result is simply the
    // length of the press.
    bool Rotate(const IRotateSpecification& by) override {
        return Turned += by.AsContinuouslyCalled()->SecondsSinceLastCall, true;
    }
    bool Zoom(const IZoomSpecification& to) override { return Size = to.AsFrom0To1()->ValueFrom0To1, true; }
    std::shared_ptr<IStickerPlacementData> GetPlacementData() override { return nullptr; }
};

class LivePictures : public WidgetTest {
protected:
    LivePictures()
        : WidgetTest([](StartUp& startUp) {
              startUp.Use<IInputManagerSettings>(
                  [] { return std::make_shared<InputManagerSettings>(platform::Input::Now().Actions()); });
              startUp.Use<IInputManager>([] { return std::make_shared<InputManager>(); });
          }) {}

    static const platform::RectTransform& Rect(const platform::Component& part) {
        return dynamic_cast<const platform::RectTransform&>(part.Transform());
    }
    // Works in world coordinates, so turned, mirrored or scaled parents are taken into account and
    // parts with different parents can be compared.
    static Vector2 Middle(const platform::Component& part) {
        const platform::Rect area = Rect(part).LocalRect();
        const auto middle = Rect(part).PointToWorld({area.x + area.width / 2, area.y + area.height / 2, 0});
        return {middle.x, middle.y};
    }
};

TEST_F(LivePictures, TheMapShowsPlaceHeadingAndHints) {
    auto& view = *widgets.Open("ui/pictures/HabitatMapUI").Get<DynamicThumbnailHabitatMapUIV2>();
    const auto map = std::make_shared<Map>();
    bool hints = true;
    view.Reconfigure({map, Fn([&hints] { return hints; })});
    // Runs a frame first, so that the view can react, and then counts only active children. Hidden
    // ones may stay below the parent.
    const auto shown = [&] {
        stage.Frame();
        int active = 0;
        for (platform::Transform* const child : view.ImageHintsParent->Children())
            active += child->Owner().ActiveInHierarchy();
        return active;
    };
    // The numbers fall on purpose: going from 7 to 3, the view has to hide hints it has already
    // shown.
    for (const int count : {7, 3, 0}) {
        map->Hints = count;
        EXPECT_EQ(shown(), count);
    }
    map->Hints = 4;
    // The view's callback refers to this variable, so the change takes effect without a new
    // Reconfigure. The four hints still exist but must not be seen.
    hints = false;
    EXPECT_EQ(shown(), 0);

    // The diver is in the upper left corner of the stored picture and looks right. The whole map is turned and
    // mirrored.
    const platform::Rect picture = Rect(*view.RawImage).LocalRect();
    const auto corner = Rect(*view.RawImage).PointToWorld({picture.x, picture.y + picture.height, 0});
    for (const platform::Component* const part :
         std::initializer_list<const platform::Component*>{view.ImagePosition.Get(), view.MapViewCone.Get()})
        EXPECT_LT((Middle(*part) - corner.XY()).Length(), 0.01f);
    // Turns the upward direction by the cone's own rotation alone. The result is the heading
    // within the stored picture, before the whole map is turned and mirrored.
    const platform::Vector3 ahead = view.MapViewCone->Transform().LocalRotation() * platform::Vector3(0, 1, 0);
    EXPECT_NEAR(ahead.x, 1, 1e-5f);
    EXPECT_EQ(view.RTForUIState->LocalScale().x, -1);

    const auto other = std::make_shared<Map>();
    view.Reconfigure({other, {}});
    EXPECT_EQ(map->Users, 0);
    EXPECT_EQ(other->Users, 1);
    // Destroying the view must release its source just as changing to another source does.
    platform::DestroyNow(&view.Owner());
    EXPECT_EQ(other->Users, 0);
}

TEST_F(LivePictures, AStickerIsDraggedAndTurnsWhileItsButtonIsHeld) {
    auto& view = *widgets.Open("ui/pictures/PlaceStickersUI").Get<DynamicThumbnailPlaceStickersV2UI>();
    const auto stickers = std::make_shared<Stickers>();
    view.Reconfigure(DynamicThumbnailCallbacks(stickers, Fn([] { return true; })));
    stage.Run(0.1);
    const Vector2 middle = Middle(*view.RawImage);
    stage.Press(middle);
    stage.Move(middle + Vector2(40, 0));
    stage.Run(0.1);
    stage.Release();
    stage.Run(0.1);
    // The drag starts in the middle of the picture, at 0.5 and 0.5, and goes only to the right. So
    // x must grow noticeably while y stays where it was.
    EXPECT_GT(stickers->Place.x, 0.55f);
    EXPECT_NEAR(stickers->Place.y, 0.5f, 0.02f);

    stage.Press(Middle(*view.ButtonRotate));
    stage.Run(0.5);
    stage.Release();
    stage.Run(0.1);
    // Half a second of holding should add up to about 0.5. The tolerance allows for the frames
    // around the press and the release.
    EXPECT_NEAR(stickers->Turned, 0.5f, 0.1f);

    // On another creature the sticker has its usual size again, which the slider must show.
    auto& size = *view.SliderSize->Owner().GetInChildren<platform::Slider>();
    const float usual = size.Value();
    size.SetValue(0.9f);
    EXPECT_FLOAT_EQ(stickers->Size, 0.9f);
    // The same source again means the same sticker, so the slider must keep 0.9. Only another
    // source, as below, sets it back.
    view.Reconfigure(DynamicThumbnailCallbacks(stickers, Fn([] { return true; })));
    EXPECT_FLOAT_EQ(size.Value(), 0.9f);
    view.Reconfigure(DynamicThumbnailCallbacks(std::make_shared<Stickers>(), Fn([] { return true; })));
    EXPECT_FLOAT_EQ(size.Value(), usual);

    // Pressing a control in front of the picture must not move the sticker.
    view.Reconfigure(DynamicThumbnailCallbacks(stickers, Fn([] { return true; })));
    const Vector2 before = stickers->Place;
    // Moves the slider in front of the picture, so that one press hits both and only the slider
    // may react.
    dynamic_cast<platform::RectTransform&>(view.SliderSize->Transform()).SetAnchoredPosition({65, 200});
    stage.Run(0.1);
    stage.Press(Middle(*view.SliderSize));
    stage.Run(0.1);
    stage.Release();
    stage.Run(0.1);
    EXPECT_EQ(stickers->Place, before);

    // Without a picture, the view no longer reacts to gestures.
    view.Reconfigure(DynamicThumbnailCallbacks());
    // This source was handed over three times, with another one in between, so the 0 also shows
    // that every use was matched by a release.
    EXPECT_EQ(stickers->Users, 0);
    stage.Drag(middle, middle + Vector2(0, 60));
    EXPECT_EQ(stickers->Place, before);
}

} // namespace
} // namespace kt7
