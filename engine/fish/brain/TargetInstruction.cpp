/*
 * Gives a plan its starting state and the helpers that turn places and speeds into steering
 * values.
 */
#include "engine/fish/brain/TargetInstruction.h"

#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"

namespace Shoalcore {

using namespace platform;

// `sensors` and `ragdoll` are read through the member `parent`, so the class has to declare that
// one before them.
TargetInstruction::TargetInstruction(N_FishBrain& brain, float validForSeconds, TargetInstructionType type)
    : type(type),
      validForSeconds(validForSeconds),
      direction(brain.parent().heading()),
      parent(brain.parent()),
      brain(brain),
      sensors(parent.sensors()),
      ragdoll(parent.ragdoll()) {}

TargetInstruction::~TargetInstruction() = default;

float TargetInstruction::InRelativeSpeed(float cmPerSecond) const {
    const IAquarium* tank = parent.aquarium();
    return tank ? cmPerSecond / tank->maxFishSpeedInCmSec() : 0;
}

float TargetInstruction::HeadFor(Vector3 place, Vector3 from) {
    const Vector3 way = place - from;
    const float distance = way.Length();
    // Below this length the division would give a useless direction; the distance is still
    // returned.
    if (distance > 1e-5f) direction = way / distance;
    return distance;
}

} // namespace Shoalcore
