#pragma once

#include "platform/maths/Vector.h"

#include <SDL.h>

#include <chrono>
#include <filesystem>
#include <optional>
#include <string>

namespace platform {

struct Picture;

// The program's window among the others of the desktop. It begins where it stood last time, else in the middle with two
// thirds of the screen.
class DesktopWindow {
public:
    // Before it is shown. `kept`: the file for its place; with a size it has that, once.
    DesktopWindow(SDL_Window& window, std::filesystem::path kept, std::optional<Vector2Int> size,
                  const std::optional<Picture>& icon);
    DesktopWindow(const DesktopWindow&) = delete;
    ~DesktopWindow(); // keeps the place

    // Before there is any: what the desktop calls the program, and the name of its launcher.
    static void Introduce(const std::string& name, const std::string& launcher);

    void Look(); // in each frame: where it stands
    void SwitchFullScreen();
    void BringToFront();
    bool HasFocus() const { return SDL_GetWindowFlags(window_) & SDL_WINDOW_INPUT_FOCUS; }

private:
    enum class States { Plain, Maximized, FullScreen };
    struct Place {
        SDL_Rect Rect{}; // points of the desktop: the corner of its frame, and its size without that
        States State = States::Plain;
    };
    void Maximize();
    void SetIcon(const Picture& icon);
    std::optional<Place> ReadPlace() const;

    SDL_Window* const window_;
    std::filesystem::path kept_;
    Place place_;     // that of the plain window, whatever it is now
    SDL_Rect seen_{}; // may belong to a window that is just being maximised
    std::chrono::steady_clock::time_point seenSince_;
    bool wasShown_ = false;       // else there is no new place to keep
    bool maximizesLater_ = false; // once it stands plain
};

} // namespace platform
