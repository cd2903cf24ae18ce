#pragma once

#include "core/enums/Flags.h"
#include "engine/contract/animals/CreatureEnums.h"

namespace Shoalcore {

// What the player is doing with the tank, or for which picture it is prepared.
PLATFORM_ENUM(AquariumMode, int32_t, Playing, Photo, EditGravel, EditBackground, EditDecoration, EditScattered,
              EditCreatures, EditSpotlights, Thumbnail, ThumbnailRound, EditScatteredKT7)

PLATFORM_ENUM(AquariumKind, int32_t, Rect, Round, Habitat, Preview, Simple)
// Returns whether the tank is rectangular. Habitats and previews are, too.
constexpr bool IsRect(AquariumKind kind) {
    return kind == AquariumKind::Rect || kind == AquariumKind::Habitat || kind == AquariumKind::Preview;
}

// Kinds of places that creatures look for.
PLATFORM_ENUM(ZoneType, int32_t, Default = 1, Anemone = 2, Cave = 4, Territory = 8)

// The wall to which a spotlight is attached; the last value is for round tanks.
PLATFORM_ENUM(SpotAnchor, int32_t, Left, Right, Front, Back, ClosestCirclePosition)

PLATFORM_ENUM(HabitatMission, int32_t, None, Clean, TakePicture, CatchFish)

} // namespace Shoalcore

template <>
inline constexpr bool kt7::IsFlags<Shoalcore::ZoneType> = true;
