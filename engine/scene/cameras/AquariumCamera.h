#pragma once

#include "engine/contract/IAquariumCamera.h"
#include "engine/scene/room/RoomDefinition.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Component.h"

#include <optional>

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

class AquariumManager;
class Room;

// How the player looks at a tank: round about it, straight from the side, or from a place in the room. It eases towards
// what gestures ask for.
class AquariumCamera : public platform::Component, public virtual IAquariumCamera {
public:
    static constexpr int HookOrder = 40; // before the scene manager

    enum class CameraMode : int32_t { Aquarium3D, Aquarium2D, Aquarium3DRound, Aquarium2DRound, Room, Off };
    static constexpr float defaultCameraVFOV = 25, maxUpDownAngle = 45;

    platform::Camera* myCamera() const override;
    platform::Transform& myTransform() const override { return Transform(); }
    CameraMode cameraMode() const { return mode_; }
    void SetCameraMode(CameraMode mode);
    bool NostalgicMode() const override {
        return mode_ == CameraMode::Aquarium2D || mode_ == CameraMode::Aquarium2DRound;
    }
    bool RoomMode() const { return mode_ == CameraMode::Room; }
    bool autoCameraEnabled() const { return NostalgicMode() && lookAt_; }
    platform::Transform* lookAtTransform() const override { return lookAt_.Get(); }
    void SetLookAtTransform(platform::Transform* target) override; // followed from the side alone

    const PositionData& positionData() const override { return position_; }
    void SetToPosition(const PositionData& position) override { position_ = target_ = position; }
    void SetToAutoPosition(CameraPositions side, bool force) override;
    void ApplyPositions(); // places it now
    void RefreshMaxCameraDistance(const IAquarium& tank);
    float maxCameraDistance() const { return maxDistance_; }

    // Gestures. Angles in degrees; pixels of the screen.
    void ChangeAngle(float amount, bool force = false);
    void ChangeUpDownAngle(float amount, bool force = false);
    void ChangeDistance(float amount, bool force = false);
    void ChangeLookAtPoint(platform::Vector3 point, bool force = false);
    void ScreenPosMoved(platform::Vector2 pixels);

    void InitNostalgicMode(); // for the current tank, and for another shape of the screen
    void SetCurrentRoomCameraDefinition(const std::optional<RoomCameraDefinition>& place, Shoalcore::Room* room);
    const std::optional<RoomCameraDefinition>& currentRoomCameraDefinition() const { return roomPlace_; }

    // Pictures. A thumbnail is square, from the side, and leaves the view as it was.
    platform::Ref<platform::Texture2D> RenderThumbnail(IAquarium& aquarium) override;
    // Through any camera, as large as its view; the caller's. High quality: with all effects.
    platform::Ref<platform::RenderTexture> GetSceenshot(platform::Camera& camera, bool highQuality);
    std::vector<uint8_t> GetPNGSceenshot(platform::Camera& camera, bool highQuality);

    void OnCreated() override;
    void OnLateFrame() override;
    static void Describe(platform::Fields<AquariumCamera>&) {}

private:
    struct Fit { // tangents of half the fields of view
        float vertical, horizontal;
    };

    AquariumManager& Manager() const;
    IAquarium* Tank() const;
    Fit View() const;
    void RefreshClippingPlanes();
    void Ease();
    void RecalcNostalgicBorders();
    void RaiseGround();
    void PanNostalgic(platform::Vector2 shares);
    void ZoomNostalgic(float amount);
    void UpdateNostalgicMode();
    void LookAroundRoom(platform::Vector2 pixels);
    void UpdateRoomMode();
    bool IsFlat() const { return round_ || rect_; }

    platform::Ref<platform::Camera> camera_;
    platform::Ref<platform::Transform> lookAt_;
    CameraMode mode_ = CameraMode::Aquarium3D;
    PositionData position_, target_;
    float maxDistance_ = 0, lastZoom_ = 0;
    float distanceAspect_ = 0; // shape of the view for which the distance was worked out

    // From the side
    bool round_ = false, rect_ = false;
    platform::Box water_;
    platform::Vector3 place_, lowest_, highest_; // the camera's, and how far it may go
    float farZ_ = 0, nearZ_ = 0, zoom_ = 0;      // 0: far
    float roundAngle_ = 0;                       // degrees about a round tank
    float aspect_ = 0;
    float raised_ = 0; // a share of the view's height, below the tank

    // In the room
    std::optional<RoomCameraDefinition> roomPlace_;
    platform::Vector3 lookAngles_;
    platform::Ref<Shoalcore::Room> room_;
};

} // namespace Shoalcore
