#pragma once

#include "platform/scene/Ref.h"

#include <vector>

namespace platform {
class Mesh;
class MeshRenderer;
} // namespace platform

namespace Shoalcore {

class IAquarium;

// Splits the mesh of a habitat's ground, so that parts behind the diver aren't drawn and distant ones have fewer
// triangles. The whole mesh is empty afterwards.
class GroundParts {
public:
    void Begin(const IAquarium& habitat);
    void End();

private:
    void Part(platform::MeshRenderer& ground);

    std::vector<platform::Ref<platform::Mesh>> made_;
};

} // namespace Shoalcore
