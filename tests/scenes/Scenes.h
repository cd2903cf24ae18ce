#pragma once

#include <span>
#include <string_view>

namespace scenes {

// Something to look at: the viewer shows it in a window, a test compares its picture with the one in the repository.
struct TestScene {
    std::string_view Name;
    std::string_view About; // what must be seen
    void (*Build)();        // in an empty world with all packages
    int Frames = 2;         // until the picture is taken, each 1/60 s
    int Width = 480, Height = 320;
};

// Each package has its scenes in a file of its own.
std::span<const TestScene> DrawingScenes();
std::span<const TestScene> MathsScenes();
std::span<const TestScene> PhysicsScenes();
std::span<const TestScene> ParticleScenes();
std::span<const TestScene> UiScenes();

// All of them: a new package adds its line to Scenes.cpp.
std::span<const TestScene> All();

} // namespace scenes
