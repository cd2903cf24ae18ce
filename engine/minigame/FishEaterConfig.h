#pragma once

#include "platform/maths/Vector.h"

namespace QVMinGame {

// How hard the fish eater is, by its difficulty: 0 in the first stage, a tenth more with each. Speeds are shares of the
// highest speed in the sea, distances in cm. What the game pays and counts is among the graphics layer's missions.
namespace FishEaterConfig {

constexpr float FishEscapeSpeed(float difficulty) { return 0.16f + 0.099999994f * difficulty; }
constexpr float FishSwimSpeed(float difficulty) { return 0.1f + 0.04f * difficulty; }
constexpr float FishEscapeDistance(float difficulty) { return 5 + 4 * difficulty; }
// Of each kind, in a view of usual size. None are left from difficulty 3 on.
constexpr float BaseFishPoolSize(float difficulty) { return platform::Max(12 - 4 * difficulty, 0.0f); }
constexpr float HunterInterval(float difficulty) { return platform::Max(90 - 85 * difficulty, 1.0f); } // seconds
constexpr float HunterSpeed(float difficulty) { return 0.09f + 0.03999999f * difficulty; }

} // namespace FishEaterConfig

} // namespace QVMinGame
