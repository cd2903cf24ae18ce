/*
 * Keeps two positions, where the camera is and where it should be, and moves the first towards the
 * second. Gestures and ShowSide change the target; Ease covers a fifth of the remaining way per
 * call, and Apply turns the result into a camera position outside the tank. With `force`, a
 * gesture also sets the current value but doesn't move the camera: Apply has to be called for
 * that, since Ease may find nothing left to do. ShowSide with `force` calls Apply itself.
 */
#include "engine/scene/cameras/views/OrbitView.h"

#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/views/TankEye.h"
#include "platform/base/EnumTable.h"
#include "platform/drawing/Camera.h"
#include "platform/scene/SceneObject.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float EasePerFrame = 0.2f;
// Space above and below a whole tank, as shares of the screen's height. The money display must not cover the lamp.
constexpr float RoomAbove = 72.0f / 540, RoomBelow = 12.0f / 540;

} // namespace

// The angle tells where the camera stands, not where it looks: Apply takes sine and cosine as x
// and z, so 180 is at negative z and 90 at positive x.
float OrbitView::AngleOf(CameraPositions side) {
    using Sides = CameraPositions;
    static constexpr EnumTable<Sides, float> angles(
        {{Sides::Front, 180}, {Sides::Behind, 0}, {Sides::Left, 270}, {Sides::Right, 90}});
    return angles[side];
}

void OrbitView::ShowSide(const IAquarium& tank, CameraPositions side, bool force) {
    const Box shown = tank.GetDimensionForAutoView(side);
    const bool across = side == CameraPositions::Front || side == CameraPositions::Behind;
    const float face = std::abs(across ? shown.Min().z : shown.Min().x);
    const auto [vertical, horizontal] = eye_.View();
    // The tank may fill only 456 of 540 parts of the screen's height. A half height of 38 with a
    // tangent of 0.5 thus needs a distance of 90 instead of 76.
    const float high = shown.Extents.y / vertical / (1 - RoomAbove - RoomBelow),
                wide = (across ? shown.Extents.x : shown.Extents.z) / horizontal;
    PositionData& target = places_.target;
    if (eye_.shape == TankEye::Shapes::Rect) target.distance = face + Max(high, wide);
    // A round tank is widest at its middle, so the distance for the width counts from there and
    // not from the face.
    if (eye_.shape == TankEye::Shapes::Round) target.distance = Max(wide + 10, face + high);
    target.angle = AngleOf(side);
    target.upDownAngle = 0;
    // Looking higher moves the tank down on the screen and leaves the larger gap above it. At 90
    // from the face with a tangent of 0.5, the point lies 60 / 540 * 90 * 0.5 = 5 above the
    // middle.
    target.lookAtPoint = {0, (RoomAbove - RoomBelow) * (target.distance - face) * vertical, 0};
    if (!force) return;
    places_.now = target;
    Apply();
    eye_.RefreshClippingPlanes();
}

void OrbitView::Apply() {
    const PositionData& now = places_.now;
    const float angle = now.angle * ToRadians, up = now.upDownAngle * ToRadians;
    // The horizontal part has a length of 1 before normalizing, so an upDownAngle of 45 raises the
    // camera by only about 35 degrees.
    const Vector3 way = Vector3(std::sin(angle), std::sin(up), std::cos(angle)).Normalized();
    Vector3 place = now.lookAtPoint + way * Max(now.distance, 0.1f);
    if (const IAquarium* tank = TankEye::Tank())
        place = tank->GetClosestOutsidePositionForCamera(place, now.lookAtPoint);
    Transform& transform = eye_.Transform();
    transform.SetPosition(place);
    transform.LookAt(now.lookAtPoint);
    // The height of the view at `lookAtPoint`. The tank's front moves more on the screen, hence the factor of 0.75.
    const float seen = 2 * now.distance * eye_.View().vertical;
    // Lowering the camera after LookAt lifts the picture without tilting it.
    transform.SetPosition(place - transform.Up() * (0.75f * eye_.raised * seen));
}

void OrbitView::Turn(float degrees, bool force) {
    float& angle = places_.target.angle;
    angle += degrees;
    // Corrects by one full turn, which is enough for steps up to 360 degrees: 350 + 20 becomes 10.
    if (angle > 360) angle -= 360;
    if (angle < 0) angle += 360;
    if (force) places_.now.angle = angle;
}

void OrbitView::Tilt(float degrees, bool force) {
    float& angle = places_.target.upDownAngle;
    angle = Clamp(angle + degrees, -MaxUpDownAngle, MaxUpDownAngle);
    if (force) places_.now.upDownAngle = angle;
}

void OrbitView::SetDistance(float distance, bool force) {
    places_.target.distance = distance;
    if (force) places_.now.distance = distance;
}

// Moves the point looked at against the gesture, so the picture goes along with it. Sideways it
// moves at right angles to the line of sight, hence the sine and cosine.
void OrbitView::Pan(Vector2 share) {
    PositionData& target = places_.target;
    const float height = 2 * eye_.Transform().Position().Length() * eye_.View().vertical,
                angle = target.angle * ToRadians;
    target.lookAtPoint.y -= share.y * height * std::cos(target.upDownAngle * ToRadians);
    const float aside = share.x * height * eye_.camera->Aspect();
    target.lookAtPoint.x += aside * std::cos(angle);
    target.lookAtPoint.z -= aside * std::sin(angle);
    if (const IAquarium* tank = TankEye::Tank())
        target.lookAtPoint = tank->GetClosestInsidePosition(target.lookAtPoint);
}

// The step is per call, not per second: a distance of 100 with a target of 50 becomes 90, then 82.
// DeltaAngle takes the short way, from 350 to 10 over 360.
void OrbitView::Ease() {
    auto& [now, target] = places_;
    const bool there =
        std::abs(now.angle - target.angle) < 0.5f && std::abs(now.upDownAngle - target.upDownAngle) < 0.5f &&
        std::abs(now.distance - target.distance) < 0.1f && SqrDistance(now.lookAtPoint, target.lookAtPoint) < 0.25f;
    if (there) return;
    now.distance += EasePerFrame * (target.distance - now.distance);
    now.angle += EasePerFrame * DeltaAngle(now.angle, target.angle);
    now.upDownAngle += EasePerFrame * DeltaAngle(now.upDownAngle, target.upDownAngle);
    now.lookAtPoint += (target.lookAtPoint - now.lookAtPoint) * EasePerFrame;
    Apply();
    TankEye::Manager().SetViewChanged();
    eye_.RefreshClippingPlanes();
}

} // namespace Shoalcore
