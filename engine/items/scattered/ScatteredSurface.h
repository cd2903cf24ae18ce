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

// A carpet that grows on one host, known to its tank. It lies in the world, so whoever moves the host lets it grow
// anew.
//
// It consists of patches, a few centimetres wide. Those whose roots and surroundings are still the same stay as they
// are: a stroke of the brush costs only what it touches.
class ScatteredSurface : public platform::Component, public virtual IScatteredSurface {
public:
    struct Settings {
        bool onGravel = false;
        bool apart = false;                                      // never drawn together with others: it may hide alone
        bool solid = true;                                       // large stones and shells have colliders
        float patchSize = 0;                                     // cm; 0: all is one patch
        std::optional<platform::Color> colorA = {}, colorB = {}; // in place of the kind's
    };
    static ScatteredSurface& Create(IAquarium* aquarium, const ScatteredData& kind, const Settings& settings);

    // Before the carpets of a host grow, one after the other: until its turn this one is in nobody's way.
    void Await() { waiting_ = true; }
    bool IsWaiting() const { return waiting_; }
    // Roots in the host's frame.
    void Grow(Roots roots, const platform::Matrix4& toWorld, TankSurroundings& around);
    bool IsEmpty() const { return VertexCount() <= 2; }
    int PlacedRoots() const;

    const ScatteredData& scatteredData() const override { return *kind_; }
    int VertexCount() const override;
    void AddPlaces(std::vector<platform::Sphere>& places) const override;
    void HideGfx(bool hide) override;
    void ApplyRelativeFlow(float relativeFlow) override;
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB) override;

    // Its carpets by their region, whose size is in cm. Who draws them for good may let them give up theirs.
    void ListCarpets(std::map<CarpetRegion, std::vector<CarpetMesh*>>& regions, float size);
    int Revision() const { return revision_; } // rises when it changes
    size_t PatchCount() const { return patches_.size(); }
    bool Hidden() const { return hidden_; }
    // It has stood still for a while.
    bool MayJoin() const { return !settings_.apart && frames_ >= FramesAlone; }
    void SetDrawnByCrowd(bool drawn);
    void LeaveTank() { inTank_ = {}; } // which no longer counts it

    void OnFrame() override;
    void OnDestroyed() override;

private:
    static constexpr int FramesAlone = 30;

    struct Patch {
        std::vector<VertexNormalSizeAndSeed> Roots;
        platform::Box Area; // that its instances may ask about
        ThingsThere Things; // when it grew
        GrowthMemory Memory;
        std::vector<platform::Sphere> Places; // that it keeps for itself
        CarpetMesh Carpet;
        size_t Vertices = 0; // that it had when it grew
        platform::Ref<platform::MeshRenderer> Renderer;
        platform::Ref<platform::Mesh> Mesh, Far; // none while the crowd draws it
        std::vector<platform::Ref<platform::Collider>> Colliders;
    };
    using Cell = std::array<int, 3>;

    void Build(Patch& patch, Roots roots, const platform::Matrix4& toWorld, bool moved, TankSurroundings& around);
    void Solidify(Patch& patch);
    void Draw(Patch& patch);
    void ShowOrHide(Patch& patch);
    void End(Patch& patch);

    const ScatteredData* kind_ = nullptr;
    Settings settings_;
    std::map<Cell, Patch> patches_;
    platform::Matrix4 toWorld_;
    platform::Ref<CarpetCrowd> crowd_;
    TankEntry inTank_;
    bool hidden_ = false, drawnByCrowd_ = false, waiting_ = false;
    int frames_ = 0, revision_ = 0;
};

} // namespace Shoalcore
