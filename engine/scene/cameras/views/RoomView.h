#pragma once

#include "engine/scene/room/RoomDefinition.h"
#include "platform/scene/Component.h"

#include <optional>

namespace Shoalcore {

class Room;
class TankEye;

// The view from a place in the room around a tank.
class RoomView {
public:
    explicit RoomView(TankEye& eye) : eye_(eye) {}

    const std::optional<RoomCameraDefinition>& Place() const { return place_; }
    void SetPlace(const std::optional<RoomCameraDefinition>& place, Room* room);
    void Enter(); // moves the camera to Place() and looks at the tank
    void LookAround(platform::Vector2 pixels);
    void Zoom(float degrees);
    void Update(); // to be called once a frame

private:
    TankEye& eye_;
    std::optional<RoomCameraDefinition> place_;
    platform::Vector3 lookAngles_;
    platform::Ref<Room> room_;
};

} // namespace Shoalcore
