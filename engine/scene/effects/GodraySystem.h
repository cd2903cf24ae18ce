#pragma once

#include "engine/contract/tank/IHabitat.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
class Camera;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

// Light shafts made of particles, at the upper edge of a camera's view. Must be on the same object as the particle
// system. Only a test uses GodraySystem so far.
class GodraySystem : public platform::Component {
public:
    float raysUntilDepth = 100; // cm; if the camera is deeper, no shafts are emitted
    float areaMult = 0.005f;    // particles per second and cm² of the strip, up to 4 times as many near the surface

    void SetUnderwaterSlot(IHabitat* habitat) { habitat_ = habitat; }
    void SetViewingCamera(platform::Camera* camera);

    void OnFrame() override;
    static void Describe(platform::Fields<GodraySystem>& f);

private:
    platform::Ref<IHabitat> habitat_;
    platform::Ref<platform::Camera> camera_;
};

} // namespace Shoalcore
