#pragma once

#include "platform/drawing/Renderer.h"

#include <functional>
#include <string>
#include <vector>

// Objects for scenes and tests of drawing.
namespace scenes {

struct TubeParts {
    platform::SkinnedRenderer* Skin;
    std::vector<platform::Transform*> Bones;
};

// A bent tube with a bulge (a blend shape) and unevenly scaled bones.
TubeParts Tube(platform::Vector3 foot, int bones);

void BuildLightingSheet();

// Builds three things side by side: a mirror, a camera whose effect enlarges a small picture, and one that blends
// translucent bodies. `note` gets the name of each callback that runs.
using Notes = std::function<void(const std::string&)>;
void BuildCameraParts(Notes note = {});

} // namespace scenes
