#pragma once

#include "platform/maths/Vector.h"

namespace QVMinGame {

// Balance of the mini game "Eat or be eaten" by its difficulty, which is 0 in stage 1 and grows with the stages. Speeds
// are fractions of the highest speed of fish, distances in cm.
namespace FishEaterConfig {

constexpr float FishEscapeSpeed(float difficulty) { return 0.16f + 0.099999994f * difficulty; }
constexpr float FishSwimSpeed(float difficulty) { return 0.1f + 0.04f * difficulty; }
constexpr float FishEscapeDistance(float difficulty) { return 5 + 4 * difficulty; }
// The number of food fish in play in a view of the usual size; a larger view gets more.
constexpr float BaseFishPoolSize(float difficulty) { return platform::Max(12 - 4 * difficulty, 0.0f); }
constexpr float HunterInterval(float difficulty) { return platform::Max(90 - 85 * difficulty, 1.0f); } // seconds
constexpr float HunterSpeed(float difficulty) { return 0.09f + 0.03999999f * difficulty; }

} // namespace FishEaterConfig

} // namespace QVMinGame
