#pragma once

#include "engine/contract/tank/HabitatType.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "platform/scene/Component.h"

#include <optional>

namespace platform {
struct Sprite;
}

namespace Shoalcore {

// A habitat for dives: its layout, the layouts of its missions, and its animals.
struct HabitatSpec : platform::Record {
    std::vector<HabitatType> types; // empty: all types that no other record has
    // The first definition is the habitat itself, the others are for missions.
    std::vector<const AutoAquariumDefinition*> habitatDefinitions;
    const AutoCreaturesDefinition* creatureDefinition = nullptr;
    platform::Asset<platform::Sprite> thumbnail;

    static void Describe(platform::Fields<HabitatSpec>& f);
};

struct HabitatData {
    const AutoAquariumDefinition* definition = nullptr;
    const AutoCreaturesDefinition* creatures = nullptr;
};

class HabitatLibrary : public platform::Component {
public:
    const HabitatSpec* GetHabitatSpec(HabitatType type) const;
    // Returns the recipes for one of the habitat's missions, chosen by `version`. If that is below 0 or there are no
    // missions, returns those for the habitat itself.
    HabitatData GetHabitatData(HabitatType type, int32_t version) const;
    const AutoAquariumDefinition* DefaultHabitatDefinition() const;
    static std::optional<WaterType> GetWaterType(HabitatType type);
    // Returns the map that is shown until the habitat's own map has been drawn.
    platform::Texture2D* DefaultHabitatMap() const { return defaultHabitatMap_.Get(); }

    static void Describe(platform::Fields<HabitatLibrary>& f);

private:
    platform::Asset<platform::Texture2D> defaultHabitatMap_;
};

} // namespace Shoalcore
