#pragma once

#include "platform/drawing/Renderer.h"

#include <functional>
#include <string>
#include <vector>

// What scenes and tests of drawing share.
namespace scenes {

struct TubeParts {
    platform::SkinnedRenderer* Skin;
    std::vector<platform::Transform*> Bones;
};

// A bent tube with a bulge (a blend shape) and unevenly scaled bones.
TubeParts Tube(platform::Vector3 foot, int bones);

void BuildLightingSheet();

// A mirror, a camera whose effect enlarges a small picture, and one that mixes see-through bodies. Each hook is noted.
using Notes = std::function<void(const std::string&)>;
void BuildCameraParts(Notes note = {});

} // namespace scenes
