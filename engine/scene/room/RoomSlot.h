#pragma once

#include "engine/contract/game/IConnectorAquarium.h"
#include "platform/scene/Ref.h"

#include <optional>

namespace Shoalcore {

class AquariumManager;
class Room;

// The room of the shown tank. Tanks that share a room keep it and only change places.
class RoomSlot {
public:
    explicit RoomSlot(AquariumManager& manager) : manager_(manager) {}

    void Set(const std::optional<RoomPlace>& place); // none: no room
    Room* TheRoom() const { return room_.Get(); }

    void SetDisplayed(bool displayed); // with the tank's outside alone
    void SetNightMode(bool night);
    void UpdateLight();

    // Points of the room from which one looks; −1 is the ordinary view. Nothing changes it so far.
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
