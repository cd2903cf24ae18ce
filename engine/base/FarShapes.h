#pragma once

#include "engine/base/EdgeCollapse.h"
#include "platform/content/BackgroundWork.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"

#include <optional>
#include <span>
#include <vector>

namespace Shoalcore {

struct FarShapeSettings {
    float Scale = 1;                            // scale of the mesh in the scene
    float BareFrom = 0;                         // distance from which only the first sub-mesh is drawn
    bool KeepsRim = false;                      // for meshes that adjoin others: their open edges don't change
    std::vector<platform::Vector3> Points = {}; // the mesh's points as moved by its bones; empty: unmoved
};

// A simpler list of triangles between the points of a mesh, and the distance (in cm) from which nobody sees the
// difference.
struct SimplerForm {
    std::vector<int> Triangles;
    float From = 0;
};

// The same for a mesh with several parts.
struct SimplerParts {
    std::vector<std::vector<int>> Triangles; // by sub-mesh
    float From = 0;
};

// Returns ever simpler forms of a triangle mesh, for growing distances. Any thread may call it.
std::vector<SimplerForm> SimplerForms(std::span<const platform::Vector3> points, std::span<const int> triangles,
                                      float scale = 1, bool keepsRim = false);

// Creates a mesh from some triangles of `mesh`, with a sub-mesh for each element of `parts`. It belongs to the caller.
platform::Ref<platform::Mesh> MakeOf(const platform::Mesh& mesh, std::span<const std::vector<int>> parts);

// Simplifies the mesh of a renderer on a loading thread. Then the renderer shows the simpler shapes from far away. Each
// is created when it is drawn for the first time, since most are never seen.
class FarShapes : public platform::Component {
public:
    // `mesh` must be the one that the renderer shows now. Null removes the simpler shapes.
    static void Begin(platform::Renderer& renderer, platform::Ref<platform::Mesh> mesh, FarShapeSettings settings = {});

    void OnFrame() override;
    void OnDestroyed() override { End(); }

private:
    platform::Ref<platform::Mesh> Make(SimplerParts& form); // null if memory is short
    void End();

    platform::Ref<platform::Renderer> renderer_;
    platform::Ref<platform::Mesh> mesh_;
    platform::BackgroundWork<std::vector<SimplerParts>> simplifying_;
    std::vector<SimplerParts> forms_;
    std::vector<platform::Ref<platform::Mesh>> made_;
};

// Ever simpler shapes of a mesh, for growing distances. For a mesh that several renderers show.
class SharedFarShapes {
public:
    explicit SharedFarShapes(platform::Ref<platform::Mesh> mesh, FarShapeSettings settings = {});
    SharedFarShapes(const SharedFarShapes&) = delete;
    ~SharedFarShapes();

    // Returns null until a loading thread has simplified the mesh; the first call lets it begin.
    const std::vector<platform::FarShape>* Made();

private:
    const platform::Ref<platform::Mesh> mesh_;
    const FarShapeSettings settings_;
    platform::BackgroundWork<std::vector<SimplerParts>> forms_;
    std::optional<std::vector<platform::FarShape>> made_;
};

} // namespace Shoalcore
