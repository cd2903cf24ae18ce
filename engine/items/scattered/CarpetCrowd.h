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

// All surfaces of one kind in a tank: one material, and one mesh for those that have stood still for a while. A surface
// that still changes, as under the player's brush, is drawn on its own.
//
// In a habitat there is a mesh for each region, and from afar one for several of them. Nobody changes anything there:
// the surfaces keep no copy of what has been drawn, and what comes later stands alone.
class CarpetCrowd : public platform::Component {
public:
    // Those on gravel take the ground's colour at their feet. Those that come with a decoration, as its tentacles,
    // neither cast nor take shadows.
    enum class Grounds { Thing, Gravel, Own };

    // Made at first use.
    static CarpetCrowd& Of(IAquarium* aquarium, const ScatteredData& kind, Grounds ground);

    platform::Ref<platform::Material> material() const { return material_; }
    bool IsInHabitat() const { return habitat_; }
    void Join(ScatteredSurface& surface);
    void Leave(ScatteredSurface& surface);
    void Changed(); // which of them are shown

    void ApplyRelativeFlow(float flow);
    void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB, float powerB);

    // After all that hides and moves things.
    static constexpr int HookOrder = 900;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    struct Region {
        platform::Ref<platform::MeshRenderer> Renderer;
        platform::Ref<platform::Mesh> Shape;
        std::vector<platform::FarShape> Far; // none or one
        CarpetDetail Detail;
        bool Used = false;
    };

    static constexpr float FarFromAnyway = 150; // cm: without simpler shapes

    // Several regions as they are from afar.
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
    const IHabitat* habitat_ = nullptr;  // its parent, if that is one
    bool stale_ = false, grows_ = false; // since the last frame, by more surfaces
    platform::Ref<platform::Material> material_;
    std::map<CarpetRegion, Region> regions_, blocks_;
    std::vector<platform::Ref<ScatteredSurface>> surfaces_;
    std::vector<std::pair<uint64_t, int>> together_; // those that the meshes show: id and revision
};

} // namespace Shoalcore
