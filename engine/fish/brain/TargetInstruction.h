#pragma once

#include "engine/fish/brain/SwimWish.h"

#include <optional>

namespace Shoalcore {

class N_Fish;
class N_FishBrain;
class N_FishRagdoll;
class N_FishSensors;

// A plan of a fish. It steers the fish while it is on top of the brain's stack.
class TargetInstruction {
public:
    TargetInstruction(N_FishBrain& brain, float validForSeconds, TargetInstructionType type);
    TargetInstruction(const TargetInstruction&) = delete;
    virtual ~TargetInstruction();

    // Steers the fish for one physics step. May remove plans, even this one.
    virtual void Update(float deltaTime) { validForSeconds -= deltaTime; }
    virtual void OnRemove() {}

    const TargetInstructionType type;
    float validForSeconds; // seconds; at 0 the plan ends

    // What the fish should do; see SwimWish. Without a speed, the brain chooses one; without values for mouth and
    // gills, the fish breathes.
    platform::Vector3 direction;
    std::optional<float> speedMoveOverride, speedRotateOverride, mouthOpenOverride, gillOpenOverride;
    bool reverse = false, directMove = false;
    bool checkStuckPosition = true, canFollowPath = true;
    std::optional<platform::Vector3> back; // where its back should point; none: usually up
    platform::Vector3 pull;                // acceleration that holds a sucking mouth on its surface

protected:
    void End() { validForSeconds = -1; }
    void SetSpeed(std::optional<float> speed) { speedMoveOverride = speedRotateOverride = speed; }
    float InRelativeSpeed(float cmPerSecond) const;
    // Lets `direction` point from `from` to `place` and returns their distance. If that is 0, keeps `direction`.
    float HeadFor(platform::Vector3 place, platform::Vector3 from);

    N_Fish& parent;
    N_FishBrain& brain;
    N_FishSensors& sensors;
    N_FishRagdoll& ragdoll;
};

} // namespace Shoalcore
