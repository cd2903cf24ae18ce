#pragma once

#include "platform/scene/Ref.h"

#include <vector>

namespace platform {
class Mesh;
class MeshRenderer;
} // namespace platform

namespace Shoalcore {

class IAquarium;

// The ground of a habitat in parts, so that what lies behind the diver isn't drawn, and what is far is simple.
class GroundParts {
public:
    void Begin(const IAquarium& habitat);
    void End();

private:
    void Part(platform::MeshRenderer& ground);

    std::vector<platform::Ref<platform::Mesh>> made_;
};

} // namespace Shoalcore
