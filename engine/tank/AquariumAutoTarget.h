#pragma once

#include "engine/contract/scene/IAutoTarget.h"
#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// Follows a random creature in the tank, and chooses again after 10 to 20 seconds. Nothing calls SetMoving(true) so
// far, so the target stands still.
class AquariumAutoTarget : public platform::Component, public virtual IAutoTarget {
public:
    platform::Transform& myTransform() const override { return Transform(); }
    void SetTarget(platform::Transform* target) override;
    void SetAquarium(IAquarium* aquarium) override;
    bool moving() const override { return moving_; }
    void SetMoving(bool moving) override { moving_ = moving; }

    void OnFrame() override;
    static void Describe(platform::Fields<AquariumAutoTarget>&) {}

private:
    platform::Transform* RandomCreature() const;

    IAquarium* aquarium_ = nullptr;
    platform::Ref<platform::Transform> target_;
    platform::Vector3 direction_{-1, 0, 0};
    float secondsLeft_ = 0; // until the next target
    bool moving_ = false;
};

} // namespace Shoalcore
