#pragma once

#include "engine/base/EdgeCollapse.h"
#include "platform/content/Aside.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"

#include <span>
#include <vector>

namespace Shoalcore {

// What simpler shapes must keep.
struct FarShapeSettings {
    float Scale = 1;                            // of the mesh in the scene
    float BareFrom = 0;                         // from where on only its first part is drawn
    bool KeepsRim = false;                      // neighbours go on there
    std::vector<platform::Vector3> Points = {}; // where bones have moved those of the mesh; none: nowhere
};

// A form with fewer triangles over the same points, and from how far away nobody sees the difference.
struct SimplerForm {
    std::vector<int> Triangles;
    float From = 0;
};

using PartForms = std::vector<std::vector<SimplerForm>>; // of each part of a mesh

// Ever simpler ones, as long as that saves much. On any thread.
std::vector<SimplerForm> SimplerForms(std::span<const platform::Vector3> points, std::span<const int> triangles,
                                      float scale = 1, bool keepsRim = false);

// Those of a mesh. The caller's.
std::vector<platform::FarShape> FarShapesOf(const platform::Mesh& mesh, const FarShapeSettings& settings = {});

// Some of a mesh's triangles as parts of a new one, with all that their points carry. The caller's.
platform::Ref<platform::Mesh> MakeOf(const platform::Mesh& mesh, std::span<const std::vector<int>> parts);

// Gives the renderer on its object simpler shapes for the distance. They come a little later, from a loading thread.
class FarShapes : public platform::Component {
public:
    // For the mesh that it shows now. Its object has no other renderer.
    static void Begin(platform::Renderer& renderer, platform::Ref<platform::Mesh> mesh, FarShapeSettings settings = {});

    void OnFrame() override;
    void OnDestroyed() override { End(); }

private:
    void End();

    platform::Ref<platform::Renderer> renderer_;
    platform::Ref<platform::Mesh> mesh_;
    FarShapeSettings settings_;
    platform::Aside<PartForms> forms_;
    std::vector<platform::FarShape> made_;
};

} // namespace Shoalcore
