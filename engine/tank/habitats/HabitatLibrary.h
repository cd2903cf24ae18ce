#pragma once

#include "engine/contract/tank/HabitatType.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "platform/scene/Component.h"

#include <optional>

namespace platform {
struct Sprite;
}

namespace Shoalcore {

// A habitat that can be dived in: its layout, those of its missions, and who lives there.
struct HabitatSpec : platform::Record {
    std::vector<HabitatType> types;                                // none: all others
    std::vector<const AutoAquariumDefinition*> habitatDefinitions; // the first one as players find it
    const AutoCreaturesDefinition* creatureDefinition = nullptr;
    platform::Asset<platform::Sprite> thumbnail;

    static void Describe(platform::Fields<HabitatSpec>& f);
};

// What a habitat is filled with.
struct HabitatData {
    const AutoAquariumDefinition* definition = nullptr;
    const AutoCreaturesDefinition* creatures = nullptr;
};

// The catalogue of habitats.
class HabitatLibrary : public platform::Component {
public:
    const HabitatSpec* GetHabitatSpec(HabitatType type) const;
    // Below 0 the habitat itself; other versions cycle through those of its missions.
    HabitatData GetHabitatData(HabitatType type, int32_t version) const;
    const AutoAquariumDefinition* DefaultHabitatDefinition() const;
    static std::optional<WaterType> GetWaterType(HabitatType type);
    platform::Texture2D* DefaultHabitatMap() const { return defaultHabitatMap_.Get(); } // until a map is drawn

    static void Describe(platform::Fields<HabitatLibrary>& f);

private:
    platform::Asset<platform::Texture2D> defaultHabitatMap_;
};

} // namespace Shoalcore
