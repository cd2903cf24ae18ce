#include "engine/items/scattered/ScatteredSurface.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/AquariumItem.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/CarpetCrowd.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr int MostInAStroke = 4; // patches that one stroke of the brush changes
constexpr float Reach = 2.5f;    // in sizes: how far from its root an instance looks for obstacles

Box AreaOf(Roots roots) {
    Box area{roots.front().vertex, {}};
    float size = 0;
    for (const VertexNormalSizeAndSeed& root : roots) area.Grow(root.vertex), size = Max(size, root.size);
    area.Expand(2 * Reach * size);
    return area;
}

} // namespace

ScatteredSurface& ScatteredSurface::Create(IAquarium* aquarium, const ScatteredData& kind, const Settings& settings) {
    SceneObject& object = platform::Create("AlgaeSurface");
    object.SetLayer(EngineLayers::Now().selectableDecoPhyLayer);
    ScatteredSurface& surface = object.Add<ScatteredSurface>([&](ScatteredSurface& made) {
        made.kind_ = &kind;
        made.settings_ = settings;
    });
    using enum CarpetCrowd::Grounds;
    surface.crowd_ = &CarpetCrowd::Of(aquarium, kind, settings.onGravel ? Gravel : settings.apart ? Own : Thing);
    surface.crowd_->Join(surface);
    // Nobody sees a habitat before all of its carpets are there: until then, a carpet needs no mesh of its own.
    surface.drawnByCrowd_ = surface.crowd_->IsInHabitat() && !settings.apart;
    if (aquarium) {
        aquarium->AddScatteredSurface(surface);
        surface.inTank_ = {aquarium, [&surface](IAquarium& tank) { tank.RemoveScatteredSurface(surface); }};
    }
    return surface;
}

void ScatteredSurface::Plan(Roots roots, const Matrix4& toWorld) {
    const bool wasMoving = moved_ && !planned_.empty(); // some patches are still where the host was before
    planned_.clear();
    std::vector<VertexNormalSizeAndSeed>* last = nullptr;
    Cell lastCell{};
    for (const VertexNormalSizeAndSeed& root : roots) {
        Cell cell{};
        if (settings_.patchSize > 0)
            for (int axis = 0; axis < 3; ++axis)
                cell[static_cast<size_t>(axis)] = RoundToInt(root.vertex[axis] / settings_.patchSize);
        if (!last || cell != lastCell) last = &planned_[lastCell = cell];
        last->push_back(root);
    }
    moved_ = wasMoving || !(toWorld == toWorld_);
    toWorld_ = toWorld;
    formerRevision_ = revision_;
    for (auto known = patches_.begin(); known != patches_.end();) {
        if (planned_.contains(known->first)) {
            ++known;
            continue;
        }
        End(known->second);
        known = patches_.erase(known);
        ++revision_;
    }
}

bool ScatteredSurface::GrowNext(TankSurroundings& around) {
    if (!planned_.empty()) {
        const auto next = planned_.begin();
        Build(patches_[next->first], next->second, around);
        planned_.erase(next);
        return true;
    }
    waiting_ = false;
    const int changed = revision_ - std::exchange(formerRevision_, revision_);
    if (changed == 0) return false;
    // After a stroke of the brush, which changes only a few patches, the surface draws itself for FramesAlone frames.
    // After larger changes, and always in habitats, the CarpetCrowd may draw it at once.
    frames_ = changed > MostInAStroke || crowd_->IsInHabitat() ? FramesAlone : 0;
    crowd_->Changed();
    return false;
}

void ScatteredSurface::Build(Patch& patch, Roots roots, TankSurroundings& around) {
    const bool same = !moved_ && std::ranges::equal(patch.Roots, roots);
    std::vector<VertexNormalSizeAndSeed> there;
    if (!same) {
        there = RootsInWorld(roots, toWorld_);
        patch.Roots.assign(roots.begin(), roots.end());
        patch.Area = AreaOf(there);
    }
    const ThingsThere things = around.ThingsIn(patch.Area);
    if (same && things == patch.Things) {
        for (const Sphere& place : patch.Places) around.TakePlace(place.Center, place.Radius);
        return;
    }
    if (same) there = RootsInWorld(roots, toWorld_);
    around.Begin(patch.Memory, things.Solid == patch.Things.Solid);
    patch.Things = things;
    patch.Carpet = BuildCarpet(*kind_, there, around, settings_.colorA, settings_.colorB);
    patch.Carpet.Trim();
    patch.Vertices = patch.Carpet.Positions.size();
    patch.Places = around.End();
    ++revision_;
    if (settings_.solid) Solidify(patch);
    if (!drawnByCrowd_) Draw(patch);
}

// Gives the patch its colliders. Keeps those that are still needed: new ones would make the patches around them grow
// again.
void ScatteredSurface::Solidify(Patch& patch) {
    std::vector<Sphere> wanted = patch.Carpet.Colliders;
    std::erase_if(patch.Colliders, [&](const Ref<Collider>& known) {
        const auto& sphere = static_cast<const SphereCollider&>(*known);
        const auto same = std::ranges::find_if(
            wanted, [&](const Sphere& one) { return one.Center == sphere.Center() && one.Radius == sphere.Radius(); });
        if (same == wanted.end()) {
            DestroyNow(known.Get());
            return true;
        }
        wanted.erase(same);
        return false;
    });
    const PhysicsMaterial* const material = ItemSurface("decoColliderMaterial");
    for (const Sphere& sphere : wanted) {
        SphereCollider& collider = Owner().Add<SphereCollider>([&](SphereCollider& made) {
            made.SetCenter(sphere.Center);
            made.SetRadius(sphere.Radius);
        });
        collider.SetMaterial(material);
        patch.Colliders.push_back(&collider);
    }
}

void ScatteredSurface::Draw(Patch& patch) {
    if (!patch.Renderer) {
        SceneObject& gfx = platform::Create("Gfx", &Transform());
        gfx.SetLayer(EngineLayers::Now().decoGfxLayer);
        patch.Renderer = &gfx.Add<MeshRenderer>();
        patch.Renderer->SetMaterials({crowd_->material()});
    }
    if (!patch.Mesh) {
        patch.Mesh = New<Mesh>();
        patch.Renderer->SetMesh(patch.Mesh);
    }
    patch.Carpet.WriteTo(*patch.Mesh);
    if (patch.Carpet.FarSteps() > 0) {
        if (!patch.Far) patch.Far = New<Mesh>();
        patch.Carpet.Far(0).WriteTo(*patch.Far);
        patch.Renderer->SetFarShapes({{CarpetMesh::FarFrom, patch.Far}});
    }
    ShowOrHide(patch);
}

void ScatteredSurface::ShowOrHide(Patch& patch) {
    if (patch.Renderer) patch.Renderer->SetEnabled(!hidden_ && !drawnByCrowd_ && !patch.Carpet.Positions.empty());
}

void ScatteredSurface::End(Patch& patch) {
    for (const Ref<Collider>& collider : patch.Colliders) DestroyNow(collider.Get());
    if (patch.Renderer) DestroyNow(&patch.Renderer->Owner());
    Destroy(patch.Mesh.Get());
    Destroy(patch.Far.Get());
}

int ScatteredSurface::VertexCount() const {
    size_t all = 0;
    for (const auto& [cell, patch] : patches_) all += patch.Vertices;
    return static_cast<int>(all);
}

void ScatteredSurface::AddPlaces(std::vector<Sphere>& places) const {
    for (const auto& [cell, patch] : patches_)
        for (const VertexNormalSizeAndSeed& root : RootsInWorld(patch.Roots, toWorld_))
            places.push_back({root.vertex + root.normal * (root.size / 2), root.size / 2});
}

int ScatteredSurface::PlacedRoots() const {
    int all = 0;
    for (const auto& [cell, patch] : patches_) all += patch.Carpet.PlacedRoots;
    return all;
}

void ScatteredSurface::ListCarpets(std::map<CarpetRegion, std::vector<CarpetMesh*>>& regions, float size) {
    for (auto& [cell, patch] : patches_) {
        if (patch.Carpet.Positions.empty()) continue;
        const Vector3 at = patch.Carpet.Positions.front();
        regions[{RoundToInt(at.x / size), RoundToInt(at.z / size)}].push_back(&patch.Carpet);
    }
}

void ScatteredSurface::SetDrawnByCrowd(bool drawn) {
    if (drawn == drawnByCrowd_) return;
    drawnByCrowd_ = drawn;
    for (auto& [cell, patch] : patches_) {
        if (!drawn) {
            Draw(patch);
            continue;
        }
        ShowOrHide(patch);
        Destroy(patch.Mesh.Get());
        Destroy(patch.Far.Get());
        patch.Mesh = patch.Far = nullptr;
    }
}

void ScatteredSurface::HideGfx(bool hide) {
    if (hide == hidden_) return;
    hidden_ = hide;
    // Shows or hides all patches at once, as a picture may be taken in this frame.
    for (auto& [cell, patch] : patches_) ShowOrHide(patch);
    if (crowd_) crowd_->Changed();
}

void ScatteredSurface::ApplyRelativeFlow(float relativeFlow) {
    if (crowd_) crowd_->ApplyRelativeFlow(relativeFlow);
}

void ScatteredSurface::ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB,
                                                 float powerB) {
    if (crowd_) crowd_->ApplyOverrideMossSettings(mossA, powerA, mossB, powerB);
}

void ScatteredSurface::OnFrame() {
    if (frames_ < FramesAlone && ++frames_ == FramesAlone && crowd_) crowd_->Changed();
}

void ScatteredSurface::OnDestroyed() {
    LeaveTank();
    if (crowd_) crowd_->Leave(*this);
    for (auto& [cell, patch] : patches_) {
        Destroy(patch.Mesh.Get());
        Destroy(patch.Far.Get());
    }
}

} // namespace Shoalcore
