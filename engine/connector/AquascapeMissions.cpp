/*
 * Maps the mission records to their fields and reads what belongs to them from the content: the
 * sorted list of missions, gallery pictures and raw mission files. Pictures and files are looked
 * up first, so that a missing one gives null or no bytes.
 */
#include "engine/connector/AquascapeMissions.h"

#include "platform/content/ComponentFields.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <tuple>

namespace Shoalcore {

using platform::Fields;

void AquascapeMissionDataAddr::Describe(Fields<AquascapeMissionDataAddr>& f) {
    f("sketchLarge", &AquascapeMissionDataAddr::sketchLarge);
}

void AquascapeMissionData::Describe(Fields<AquascapeMissionData>& f) {
    using D = AquascapeMissionData;
    f("binaryAquaData", &D::binaryAquaData).Required();
    f("binaryCompareData", &D::binaryCompareData).Required();
    f("level", &D::level).AtLeast(0);
    f("shouldMatchingFactor", &D::shouldMatchingFactor).AtLeast(0).AtMost(1);
    f("sketchData", &D::sketchData).Optional();
}

std::vector<const AquascapeMissionData*> MissionManager::aquascapeMissions() const {
    const auto all = platform::World::Now().Content().All<AquascapeMissionData>();
    std::vector<const AquascapeMissionData*> missions(all.begin(), all.end());
    // The name breaks ties between missions of one level, so the order doesn't depend on how the
    // records were loaded. `tie` only refers to the members and copies no strings.
    std::ranges::sort(missions, {}, [](const auto* mission) { return std::tie(mission->level, mission->Name); });
    return missions;
}

platform::Texture2D* MissionManager::GetGalleryThumbnail(std::string_view name) const {
    platform::Content& files = platform::World::Now().Content();
    const std::string path = "pictures/gallery/" + std::string(name);
    return files.Source().Find(path) ? files.Load<platform::Texture2D>(path) : nullptr;
}

std::vector<uint8_t> MissionManager::ReadFile(std::string_view name) {
    const platform::ContentSource& source = platform::World::Now().Content().Source();
    const std::string extensions[] = {".bytes"};
    // For "tutorialAquarium" this looks for "missions/tutorialAquarium" with the extension
    // ".bytes".
    const std::optional<std::string> file = source.Find("missions/" + std::string(name), extensions);
    return file ? source.Read(*file) : std::vector<uint8_t>();
}

} // namespace Shoalcore
