/*
 * Converts a mission record to bytes and back, and picks the garbage items for a habitat. Encoding
 * and decoding must handle the fields in the same order, because the data holds no field names.
 */
#include "gfx/missions/MyMissionHabiatData.h"

#include "gfx/game/TwinBytes.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <iterator>

namespace kt7 {

Bytes MyMissionHabiatData::EncodeMissionHabitatData() const {
    return WriteTwinBytes([this](ValueWriter& writer) {
        writer.WriteUShortOrThrow(mainType);
        writer.WriteUIntOrThrow(missionId);
        writer.WriteUShortOrThrow(version);
        writer.WriteUShortOrThrow(mapRotation);
        writer.WriteUShortOrThrow(itemCount);
        writer.WriteStringOrThrow(creatureId);
    });
}

MyMissionHabiatData MyMissionHabiatData::Decode(std::span<const uint8_t> data) {
    MyMissionHabiatData decoded;
    ReadTwinBytes(data, [&](ValueReader& reader) {
        // Fills a separate record, so that a read that throws halfway leaves `decoded` at its
        // defaults.
        MyMissionHabiatData read;
        read.mainType = static_cast<Shoalcore::HabitatType>(reader.ReadUShortOrThrow());
        read.missionId = reader.ReadUIntOrThrow();
        read.version = reader.ReadUShortOrThrow();
        read.mapRotation = static_cast<IDynamicThumbnailUIStates>(reader.ReadUShortOrThrow());
        read.itemCount = reader.ReadUShortOrThrow();
        read.creatureId = reader.ReadStringOrThrow();
        const bool isPlace = platform::IsDefined(read.mainType) && read.mainType < Shoalcore::HabitatType::Test_Empty;
        // The casts above accept any number, so the enum values are checked here before the record
        // is used. The species isn't checked, because that needs the catalogue.
        if (isPlace && platform::IsDefined(read.mapRotation) && read.itemCount <= GarbageItemCount) decoded = read;
    });
    return decoded;
}

std::set<int> MyMissionHabiatData::DrawCleanItemIndices() const {
    std::set<int> indices;
    for (int i = 0; i < GarbageItemCount; ++i) indices.insert(i);
    platform::Random& chance = platform::World::Now().Chance();
    // Starts with all 20 indices and removes random ones, so no duplicates can occur. For an
    // itemCount of 10, ten are removed; for 20 or more, none.
    while (itemCount > 0 && indices.size() > itemCount)
        indices.erase(std::next(indices.begin(), chance.Below(static_cast<int>(indices.size()))));
    return indices;
}

} // namespace kt7
