#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The features and creatures that a career game unlocks at certain levels.
PLATFORM_ENUM(Milestones, int32_t, Personalize, Recolor, Shark, Lights, Scattered, Saltwater, XBreed, ShallowHabitat,
              Discoveries, Axolotl, Crab, Turtle, Saurus, LevelCap, Megalodon, Dolphin, Whale, Piranha,
              SpecialCreatureA, SpecialCreatureB, Jelly)

} // namespace kt7
