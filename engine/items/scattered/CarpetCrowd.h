#pragma once

#include "engine/items/scattered/CarpetDetail.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/Component.h"

#include <map>
#include <utility>
#include <vector>

namespace Shoalcore {

class IAquarium;
class IHabitat;
class ScatteredSurface;
struct MossData;
struct ScatteredData;

// Gives all ScatteredSurfaces of one kind and ground in a tank the same material, and draws most of them together.
class CarpetCrowd : public platform::Component {
public:
    // What a carpet grows on: the gravel or another item. Own: the carpet is part of a decoration, such as tentacles.
    enum class Grounds { Thing, Gravel, Own };

    // Returns the crowd for carpets of this kind and ground, and creates it if there is none yet. `aquarium` may be
    // null.
    static CarpetCrowd& Of(IAquarium* aquarium, const ScatteredData& kind, Grounds ground);

    platform::Ref<platform::Material> material() const { return material_; }
    bool IsInHabitat() const { return habitat_; }
    void Join(ScatteredSurface& surface);
    void Leave(ScatteredSurface& surface);
    void Changed(); // call it when a surface has changed, or was hidden or shown

    void ApplyRelativeFlow(float flow);
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB);

    // OnLateFrame runs after that of other components, which may still hide or move surfaces.
    static constexpr int HookOrder = 900;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    struct Region {
        platform::Ref<platform::MeshRenderer> Renderer;
        platform::Ref<platform::Mesh> Shape;
        std::vector<platform::FarShape> Far; // at most one
        CarpetDetail Detail;
        bool Used = false;
    };

    static constexpr float FarFromAnyway = 150; // cm: blocks are only drawn from at least this far away

    // Several regions that are drawn as one mesh from afar.
    struct Block {
        CarpetMesh Carpet;
        float From = FarFromAnyway;
        std::vector<platform::MeshRenderer*> Regions;
    };

    bool Shows(const ScatteredSurface& surface) const;
    void Draw();
    void DrawRegion(Region& region, const CarpetMesh& carpet);
    void DrawFar(Region& region, const CarpetMesh& carpet);
    void AddTo(Block& block, const Region& region, const CarpetMesh& carpet) const;
    void DrawBlocks(const std::map<CarpetRegion, Block>& blocks);
    void ChooseDetail();
    void Show(bool shown);

    const ScatteredData* kind_ = nullptr;
    Grounds ground_ = Grounds::Thing;
    const IAquarium* tank_ = nullptr;    // may be null
    const IHabitat* habitat_ = nullptr;  // tank_, if it is a habitat
    bool stale_ = false, grows_ = false; // stale_: draw again; grows_: surfaces were added since the last frame
    platform::Ref<platform::Material> material_;
    std::map<CarpetRegion, Region> regions_, blocks_;
    std::vector<platform::Ref<ScatteredSurface>> surfaces_;
    std::vector<std::pair<uint64_t, int>> together_; // id and revision of the surfaces that the meshes show
};

} // namespace Shoalcore
