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

// The player's view of a tank: all around it (OrbitView), straight from the side (SideView), or from a place in the
// room (RoomView). This class chooses the view and passes gestures on to it.
class AquariumCamera : public platform::Component, public virtual IAquariumCamera {
public:
    static constexpr int HookOrder = 40; // runs before AquariumManager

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
    void SetLookAtTransform(platform::Transform* target) override; // only the view from the side follows it

    const PositionData& positionData() const override { return orbit_.Position().now; }
    void SetToPosition(const PositionData& position) override { orbit_.SetPosition({position, position}); }
    void SetToAutoPosition(CameraPositions side, bool force) override;
    void ShowNear(platform::Vector3 point);   // moves near a small thing, without a transition
    void ApplyPositions() { orbit_.Apply(); } // moves the camera to positionData()
    void RefreshMaxCameraDistance(const IAquarium& tank);

    // Gestures. Angles are in degrees; in the view from the room, the camera turns by less. `force` skips the smooth
    // transition of the view all around the tank, and has no effect in other views.
    void ChangeAngle(float amount, bool force = false);
    void ChangeUpDownAngle(float amount, bool force = false);
    void ChangeDistance(float amount, bool force = false); // above 0: away from the tank
    void ScreenPosMoved(platform::Vector2 pixels);

    void InitNostalgicMode() { side_.Init(); } // must be called for each new tank
    void SetCurrentRoomCameraDefinition(const std::optional<RoomCameraDefinition>& place, Shoalcore::Room* room);

    // A thumbnail is square and shows the tank from the front.
    platform::Ref<platform::Texture2D> RenderThumbnail(IAquarium& aquarium) override {
        return pictures_.Thumbnail(aquarium);
    }
    // Takes a picture through any camera. The caller must destroy the texture.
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
    float distanceAspect_ = 0; // aspect ratio for which maxDistance_ was computed
};

} // namespace Shoalcore
