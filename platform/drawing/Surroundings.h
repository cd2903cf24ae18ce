#pragma once

#include <set>
#include <string>

#include "platform/drawing/Material.h"

namespace platform {

struct Surroundings {
    Color Ambient{1, 1, 1, 1};
    bool Fog = false;
    Color FogColor{0.5f, 0.5f, 0.5f, 1};
    float FogStart = 0, FogEnd = 300; // distances from the camera
    Ref<Material> Sky;

    static Surroundings& Now();
    static void RefreshSky(); // draws the sky into the cube that is reflected where there is no probe
};

// Remembers the global keywords, fog, ambient light and sky. The destructor restores them.
class KeepSurroundings {
public:
    KeepSurroundings();
    ~KeepSurroundings();
    KeepSurroundings(const KeepSurroundings&) = delete;
    KeepSurroundings& operator=(const KeepSurroundings&) = delete;

private:
    Surroundings surroundings_;
    std::set<std::string, std::less<>> keywords_;
};

} // namespace platform
