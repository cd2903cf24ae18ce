#pragma once

#include <span>
#include <string_view>

namespace scenes {

// Something to look at: the viewer shows it in a window, a test compares its picture with the one in the repository.
// No two scenes have one name.
struct TestScene {
    std::string_view Name;
    std::string_view About; // what must be seen
    void (*Build)();        // in an empty world with all packages
    int Frames = 2;         // until the picture is taken, each 1/60 s
    int Width = 480, Height = 320;
    bool Compared = true; // else it only has to be drawn: a look for whoever changes it
};

// Those of all layers. The build finds them: each file tests/scenes/NAMEScenes.cpp, or one in tests/scenes/LAYER/,
// defines `std::span<const TestScene> NAMEScenes()`.
std::span<const TestScene> All();

} // namespace scenes
