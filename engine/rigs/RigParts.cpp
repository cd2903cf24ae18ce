/*
 * Sets up physics bodies and steers rigs along quadratic Bezier curves. Begin lays out a curve and
 * returns to its start, and each Advance moves on from there, so a new target needs a new Begin.
 * The other functions keep no state.
 */
#include "engine/rigs/RigParts.h"

#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace SwimRigs {

using namespace platform;

RigidBody& AddRigidBody(SceneObject& object, const BodySettings& settings) {
    return object.Add<RigidBody>([&](RigidBody& body) {
        body.SetGravity(false);
        body.SetMass(settings.mass);
        body.SetDrag(settings.drag);
        body.SetSpinDrag(settings.spinDrag);
        body.SetMaxSpin(settings.maxSpin);
        body.SetMaxPushOut(50);
        body.SetInterpolated(true);
    });
}

void SteeringCurve::Begin(Vector3 start, Vector3 end, Quaternion head) {
    from = start, target = end, lastT = 0;
    // The lower limit keeps Advance from dividing by zero when both points coincide.
    length = Max(Distance(start, end), 1e-3f);
    const Vector3 way = (end - start).Normalized(), heading = -head.Right(), forward = head.Forward();
    const float ahead = Dot(way, heading);
    const Vector3 side = Dot(way, forward) > 0 ? forward : -forward;
    // The further the target lies behind, the more the curve leaves sideways instead of doubling
    // back. The control point is 0.5 lengths away for a target straight ahead, 1 for one behind.
    const Vector3 steer = (heading + (side - heading) * Clamp01(-ahead)).Normalized();
    control = start + steer * (length * (0.75f - 0.25f * ahead));
}

Vector3 SteeringCurve::Advance(float distance) {
    lastT += distance / length;
    return GetBezierPoint(from, control, target, lastT);
}

Vector3 SteeringCurve::GetBezierPoint(Vector3 p0, Vector3 p1, Vector3 p2, float t) {
    t = Clamp01(t);
    return p0 * ((1 - t) * (1 - t)) + p1 * (2 * t * (1 - t)) + p2 * (t * t);
}

Vector3 RandomTarget(float radius, float relativeRadius, float height) {
    const float angle = World::Now().Chance().Float(0, 2 * Pi);
    return {std::sin(angle) * radius * relativeRadius, height, std::cos(angle) * radius * relativeRadius};
}

float ThicknessAt(int segment, int count, float length) {
    // Segment 0 counts as 0.5, or the sine would be 0. With 6 segments and length 10, the first is
    // 0.84 thick, the last 0.1.
    const float at = Max(static_cast<float>(segment), 0.5f) / static_cast<float>(count - 1);
    return Max(std::sin(Pi * std::sqrt(at)), 0.1f) * length * 0.1f;
}

} // namespace SwimRigs
