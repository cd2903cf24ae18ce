#include "core/components/RootCanvas.h"
#include "core/managers/ManagerBase.h"
#include "core/observables/ObservableObjectDummy.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/RectTransformExtensions.h"
#include "core/ui/Touchable.h"
#include "core/ui/WaveImage.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/Image.h"
#include "support/core/BareUIContext.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using namespace platform;

// The canvas has 960 x 540 units of 2 pixels each.
struct UiGraphicsTest : testing::Test {
    RectTransform& Node(const char* name, Vector2 size, Vector2 place = {}) {
        RectTransform& rect = *Create<RectTransform>(name, &stage.Root()).Get<RectTransform>();
        rect.SetSizeDelta(size);
        rect.SetAnchoredPosition(place);
        return rect;
    }
    UiStage stage;
};

TEST_F(UiGraphicsTest, WavesFillTheirRectangleAndOnlyMoveAfterwards) {
    WaveImage& waves = Node("Waves", {400, 100}).Owner().Add<WaveImage>();
    UiMesh mesh;
    waves.FillMesh(mesh);
    ASSERT_EQ(mesh.Count(), 3 * 82);
    EXPECT_EQ(mesh.Triangles().size(), 240u * 3);
    EXPECT_NEAR(mesh.At(0).Position.y, 70, 1); // the wave has just begun to rise
    EXPECT_NEAR(mesh.At(0).Position.y - mesh.At(1).Position.y, 40, 1e-3f);
    EXPECT_EQ(mesh.At(2).Position, mesh.At(0).Position);
    EXPECT_NEAR(mesh.At(81).Position.x, 400, 1e-2f);
    EXPECT_EQ(mesh.At(82).Tint, Color32(0, 128, 168, 128));

    stage.Run(0.5);
    UiMesh anew;
    waves.FillMesh(mesh);
    waves.OnRectChanged();
    waves.FillMesh(anew);
    EXPECT_GT(std::abs(mesh.At(0).Position.y - 70), 1);
    for (int i = 0; i < mesh.Count(); ++i) EXPECT_EQ(mesh.At(i).Position, anew.At(i).Position);
    EXPECT_EQ(mesh.Triangles(), anew.Triangles());

    waves.Place().SetSizeDelta({400, 0});
    waves.FillMesh(mesh);
    EXPECT_EQ(mesh.Count(), 3 * 82);
}

struct Screen final : ManagerBase<IScreenManager>, IScreenProperties {
    Vector2 ScreenScale() const override { return {2, 2}; }
    Vector2Int FullSize() const override { return {1920, 1080}; }
    Rect SafeArea() const override { return {0, 0, 1920, 1080}; }
    ScreenSizeTypesPotentiallyWrong ScreenSizeType() const override { return {}; }
    IObservableObject<const IScreenProperties*>& ScreenProperties() override { return properties; }
    ObservableObjectDummy<const IScreenProperties*> properties{this};
};

struct Context final : tests::BareUIContext {
    IScreenManager* ScreenManager() const override { return &screen; }
    mutable Screen screen;
};

TEST_F(UiGraphicsTest, ABlockerLetsTouchesThroughItsHolesOnly) {
    int clicks = 0;
    RectTransform& button = Node("Button", {960, 540});
    button.Owner().Add<Image>();
    button.Owner().Add<Button>().Clicked.Add([&] { ++clicks; });
    RectTransform& hole = Node("Hole", {100, 50});            // covers 860 to 1060, 490 to 590 pixels
    RectTransform& other = Node("Other", {10, 10}, {300, 0}); // covers 1550 to 1570, 530 to 550 pixels
    auto& blocker = Node("Blocker", {960, 540}).Owner().Add<TouchableWithCutout>();
    const auto passes = [&](Vector2 point) {
        clicks = 0;
        stage.Tap(point);
        return clicks == 1;
    };
    EXPECT_FALSE(passes({960, 540}));
    const Context context;
    blocker.SetHandlingRectTransform(&hole, {&other}, &context);
    EXPECT_TRUE(passes({860, 490}));
    EXPECT_FALSE(passes({1060, 540}));
    EXPECT_FALSE(passes({960, 590}));
    EXPECT_TRUE(passes({1555, 535}));
    blocker.SetHandlingRectTransform(&hole, {}, &context);
    EXPECT_FALSE(passes({1555, 535}));
}

TEST_F(UiGraphicsTest, RectanglesArePlacedByTheirCornersAndKeptInBounds) {
    namespace Places = RectTransformExtensions;
    const Vector2 scale{2, 2};
    RectTransform& rect = Node("Rect", {100, 50});
    rect.SetPivot({0.25f, 1});
    Places::SetLowerLeftInScreenCoordinates(rect, {10, 20}, scale);
    EXPECT_EQ(rect.Position(), Vector3(60, 120, 0));
    EXPECT_EQ(Places::GetRectInScreenCoordinates(rect, scale), Rect(10, 20, 200, 100));
    EXPECT_EQ(Places::GetUpperCenterInScreenCoordinates(rect, scale), Vector2(110, 120));
    Places::SetLowerRightInScreenCoordinates(rect, {210, 20}, scale);
    EXPECT_EQ(Places::GetLowerRightInScreenCoordinates(rect, scale), Vector2(210, 20));
    EXPECT_EQ(Places::GetLowerLeftInScreenCoordinates(rect, scale), Vector2(10, 20));
    Places::SetLowerCenterInScreenCoordinates(rect, {110, 20}, scale);
    EXPECT_EQ(Places::GetCenterInScreenCoordinates(rect, scale), Vector2(110, 70));

    RectTransform& outer = Node("Outer", {200, 100}); // covers 760 to 1160, 440 to 640 pixels
    const auto kept = [&](Vector3 place, bool across, bool up) {
        return Places::GetPositionIntoBounds(rect, place, &outer, scale, across, up);
    };
    EXPECT_EQ(kept({0, 0, 3}, true, true), Vector3(810, 540, 3));
    EXPECT_EQ(kept({5000, 5000, 0}, true, false), Vector3(1010, 5000, 0));
    EXPECT_EQ(kept({5000, 5000, 0}, false, true), Vector3(5000, 640, 0));
    EXPECT_EQ(Places::GetPositionIntoBounds(rect, {1, 2, 3}, nullptr, scale, true, true), Vector3(1, 2, 3));
    rect.SetSizeDelta({400, 50}); // wider than `outer`: its left edge is aligned, or else its right one
    EXPECT_EQ(kept({0, 600, 0}, true, true).x, 960);
    EXPECT_EQ(kept({970, 600, 0}, true, true).x, 560);
}

TEST_F(UiGraphicsTest, TheRootCanvasFindsItsCanvasAgain) {
    SceneObject& object = stage.Root().Owner();
    auto& root = object.Add<RootCanvas>();
    EXPECT_EQ(root.Canvas(), object.Get<Canvas>());
    DestroyNow(object.Get<Canvas>());
    EXPECT_EQ(root.Canvas(), nullptr);
    const Canvas& next = object.Add<Canvas>();
    EXPECT_EQ(root.Canvas(), &next);
}

} // namespace
} // namespace kt7
