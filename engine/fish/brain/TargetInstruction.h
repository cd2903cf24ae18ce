#pragma once

#include "engine/fish/brain/SwimWish.h"

#include <optional>

namespace Shoalcore {

class N_Fish;
class N_FishBrain;
class N_FishRagdoll;
class N_FishSensors;

// One short plan of a fish. While it is the top one of the brain's stack, it steers.
class TargetInstruction {
public:
    TargetInstruction(N_FishBrain& brain, float validForSeconds, TargetInstructionType type);
    TargetInstruction(const TargetInstruction&) = delete;
    virtual ~TargetInstruction();

    // Every physics step while on top. It may remove instructions, itself too.
    virtual void Update(float deltaTime) { validForSeconds -= deltaTime; }
    // Once, when it leaves the stack.
    virtual void OnRemove() {}

    const TargetInstructionType type;
    float validForSeconds; // it leaves at 0

    // What it wants. Speeds are shares of the tank's highest one; none: as the fish pleases, likewise mouth and gills.
    platform::Vector3 direction;
    std::optional<float> speedMoveOverride, speedRotateOverride, mouthOpenOverride, gillOpenOverride;
    bool reverse = false, directMove = false;
    bool checkStuckPosition = true, canFollowPath = true;
    std::optional<platform::Vector3> back; // where its back points; none: upwards
    platform::Vector3 pull;                // of a sucking mouth

protected:
    void End() { validForSeconds = -1; }
    void SetSpeed(std::optional<float> speed) { speedMoveOverride = speedRotateOverride = speed; }
    float InRelativeSpeed(float cmPerSecond) const;
    // Towards a place, from another; as before when both are one. Answers the distance.
    float HeadFor(platform::Vector3 place, platform::Vector3 from);

    N_Fish& parent;
    N_FishBrain& brain;
    N_FishSensors& sensors;
    N_FishRagdoll& ragdoll;
};

} // namespace Shoalcore
