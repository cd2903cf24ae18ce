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

// Where a tank may stand. Places are in the room's space, cm.
struct RoomAquariumPosition {
    platform::Vector3 center, size; // of the largest tank
    float facingDeg = 0;            // about y
    bool useStand = true;
    platform::Vector3 anchor{0.5f, 0.5f, 0.5f}; // where a smaller tank stands, 0 to 1
    platform::Vector3 lightDir{0, 1, 0};        // for the stand

    static void Describe(platform::Fields<RoomAquariumPosition>& f);
};

// A point from which one looks around.
struct RoomCameraDefinition {
    platform::Vector3 position;

    static void Describe(platform::Fields<RoomCameraDefinition>& f);
};

// One piece of furniture, with its baked light.
struct RoomMesh {
    platform::Asset<platform::Mesh> mesh;
    platform::Asset<platform::Texture2D> color, normal, lightMap;
    platform::Vector4 lightMapPlace{1, 1, 0, 0}; // size and corner in the light map

    static void Describe(platform::Fields<RoomMesh>& f);
};

// What a room shows, loaded on demand.
struct RoomGfxAssets : platform::Record {
    std::vector<RoomMesh> roomMeshes;
    platform::Asset<platform::Mesh> glassMesh, borderMesh; // the window and what is around the room

    static void Describe(platform::Fields<RoomGfxAssets>& f);
};

// A room, with the places for tanks and those from where it is looked at.
struct RoomDefinition : CatalogueRecord {
    std::vector<RoomAquariumPosition> roomAquariumPositions;
    std::vector<RoomCameraDefinition> roomCameraDefinitions;
    std::vector<platform::Asset<platform::Sprite>> thumbnails; // one for each position
    platform::AssetRef<RoomGfxAssets> assetsAddressable;

    static void Describe(platform::Fields<RoomDefinition>& f);
};

// Nothing uses it so far. Places for tanks have ids of their own: the room's name, "#" and a number.
struct RoomPosition {
    const RoomDefinition* room = nullptr;
    int index = -1;

    static RoomPosition Find(std::string_view id); // none and −1 for any other text
    platform::Sprite* Thumbnail() const;
};

} // namespace Shoalcore
