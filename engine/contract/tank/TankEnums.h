#pragma once

#include "core/enums/Flags.h"
#include "core/persistence/SavedEnum.h"
#include "engine/contract/animals/CreatureEnums.h"

namespace Shoalcore {

// What a tank is shown for.
PLATFORM_ENUM(AquariumMode, int32_t, Playing, Photo, EditGravel, EditBackground, EditDecoration, EditScattered,
              EditCreatures, EditSpotlights, Thumbnail, ThumbnailRound, EditScatteredKT7)

PLATFORM_ENUM(AquariumKind, int32_t, Rect, Round, Habitat, Preview, Simple)
// Habitats and previews are boxes too.
constexpr bool IsRect(AquariumKind kind) {
    return kind == AquariumKind::Rect || kind == AquariumKind::Habitat || kind == AquariumKind::Preview;
}

// Places that creatures like.
PLATFORM_ENUM(ZoneType, int32_t, Default = 1, Anemone = 2, Cave = 4, Territory = 8)

// The wall that a spotlight hangs from; the last one in round tanks.
PLATFORM_ENUM(SpotAnchor, int32_t, Left, Right, Front, Back, ClosestCirclePosition)

// clang-format off
SAVED_ENUM(HabitatType, int32_t,
           Fresh_AmazonBasin = 0, Fresh_SoutheastAsia = 1, Fresh_LakeMalawi = 2, Fresh_LakeTanganyika = 3,
           Reef_Oceania = 4, Reef_CentralPacific = 5, Reef_Caribbean = 6, Reef_RedSea = 7,
           Test_Empty = 100, Deep_Ocean = 500, Mission_Photo = 1000, Mission_Catch = 1001, Mission_Clean = 1002)
// clang-format on

// What the player dives for.
PLATFORM_ENUM(HabitatMission, int32_t, None, Clean, TakePicture, CatchFish)

} // namespace Shoalcore

template <>
inline constexpr bool kt7::IsFlags<Shoalcore::ZoneType> = true;
