#pragma once

#include "platform/content/Assets.h"
#include "platform/content/Record.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/Component.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Shoalcore {

// The large sketch of what the player has to build in a mission; loaded on demand.
struct AquascapeMissionDataAddr : platform::Record {
    platform::Asset<platform::Texture2D> sketchLarge;

    static void Describe(platform::Fields<AquascapeMissionDataAddr>& f);
};

// A mission in which the player rebuilds a given tank. The record's name is the mission's id. `binaryAquaData` and
// `binaryCompareData` are names of files in content/missions/.
struct AquascapeMissionData : platform::Record {
    std::string binaryAquaData;    // the target, in the format of saved aquariums
    std::string binaryCompareData; // the target's layout, to compare the player's with
    int level = 0;                 // the mission appears at this level
    float shouldMatchingFactor = 0.5f;
    platform::AssetRef<AquascapeMissionDataAddr> sketchData;

    static void Describe(platform::Fields<AquascapeMissionData>& f);
};

// Reads the missions in which players rebuild a tank, and the first tank of new players.
class MissionManager : public platform::Component {
public:
    std::vector<const AquascapeMissionData*> aquascapeMissions() const; // by level, then name
    // Returns the picture content/pictures/gallery/NAME, or null if there is none.
    platform::Texture2D* GetGalleryThumbnail(std::string_view name) const;
    std::vector<uint8_t> tutorialAquarium() const { return ReadFile("tutorialAquarium"); }
    // Returns the bytes of content/missions/NAME.bytes, or none if there is no such file.
    static std::vector<uint8_t> ReadFile(std::string_view name);

    static void Describe(platform::Fields<MissionManager>&) {}
};

} // namespace Shoalcore
