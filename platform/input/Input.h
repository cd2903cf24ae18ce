#pragma once

#include "platform/base/NamedEnum.h"
#include "platform/host/Host.h"
#include "platform/maths/Vector.h"
#include "platform/ui/Signal.h"

#include <deque>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

union SDL_Event;

namespace platform {

class World;

PLATFORM_ENUM(TouchPhases, uint8_t, None, Began, Moved, Ended, Canceled, Stationary)
PLATFORM_ENUM(PointerSources, uint8_t, Pen, Mouse, Finger)

// A finger changes its phase at most once per frame, so no tap is lost however slow the frames are.
struct Finger {
    int Id = 0; // 1, 2, 3 …, never used again in a run
    TouchPhases Phase = TouchPhases::None;
    Vector2 Position; // pixels from the lower left
};

struct PointerDevice {
    bool Present = false, Pressed = false;
    Vector2 Position;
};

constexpr int MousePointer = -1, PenPointer = -2;

// What a device has reported, in pixels from the lower left.
struct DeviceEvent {
    enum class Kinds : uint8_t {
        FingerDown,
        FingerMove,
        FingerUp,
        FingerCancel, // Device names the finger until it goes up
        MouseMove,
        MouseDown,
        MouseUp,
        Wheel,
        PenMove,
        PenDown,
        PenUp,
        Text,
        Composition,
        Key,
        KeyboardClosed,
        Back,
    };
    Kinds Kind;
    int64_t Device = 0;
    Vector2 Position{}; // of the wheel: its notches
    std::string Text{};
    int Key = 0; // InputField::Keys
    bool Shift = false;
};

struct ActionInfo {
    PointerSources Source = PointerSources::Finger;
    int PointerId = 0;
    Vector2 Position;
    bool StartedOverUi = false; // at the press
};

// Actions are performed only while they and their map are enabled.
class InputAction {
public:
    explicit InputAction(std::string name) : name_(std::move(name)) {}
    const std::string& Name() const { return name_; }
    void Enable() { enabled_ = true; }
    void Disable() { enabled_ = false; }
    bool Enabled() const { return enabled_; }
    Signal<const ActionInfo&> Performed;

private:
    std::string name_;
    bool enabled_ = false;
};

// Actions that are switched on together.
class InputActionMap {
public:
    InputActionMap(std::string name, std::initializer_list<const char*> actions);
    const std::string& Name() const { return name_; }
    void Enable(); // with all its actions
    InputAction* Find(std::string_view name);

private:
    std::string name_;
    std::deque<InputAction> actions_;
};

// The map "Own" holds "Back", "Accept" (the key Return), "Tap" and "DoubleTap".
class InputActionAsset {
public:
    InputActionAsset();
    InputActionMap* FindMap(std::string_view name);

private:
    std::deque<InputActionMap> maps_;
};

// What is written on a pressed key. On a keyboard without Latin letters: what stands there on an English one.
int32_t KeyOf(const SDL_Event& pressed);

// The devices of the present frame.
class Input {
public:
    explicit Input(World& world);
    Input(const Input&) = delete;
    ~Input();
    static Input& Now();

    std::span<const Finger> Fingers() const { return fingers_; } // in the order of their presses
    PointerDevice Mouse() const { return mouse_; }
    PointerDevice Pen() const { return pen_; }
    const ScreenInfo& Screen() const { return screen_; }
    float DragDistance() const; // pixels: 2 mm, between 5 and 50
    InputActionAsset& Actions() { return actions_; }

    void Feed(const DeviceEvent& event); // from the host's events, or from a test
    void Feed(const SDL_Event& event);
    void CancelAll(); // no pointer is followed further: the program pauses, or another window gets what comes next

    void ReadDevices();    // at the start of a frame
    void HandTyped();      // after the pointer events: to the field that is being edited
    void PerformActions(); // after both
    void PrepareWindow();
    void OpenKeyboard(Rect field), CloseKeyboard(); // the system's; the field in pixels

    Vector2 TakeScroll() { return std::exchange(scroll_, {}); }

private:
    struct Track; // of one finger, mouse button or pen: what waits, and its taps
    struct Press;

    void ReadScreen();
    Track& TrackOf(PointerSources source, int64_t device);
    void ReadFinger(Track& track);
    void ReadButton(Track& track);
    void FeedKey(const SDL_Event& event);
    void NotePress(int id, PointerSources source, Vector2 position, double notBefore);
    void NoteMove(int id, Vector2 position);
    void NoteRelease(int id, double notBefore, bool canceled);

    ScreenInfo screen_;
    std::vector<Finger> fingers_;
    PointerDevice mouse_, pen_;
    Vector2 scroll_;
    std::vector<std::unique_ptr<Track>> tracks_;
    std::vector<std::unique_ptr<Press>> presses_;
    std::optional<double> lastTap_; // it was over by then
    struct Due {
        std::string_view Action;
        ActionInfo Info;
    };
    std::vector<Due> due_;
    std::vector<DeviceEvent> typed_;
    bool keyboardOpen_ = false;    // the system's
    bool letterIsCommand_ = false; // the next one comes from a key that was pressed with Ctrl
    InputActionAsset actions_;
    int lastFinger_ = 0;
};

} // namespace platform
