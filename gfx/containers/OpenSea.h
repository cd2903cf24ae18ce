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

// The sharks and whales of the deep ocean, which no tank counts among its creatures.
namespace OpenSea {

// A whale passes before that diver, and a shark is about: nobody lives there yet, but one sees who could. They belong
// to the sea.
void SendVisitors(Shoalcore::IAquarium& sea, const platform::Transform& diver);
// Blood in the water, that moves along with the parent; whoever likes it comes. None while there is enough of it.
platform::Ref<BigFishEngine::BF_BloodTarget> Feed(platform::Transform& parent, platform::Vector3 localOffset);
void EndFeeding();
void Pause(bool paused);
// On the habitat's map; as many as fit.
size_t FindPlaces(const Shoalcore::IHabitat& habitat, std::span<platform::Vector3> places);

} // namespace OpenSea

} // namespace kt7
