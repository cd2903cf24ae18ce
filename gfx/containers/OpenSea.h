#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Ref.h"

#include <cstddef>
#include <span>

namespace platform {
class Transform;
}

namespace BigFishEngine {
class BF_BloodTarget;
}

namespace Shoalcore {
class IAquarium;
class IHabitat;
} // namespace Shoalcore

namespace kt7 {

// The sharks, whales and other large animals of the deep ocean, which aren't among the `creatures()` of the engine's
// habitat.
namespace OpenSea {

// Adds a whale and a shark in front of the diver. They are destroyed with `sea`.
void SendVisitors(Shoalcore::IAquarium& sea, const platform::Transform& diver);
// Puts a cloud of blood into the water. The cloud attracts predators, such as sharks, and moves along with `parent`.
// Returns null if there are enough clouds already.
platform::Ref<BigFishEngine::BF_BloodTarget> Feed(platform::Transform& parent, platform::Vector3 localOffset);

void EndFeeding();
void Pause(bool paused);
// Writes the positions of the deep ocean's animals on the habitat's map to `places`, as many as fit. Returns how many
// it has written.
size_t FindPlaces(const Shoalcore::IHabitat& habitat, std::span<platform::Vector3> places);

} // namespace OpenSea

} // namespace kt7
