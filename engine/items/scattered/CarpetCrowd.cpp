#include "engine/items/scattered/CarpetCrowd.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredSurface.h"
#include "platform/drawing/Camera.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float FarEdges = 20;                         // in lengths of an edge: from this far away, nobody sees corners
constexpr float TankRegion = 200, HabitatRegion = 150; // size of a region, cm; most tanks are only one
constexpr float RegionsOfBlock = 3;                    // along each of its sides
constexpr float UsualLens = 60;                        // field of view in degrees for which distances are given

constexpr size_t Sample = 97; // only one triangle of so many is measured

float MeanEdge(const Mesh& mesh) {
    const std::span<const int> triangles = mesh.Triangles();
    float length = 0;
    int count = 0;
    for (size_t i = 0; i + 2 < triangles.size(); i += 3 * Sample, ++count)
        length += Distance(mesh.Positions()[static_cast<size_t>(triangles[i])],
                           mesh.Positions()[static_cast<size_t>(triangles[i + 1])]);
    return count > 0 ? length / static_cast<float>(count) : 0;
}

} // namespace

CarpetCrowd& CarpetCrowd::Of(IAquarium* aquarium, const ScatteredData& kind, Grounds ground) {
    const auto fits = [&](const CarpetCrowd* crowd) { return crowd->kind_ == &kind && crowd->ground_ == ground; };
    const std::vector<CarpetCrowd*> there =
        aquarium ? aquarium->sceneObject().GetAllInChildren<CarpetCrowd>() : World::Now().FindAll<CarpetCrowd>(true);
    for (CarpetCrowd* crowd : there)
        if (fits(crowd) && (aquarium || !crowd->Transform().Parent())) return *crowd;

    SceneObject& object = platform::Create("Carpet " + kind.Name);
    if (aquarium) object.Transform().SetParent(&aquarium->sceneObject().Transform());
    object.SetLayer(EngineLayers::Now().decoGfxLayer);
    return object.Add<CarpetCrowd>([&](CarpetCrowd& made) {
        made.kind_ = &kind;
        made.ground_ = ground;
        made.tank_ = aquarium;
        made.habitat_ = dynamic_cast<const IHabitat*>(aquarium);
        if (const Material* const look = kind.material.Get()) made.material_ = New<Material>(*look);
        if (!made.material_) return;
        const bool own = ground == Grounds::Own;
        made.material_->SetKeyword("GRAVELROOT", ground == Grounds::Gravel);
        made.material_->SetPass("ShadowHeight", kind.castShadow && !own);
        if (!kind.receiveShadow || own) made.material_->Set("_ShadowPower", 0.0f);
        made.ApplyRelativeFlow(0);
    });
}

void CarpetCrowd::Join(ScatteredSurface& surface) {
    surfaces_.push_back(&surface);
    stale_ = grows_ = true;
}

void CarpetCrowd::Leave(ScatteredSurface& surface) {
    std::erase_if(surfaces_, [&](const Ref<ScatteredSurface>& one) { return !one || one.Get() == &surface; });
    stale_ = true;
}

void CarpetCrowd::ApplyRelativeFlow(float flow) {
    if (!material_) return;
    material_->Set("_Distortion", kind_->maxDistortion);
    material_->Set("_Turbulance", Max(flow, 0.1f) * kind_->maxTurbulence);
}

void CarpetCrowd::ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) {
    if (!material_) return;
    powerA = mossA ? powerA : 0, powerB = mossB ? powerB : 0;
    Color color = mossA ? mossA->simpleColor : mossB ? mossB->simpleColor : Color();
    if (powerA > 0 && mossB) color = Lerp(color, mossB->simpleColor, powerB / (powerA + powerB));
    material_->Set("_MossColor", color.WithAlpha(Max(powerA, powerB)));
}

// Draws the shared meshes anew if surfaces have changed. Waits until the tank has loaded, as surfaces are added in each
// frame until then.
void CarpetCrowd::OnLateFrame() {
    const bool grows = std::exchange(grows_, false);
    if (stale_ && (habitat_ ? habitat_->IsFurnished() : !grows && (!tank_ || tank_->FinishedLoading()))) Draw();
    ChooseDetail();
}

void CarpetCrowd::ChooseDetail() {
    const Camera* const view = Camera::Main();
    if (!view || view->Orthographic()) return;
    const Vector3 eye = view->Transform().Position();
    const float lens =
        view->Simplicity() * std::tan(view->FieldOfView() / 2 * ToRadians) / std::tan(UsualLens / 2 * ToRadians);
    for (auto& [place, region] : regions_)
        if (region.Used && region.Detail.LookFrom(eye, lens)) region.Shape->SetTriangles(region.Detail.Triangles());
}

void CarpetCrowd::Changed() {
    stale_ = true;
    // If all surfaces are hidden, hides the meshes at once, as a picture may be taken in this frame.
    const auto hidden = [](const Ref<ScatteredSurface>& surface) { return !surface || surface->Hidden(); };
    if (std::ranges::all_of(surfaces_, hidden)) Show(false);
}

void CarpetCrowd::Show(bool shown) {
    for (auto* places : {&regions_, &blocks_})
        for (auto& [place, region] : *places) region.Renderer->SetEnabled(shown && region.Used);
}

bool CarpetCrowd::Shows(const ScatteredSurface& surface) const {
    return std::ranges::find(together_, surface.Id(), &std::pair<uint64_t, int>::first) != together_.end();
}

void CarpetCrowd::Draw() {
    stale_ = false;
    const bool stays = habitat_ && std::ranges::any_of(surfaces_, [&](const Ref<ScatteredSurface>& surface) {
                           return surface && Shows(*surface);
                       });
    std::vector<ScatteredSurface*> joined;
    for (const Ref<ScatteredSurface>& surface : surfaces_)
        if (surface && surface->MayJoin() && !surface->Hidden() && (!stays || Shows(*surface)))
            joined.push_back(surface.Get());
    if (!stays && joined.size() == 1 && joined[0]->PatchCount() == 1) joined.clear(); // it has a mesh already
    for (const Ref<ScatteredSurface>& surface : surfaces_)
        if (surface && !surface->Hidden())
            surface->SetDrawnByCrowd(std::ranges::find(joined, surface.Get()) != joined.end());
    Show(!joined.empty());
    std::vector<std::pair<uint64_t, int>> together;
    for (const ScatteredSurface* surface : joined) together.emplace_back(surface->Id(), surface->Revision());
    if (joined.empty() || stays || together == together_) return;

    together_ = std::move(together);
    std::map<CarpetRegion, std::vector<CarpetMesh*>> all;
    for (ScatteredSurface* surface : joined) surface->ListCarpets(all, habitat_ ? HabitatRegion : TankRegion);
    for (auto& [place, region] : regions_) region.Used = false;
    std::map<CarpetRegion, Block> blocks;
    const auto blockOf = [](int step) { return FloorToInt(static_cast<float>(step) / RegionsOfBlock); };
    for (const auto& [place, carpets] : all) {
        CarpetMesh carpet;
        for (CarpetMesh* const one : carpets) {
            carpet.Append(*one);
            if (habitat_) one->GiveUp();
        }
        Region& region = regions_[place];
        DrawRegion(region, carpet);
        DrawFar(region, carpet);
        if (habitat_) AddTo(blocks[{blockOf(place.first), blockOf(place.second)}], region, carpet);
        region.Detail = CarpetDetail(std::move(carpet));
    }
    DrawBlocks(blocks);
    Show(true);
}

void CarpetCrowd::DrawRegion(Region& region, const CarpetMesh& carpet) {
    region.Used = true;
    if (!region.Renderer) {
        region.Shape = New<Mesh>();
        region.Renderer = &Owner().Add<MeshRenderer>();
        region.Renderer->SetMaterials({material_});
        region.Renderer->SetMesh(region.Shape);
    }
    carpet.WriteTo(*region.Shape);
}

void CarpetCrowd::DrawFar(Region& region, const CarpetMesh& carpet) {
    const size_t steps = carpet.FarSteps();
    if (steps == 0) return;
    if (region.Far.empty()) region.Far.push_back({0, New<Mesh>()});
    FarShape& far = region.Far.front();
    carpet.Far(steps - 1).WriteTo(*far.Shape);
    far.From = carpet.Things.empty() ? Max(CarpetMesh::FarFrom, FarEdges * MeanEdge(*far.Shape))
                                     : CarpetDetail::SimplestFrom(carpet);
    region.Renderer->SetFarShapes(region.Far);
}

void CarpetCrowd::AddTo(Block& block, const Region& region, const CarpetMesh& carpet) const {
    const size_t steps = carpet.FarSteps();
    block.Carpet.Append(steps > 0 ? carpet.Far(steps - 1) : carpet);
    block.From = Max(block.From, steps > 0 ? region.Far.front().From : 0);
    block.Regions.push_back(region.Renderer.Get());
}

// Makes one mesh for each block that has several regions. It is shown from afar, in place of the regions' own meshes.
void CarpetCrowd::DrawBlocks(const std::map<CarpetRegion, Block>& blocks) {
    for (auto& [place, region] : blocks_) region.Used = false;
    for (const auto& [place, block] : blocks) {
        SeenFrom from{block.Carpet.Bounds(), block.From};
        for (MeshRenderer* region : block.Regions)
            region->SetSeenFrom(block.Regions.size() > 1 ? std::optional(from) : std::nullopt);
        if (block.Regions.size() < 2) continue;
        DrawRegion(blocks_[place], block.Carpet);
        from.Further = true;
        blocks_[place].Renderer->SetSeenFrom(from);
    }
}

void CarpetCrowd::OnDestroyed() {
    Destroy(material_.Get());
    for (auto* places : {&regions_, &blocks_})
        for (auto& [place, region] : *places) {
            Destroy(region.Shape.Get());
            for (const FarShape& far : region.Far) Destroy(far.Shape.Get());
        }
}

} // namespace Shoalcore
