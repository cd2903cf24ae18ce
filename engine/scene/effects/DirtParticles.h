#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// Emits clouds of dirt where something stirs the gravel. Must be on the same object as the particle system.
class DirtParticles : public platform::Component {
public:
    // Emits a cloud of this size in cm. `dustiness` is that of the gravel, 0 to 1.
    void Emit(platform::Vector3 position, float size, platform::Color color, float dustiness);
    void Hide(bool hide);
    void Pause(bool pause);

    static void Describe(platform::Fields<DirtParticles>&) {}
};

} // namespace Shoalcore
