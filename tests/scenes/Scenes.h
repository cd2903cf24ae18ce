#pragma once

#include <span>
#include <string_view>

namespace scenes {

// A scene to look at. The program show-scenes shows it in a window, and a test compares its picture with the one in the
// repository. Each name may be used only once.
struct TestScene {
    std::string_view Name;
    std::string_view About; // what one must see
    void (*Build)();        // called in an empty world with all packages
    int Frames = 2;         // before the picture is taken, each 1/60 s
    int Width = 480, Height = 320;
    bool Compared = true; // if false, the test only draws it, and developers look at it after a change
};

// Returns the scenes of all layers. The build finds them: each file tests/scenes/NAMEScenes.cpp, or one in
// tests/scenes/LAYER/, defines `std::span<const TestScene> NAMEScenes()`.
std::span<const TestScene> All();

} // namespace scenes
