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

// The target of a mission, as a large sketch.
struct AquascapeMissionDataAddr : platform::Record {
    platform::Asset<platform::Texture2D> sketchLarge;

    static void Describe(platform::Fields<AquascapeMissionDataAddr>& f);
};

// A tank that the player rebuilds. Its name is the mission's id; both files lie in content/missions/.
struct AquascapeMissionData : platform::Record {
    std::string binaryAquaData;    // the target, as saved aquariums are
    std::string binaryCompareData; // its layout, which the player's is compared with
    int level = 0;                 // at which the mission appears
    float shouldMatchingFactor = 0.5f;
    platform::AssetRef<AquascapeMissionDataAddr> sketchData;

    static void Describe(platform::Fields<AquascapeMissionData>& f);
};

// Authored missions, and the first tank of new players.
class MissionManager : public platform::Component {
public:
    std::vector<const AquascapeMissionData*> aquascapeMissions() const; // by level, then name
    // content/pictures/gallery/NAME; or none.
    platform::Texture2D* GetGalleryThumbnail(std::string_view name) const;
    std::vector<uint8_t> tutorialAquarium() const { return ReadFile("tutorialAquarium"); }
    // The bytes of content/missions/NAME.bytes; none when it is missing.
    static std::vector<uint8_t> ReadFile(std::string_view name);

    static void Describe(platform::Fields<MissionManager>&) {}
};

} // namespace Shoalcore
