#pragma once

#include "platform/drawing/Device.h"
#include "platform/drawing/Texture.h"
#include "platform/host/Host.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/ui/RectTransform.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace platform {

class Canvas;
class Content;

struct StageSettings {
    Vector2Int Size{1920, 1080};
    float Dpi = 160;
    Rect SafeArea = {};    // none: the whole screen
    bool RealFont = false; // else each character is half its size wide
    bool Draws = false;    // off-screen, for pictures
    std::filesystem::path ContentFolder = {};
    std::function<void(Content&)> RegisterTypes = {};
};

// The whole program without a window, for tests and tools: real frames on a clock that only this moves, and fingers
// that go through the real hit test.
class UiStage {
public:
    explicit UiStage(StageSettings settings = {});
    UiStage(const UiStage&) = delete;
    ~UiStage();

    platform::World& World() { return *world_; }
    RectTransform& Root() const { return *root_; } // the root canvas
    void Frame(double seconds = 1.0 / 60);
    void Run(double seconds); // frames of 1/60 s

    // Puts a copy of a template on the root canvas.
    SceneObject& Open(std::string_view path);
    // By a component and its field, "ToastUI.CloseButton", or by the way through the nodes, "Toast/Close". Throws when
    // there is none.
    SceneObject& Find(std::string_view name) const;

    // At points in pixels, each followed by a frame. Finger 0 is the one that the shorter forms use.
    void Press(Vector2 point, int finger = 0), Move(Vector2 point, int finger = 0), Release(int finger = 0);
    void Tap(Vector2 point), DoubleTap(Vector2 point);
    void Drag(Vector2 from, Vector2 to, int steps = 5);
    void Pinch(Vector2 center, float from, float to, int steps = 5); // distances between two fingers
    void Wheel(Vector2 point, float notches);
    void MouseMove(Vector2 point), MousePress(), MouseRelease();
    void Type(const std::string&text), Compose(const std::string&text), Key(int key, bool shift = false), Back();
    // The middle of what is seen of the node. Throws, with the name of what covers it, when a touch would not reach it.
    void Tap(std::string_view node), Tap(SceneObject&node);

    std::string TextOf(std::string_view node) const;   // of it or the first text below
    std::string SpriteOf(std::string_view node) const; // its path
    bool IsShown(std::string_view node) const;         // active, not faded out, not clipped away
    bool IsShown(const SceneObject& node) const;
    bool IsUsable(std::string_view node) const;
    // Everything visible, a line each: name, kind, text, state and place.
    std::string Listing() const;
    Ref<Texture2D> Picture() const;

private:
    void Feed(DeviceEvent::Kinds kind, Vector2 point, int finger = 0);
    static Vector2 MiddleOf(const SceneObject& node);

    Host host_;
    std::unique_ptr<platform::World> world_;
    RectTransform* root_ = nullptr;
    std::array<Vector2, 10> fingers_{};
    Vector2 mouse_;
};

} // namespace platform
