#include "engine/tank/habitats/GroundParts.h"

#include "engine/base/FarShapes.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IAquarium.h"
#include "platform/drawing/Mesh.h"
#include "platform/scene/SceneObject.h"

#include <map>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float PartSize = 300; // cm

} // namespace

void GroundParts::End() {
    for (const Ref<Mesh>& mesh : std::exchange(made_, {})) Destroy(mesh.Get());
}

void GroundParts::Begin(const IAquarium& habitat) {
    if (habitat.gravel())
        for (MeshRenderer* ground : habitat.gravel()->sceneObject().GetAllInChildren<MeshRenderer>()) Part(*ground);
}

void GroundParts::Part(MeshRenderer& ground) {
    const Ref<Mesh> whole = ground.Mesh();
    if (!whole || !ground.Enabled()) return;
    std::map<std::pair<int, int>, std::vector<int>> parts;
    const std::span<const int> triangles = whole->Triangles();
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const Vector3 at = whole->Positions()[static_cast<size_t>(triangles[i])];
        std::vector<int>& part = parts[{FloorToInt(at.x / PartSize), FloorToInt(at.z / PartSize)}];
        part.insert(part.end(), {triangles[i], triangles[i + 1], triangles[i + 2]});
    }
    for (const auto& [place, its] : parts) {
        made_.push_back(MakeOf(*whole, std::span(&its, 1)));
        SceneObject& object = Create("Ground", &ground.Transform());
        object.SetLayer(ground.Owner().Layer());
        MeshRenderer& part = object.Add<MeshRenderer>([&](MeshRenderer& made) {
            made.SetMesh(made_.back());
            made.SetMaterials(ground.Materials());
            made.SetUsesProbes(ground.UsesProbes());
        });
        FarShapes::Begin(part, made_.back(), {.KeepsRim = true});
    }
    ground.SetEnabled(false);
    whole->Clear(); // nobody reads it again
}

} // namespace Shoalcore
