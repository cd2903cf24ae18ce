#pragma once

#include "platform/ui/PointerEvents.h"

#include <memory>
#include <vector>

namespace platform {

class World;

// Follows fingers, mouse and pen over the canvases, and tells the components there.
class Pointers : public UiEvents {
public:
    explicit Pointers(World&);
    Pointers(const Pointers&) = delete;
    ~Pointers();
    static Pointers& Now();

    void Run();
    void Cancel();      // release and end of drag, no click
    void DropGone();    // exits and drag ends of objects that are off or destroyed
    void ForgetFreed(); // once the memory of the frame is freed

private:
    struct Pointer;

    Pointer& PointerOf(int id);
    bool IsFollowed(int pointer) const;
    void Follow(Pointer& pointer, Vector2 position, bool pressed, bool released, bool canceled);
    void Hover(Pointer& pointer, SceneObject* hit);
    void Press(Pointer& pointer, SceneObject* hit);
    void Drag(Pointer& pointer);
    void Release(Pointer& pointer, SceneObject* hit, bool canceled);

    std::vector<std::unique_ptr<Pointer>> pointers_;
};

} // namespace platform
