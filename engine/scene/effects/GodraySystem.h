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

// Nothing uses it so far.
// Light shafts of particles, born along the strip of water surface that a camera sees uppermost. On the object of their
// particle system, which rests until there are a habitat and a camera.
class GodraySystem : public platform::Component {
public:
    float raysUntilDepth = 100; // cm below the surface, where the last ones fade
    float areaMult = 0.005f;    // births per second and cm² of the strip

    void SetUnderwaterSlot(IHabitat* habitat) { habitat_ = habitat; }
    void SetViewingCamera(platform::Camera* camera);

    void OnFrame() override;
    static void Describe(platform::Fields<GodraySystem>& f);

private:
    platform::Ref<IHabitat> habitat_;
    platform::Ref<platform::Camera> camera_;
};

} // namespace Shoalcore
