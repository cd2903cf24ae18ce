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

// Draws the caustics, the net of light that waves throw on the ground.
class CausticRenderCamera : public platform::Component {
public:
    platform::Ref<platform::Material> renderMaterial(); // created at first use
    void SetActive(bool active) { active_ = active; }
    void InitForAquarium(IAquarium& tank); // fits the pattern to the tank
    void RenderCaustics(double seconds);   // to be called once a frame, with the game's time

    void OnDestroyed() override;
    static void Describe(platform::Fields<CausticRenderCamera>&) {}

private:
    platform::Ref<platform::Material> material_;
    platform::Ref<platform::RenderTexture> slope_, spread_; // of the waves, and how they spread the light
    platform::Ref<platform::RenderTexture> picture_;
    bool active_ = true;
};

} // namespace Shoalcore
