#include "engine/tank/habitats/FarDecorations.h"

#include "engine/base/CoarseMesh.h"
#include "engine/contract/IDecoration.h"
#include "platform/scene/SceneObject.h"

using namespace platform;

namespace Shoalcore {
namespace {

constexpr size_t Worthwhile = 900; // triangles
constexpr float Coarser = 2.1f;    // edges, from one mesh to the next
constexpr float Away = 32;         // lengths of an edge, from where on it looks like the finer one
constexpr int MostSteps = 4;

} // namespace

FarDecorations::~FarDecorations() {
    for (const Ref<Mesh>& mesh : made_) Destroy(mesh.Get());
}

void FarDecorations::Begin(std::span<IDecoration* const> decorations) {
    waiting_.clear();
    for (const IDecoration* decoration : decorations) {
        if (decoration->IsPlant()) continue; // those bend
        for (MeshRenderer* renderer : decoration->sceneObject().GetAllInChildren<MeshRenderer>())
            if (renderer->Mesh() && renderer->Mesh()->Triangles().size() >= 3 * Worthwhile)
                waiting_.emplace_back(renderer);
    }
}

void FarDecorations::MakeNext() {
    if (waiting_.empty()) return;
    const Ref<MeshRenderer> renderer = waiting_.back();
    waiting_.pop_back();
    if (!renderer || !renderer->Mesh()) return;
    std::vector<FarShape> shapes;
    const Mesh* finer = renderer->Mesh().Get();
    const float scale = renderer->Transform().ToWorld().Column(0).Length();
    float edge = MeanEdge(*finer);
    for (int step = 0; step < MostSteps && finer->Triangles().size() >= 3 * Worthwhile; ++step) {
        edge *= Coarser;
        const Ref<Mesh> coarse = MakeCoarse(*finer, edge);
        if (!coarse) break;
        made_.push_back(coarse);
        shapes.push_back({Away * edge * scale, coarse});
        finer = coarse.Get();
    }
    renderer->SetFarShapes(std::move(shapes));
}

} // namespace Shoalcore
