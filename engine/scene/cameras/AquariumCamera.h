#pragma once

#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/scene/cameras/views/OrbitView.h"
#include "engine/scene/cameras/views/RoomView.h"
#include "engine/scene/cameras/views/SideView.h"
#include "engine/scene/cameras/views/TankEye.h"
#include "engine/scene/cameras/views/TankPictures.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// How the player looks at a tank: round about it, straight from the side, or from a place in the room. Each is a view
// of its own; this one chooses among them.
class AquariumCamera : public platform::Component, public virtual IAquariumCamera {
public:
    static constexpr int HookOrder = 40; // before the scene manager

    enum class CameraMode : int32_t { Aquarium3D, Aquarium2D, Aquarium3DRound, Aquarium2DRound, Room, Off };
    static constexpr float defaultCameraVFOV = 25, maxUpDownAngle = OrbitView::MaxUpDownAngle;

    platform::Camera* myCamera() const override;
    platform::Transform& myTransform() const override { return Transform(); }
    CameraMode cameraMode() const { return mode_; }
    void SetCameraMode(CameraMode mode);
    bool NostalgicMode() const override {
        return mode_ == CameraMode::Aquarium2D || mode_ == CameraMode::Aquarium2DRound;
    }
    platform::Box WaterInSight() const override { return side_.WaterInSight(); }
    bool RoomMode() const { return mode_ == CameraMode::Room; }
    platform::Transform* lookAtTransform() const override { return side_.Followed(); }
    void SetLookAtTransform(platform::Transform* target) override; // followed from the side alone

    const PositionData& positionData() const override { return orbit_.Position().now; }
    void SetToPosition(const PositionData& position) override { orbit_.SetPosition({position, position}); }
    void SetToAutoPosition(CameraPositions side, bool force) override;
    void ShowNear(platform::Vector3 point);   // something small, at once
    void ApplyPositions() { orbit_.Apply(); } // places it now
    void RefreshMaxCameraDistance(const IAquarium& tank);

    // Gestures. Angles in degrees; pixels of the screen.
    void ChangeAngle(float amount, bool force = false);
    void ChangeUpDownAngle(float amount, bool force = false);
    void ChangeDistance(float amount, bool force = false);
    void ScreenPosMoved(platform::Vector2 pixels);

    void InitNostalgicMode() { side_.Init(); } // for the current tank, and for another shape of the screen
    void SetCurrentRoomCameraDefinition(const std::optional<RoomCameraDefinition>& place, Shoalcore::Room* room);

    // Pictures. A thumbnail is square, from the side, and leaves the view as it was.
    platform::Ref<platform::Texture2D> RenderThumbnail(IAquarium& aquarium) override {
        return pictures_.Thumbnail(aquarium);
    }
    // Through any camera, as large as its view; the caller's. High quality: with all effects.
    platform::Ref<platform::RenderTexture> GetSceenshot(platform::Camera& camera, bool highQuality) {
        return pictures_.Screenshot(camera, highQuality);
    }

    void OnCreated() override;
    void OnLateFrame() override;
    static void Describe(platform::Fields<AquariumCamera>&) {}

private:
    void LeaveOff();
    void RaiseGround();

    TankEye eye_;
    OrbitView orbit_{eye_};
    SideView side_{eye_};
    RoomView fromRoom_{eye_};
    TankPictures pictures_{*this, eye_, orbit_, side_};
    CameraMode mode_ = CameraMode::Aquarium3D;
    float maxDistance_ = 0, lastZoom_ = 0;
    float distanceAspect_ = 0; // shape of the view for which the distance was worked out
};

} // namespace Shoalcore
