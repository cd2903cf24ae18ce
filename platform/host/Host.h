#pragma once

#include "platform/base/Build.h"
#include "platform/maths/Geometry.h"

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

union SDL_Event;

namespace platform {

class Content;

// As it is now; may change with every frame.
struct ScreenInfo {
    Vector2Int Size; // pixels
    Rect SafeArea;   // without notches and rounded corners; counts from the lower left
    float Dpi = 0;   // 0: unknown

    bool operator==(const ScreenInfo&) const = default;
};

enum class SystemFolder { Persistent, Temporary, Pictures };

// An option of the command line that the program adds.
struct ExtraOption {
    std::string Name, Value, Help; // value: what the help calls it; empty for a flag
};

struct HostSettings {
    std::string Name = "Aquarium"; // of the window and of the folders
    std::string Version = Build::Version;
    std::string Launcher = {};                        // its name: desktops look for icon and title there
    std::string Icon = {};                            // of the window: a picture of the content
    std::filesystem::path ContentFolder = {};         // none: that of the program
    std::function<void(Content&)> RegisterTypes = {}; // of all layers; before --check-content
    std::vector<ExtraOption> MoreOptions = {};
};

// The program among the device's services: options, window, frames, folders, background and end. Run starts drawing,
// sound and world in this order and ends them in reverse. A test makes a Host without Run and a World beside it; then
// the folders are temporary.
class Host {
public:
    explicit Host(HostSettings settings = {}, int argc = 0, char** argv = nullptr);
    Host(const Host&) = delete;
    Host& operator=(const Host&) = delete;
    ~Host();

    static Host& Now();
    static bool Exists();

    // Runs frames until the end and answers the program's exit code. `start` makes the first scene objects. Another
    // program that already runs on the same folders would overwrite what this one keeps: then it ends at once.
    int Run(const std::function<void()>& start);
    void ShareFolders(); // before Run: this program keeps nothing there
    // The running frame ends, components hear OnAppQuit, all scenes go. From any thread, like a signal.
    void Quit();

    // An option of the command line that isn't the host's own; "" when it is given without a value.
    std::optional<std::string> Option(std::string_view name) const;

    ScreenInfo Screen() const;
    void SetScreen(std::optional<ScreenInfo> screen); // none: that of the device again

    // Tests ask what was set.
    int TargetFrameRate() const;
    void SetTargetFrameRate(int framesPerSecond);
    bool KeepScreenOn() const;
    void SetKeepScreenOn(bool on);
    // Frames go on while the program is in the background.
    bool RunInBackground() const;
    void SetRunInBackground(bool runs);

    std::string Clipboard() const;
    void SetClipboard(const std::string& text);
    // Hands an address to the system. Without a window it is only logged.
    bool OpenUrl(const std::string& url);
    // Whether the device has an address besides its own. Cheap.
    bool IsOnline() const;
    void SetOnline(std::optional<bool> online); // for tests; none: as it is
    std::string Language() const;               // such as "de-DE"
    const std::string& Version() const;
    const std::string& LaunchLink() const; // the link that the program was started with
    // From any thread. Each folder exists but that of pictures, which is made when one is saved.
    const std::filesystem::path& Folder(SystemFolder folder) const;

    // Notices, on the main thread between two frames.
    std::function<void(std::string)> OnDeepLink;
    std::function<void()> OnLowMemory;
    std::function<bool()> OnClose; // the player closes the window; false: the program goes on
    // Every event of the window, for the package that reads input.
    std::function<void(const SDL_Event&)> OnEvent;

    void Take(const SDL_Event& event); // as if the window had brought it

    // What a phone's system would report; tests and tools say it in its place. From any thread.
    void RaisePause(bool paused), RaiseLowMemory(), RaiseLink(std::string link);

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace platform
