#pragma once

#include "engine/contract/game/IConnectorAquarium.h"
#include "platform/scene/Ref.h"

#include <optional>

namespace Shoalcore {

class AquariumManager;
class Room;

// Holds the room of the shown tank. If the next tank stands in the same room, the room isn't loaded again, only moved.
class RoomSlot {
public:
    explicit RoomSlot(AquariumManager& manager) : manager_(manager) {}

    void Set(const std::optional<RoomPlace>& place); // none: removes the room
    Room* TheRoom() const { return room_.Get(); }

    void SetDisplayed(bool displayed); // true shows it only if the option ShowOuterAquarium is on
    void SetNightMode(bool night);
    void UpdateLight();

    // The index of the point in the room from which the player looks; −1 is the ordinary view of the tank. Only a test
    // calls ChangeCurrentRoomCameraPosition so far.
    void ChangeCurrentRoomCameraPosition(int offset);
    void ResetCamera();
    int RoomCameraIndex() const { return cameraIndex_; }

private:
    void TakePlace();

    AquariumManager& manager_;
    const RoomDefinition* definition_ = nullptr;
    platform::Ref<Room> room_;
    int positionIndex_ = -1, cameraIndex_ = -1;
};

} // namespace Shoalcore
