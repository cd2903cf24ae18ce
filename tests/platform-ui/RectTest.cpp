#include "platform/scene/SceneObject.h"
#include "platform/stage/UiStage.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"

#include <gtest/gtest.h>

namespace platform {

namespace {

RectTransform& Node(const char* name, RectTransform& parent) {
    return *Create<RectTransform>(name, &parent).Get<RectTransform>();
}

void ExpectNear(Vector2 a, Vector2 b) {
    EXPECT_NEAR(a.x, b.x, 1e-3f);
    EXPECT_NEAR(a.y, b.y, 1e-3f);
}

// The canvas has 960 x 540 units of 2 pixels each.
TEST(RectTest, PlacesFollowAnchorsAndPivots) {
    UiStage stage;
    ExpectNear(stage.Root().Size(), {960, 540});
    RectTransform& frame = Node("Frame", stage.Root());
    frame.SetSizeDelta({200, 100});
    frame.SetAnchoredPosition({10, 20});
    ExpectNear(frame.Position().XY(), {980, 580});

    struct Case {
        // `corner` is the rectangle's lower left corner, relative to that of the frame.
        Vector2 low, high, pivot, delta, place, size, corner;
    };
    for (const Case& c : {
             Case{{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {0, 0}, {200, 100}, {0, 0}},
             Case{{0, 0}, {1, 1}, {0, 1}, {-20, -10}, {5, -5}, {180, 90}, {5, 5}},
             Case{{1, 1}, {1, 1}, {1, 1}, {40, 30}, {0, 0}, {40, 30}, {160, 70}},
             Case{{0.5f, 0}, {0.5f, 1}, {0.5f, 0.5f}, {50, 0}, {10, 0}, {50, 100}, {85, 0}},
         }) {
        RectTransform& rect = Node("Child", frame);
        rect.SetAnchors(c.low, c.high);
        rect.SetPivot(c.pivot);
        rect.SetSizeDelta(c.delta);
        rect.SetAnchoredPosition(c.place);
        ExpectNear(rect.Size(), c.size);
        const Vector2 corner = rect.PointToWorld(Vector3(rect.LocalRect().Min())).XY();
        ExpectNear((corner - frame.PointToWorld(Vector3(frame.LocalRect().Min())).XY()) / 2, c.corner);
        frame.SetSizeDelta({400, 100}); // all children follow at once
        ExpectNear(rect.Size(), c.size + (c.high - c.low) * Vector2(200, 0));
        frame.SetSizeDelta({200, 100});
        const Vector3 before = rect.Position();
        rect.SetPosition(before + Vector3(7, 8, 0));
        ExpectNear(rect.AnchoredPosition(), c.place + Vector2(3.5f, 4));
        ExpectNear(rect.SizeDelta(), c.delta);
    }
}

// Windows that slide or fade in aren't drawn before they can be seen, which would hold up the frame that creates them.
TEST(RectTest, GraphicsAreFilledOnceTheyCanBeSeen) {
    struct Card : Image {
        int Fills = 0;
        void FillMesh(UiMesh& mesh) override { ++Fills, Image::FillMesh(mesh); }
    };
    UiStage stage;
    RectTransform& window = Node("Window", stage.Root());
    Card& card = window.Owner().Add<Card>();
    CanvasGroup& group = window.Owner().Add<CanvasGroup>();
    const auto fills = [&](float height, float alpha) {
        window.SetAnchoredPosition({0, height});
        group.SetAlpha(alpha);
        stage.Frame();
        return card.Fills;
    };
    EXPECT_EQ(fills(-540, 1), 0) << "below the screen";
    EXPECT_EQ(fills(540, 1), 0) << "above it";
    EXPECT_EQ(fills(0, 0), 0) << "transparent";
    EXPECT_EQ(fills(0, 0.1f), 1);
}

TEST(RectTest, AnotherParentKeepsWhatIsAskedFor) {
    UiStage stage;
    RectTransform& from = Node("From", stage.Root());
    RectTransform& to = Node("To", stage.Root());
    from.SetSizeDelta({100, 50});
    to.SetSizeDelta({500, 300});
    to.SetAnchoredPosition({100, 0});
    to.SetLocalScale({2, 2, 1});
    RectTransform& child = Node("Child", from);
    child.Stretch({5, 5, 5, 5});

    const Vector3 place = child.Position();
    child.SetParent(&to);
    ExpectNear(child.Position().XY(), place.XY());
    ExpectNear(child.Size(), {90, 40});
    EXPECT_NEAR(child.Scale().x, 2, 1e-4f); // still 2 pixels per unit

    child.SetParent(&from, Keep::Local);
    ExpectNear(child.SizeDelta(), {90 - 500, 40 - 300});
}

class Watcher : public Component, public RectListener {
public:
    void OnRectChanged() override { sizes.push_back(Owner().Get<RectTransform>()->Size()); }
    std::vector<Vector2> sizes;
};

TEST(RectTest, SizesAreToldOnceAndWhenTheyChange) {
    UiStage stage;
    RectTransform& frame = Node("Frame", stage.Root());
    RectTransform& child = Node("Child", frame);
    child.Stretch();
    const Watcher& watcher = child.Owner().Add<Watcher>();
    stage.Frame();
    child.SetAnchoredPosition({5, 5});
    stage.Frame();
    frame.SetSizeDelta({300, 100});
    stage.Frame();
    EXPECT_EQ(watcher.sizes, (std::vector<Vector2>{{100, 100}, {300, 100}}));
}

} // namespace

} // namespace platform
