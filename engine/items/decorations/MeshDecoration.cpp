/*
 * Writes moss and sickness into the materials of decorations with a mesh, and turns the mesh into
 * ground for carpets. Describe stores the flags of a record, by which later calls choose what to
 * do. Both ways to set moss end in Cover, which runs once for each material. ShowSickness keeps
 * the clamped value in sickness_, which the moss settings read when they are next applied.
 */
#include "engine/items/decorations/MeshDecoration.h"

#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/items/records/MossData.h"
#include "platform/content/Content.h"

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float SickFrom = 0.25f; // sickness from which corals hide their polyps

// The second moss needs the first: without mossA, or with powerA at 0, the keyword goes off and
// mossB is ignored, whatever powerB is.
void Cover(Material& look, const MossData* mossA, float powerA, const MossData* mossB, float powerB) {
    const bool covered = mossA && powerA > 0;
    look.SetKeyword("MOSS", covered);
    if (!covered) return;
    look.Set("_MossScale", mossA->scale);
    look.Set("_MossStrength", powerA);
    look.Set("_MossUnderSide", mossA->justUpperSide ? 1.0f : -1.0f);
    look.Set("_MossTex", Ref<Texture>(mossA->texture.Get()));
    // Set to 0 without a second moss, or the strength of an earlier one would stay in the
    // material.
    look.Set("_MossStrength2", mossB ? powerB : 0.0f);
    if (!mossB) return;
    look.Set("_MossUnderSide2", mossB->justUpperSide ? 1.0f : -1.0f);
    look.Set("_MossTex2", Ref<Texture>(mossB->texture.Get()));
}

} // namespace

void MeshDecoration::Describe(const DecoBaseData& record, bool growsAlgae, bool growsScattered) {
    classes_ = record.decoClasses;
    standsUpright_ = record.placeUpright;
    growsAlgae_ = growsAlgae;
    growsScattered_ = growsScattered;
}

std::unique_ptr<CarpetGround> MeshDecoration::MakeGround() const {
    const Mesh* const shape = mesh();
    if (!isLoaded() || !shape) return nullptr;
    std::vector<int> triangles;
    // The submeshes index the same vertices, so their triangles can be joined into one list
    // without an offset.
    for (int part = 0; part < shape->SubMeshCount(); ++part) {
        const std::span<const int> more = shape->Triangles(part);
        triangles.insert(triangles.end(), more.begin(), more.end());
    }
    return std::make_unique<CarpetGround>(shape->Positions(), shape->Normals(), triangles, Transform().LocalScale().x);
}

void MeshDecoration::ApplyMossSettings() {
    const std::optional<std::string> id = gfxDecoration() ? gfxDecoration()->CoveringId() : std::nullopt;
    if (!id) return;
    const MossData* const moss = World::Now().Content().Find<MossData>(*id);
    ApplyOverrideMossSettings(moss, gfxDecoration()->CoveringAmount(), moss, 0);
}

void MeshDecoration::ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB,
                                               float powerB) {
    if (!growsAlgae_ && sickness_ <= 0.5f) mossA = nullptr; // moss covers dead corals even if it spares living ones
    for (const Ref<Material>& look : materials()) Cover(*look, mossA, powerA, mossB, powerB);
}

void MeshDecoration::ShowSickness(float sickness) {
    sickness_ = Clamp01(sickness);
    for (const Ref<Material>& look : materials()) {
        look->SetKeyword("SICK_V2", sickness_ > 0.01f);
        look->Set("_Sickness", sickness_);
    }
}

void MeshDecoration::SetSickness(float sickness) {
    if (!IsCoral()) return;
    // Tests the value before it is clamped; at exactly 0.25 the polyps still show.
    HideSpecial(sickness > SickFrom);
    ShowSickness(sickness);
}

} // namespace Shoalcore
