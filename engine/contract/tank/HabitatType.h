/*
 * Maps the habitat types of the logic interface to the engine's own places. The two enums are
 * separate types and some names differ, such as OceanDeep and Deep_Ocean, so the table pairs them
 * row by row instead of casting numbers. PlaceOfHabitat is the lookup to use, since it also covers
 * values without a row.
 */
#pragma once

#include "contracts/containers/HabitatTypes.h"
#include "platform/base/EnumTable.h"

#include <cstdint>

namespace Shoalcore {

// The places where players dive. The last three, for missions, look like one of the first eight.
// clang-format off
SAVED_ENUM(HabitatType, int32_t,
           Fresh_AmazonBasin = 0, Fresh_SoutheastAsia = 1, Fresh_LakeMalawi = 2, Fresh_LakeTanganyika = 3,
           Reef_Oceania = 4, Reef_CentralPacific = 5, Reef_Caribbean = 6, Reef_RedSea = 7,
           Test_Empty = 100, Deep_Ocean = 500, Mission_Photo = 1000, Mission_Catch = 1001, Mission_Clean = 1002)
// clang-format on

inline constexpr platform::EnumTable<kt7::ILogicHabitatPrototypeHabitatTypes, HabitatType> PlacesOfHabitats({
    {kt7::ILogicHabitatPrototypeHabitatTypes::Fresh_AmazonBasin, HabitatType::Fresh_AmazonBasin},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Fresh_SoutheastAsia, HabitatType::Fresh_SoutheastAsia},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Fresh_LakeMalawi, HabitatType::Fresh_LakeMalawi},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Fresh_LakeTanganyaki, HabitatType::Fresh_LakeTanganyika},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Reef_Oceania, HabitatType::Reef_Oceania},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Reef_CentralPacific, HabitatType::Reef_CentralPacific},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Reef_Caribbean, HabitatType::Reef_Caribbean},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Reef_RedSea, HabitatType::Reef_RedSea},
    {kt7::ILogicHabitatPrototypeHabitatTypes::OceanDeep, HabitatType::Deep_Ocean},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Mission_Photo, HabitatType::Mission_Photo},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Mission_Catch, HabitatType::Mission_Catch},
    {kt7::ILogicHabitatPrototypeHabitatTypes::Mission_Clean, HabitatType::Mission_Clean},
});

// A new logic habitat needs a row in the table as well as a value in HabitatType; otherwise it
// ends up as the fallback, without an error.
constexpr HabitatType PlaceOfHabitat(kt7::ILogicHabitatPrototypeHabitatTypes habitat) {
    // No row leads to Test_Empty, so this result can't be confused with a habitat that was found.
    constexpr HabitatType nowhere = HabitatType::Test_Empty;
    return PlacesOfHabitats.Or(habitat, nowhere);
}

} // namespace Shoalcore
