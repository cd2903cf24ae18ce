#pragma once

#include "engine/contract/animals/CreatureEnums.h"

namespace Shoalcore {

// The handles around a selected decoration.
PLATFORM_ENUM(HandleType, int32_t, None, Move, Rotate)

// Sound effects. Each plays a random sound of the group with its name.
// clang-format off
PLATFORM_ENUM(SfxType, int32_t, Tap, Water, BubbleLoop, Knock, Error, WindowAppear, WindowDisappear, XP,
              Coins, Diamonds, DropFish, ReelFish, Gravel, LevelUp, Light, Lock,
              MissionLost, MissionWon, Paper, Camera, Food, LightBulb, CamModeSwitch, CamFollow,
              Scattered, Eat, Flush, Barrel, UnderwaterLoop, UnderwaterHit, TimeWarp, Peep)
// clang-format on

PLATFORM_ENUM(CameraPositions, int32_t, Front, Behind, Left, Right)

PLATFORM_ENUM(DecoClass, int32_t, Rock = 1, Wood = 2, Coral = 4, Plant = 8, Bubbles = 16, Shell = 32, Misc = 64)

} // namespace Shoalcore

template <>
inline constexpr bool kt7::IsFlags<Shoalcore::DecoClass> = true;
