#pragma once

#include "core/enums/Flags.h"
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

// What the player dives for.
PLATFORM_ENUM(HabitatMission, int32_t, None, Clean, TakePicture, CatchFish)

} // namespace Shoalcore

template <>
inline constexpr bool kt7::IsFlags<Shoalcore::ZoneType> = true;
