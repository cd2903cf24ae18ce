#pragma once

#include "core/enums/SupportedLanguages.h"
#include "platform/stage/UiStage.h"
#include "support/game/CareerStage.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {
class IModalWindowManager;
class SetupComponent;
class UIManager;
} // namespace kt7

namespace tests {

// Returns the part of a screen where something may be shown. Long screens are those of phones, with a notch at one side
// and a bar for gestures at the bottom.
inline platform::Rect SafeAreaOf(platform::Vector2Int screen) {
    const platform::Vector2 size(screen);
    if (screen.x < 2 * screen.y) return {{}, size};
    return {0.06f * size.x, 0.055f * size.y, 0.88f * size.x, 0.945f * size.y};
}

// A career with its complete UI, on a screen that tests can tap. It starts with an open main menu. Windows open and
// close without animation.
class WindowedCareer {
public:
    struct Settings {
        std::function<void(kt7::StartUp&)> Configure = {}; // replaces managers
        platform::Vector2Int Screen{960, 540};
        platform::Rect SafeArea = {};                         // empty: the whole screen
        std::optional<kt7::SupportedLanguages> Language = {}; // if none, each text is its id
        bool Draws = false;                                   // draws off-screen, for pictures
        bool Tutorial = false; // starts as a new player in the tutorial, instead of one who has finished it
        // Creates the graphics side for each run of the program. If empty, the headless one is used.
        std::function<std::shared_ptr<kt7::IConnectionToGfx>()> Graphics = {};
    };

    WindowedCareer() : WindowedCareer(Settings()) {}
    explicit WindowedCareer(const Settings& settings);
    ~WindowedCareer();

    void Frame(double seconds = 1.0 / 60) { screen.Frame(seconds); }
    void Play(double seconds, double framesPerSecond = 60);
    // Ends the program and starts it again with what it has saved. Without `byForce` it saves at its end.
    void Restart(bool byForce = false);

    // Waits until a node with this name or text stands still, and taps it; see AwaitedTap. Throws if that isn't
    // possible for 3 seconds; the message names what covers it.
    void Tap(std::string_view wanted);
    void PressBack(); // the device's back key

    kt7::UIManager& UI();
    kt7::IModalWindowManager& Windows();
    kt7::SetupComponent& Canvases() { return *canvases_; }
    platform::SceneObject& Canvas(); // the canvas of the windows

    // Returns the text of the topmost window if that is a message, else an empty text.
    std::string TopMessage();
    // Presses a button of the topmost window. `button` counts them from the left, beginning at 0, without those for
    // closing and help.
    void Press(size_t button);

    platform::UiStage screen;
    CareerStage stage;

private:
    void Start();
    void CloseCanvases();

    const std::optional<kt7::SupportedLanguages> language_;
    platform::Ref<kt7::SetupComponent> canvases_;
};

} // namespace tests
