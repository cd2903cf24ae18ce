#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
class Material;
class RenderTexture;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class IAquarium;

// Draws the net of light that waves throw on the ground: an endless pattern that drifts, bent by the waves that run.
class CausticRenderCamera : public platform::Component {
public:
    platform::Ref<platform::Material> renderMaterial(); // made at first use
    void SetActive(bool active) { active_ = active; }
    void InitForAquarium(IAquarium& tank); // where the pattern lies
    void RenderCaustics(float seconds);    // once a frame

    void OnDestroyed() override;
    static void Describe(platform::Fields<CausticRenderCamera>&) {}

private:
    platform::Ref<platform::Material> material_;
    platform::Ref<platform::RenderTexture> picture_;
    bool active_ = true;
};

} // namespace Shoalcore
