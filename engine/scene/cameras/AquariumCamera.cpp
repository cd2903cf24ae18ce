#include "engine/scene/cameras/AquariumCamera.h"

#include "engine/contract/IAquarium.h"
#include "engine/contract/IAquariumGlass.h"
#include "engine/contract/IConnectorAquarium.h"
#include "engine/contract/IWaterSurface.h"
#include "engine/contract/Single.h"
#include "engine/maths/ShcHelper.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/effects/CameraPicture.h"
#include "engine/scene/effects/MirrorRenderer.h"
#include "engine/scene/room/Room.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Device.h"
#include "platform/maths/Noise.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float MinZoom = 0.125f, MaxZoom = 3; // speed at the least and the highest sensitivity
constexpr float EasePerFrame = 0.2f;
constexpr float WidestRoomView = 50, NarrowestRoomView = 10;
// Around a whole tank, in shares of the screen's height: the lamp begins below the purse.
constexpr float RoomAbove = 72.0f / 540, RoomBelow = 12.0f / 540;
// While the player changes something, the ground stands above his tools.
constexpr float RoomForTools = 90.0f / 540, SecondsToRise = 0.25f;

Vector2 ScreenSize() {
    const Vector2Int size = Device::Size();
    return {static_cast<float>(Max(size.x, 1)), static_cast<float>(Max(size.y, 1))};
}

bool IsThumbnail(AquariumMode mode) { return mode == AquariumMode::Thumbnail || mode == AquariumMode::ThumbnailRound; }

float FrameSeconds() { return World::Now().Time().FrameSeconds(); }

} // namespace

void AquariumCamera::OnCreated() { camera_ = Owner().Get<Camera>(); }
Camera* AquariumCamera::myCamera() const { return Owner().Get<Camera>(); }

AquariumManager& AquariumCamera::Manager() const { return *Single<AquariumManager>(); }
IAquarium* AquariumCamera::Tank() const { return Manager().currentAquarium(); }

AquariumCamera::Fit AquariumCamera::View() const {
    const float vertical = std::tan(camera_->FieldOfView() / 2 * ToRadians);
    return {vertical, vertical * camera_->Aspect()};
}

void AquariumCamera::RefreshClippingPlanes() {
    camera_->SetNear(1);
    camera_->SetFar(2000);
}

void AquariumCamera::SetCameraMode(CameraMode mode) {
    IAquarium* tank = Tank();
    if (mode == CameraMode::Off) {
        mode_ = mode;
        camera_->SetEnabled(false);
        Owner().SetActive(false);
        return;
    }
    if (mode_ == CameraMode::Off) {
        Owner().SetActive(true);
        camera_->SetEnabled(true);
        Manager().Mirrors().SetViewCamera(camera_.Get());
        if (tank && tank->glass()) tank->glass()->SetCamera(camera_.Get());
        if (tank && tank->waterSurface()) tank->waterSurface()->SetCamera(camera_.Get());
    }
    const bool roundTank = tank && tank->Kind() == AquariumKind::Round;
    if (mode == CameraMode::Room && !roomPlace_)
        mode = roundTank ? CameraMode::Aquarium3DRound : CameraMode::Aquarium3D;
    mode_ = mode;
    if (mode != CameraMode::Room) {
        const IConnectorAquarium* twin = tank ? tank->gfxAquarium() : nullptr;
        if (CameraPicture* picture = Owner().Get<CameraPicture>())
            picture->SetMixesTransparent(roundTank && twin && twin->IsJellyTank());
        camera_->SetFieldOfView(defaultCameraVFOV);
        if (NostalgicMode()) {
            RecalcNostalgicBorders();
            PanNostalgic({});
            Transform().SetRotation({});
        } else {
            SetLookAtTransform(nullptr);
            RefreshClippingPlanes();
            SetToAutoPosition(CameraPositions::Front, true);
            Manager().SetViewChanged();
        }
    }
    Manager().SetRoomDisplayed(Manager().roomVisibleUI() && Manager().Options().Values().ShowOuterAquarium);
}

void AquariumCamera::SetLookAtTransform(platform::Transform* target) {
    if (!NostalgicMode()) {
        lookAt_ = nullptr;
        Manager().Options().SetDepthOfFieldActive(false);
        return;
    }
    if (target == lookAt_.Get()) return;
    lookAt_ = target;
    if (rect_) {
        Manager().Options().SetDepthOfFieldActive(target != nullptr);
        if (CameraPicture* picture = Owner().Get<CameraPicture>()) picture->SetFocus(target);
    }
    Manager().PlaySound(SfxType::CamFollow, 1);
}

void AquariumCamera::RefreshMaxCameraDistance(const IAquarium& tank) {
    distanceAspect_ = camera_->Aspect();
    const float vertical = std::tan(defaultCameraVFOV / 2 * ToRadians);
    maxDistance_ = tank.MaxExtents() / Min(vertical, vertical * camera_->Aspect());
}

void AquariumCamera::ApplyPositions() {
    const float angle = position_.angle * ToRadians, up = position_.upDownAngle * ToRadians;
    const Vector3 way = Vector3(std::sin(angle), std::sin(up), std::cos(angle)).Normalized();
    Vector3 place = position_.lookAtPoint + way * Max(position_.distance, 0.1f);
    if (const IAquarium* tank = Tank()) place = tank->GetClosestOutsidePositionForCamera(place, position_.lookAtPoint);
    Transform().SetPosition(place);
    Transform().LookAt(position_.lookAtPoint);
    const float seen = 2 * position_.distance * View().vertical; // in the middle; the front moves more
    Transform().SetPosition(place - Transform().Up() * (0.75f * raised_ * seen));
}

void AquariumCamera::SetToAutoPosition(CameraPositions side, bool force) {
    SetLookAtTransform(nullptr);
    const IAquarium* tank = Tank();
    if (!tank) return;
    if (NostalgicMode()) {
        zoom_ = 0;
        place_ = {0, 0, farZ_};
        return RecalcNostalgicBorders();
    }
    const Box shown = tank->GetDimensionForAutoView(side);
    const bool across = side == CameraPositions::Front || side == CameraPositions::Behind;
    static constexpr float angles[] = {180, 0, 270, 90};
    const float face = std::abs(across ? shown.Min().z : shown.Min().x);
    const auto [vertical, horizontal] = View();
    const float high = shown.Extents.y / vertical / (1 - RoomAbove - RoomBelow),
                wide = (across ? shown.Extents.x : shown.Extents.z) / horizontal;
    if (rect_) target_.distance = face + Max(high, wide);
    if (round_) target_.distance = Max(wide + 10, face + high);
    target_.angle = angles[static_cast<int>(side)];
    target_.upDownAngle = 0;
    target_.lookAtPoint = {0, (RoomAbove - RoomBelow) * (target_.distance - face) * vertical, 0};
    if (!force) return;
    position_ = target_;
    ApplyPositions();
    RefreshClippingPlanes();
}

void AquariumCamera::ChangeAngle(float amount, bool force) {
    if (RoomMode()) return LookAroundRoom({amount * -2, 0});
    target_.angle += amount;
    if (target_.angle > 360) target_.angle -= 360;
    if (target_.angle < 0) target_.angle += 360;
    if (force) position_.angle = target_.angle;
    Manager().SetViewChanged();
}

void AquariumCamera::ChangeUpDownAngle(float amount, bool force) {
    if (RoomMode()) return LookAroundRoom({0, amount * 4});
    target_.upDownAngle = Clamp(target_.upDownAngle + amount, -maxUpDownAngle, maxUpDownAngle);
    if (force) position_.upDownAngle = target_.upDownAngle;
    Manager().SetViewChanged();
}

void AquariumCamera::ChangeDistance(float amount, bool force) {
    if (lastZoom_ * amount < 0) lastZoom_ = 0;
    const float speed = Lerp(MinZoom, MaxZoom, Manager().Picker().MouseSensitivity());
    float zoom = maxDistance_ * amount * 40 * speed;
    zoom = zoom > 0 ? Max(zoom, lastZoom_) : Min(zoom, lastZoom_);
    lastZoom_ = zoom;
    if (NostalgicMode()) ZoomNostalgic(zoom);
    if (RoomMode()) {
        camera_->SetFieldOfView(Clamp(camera_->FieldOfView() + zoom * 0.01f, NarrowestRoomView, WidestRoomView));
        Manager().SetViewChanged();
    }
    const float now = Distance(Transform().Position(), target_.lookAtPoint);
    target_.distance = Clamp(now + zoom * FrameSeconds(), 0.1f, Max(maxDistance_, 0.1f));
    if (force) position_.distance = target_.distance;
    Manager().SetViewChanged();
}

void AquariumCamera::ChangeLookAtPoint(Vector3 point, bool force) {
    target_.lookAtPoint = point;
    if (force) position_.lookAtPoint = point;
    Manager().SetViewChanged();
}

void AquariumCamera::ScreenPosMoved(Vector2 pixels) {
    const Vector2 share = pixels / ScreenSize();
    if (NostalgicMode()) return PanNostalgic(share);
    if (RoomMode()) return;
    const float height = 2 * Transform().Position().Length() * View().vertical, angle = target_.angle * ToRadians;
    target_.lookAtPoint.y -= share.y * height * std::cos(target_.upDownAngle * ToRadians);
    const float aside = share.x * height * camera_->Aspect();
    target_.lookAtPoint.x += aside * std::cos(angle);
    target_.lookAtPoint.z -= aside * std::sin(angle);
    if (const IAquarium* tank = Tank()) target_.lookAtPoint = tank->GetClosestInsidePosition(target_.lookAtPoint);
    SetLookAtTransform(nullptr);
    Manager().SetViewChanged();
}

void AquariumCamera::InitNostalgicMode() {
    const IAquarium* tank = Tank();
    round_ = tank && tank->Kind() == AquariumKind::Round;
    rect_ = tank && IsRect(tank->Kind()) && tank->Kind() != AquariumKind::Habitat;
    aspect_ = camera_->Aspect();
    if (!IsFlat()) return;
    Vector3 low = tank->bounds().Min(), high = tank->bounds().Max();
    high.y = tank->waterLevel();
    if (rect_) low.y += 1;
    water_ = Box::FromMinMax(low, high);
    const float vertical = std::tan(defaultCameraVFOV / 2 * ToRadians), horizontal = vertical * aspect_;
    const float wide = water_.Extents.x / horizontal, tall = water_.Extents.y / vertical;
    farZ_ = rect_ ? low.z - Min(wide, tall) : Max(-wide, low.z - tall);
    nearZ_ = Max(farZ_, low.z - (rect_ ? 10.0f : 5.0f));
    if (round_) roundAngle_ = 180;
    zoom_ = raised_ = 0;
    place_ = {0, 0, farZ_};
}

void AquariumCamera::RecalcNostalgicBorders() {
    const auto [vertical, horizontal] = View();
    const float away = water_.Min().z - place_.z;
    const Vector3 seen{away * horizontal, away * vertical, 0};
    lowest_ = water_.Min() + seen - Vector3(0, 2 * seen.y * raised_, 0);
    highest_ = water_.Max() - seen;
    for (int axis = 0; axis < 2; ++axis) // all of it is seen: stay in the middle
        if (lowest_[axis] > highest_[axis]) lowest_[axis] = highest_[axis] = water_.Center[axis];
    RefreshClippingPlanes();
}

// The tools lie along the lower edge, and so do the things that stand in front.
void AquariumCamera::RaiseGround() {
    const IAquarium* tank = Tank();
    const bool edits = tank && tank->Mode() >= AquariumMode::EditGravel && !IsThumbnail(tank->Mode());
    const float wanted = IsFlat() && edits ? RoomForTools : 0;
    if (raised_ == wanted) return;
    const float former = raised_;
    raised_ = MoveTowards(raised_, wanted, RoomForTools * FrameSeconds() / SecondsToRise);
    if (NostalgicMode()) {
        RecalcNostalgicBorders();
        const float height = 2 * (water_.Min().z - place_.z) * View().vertical;
        place_.y = Clamp(place_.y - (raised_ - former) * height, lowest_.y, highest_.y);
    } else {
        ApplyPositions();
    }
    Manager().SetViewChanged();
}

void AquariumCamera::PanNostalgic(Vector2 shares) {
    const Vector3 eye = Transform().Position();
    const float height = std::sqrt(eye.x * eye.x + eye.z * eye.z) * 2 * View().vertical;
    const Vector2 moved = shares * Vector2(height * camera_->Aspect(), height);
    if (rect_) place_.x = Clamp(place_.x - moved.x, lowest_.x, highest_.x);
    place_.y = Clamp(place_.y - moved.y, lowest_.y, highest_.y);
    if (round_) roundAngle_ += moved.x / (water_.Extents.x * 2 * Pi) * 360;
    Manager().SetViewChanged();
    SetLookAtTransform(nullptr);
}

void AquariumCamera::ZoomNostalgic(float amount) {
    zoom_ = Clamp01(zoom_ - FrameSeconds() * amount * 0.5f / Max(maxDistance_, 0.1f));
    place_.z = Lerp(farZ_, nearZ_, zoom_);
    RecalcNostalgicBorders();
    PanNostalgic({});
}

void AquariumCamera::UpdateNostalgicMode() {
    if (camera_->Aspect() != aspect_ && IsFlat()) { // an unfolded phone: the same place and zoom
        const Vector3 place = place_;
        const float zoom = zoom_, angle = roundAngle_, raised = raised_;
        InitNostalgicMode();
        zoom_ = zoom, roundAngle_ = angle, raised_ = raised;
        place_ = {place.x, place.y, Lerp(farZ_, nearZ_, zoom_)};
        RecalcNostalgicBorders();
        if (rect_) place_.x = Clamp(place_.x, lowest_.x, highest_.x);
        place_.y = Clamp(place_.y, lowest_.y, highest_.y);
    }
    if (const platform::Transform* target = lookAt_.Get()) {
        if (Manager().PauseSimulation()) return;
        const float seconds = FrameSeconds();
        const Vector3 at = target->Position(), way = at.Normalized();
        const float wanted = std::atan2(-way.x, -way.z) * ToDegrees;
        roundAngle_ += Clamp01(1 - std::pow(0.55f, seconds)) * DeltaAngle(roundAngle_, wanted);
        if (rect_) place_.x = Clamp(ShcHelper::LerpDT(place_.x, at.x, 0.5f, seconds), lowest_.x, highest_.x);
        place_.y = Clamp(ShcHelper::LerpDT(place_.y, at.y, 0.5f, seconds), lowest_.y, highest_.y);
        const float breath = Perlin(static_cast<float>(World::Now().Time().Seconds()) * 0.33f, 0.5f);
        zoom_ = ShcHelper::LerpDT(zoom_, breath * 0.66f, 0.33f, seconds);
        place_.z = Lerp(farZ_, nearZ_, zoom_);
        RecalcNostalgicBorders();
        Manager().SetViewChanged();
    }
    if (rect_) Transform().SetPose(place_, {});
    if (round_) {
        const Quaternion turn = AngleAxis(roundAngle_, AxisY);
        Transform().SetPose(turn * Vector3(0, place_.y, place_.z), turn);
    }
}

void AquariumCamera::SetCurrentRoomCameraDefinition(const std::optional<RoomCameraDefinition>& place,
                                                    Shoalcore::Room* room) {
    roomPlace_ = place;
    room_ = room;
    SetCameraMode(CameraMode::Room);
    if (RoomMode() && room_) {
        Transform().SetPosition(room_->Transform().PointToWorld(roomPlace_->position));
        lookAngles_ = LookRotation(-Transform().Position()).Euler();
        if (lookAngles_.x > 180) lookAngles_.x -= 360;
        camera_->SetFieldOfView(WidestRoomView);
    }
    if (room_) room_->SetAdvancedNearClip(!RoomMode());
}

void AquariumCamera::LookAroundRoom(Vector2 pixels) {
    lookAngles_.y += pixels.x * 0.05f;
    lookAngles_.x = Clamp(lookAngles_.x - pixels.y * 0.05f, -120.0f, 120.0f);
    Manager().SetViewChanged();
}

void AquariumCamera::UpdateRoomMode() {
    if (!roomPlace_ || !room_) return;
    Transform().SetPose(room_->Transform().PointToWorld(roomPlace_->position), FromEuler(lookAngles_));
}

void AquariumCamera::Ease() {
    const bool there = std::abs(position_.angle - target_.angle) < 0.5f &&
                       std::abs(position_.upDownAngle - target_.upDownAngle) < 0.5f &&
                       std::abs(position_.distance - target_.distance) < 0.1f &&
                       SqrDistance(position_.lookAtPoint, target_.lookAtPoint) < 0.25f;
    if (there) return;
    position_.distance += EasePerFrame * (target_.distance - position_.distance);
    position_.angle += EasePerFrame * DeltaAngle(position_.angle, target_.angle);
    position_.upDownAngle += EasePerFrame * DeltaAngle(position_.upDownAngle, target_.upDownAngle);
    position_.lookAtPoint += (target_.lookAtPoint - position_.lookAtPoint) * EasePerFrame;
    ApplyPositions();
    Manager().SetViewChanged();
    RefreshClippingPlanes();
}

void AquariumCamera::OnLateFrame() {
    lastZoom_ *= 0.5f;
    if (const IAquarium* tank = Tank(); tank && camera_->Aspect() != distanceAspect_) RefreshMaxCameraDistance(*tank);
    if (!RoomMode()) RaiseGround();
    if (NostalgicMode())
        UpdateNostalgicMode();
    else if (RoomMode())
        UpdateRoomMode();
    else
        Ease();
    Manager().Options().RefreshAOVisibility();
}

} // namespace Shoalcore
