#include "engine/species/SpeciesTypes.h"

#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "engine/species/SpeciesCheck.h"
#include "platform/base/Log.h"
#include "platform/content/ComponentFields.h"
#include "platform/content/Content.h"

#include <set>

namespace Shoalcore {
namespace {

void CheckSpecies(platform::Content& content) {
    std::set<std::string> ids;
    for (const FishData* species : content.All<FishData>()) {
        const auto report = [species](const std::string& fault) {
            platform::Log(platform::LogLevel::Error, "FishData/" + species->Name + ".json: " + fault);
        };
        for (const std::string& fault : FindFaults(*species)) report(fault);
        if (!ids.insert(species->xBreedId).second) report("xBreedId: another species has it");
    }
}

} // namespace

void RegisterSpeciesTypes(platform::Content& content) {
    content.AddType<FishData>();
    content.AddType<FishLibrary>();
    content.AddCheck([&content] { CheckSpecies(content); });
}

} // namespace Shoalcore
