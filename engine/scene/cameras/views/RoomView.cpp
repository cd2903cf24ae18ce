/*
 * Looks around from a fixed place in the room. SetPlace stores the place, Enter aims at the origin
 * and resets the zoom, gestures change the angles or the field of view, and Update writes the
 * pose. Without a place or a room, Enter and Update do nothing.
 */
#include "engine/scene/cameras/views/RoomView.h"

#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/views/TankEye.h"
#include "engine/scene/room/Room.h"
#include "platform/drawing/Camera.h"
#include "platform/scene/SceneObject.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float WidestView = 50, NarrowestView = 10;

} // namespace

void RoomView::SetPlace(const std::optional<RoomCameraDefinition>& place, Room* room) {
    place_ = place;
    room_ = room;
}

void RoomView::Enter() {
    if (!place_ || !room_) return;
    Transform& transform = eye_.Transform();
    transform.SetPosition(room_->Transform().PointToWorld(place_->position));
    lookAngles_ = LookRotation(-transform.Position()).Euler();
    // Makes 350 degrees -10, so that the limits of -120 and 120 in LookAround fit.
    if (lookAngles_.x > 180) lookAngles_.x -= 360;
    eye_.camera->SetFieldOfView(WidestView);
}

void RoomView::LookAround(Vector2 pixels) {
    lookAngles_.y += pixels.x * 0.05f;
    lookAngles_.x = Clamp(lookAngles_.x - pixels.y * 0.05f, -120.0f, 120.0f);
    TankEye::Manager().SetViewChanged();
}

void RoomView::Zoom(float degrees) {
    eye_.camera->SetFieldOfView(Clamp(eye_.camera->FieldOfView() + degrees, NarrowestView, WidestView));
}

void RoomView::Update() {
    if (!place_ || !room_) return;
    // Computed anew from the room's transform, so the camera goes along if the room moves.
    eye_.Transform().SetPose(room_->Transform().PointToWorld(place_->position), FromEuler(lookAngles_));
}

} // namespace Shoalcore
