/*
 * Keeps the list of a tank's carpet surfaces and lets a brush plant or erase carpets at a screen
 * position. The planting itself is done by the hosts, which are the decorations, the gravel and
 * the rock wall. Place and Erase find their host through HostAt, change its spheres, let it
 * refresh its surfaces and then report the changed roots to the game's tank. Compute rebuilds all
 * hosts in one go, while ComputeMost spreads that work over frames and ends with Compute.
 */
#include "engine/tank/TankCarpets.h"

#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/IScatteredSurface.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/tank/Aquarium.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float FarAway = 10'000;
constexpr float DensityOnDecorations = 2.5f; // times the density on gravel and rock wall

} // namespace

void TankCarpets::Init(const ScatteredData* kind) {
    // This also resets radius, size and density of the brush. The flow and the hidden state are
    // kept, so that Add can still apply them to new surfaces.
    brush_ = {.kind = kind};
    checker_.ClearAll();
    surfaces_.clear();
}

void TankCarpets::Add(IScatteredSurface& surface) {
    surfaces_.push_back(&surface);
    // A surface added later has missed the earlier calls of ApplyRelativeFlow and HideGfx, so it
    // catches up here. Until a flow has been set, none is applied.
    if (flow_) surface.ApplyRelativeFlow(*flow_);
    if (hidden_) surface.HideGfx(true);
}

void TankCarpets::Remove(IScatteredSurface& surface) { std::erase(surfaces_, &surface); }

int TankCarpets::VertexCount() const {
    int vertices = 0;
    for (const IScatteredSurface* surface : surfaces_) vertices += surface->VertexCount();
    return vertices;
}

// Reaching the limit exactly already counts as too complex.
bool TankCarpets::NotTooComplex() const { return VertexCount() < Aquarium::maxCarpetVertices; }

void TankCarpets::ApplyRelativeFlow(float flow) {
    flow_ = flow;
    for (IScatteredSurface* surface : surfaces_) surface->ApplyRelativeFlow(flow);
}

void TankCarpets::HideGfx(bool hide) {
    hidden_ = hide;
    for (IScatteredSurface* surface : surfaces_) surface->HideGfx(hide);
}

std::vector<IScatteredHost*> TankCarpets::Hosts() const {
    // The list is built anew on each call, so it reflects what is in the tank at that moment, and
    // a missing gravel or rock wall is left out.
    std::vector<IScatteredHost*> hosts(tank_.decorations().begin(), tank_.decorations().end());
    if (tank_.gravel()) hosts.push_back(tank_.gravel());
    if (tank_.background3D()) hosts.push_back(tank_.background3D());
    return hosts;
}

void TankCarpets::RootsChanged() {
    if (IConnectorAquarium* twin = tank_.gfxAquarium()) twin->InvalidateScatteredRootData();
}

void TankCarpets::Compute() {
    for (IScatteredHost* host : Hosts()) host->ComputeScatteredSurfaces();
    RootsChanged();
    if (IAquariumManager* manager = Single<IAquariumManager>()) manager->SetMirrorDirty();
}

void TankCarpets::ComputeMost() {
    // Without this, two routines would work on the same hosts. The new one starts again at the
    // first host.
    tank_.StopRoutine(growing_);
    growing_ = tank_.StartRoutine(GrowInSteps(std::chrono::seconds(1)));
}

Routine TankCarpets::GrowInSteps(std::chrono::milliseconds firstStep) {
    using Clock = std::chrono::steady_clock;
    Clock::time_point end = Clock::now() + firstStep;
    // It captures `end` by reference, so that setting a new end below gives the same function a
    // fresh time limit.
    const std::function<bool()> isLate = [&end] { return Clock::now() >= end; };
    // The hosts are fetched again in each round, because items may come or go while the routine
    // waits for the next frame and a kept pointer could dangle.
    for (size_t i = 0; i < Hosts().size();) {
        const bool isDone = Hosts()[i]->ComputeSomeSurfaces(isLate);
        if (isDone) ++i;
        // A host finished in time leads straight on to the next one. An unfinished host keeps its
        // index and goes on in the next frame, with WorkPerFrame as the limit.
        if (isDone && !isLate()) continue;
        co_await NextFrame();
        end = Clock::now() + WorkPerFrame;
    }
    Compute(); // reports the change
}

void TankCarpets::Destroy() {
    // A routine still running would create surfaces again in a later frame.
    tank_.StopRoutine(growing_);
    tank_.ClearZones();                                                    // some belong to anemones, which are carpets
    // The loop goes over the hosts and not over surfaces_, since Remove erases from that list
    // meanwhile.
    for (IScatteredHost* host : Hosts()) host->DestroyScatteredSurfaces(); // each surface calls Remove
    checker_.ClearAll();
    RootsChanged();
    if (IAquariumManager* manager = Single<IAquariumManager>()) manager->SetMirrorDirty();
}

// Finds what the brush points at and moves the selection there. Null means that nothing can be
// planted or erased, though `ray` and `hit` may have been set by then. A result other than null
// guarantees that there is a manager and a kind, which Place and Erase rely on.
IScatteredHost* TankCarpets::HostAt(Vector2 screenPosition, Ray& ray, Vector3& hit) {
    IAquariumManager* manager = Single<IAquariumManager>();
    Camera* camera = manager && manager->aquariumCamera() ? manager->aquariumCamera()->myCamera() : nullptr;
    if (!camera || !brush_.kind) return nullptr;
    ray = camera->ScreenRay(screenPosition);
    tank_.SetSelectedDecoration(nullptr);
    Unselect();

    IGravel* gravel = tank_.gravel();
    Collider* terrain = gravel ? gravel->TerrainCollider() : nullptr;
    const auto ground = terrain ? terrain->Raycast(ray, FarAway) : std::nullopt;
    const auto picked = manager->GetAquariumItemAtScreenPosition(screenPosition, true, false);
    const bool hasItem = picked && picked->item;
    // The nearer of ground and item wins: with ground at 80 and a stone at 60, the stone is taken.
    // Kinds that grow just on gravel ignore the stone and reach the ground behind it.
    if (ground && (brush_.kind->justGravel || !hasItem || ground->Distance < Distance(ray.Origin, picked->position))) {
        hit = ground->Point;
        gravel->SetEditBrush(brush_.radius, 1);
        gravel->SetEditPosition(ray, true);
        return gravel;
    }
    if (!hasItem) return nullptr;
    hit = picked->position;
    IDecoration* decoration = dynamic_cast<IDecoration*>(picked->item);
    IScatteredHost* host = decoration ? decoration : dynamic_cast<IScatteredHost*>(picked->item);
    if (!host) return nullptr;
    if (decoration) tank_.SetSelectedDecoration(decoration);
    // The item is still marked at the hit point, so the player sees that this place is refused.
    if (brush_.kind->justGravel || !host->CanBeOvergrownByScattered()) {
        host->ShowUnavailableForScattered(hit, brush_.radius);
        return nullptr;
    }
    if (tank_.Mode() != AquariumMode::EditScatteredKT7) host->SelectScatteredAndSetEditPosition(hit, brush_.radius, 1);
    return host;
}

void TankCarpets::Place(Vector2 screenPosition) {
    Ray ray;
    Vector3 hit;
    IScatteredHost* host = HostAt(screenPosition, ray, hit);
    if (!host) return;
    const ScatteredData& kind = *brush_.kind;
    // The size comes first, because the density range depends on it. With sizes from 2 to 6 and a
    // relative size of 0.5, the size is 4.
    const float size = Lerp(kind.minSize, kind.maxSize, brush_.relativeSize);
    float density = Lerp(kind.MinDensityAtSize(size), kind.MaxDensityAtSize(size), brush_.relativeDensity);
    // The host isn't null here, so a tank without gravel can't match by accident.
    const bool onGravel = host == static_cast<IScatteredHost*>(tank_.gravel());
    if (!onGravel && host != static_cast<IScatteredHost*>(tank_.background3D())) density *= DensityOnDecorations;
    host->AddScatteredSpheres(ray, brush_.radius, density, kind, size);
    IAquariumManager* manager = Single<IAquariumManager>();
    manager->PlaySound(SfxType::Scattered);
    host->RefreshScatteredSurfaces();
    if (onGravel && manager->connectorManager()) manager->connectorManager()->ScatteredPlaced();
    RootsChanged();
    // Anemones are carpets too, so their zones may no longer fit after planting.
    tank_.ClearZones(ZoneType::Anemone);
}

void TankCarpets::Erase(Vector2 screenPosition) {
    Ray ray;
    Vector3 hit;
    IScatteredHost* host = HostAt(screenPosition, ray, hit);
    if (!host) return;
    // The kind of the brush is passed along with the radius, and as in Place the surfaces follow
    // only with the refresh after it.
    host->RemoveScatteredSpheres(ray, hit, brush_.radius, *brush_.kind);
    host->RefreshScatteredSurfaces();
    IAquariumManager* manager = Single<IAquariumManager>();
    if (host == static_cast<IScatteredHost*>(tank_.gravel()) && manager->connectorManager())
        manager->connectorManager()->ScatteredRemoved();
    RootsChanged();
    tank_.ClearZones(ZoneType::Anemone);
    manager->PlaySound(SfxType::Scattered);
}

void TankCarpets::RemoveAll() {
    for (IScatteredHost* host : Hosts()) {
        // Each host is emptied before its refresh, so that its surfaces are renewed without the
        // spheres. The game's tank is told once, after the last host.
        host->RemoveAllScatteredSpheres();
        host->RefreshScatteredSurfaces();
    }
    RootsChanged();
    if (IAquariumManager* manager = Single<IAquariumManager>()) manager->PlaySound(SfxType::Scattered);
}

void TankCarpets::Unselect() {
    // No record is kept of which host was selected last, so all of them are asked.
    for (IScatteredHost* host : Hosts()) host->UnselectScattered();
}

} // namespace Shoalcore
