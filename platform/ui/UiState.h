#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/PointerEvents.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace platform {

class Canvas;
class ScrollArea;
class RectTransform;
class SceneObject;
class UiParticles;
class World;
struct RectListener;

// What the UI toolkit keeps for one world: its canvases, who is touched, and what has changed since the last frame.
class UiState : public UiEvents {
public:
    explicit UiState(World& world);
    UiState(const UiState&) = delete;
    ~UiState();
    static UiState& Now();

    // Numbers that rise: the order of drawing, anything that is drawn, anything that a layout follows from.
    static uint32_t StructureVersion() { return structure_; }
    static uint32_t ContentVersion() { return content_; }
    static void StructureChanged() { ++structure_, ++content_; }
    static void ContentChanged() { ++content_; }
    static void LayoutChanged() { ++layout_, ++content_; }

    static Vector2Int ScreenSize();

    std::vector<Canvas*> Canvases; // enabled ones
    std::vector<ScrollArea*> ScrollAreas;
    std::vector<UiParticles*> Emitters;

    void FitCanvases();
    void RunPointers();
    void RunMovements(); // scrolling, list rows, particles
    void RunLayout();
    void FinishLayout();   // of the frame, with the exits from what is gone
    void ForgetFreed();    // once the memory of the frame is freed
    void CancelPointers(); // release and end of drag, no click

    SceneObject* ObjectAt(Vector2 screenPoint) const;

private:
    struct Pointer;

    Pointer& PointerOf(int id);
    bool IsFollowed(int pointer) const;
    void RunPointer(Pointer& pointer, Vector2 position, bool pressed, bool released, bool canceled);
    void Hover(Pointer& pointer, SceneObject* hit);
    void Press(Pointer& pointer, SceneObject* hit);
    void Drag(Pointer& pointer);
    void Release(Pointer& pointer, SceneObject* hit, bool canceled);
    void DropGone(); // exits and drag ends of objects that are off or destroyed
    void TellRects();

    World& world_;
    std::vector<std::unique_ptr<Pointer>> pointers_;
    struct Watched {
        Ref<Component> Listener;
        uint64_t Id;
        RectListener* Told;
        const RectTransform* Place;
        Vector2 Size{-1, -1};
    };
    std::vector<Watched> rects_;
    uint32_t rectsVersion_ = 0, layoutDone_ = 0, layoutTree_ = 0;
    bool inLayout_ = false;

    static inline uint32_t structure_ = 1, content_ = 1, layout_ = 1;
};

} // namespace platform
