#pragma once

#include "core/values/Guid.h"

#include <string>

namespace kt7 {

// The text form of a game's id: 20 characters.
namespace GUIDToBase85Mapping {
std::string GuidToBase85(const Guid& guid);
Guid Base85ToGuid(const std::string& base85String); // throws for any other text
} // namespace GUIDToBase85Mapping

// A player, as the backend knows them: by the id of their game. `GameName` is that id as text.
struct ICloudStoreManagerPlayerInfo {
    Guid GameId;
    std::string GameName;

    static ICloudStoreManagerPlayerInfo FromGameId(const Guid& id);
    // Throws if the name is invalid. Only a test calls it so far.
    static ICloudStoreManagerPlayerInfo FromGameName(const std::string& name);
    bool IsValid() const { return !GameId.IsEmpty() && !GameName.empty(); }

    bool operator==(const ICloudStoreManagerPlayerInfo& other) const { return GameId == other.GameId; }
};

} // namespace kt7
