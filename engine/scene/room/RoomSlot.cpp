/*
 * Creates and destroys the Room object as the shown tank changes place, and passes requests for
 * display, night mode, light and camera on to it. Set decides whether the room is kept or
 * replaced. Without a room, requests for display, night mode and light have no effect.
 */
#include "engine/scene/room/RoomSlot.h"

#include "engine/base/EngineObjects.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/room/Room.h"
#include "platform/scene/SceneObject.h"

namespace Shoalcore {

using namespace platform;

void RoomSlot::Set(const std::optional<RoomPlace>& place) {
    const RoomDefinition* definition = place ? place->room : nullptr;
    positionIndex_ = place ? place->positionIndex : -1;
    // The same definition means the same room, so only the tank's place changes, while camera
    // index and visibility stay as they are.
    if (definition == definition_) return TakePlace();
    definition_ = definition;
    if (room_) DestroyEngineObject(&room_->Owner());
    room_ = nullptr;
    if (!definition) return;
    cameraIndex_ = -1;
    room_ = &Room::Create(manager_, *definition);
    TakePlace();
    SetDisplayed(manager_.roomVisibleUI());
}

void RoomSlot::TakePlace() {
    if (room_ && manager_.currentAquarium()) room_->AddAquariumToSlotIdx(*manager_.currentAquarium(), positionIndex_);
}

void RoomSlot::SetDisplayed(bool displayed) {
    if (!room_) return;
    if (!displayed)
        room_->Show(false);
    else if (manager_.Options().Values().ShowOuterAquarium)
        room_->Show(true);
}

void RoomSlot::SetNightMode(bool night) {
    if (room_) room_->SetNightMode(night);
}

void RoomSlot::UpdateLight() {
    if (room_ && manager_.currentAquarium()) room_->UpdateLightColorProjector(*manager_.currentAquarium());
}

void RoomSlot::ChangeCurrentRoomCameraPosition(int offset) {
    const int count = definition_ ? static_cast<int>(definition_->roomCameraDefinitions.size()) : 0;
    if (count == 0) return;
    cameraIndex_ += offset;
    // The index runs in a ring that includes −1: with 3 points, a step on from 2 gives −1, and a
    // step back from −1 gives −2, which becomes 2.
    if (cameraIndex_ < -1) cameraIndex_ = count - 1;
    if (cameraIndex_ >= count) cameraIndex_ = -1;
    const RoomCameraDefinition* place = room_ ? room_->GetCameraDefinition(cameraIndex_) : nullptr;
    manager_.OrbitCamera().SetCurrentRoomCameraDefinition(place ? std::optional(*place) : std::nullopt, room_.Get());
}

void RoomSlot::ResetCamera() {
    cameraIndex_ = -1;
    if (!manager_.OrbitCamera().NostalgicMode()) manager_.OrbitCamera().SetCurrentRoomCameraDefinition({}, room_.Get());
}

} // namespace Shoalcore
