#pragma once

#include "platform/physics/Contacts.h"
#include "platform/scene/Component.h"

namespace Shoalcore {

// Slows big animals down near the surface, so that none leaps out of the water.
class WatersurfaceDownForce : public platform::Component, public platform::TriggerListener {
public:
    void OnTriggerEnter(platform::Collider&, platform::Collider& other) override { Damp(other); }
    void OnTriggerStay(platform::Collider&, platform::Collider& other) override { Damp(other); }

private:
    static void Damp(platform::Collider& other);
};

} // namespace Shoalcore
