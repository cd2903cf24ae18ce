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

// A career with its whole UI, on a screen that fingers reach. Its main menu is open. Windows open at once.
class WindowedCareer {
public:
    struct Settings {
        std::function<void(kt7::StartUp&)> Configure = {}; // other managers in the usual places
        platform::Vector2Int Screen{960, 540};
        std::optional<kt7::SupportedLanguages> Language = {}; // none: each text is its id
        bool Draws = false;                                   // off-screen, for pictures
        bool Tutorial = false;                                // of a new player; else he knows everything
        // For each run of the program; none: one that draws nothing.
        std::function<std::shared_ptr<kt7::IConnectionToGfx>()> Graphics = {};
    };

    WindowedCareer() : WindowedCareer(Settings()) {}
    explicit WindowedCareer(const Settings& settings);
    ~WindowedCareer();

    void Frame(double seconds = 1.0 / 60) { screen.Frame(seconds); }
    void Play(double seconds, double framesPerSecond = 60);
    // The program ends, as the player does it or by force, and starts again on what it has saved.
    void Restart(bool byForce = false);

    // As a finger does, once nothing moves there: the name of a node, or what is written on it; see AwaitedTap. Throws
    // with the name of what covers it.
    void Tap(std::string_view wanted);
    void PressBack(); // the device's key

    kt7::UIManager& UI();
    kt7::IModalWindowManager& Windows();
    kt7::SetupComponent& Canvases() { return *canvases_; }
    platform::SceneObject& Canvas(); // of the windows

    // Of the topmost dialog: what it says, and its buttons from the left, the cross apart
    std::string TopMessage();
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
