/*
 * Finds the record and the recipes for a type of habitat. GetHabitatSpec searches the world's
 * content anew at each call, and GetHabitatData picks one layout from the record it gets.
 * GetWaterType needs no library object: it derives the water from the kt7 enumeration.
 */
#include "engine/tank/habitats/HabitatLibrary.h"

#include "platform/content/Content.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

void HabitatSpec::Describe(Fields<HabitatSpec>& f) {
    f("types", &HabitatSpec::types);
    f("habitatDefinitions", &HabitatSpec::habitatDefinitions);
    f("creatureDefinition", &HabitatSpec::creatureDefinition).Optional();
    f("thumbnail", &HabitatSpec::thumbnail).Optional();
}

// A record that lists the type wins at once. One with an empty list is just remembered; with
// several of those the last one counts. Null if there is neither.
const HabitatSpec* HabitatLibrary::GetHabitatSpec(HabitatType type) const {
    const HabitatSpec* others = nullptr;
    for (const HabitatSpec* spec : World::Now().Content().All<HabitatSpec>()) {
        if (std::find(spec->types.begin(), spec->types.end(), type) != spec->types.end()) return spec;
        if (spec->types.empty()) others = spec;
    }
    return others;
}

HabitatData HabitatLibrary::GetHabitatData(HabitatType type, int32_t version) const {
    const HabitatSpec* spec = GetHabitatSpec(type);
    if (!spec || spec->habitatDefinitions.empty()) return {};
    const size_t missions = spec->habitatDefinitions.size() - 1;
    // Entry 0 is the habitat itself, so missions start at 1 and wrap round: with 4 entries,
    // version 4 gives 1 + 4 % 3 = 2.
    const size_t index = version < 0 || missions == 0 ? 0 : 1 + static_cast<size_t>(version) % missions;
    return {spec->habitatDefinitions[index], spec->creatureDefinition};
}

const AutoAquariumDefinition* HabitatLibrary::DefaultHabitatDefinition() const {
    return GetHabitatData(HabitatType::Test_Empty, -1).definition;
}

std::optional<WaterType> HabitatLibrary::GetWaterType(HabitatType type) {
    using namespace kt7;
    for (const auto habitat : EnumValues<ILogicHabitatPrototypeHabitatTypes>()) {
        const auto kind = HabitatTypeExtensions::GetAbstractedType(habitat);
        // The first habitat at this place that isn't a mission decides; anything but Fresh counts
        // as Salt.
        if (PlaceOfHabitat(habitat) != type || HabitatAbstractedTypeExtensions::IsMission(kind)) continue;
        const bool isFresh = HabitatTypeExtensions::GetWaterType(habitat) == IndividualWaterTypes::Fresh;
        return isFresh ? WaterType::Fresh : WaterType::Salt;
    }
    return {};
}

void HabitatLibrary::Describe(Fields<HabitatLibrary>& f) {
    f("defaultHabitatMap", &HabitatLibrary::defaultHabitatMap_).Optional();
}

} // namespace Shoalcore
