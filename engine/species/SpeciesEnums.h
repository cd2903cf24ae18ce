#pragma once

#include "engine/contract/animals/CreatureEnums.h"
#include "platform/base/NamedEnum.h"

namespace Shoalcore {

PLATFORM_ENUM(FishClass, int32_t, None, Tetra = 2, Toothcarp, Cichlid, Arowanas, Catfish, Damselfish, Anemonefish,
              Angelfish, ButterflyFish, SurgeonFish, Triggerfish, Carps, Cardinalfish, Basslets, Wrasse, Dottyback,
              Goby, Anthias, Blenny, Loach, Gourami, Rabbitfish, Soldierfish, Misc = 10000, Crossbreed = 20000)

// Where a species lives; flags.
PLATFORM_ENUM(Location, int32_t, LakeTanganyika = 1, LakeMalawi = 1 << 1, RedSea = 1 << 2, Oceania = 1 << 3,
              AmazonBasin = 1 << 4, AtlanticOcean = 1 << 5, PacificOcean = 1 << 6, IndianOcean = 1 << 7,
              ArcticOcean = 1 << 8, Europe = 1 << 9, Asia = 1 << 10, SouthEastAsia = 1 << 11, Australia = 1 << 12,
              NorthAmerica = 1 << 13, SouthAmerica = 1 << 14, Africa = 1 << 15, Mediterian = 1 << 16,
              CentralPacific = 1 << 17, SriLanka = 1 << 18, Madagaskar = 1 << 19, Caribbean = 1 << 20,
              CentralAmerica = 1 << 21)

// Kinds of places where species live; flags.
PLATFORM_ENUM(LocationDetail, int32_t, Costal = 1, Reef = 1 << 1, Lake = 1 << 2, River = 1 << 3, OpenWater = 1 << 4,
              Shallow = 1 << 5, Swamp = 1 << 6, AquariumBreed = 1 << 7, BlackWater = 1 << 8)

} // namespace Shoalcore

template <>
inline constexpr bool kt7::IsFlags<Shoalcore::Location> = true;
template <>
inline constexpr bool kt7::IsFlags<Shoalcore::LocationDetail> = true;
