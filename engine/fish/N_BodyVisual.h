#pragma once

#include "engine/base/ShcManager.h"
#include "platform/drawing/Renderer.h"

namespace Shoalcore {

class N_Fish;
struct N_FishConstructionParameters;

// Shows the body of a fish: a mesh that its bones bend or, while the fish isn't animated, a stiff copy of it.
class N_BodyVisual {
public:
    N_BodyVisual(N_Fish& parent, N_FishConstructionParameters& parameters);
    N_BodyVisual(const N_BodyVisual&) = delete;
    void Destroy();

    // Destroyed with the fish. Null if FishMaker has no fishMaterial.
    platform::Ref<platform::Material> material() const { return material_; }
    platform::Ref<platform::Mesh> mesh() const;
    // Lets the renderers show simpler shapes from far away, once these are made. Call it in each frame.
    void ShowFarShapes();
    bool IsAnimated() const { return isAnimated_; }
    void SetAnimated(bool animated);
    void SetActive(bool active);
    bool IsVisible() const;
    platform::Box RendererBounds() const;
    void ShowGill(float open); // 0 to 1
    // Shows the wings of rays (flat fish) at this phase, in radians. `height` is how far the wings beat, in cm.
    void ShowWings(float phase, float height);
    void SetLayer(int layer);
    void SetShrunk(float scale); // of the stiff copy, which shrinks while the fish is being swallowed

private:
    platform::Renderer* Shown() const;
    void Refresh();

    platform::Ref<platform::Material> material_;
    CacheUse<DynamicMeshGroup> meshes_;
    platform::SkinnedRenderer* skinned_ = nullptr; // on the object "BodyGfx"; null without a material, as is stiff_
    platform::MeshRenderer* stiff_ = nullptr;      // on the object "OptBodyGfx"
    int gillBlendShapeIdx_ = -1;
    float waveAlong_ = 0, perHalfWidth_ = 0; // for wings: radians per cm of length, and 1 / half the width in cm
    bool isActive_ = true, isAnimated_ = true, hasFarShapes_ = false;
};

} // namespace Shoalcore
