/*
 * Drags small test components with the stage's pointer and checks where they end up. Item and
 * Target pass their pointer events on to the helpers, which call back to ask whether a drop is
 * allowed and to report how it ended. Both components write these reports into the fixture's
 * `heard`, so a single text shows what happened and in which order.
 */
#include "core/ui/Touchable.h"
#include "support/ui/WidgetTest.h"
#include "ui/input/DragDropHelpers.h"
#include "ui/input/DragDropManager.h"

#include "game/core/StartUp.h"

#include <fmt/core.h>

#include <memory>

namespace kt7 {
namespace {

using platform::PointerEvent, platform::RectTransform, platform::Vector2;

// A component that can be dragged. Notes in `Heard` whether it landed on a target or went back.
class Item final : public platform::Component, public IDraggableHelperCallbacks, public platform::PointerDrag {
public:
    // Points to the fixture's text. It must be set before a drag ends, as the callbacks write
    // through it without a check.
    std::string* Heard = nullptr;
    std::unique_ptr<DraggableHelper> Helper;
    // The item agrees to any target, so `Takes` of the target alone decides.
    DropResults CanDropOntoInternal(IDropTarget&) override { return DropResults::SuccessDropped; }
    RectTransform* DraggableRect() override { return Owner().Get<RectTransform>(); }
    void DragFullyEndedWithDropInternal(const DetailedDropTarget& target) override {
        *Heard += "landed " + platform::EnumName(target.Position) + " ";
    }
    void DragFullyEndedWithoutDropInternal() override { *Heard += "back "; }
    void OnBeginDrag(const PointerEvent& event) override { Helper->OnBeginDrag(event); }
    void OnDrag(const PointerEvent& event) override { Helper->OnDrag(event); }
    void OnEndDrag(const PointerEvent& event) override { Helper->OnEndDrag(event); }
    // The helper was built with a reference to this component, so it goes as soon as the object is
    // destroyed.
    void OnDestroyed() override { Helper.reset(); }
};

// The counterpart of Item. It notes only the drops that it has received.
class Target final : public platform::Component,
                     public IDropTargetHelperCallbacks,
                     public platform::PointerDrop,
                     public platform::PointerHover {
public:
    std::string* Heard = nullptr;
    bool Takes = true;
    std::unique_ptr<DropTargetHelper> Helper;
    DropResults CanDropOntoInternal(IDraggable&) override {
        return Takes ? DropResults::SuccessDropped : DropResults::ErrorDropNotSupported;
    }
    RectTransform* DropTargetRect() override { return Owner().Get<RectTransform>(); }
    void DroppedOntoInternal(const DetailedDraggable&) override { *Heard += "taken "; }
    void OnDrop(const PointerEvent& event) override { Helper->OnDrop(event); }
    void OnPointerEnter(const PointerEvent& event) override { Helper->OnPointerEnter(event); }
    void OnPointerExit(const PointerEvent& event) override { Helper->OnPointerExit(event); }
    void OnPointerMove(const PointerEvent& event) override { Helper->OnPointerMove(event); }
    void OnDestroyed() override { Helper.reset(); }
};

class DragAndDrop : public WidgetTest {
protected:
    DragAndDrop()
        : WidgetTest([](StartUp& startUp) {
              startUp.Use<IDragDropManagerSettings>([] {
                  // Both references are empty, so the manager has to do without a canvas and a
                  // rectangle from its settings.
                  return std::make_shared<DragDropManagerSettings>(platform::Ref<platform::Canvas>(),
                                                                   platform::Ref<RectTransform>());
              });
              startUp.Use<IDragDropManager>([] { return std::make_shared<DragDropManager>(); });
          }) {}

    // `at` is the wanted centre in pixels of the screen. The helper comes last because it needs
    // the finished component.
    template <class T, class THelper>
    T& Make(Vector2 at) {
        auto& object = platform::Create<RectTransform>("Item", &widgets.Views());
        object.Add<Touchable>();
        auto& rect = *object.Get<RectTransform>();
        rect.SetAnchors({0, 0}, {0, 0});
        rect.SetPivot({0.5f, 0.5f});
        // One unit here is two pixels: (1400, 500) becomes (700, 250). This holds because the
        // anchors are in the corner and the pivot is in the middle.
        rect.SetAnchoredPosition(at / 2);
        T& component = object.Add<T>();
        component.Heard = &heard;
        component.Helper = std::make_unique<THelper>(Context(), component);
        stage.Frame();
        return component;
    }
    // Also empties the text, so the next check sees only what came after this one.
    std::string Heard() { return std::exchange(heard, {}); }
    std::string heard;
};

TEST_F(DragAndDrop, ItemsLandWhereBothAgreeAndElseGoBackToTheirPlace) {
    Target& target = Make<Target, DropTargetHelper>({1400, 500});
    Item& item = Make<Item, DraggableHelper>({400, 500});
    Make<Item, DraggableHelper>({100, 100}); // a sibling above it
    platform::Transform& place = item.Owner().Transform();
    // Since a sibling was added later, an item that came back to the end of the list would have
    // another index.
    const int index = place.SiblingIndex();

    const auto drag = [&] {
        stage.Press({400, 500});
        stage.Move({900, 500});
        stage.Move({1400, 500});
        stage.Move({1402, 500});
        stage.Release();
        // Nothing is reported at the release itself; the outcome comes while the time below is
        // played.
        EXPECT_EQ(heard, "");
        stage.Run(0.3);
    };
    // The refusal is tried first, because after a landing the item would no longer be at 400 for
    // the next drag.
    target.Takes = false;
    drag();
    EXPECT_EQ(Heard(), "back ");
    EXPECT_EQ(place.SiblingIndex(), index);
    EXPECT_NEAR(place.Position().x, 400, 0.5f);

    target.Takes = true;
    drag();
    // The target hears of the drop before the item does.
    EXPECT_EQ(Heard(), "taken landed MiddleMiddle ");
    EXPECT_NEAR(place.Position().x, 1400, 0.5f);
}

TEST_F(DragAndDrop, AnEndedItemLeavesTheWayFree) {
    Item& first = Make<Item, DraggableHelper>({400, 500});
    Make<Item, DraggableHelper>({800, 500});
    stage.Press({400, 500});
    stage.Move({450, 500});
    ASSERT_TRUE(Context().DragDropManager()->IsDragging());
    // The item vanishes while the finger still holds it. If the manager kept that drag, the second
    // item could not be dragged below.
    platform::Destroy(&first.Owner());
    stage.Frame();
    EXPECT_FALSE(Context().DragDropManager()->IsDragging());
    stage.Release();
    stage.Press({800, 500});
    stage.Move({900, 500});
    EXPECT_TRUE(Context().DragDropManager()->IsDragging());
    stage.Back(); // the back key ends the drag
    EXPECT_FALSE(Context().DragDropManager()->IsDragging());
    stage.Run(0.3);
    // The text covers the whole test, so only the second item went back and the destroyed one
    // reported nothing.
    EXPECT_EQ(Heard(), "back ");
}

} // namespace
} // namespace kt7
