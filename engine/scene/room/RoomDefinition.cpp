/*
 * Names the fields through which room records are read, and turns ids such as "den#2" into a room
 * and the index of a place for a tank in it. The index also selects the thumbnail, so thumbnails
 * have to be listed in the order of the positions.
 */
#include "engine/scene/room/RoomDefinition.h"

#include "platform/content/Fields.h"

#include <charconv>

namespace Shoalcore {

using namespace platform;

void RoomAquariumPosition::Describe(Fields<RoomAquariumPosition>& f) {
    f("center", &RoomAquariumPosition::center);
    f("size", &RoomAquariumPosition::size).Required();
    f("facingDeg", &RoomAquariumPosition::facingDeg);
    f("useStand", &RoomAquariumPosition::useStand);
    f("anchor", &RoomAquariumPosition::anchor);
    f("lightDir", &RoomAquariumPosition::lightDir);
}

void RoomCameraDefinition::Describe(Fields<RoomCameraDefinition>& f) {
    f("position", &RoomCameraDefinition::position).Required();
}

void RoomMesh::Describe(Fields<RoomMesh>& f) {
    f("mesh", &RoomMesh::mesh).Required();
    f("color", &RoomMesh::color);
    f("normal", &RoomMesh::normal).Optional();
    f("lightMap", &RoomMesh::lightMap).Optional();
    f("lightMapPlace", &RoomMesh::lightMapPlace);
}

void RoomGfxAssets::Describe(Fields<RoomGfxAssets>& f) {
    f("roomMeshes", &RoomGfxAssets::roomMeshes);
    f("glassMesh", &RoomGfxAssets::glassMesh).Optional();
    f("borderMesh", &RoomGfxAssets::borderMesh).Optional();
}

void RoomDefinition::Describe(Fields<RoomDefinition>& f) {
    f.Base<CatalogueRecord>();
    f("roomAquariumPositions", &RoomDefinition::roomAquariumPositions);
    f("roomCameraDefinitions", &RoomDefinition::roomCameraDefinitions);
    f("thumbnails", &RoomDefinition::thumbnails);
    f("assetsAddressable", &RoomDefinition::assetsAddressable);
}

RoomPosition RoomPosition::Find(std::string_view id) {
    // "den#2" is split into the room "den" and the number 2. An id without the sign gives an empty
    // result.
    const size_t sign = id.find('#');
    if (sign == id.npos) return {};
    const std::string_view number = id.substr(sign + 1);
    int index = -1;
    const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), index);
    const RoomDefinition* room = World::Now().Content().Find<RoomDefinition>(id.substr(0, sign));
    // The number must fill the rest of the id: "den#2x" stops too early, "den#" fails to parse,
    // and "den#-1" is negative. Each of them gives an empty result, as does an index beyond the
    // room's positions.
    const bool whole = error == std::errc() && end == number.data() + number.size() && index >= 0;
    if (!room || !whole || static_cast<size_t>(index) >= room->roomAquariumPositions.size()) return {};
    return {room, index};
}

Sprite* RoomPosition::Thumbnail() const {
    // Checked again here, because a room may have fewer thumbnails than positions, and an empty
    // position has no room.
    if (!room || index < 0 || static_cast<size_t>(index) >= room->thumbnails.size()) return nullptr;
    return room->thumbnails[static_cast<size_t>(index)].Get();
}

} // namespace Shoalcore
