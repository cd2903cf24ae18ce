#pragma once

#include "platform/drawing/Renderer.h"

#include <vector>

namespace Shoalcore {

class IDecoration;

// Gives the large meshes of a habitat's decorations simpler ones for the distance: one after the other, while the
// diver is there already.
class FarDecorations {
public:
    ~FarDecorations();

    void Begin(std::span<IDecoration* const> decorations);
    void MakeNext(); // once a frame

private:
    std::vector<platform::Ref<platform::MeshRenderer>> waiting_;
    std::vector<platform::Ref<platform::Mesh>> made_;
};

} // namespace Shoalcore
