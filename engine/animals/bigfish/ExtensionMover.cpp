/*
 * Bends one fin or leg bone: each update turns the bone's own movement into a speed in body
 * lengths per second and then into an angle about z, while legs also circle in x and y.
 */
#include "engine/animals/bigfish/ExtensionMover.h"

#include "platform/content/Fields.h"
#include "platform/scene/Transform.h"

#include <cmath>

namespace BigFishEngine {

using namespace platform;

void ExtensionMoverConfig::Describe(Fields<ExtensionMoverConfig>& f) {
    f("bone", &ExtensionMoverConfig::bone);
    f("maxAngle", &ExtensionMoverConfig::maxAngle).AtLeast(0).AtMost(90);
    f("sensitivity", &ExtensionMoverConfig::sensitivity);
    f("maxDelta", &ExtensionMoverConfig::maxDelta).AtLeast(0);
    f("moveType", &ExtensionMoverConfig::moveType);
}

ExtensionMover::ExtensionMover(Shoalcore::ChildOfTwoBones joint, const ExtensionMoverConfig& config)
    : joint_(joint), config_(config), lastPosition_(joint.bone().Position()) {}

void ExtensionMover::Update(float seconds, float bodyLength, float swimPower) {
    using enum ExtensionMoveType;
    joint_.Follow();
    const Transform& bone = joint_.bone();
    const Vector3 moved = bone.Position() - std::exchange(lastPosition_, bone.Position());
    if (config_.moveType == LegLeft || config_.moveType == LegRight) {
        legPhase_ = Repeat(legPhase_ + seconds * std::sqrt(swimPower) * 5, 2 * Pi);
        // Swings between 0 and 60 degrees; at the same phase, the left leg is at 0 when the right
        // one is at 60.
        angles_.x = 30 + (config_.moveType == LegRight ? 30.0f : -30.0f) * std::cos(legPhase_);
        angles_.y = 45 * std::sin(legPhase_);
    }
    const Vector3 axis = config_.moveType == YMov2ZRot ? bone.Up() : bone.Right();
    const float speed = Dot(moved, axis) / (seconds * bodyLength);
    const float target = Clamp(speed * config_.sensitivity, -config_.maxAngle, config_.maxAngle);
    // Covers at most a tenth of the gap: from 0 towards 20 that is 2 degrees, but with a maxDelta
    // of 60, a step of 0.02 s allows only 1.2.
    angles_.z = MoveTowards(angles_.z, Lerp(angles_.z, target, 0.1f), seconds * config_.maxDelta);
    joint_.localRotation = FromEuler(angles_);
    joint_.Follow();
}

} // namespace BigFishEngine
