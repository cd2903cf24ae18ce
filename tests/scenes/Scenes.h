#pragma once

#include <span>
#include <string_view>

namespace scenes {

// What scenes have in common, such as a career in which each of them opens another window. Tests show scenes with the
// same start one after the other in one world, where Build finds what the last one has left.
struct SharedStart {
    void (*Clear)(); // removes what a scene has opened; throws if something stays
};

// A scene to look at. The program show-scenes shows it in a window, and a test compares its picture with the one in the
// repository. Each name may be used only once.
struct TestScene {
    std::string_view Name;
    std::string_view About; // what one must see
    void (*Build)();        // called in an empty world with all packages, or after another scene with the same start
    int Frames = 2;         // before the picture is taken, each 1/60 s
    int Width = 480, Height = 320;
    bool Compared = true;               // if false, the test only draws it, and developers look at it after a change
    const SharedStart* Start = nullptr; // null: the scene needs a world of its own
};

// Returns the scenes of all layers. The build finds them: each file tests/scenes/NAMEScenes.cpp, or one in
// tests/scenes/LAYER/, defines `std::span<const TestScene> NAMEScenes()`.
std::span<const TestScene> All();

} // namespace scenes
