#pragma once

#include "engine/base/ShcManager.h"
#include "platform/drawing/Renderer.h"

namespace Shoalcore {

class N_Fish;
struct N_FishConstructionParameters;

// Shows the body of a fish: bent by its bones or, when it is small in the picture, as a stiff copy.
class N_BodyVisual {
public:
    N_BodyVisual(N_Fish& parent, N_FishConstructionParameters& parameters);
    N_BodyVisual(const N_BodyVisual&) = delete;
    void Destroy();

    platform::Ref<platform::Material> material() const { return material_; } // its own; none for bare fish
    platform::Ref<platform::Mesh> mesh() const;
    bool IsAnimated() const { return isAnimated_; }
    void SetAnimated(bool animated);
    void SetActive(bool active);
    bool IsVisible() const;
    platform::Box RendererBounds() const;
    void ShowGill(float open); // 0 to 1
    // Rays beat them; the phase in radians, the height in cm.
    void ShowWings(float phase, float height);
    void SetLayer(int layer);
    void SetShrunk(float scale); // the stiff copy, while the fish is swallowed

private:
    platform::Renderer* Shown() const;
    void Refresh();

    platform::Ref<platform::Material> material_;
    CacheUse<DynamicMeshGroup> meshes_;
    platform::SkinnedRenderer* skinned_ = nullptr; // "BodyGfx"; none for bare fish, likewise:
    platform::MeshRenderer* stiff_ = nullptr;      // "OptBodyGfx"
    int gillBlendShapeIdx_ = -1;
    float waveAlong_ = 0, perHalfWidth_ = 0; // of wings, 1/cm in the mesh
    bool isActive_ = true, isAnimated_ = true;
};

} // namespace Shoalcore
