#pragma once

#include "engine/contract/items/IScatteredSurface.h"
#include "engine/contract/tank/TankEntry.h"
#include "engine/items/scattered/CarpetMesh.h"
#include "engine/items/scattered/TankSurroundings.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"

#include <map>

namespace Shoalcore {

class CarpetCrowd;
class IAquarium;

// A carpet of one kind on one host. Its mesh is in world space: when the host has moved, the carpet must grow again,
// unless it is a child of the host.
// The carpet consists of patches. GrowNext only rebuilds those whose roots or surroundings have changed.
class ScatteredSurface : public platform::Component, public virtual IScatteredSurface {
public:
    struct Settings {
        bool onGravel = false;
        bool apart = false;  // never drawn together with others, as it may be hidden alone
        bool solid = true;   // large stones and shells have colliders
        float patchSize = 0; // cm; 0: all is one patch
        std::optional<platform::Color> colorA = {}, colorB = {}; // in place of the kind's
    };
    static ScatteredSurface& Create(IAquarium* aquarium, const ScatteredData& kind, const Settings& settings);

    // Makes other carpets ignore this one's colliders until it has grown. Call it for all carpets of a host before the
    // first one grows.
    void Await() { waiting_ = true; }
    bool IsWaiting() const { return waiting_; }
    // Sets where the carpet grows. `roots` are in the host's frame. Call GrowNext until it returns false.
    void Plan(Roots roots, const platform::Matrix4& toWorld);
    bool GrowNext(TankSurroundings& around); // grows the next patch; false if there was none left
    bool IsEmpty() const { return VertexCount() <= 2; }
    int PlacedRoots() const;

    const ScatteredData& scatteredData() const override { return *kind_; }
    int VertexCount() const override;
    void AddPlaces(std::vector<platform::Sphere>& places) const override;
    void HideGfx(bool hide) override;
    void ApplyRelativeFlow(float relativeFlow) override;
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;

    // Lists the meshes of all patches by region; regions are `size` cm wide. A caller that has copied a mesh and will
    // never list it again may free it with CarpetMesh::GiveUp.
    void ListCarpets(std::map<CarpetRegion, std::vector<CarpetMesh*>>& regions, float size);
    int Revision() const { return revision_; } // rises when it changes
    size_t PatchCount() const { return patches_.size(); }
    bool Hidden() const { return hidden_; }
    // True if the CarpetCrowd may draw the surface together with others: not right after a stroke of the brush.
    bool MayJoin() const { return !settings_.apart && frames_ >= FramesAlone; }
    void SetDrawnByCrowd(bool drawn);
    void LeaveTank() { inTank_ = {}; } // the tank then forgets it

    void OnFrame() override;
    void OnDestroyed() override;

private:
    static constexpr int FramesAlone = 30;

    struct Patch {
        std::vector<VertexNormalSizeAndSeed> Roots;
        platform::Box Area; // space in which its instances look for obstacles
        ThingsThere Things; // that were in `Area` when it grew
        GrowthMemory Memory;
        std::vector<platform::Sphere> Places; // that its instances have taken
        CarpetMesh Carpet;
        size_t Vertices = 0; // their number when it grew, as `Carpet` may be freed
        platform::Ref<platform::MeshRenderer> Renderer;
        platform::Ref<platform::Mesh> Mesh, Far; // null while the crowd draws it
        std::vector<platform::Ref<platform::Collider>> Colliders;
    };
    using Cell = std::array<int, 3>;

    void Build(Patch& patch, Roots roots, TankSurroundings& around);
    void Solidify(Patch& patch);
    void Draw(Patch& patch);
    void ShowOrHide(Patch& patch);
    void End(Patch& patch);

    const ScatteredData* kind_ = nullptr;
    Settings settings_;
    std::map<Cell, Patch> patches_;
    std::map<Cell, std::vector<VertexNormalSizeAndSeed>> planned_; // roots of the patches that are yet to grow
    platform::Matrix4 toWorld_;
    platform::Ref<CarpetCrowd> crowd_;
    TankEntry inTank_;
    bool hidden_ = false, drawnByCrowd_ = false, waiting_ = false;
    bool moved_ = false; // the host has moved since the carpet grew
    int frames_ = 0, revision_ = 0;
    int formerRevision_ = 0; // when Plan was called
};

} // namespace Shoalcore
