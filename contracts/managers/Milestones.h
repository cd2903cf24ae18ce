#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// What a career game unlocks at certain levels. LevelCap: the highest level for which there is content.
PLATFORM_ENUM(Milestones, int32_t, Personalize, Recolor, Shark, Lights, Scattered, Saltwater, XBreed, ShallowHabitat,
              Discoveries, Axolotl, Crab, Turtle, Saurus, LevelCap, Megalodon, Dolphin, Whale, Piranha,
              SpecialCreatureA, SpecialCreatureB, Jelly)

} // namespace kt7
