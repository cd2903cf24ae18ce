#pragma once

#include "engine/base/CatalogueRecord.h"
#include "platform/content/Assets.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Shoalcore {

// A place where a tank may stand, in the room's coordinates (cm)
struct RoomAquariumPosition {
    platform::Vector3 center, size; // the space for a tank; larger tanks don't fit
    float facingDeg = 0;            // rotation about the y axis
    bool useStand = true;
    platform::Vector3 anchor{0.5f, 0.5f, 0.5f}; // where a smaller tank stands in that space: 0 to 1 on each axis
    platform::Vector3 lightDir{0, 1, 0};        // from the tank's stand towards the light

    static void Describe(platform::Fields<RoomAquariumPosition>& f);
};

// A point in the room from which the player can look around.
struct RoomCameraDefinition {
    platform::Vector3 position;

    static void Describe(platform::Fields<RoomCameraDefinition>& f);
};

struct RoomMesh {
    platform::Asset<platform::Mesh> mesh;
    platform::Asset<platform::Texture2D> color, normal, lightMap;
    // Scale (x, y) and offset (z, w) of the texture coordinates in lightMap
    platform::Vector4 lightMapPlace{1, 1, 0, 0};

    static void Describe(platform::Fields<RoomMesh>& f);
};

struct RoomGfxAssets : platform::Record {
    std::vector<RoomMesh> roomMeshes;
    platform::Asset<platform::Mesh> glassMesh, borderMesh; // the room's window, and what surrounds the room

    static void Describe(platform::Fields<RoomGfxAssets>& f);
};

struct RoomDefinition : CatalogueRecord {
    std::vector<RoomAquariumPosition> roomAquariumPositions;
    std::vector<RoomCameraDefinition> roomCameraDefinitions;
    std::vector<platform::Asset<platform::Sprite>> thumbnails; // of roomAquariumPositions, in the same order
    platform::AssetRef<RoomGfxAssets> assetsAddressable;

    static void Describe(platform::Fields<RoomDefinition>& f);
};

// A place for a tank, with the id "ROOM#INDEX". Nothing uses RoomPosition so far.
struct RoomPosition {
    const RoomDefinition* room = nullptr;
    int index = -1;

    static RoomPosition Find(std::string_view id); // null and −1 if the id is unknown
    platform::Sprite* Thumbnail() const;
};

} // namespace Shoalcore
