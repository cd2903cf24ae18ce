/*
 * Gives the game its access to the large ocean animals, which it reaches through the world's
 * BigFishLibrary and a search of the scene. No state is kept between calls: each function looks up
 * the library again and, without one, does nothing or returns null or 0. Visitors get their place
 * in a callback when they have been made. Feeding sets a new blood target in the brains of the
 * animals that exist at that moment, and a pause covers both the targets and the animals.
 */
#include "gfx/containers/OpenSea.h"

#include "engine/animals/bigfish/BF_Target.h"
#include "engine/animals/bigfish/BigFish.h"
#include "engine/animals/bigfish/BigFishLibrary.h"
#include "engine/contract/tank/IHabitat.h"
#include "platform/maths/Quaternion.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace kt7::OpenSea {

using BigFishEngine::BF_BloodTarget;
using BigFishEngine::BigFish;

namespace {

BigFishEngine::BigFishLibrary* Library() {
    return platform::World::Exists() ? platform::World::Now().Single<BigFishEngine::BigFishLibrary>() : nullptr;
}

// Doesn't check that a world exists, so callers must have got a library first.
std::vector<BigFish*> All() { return platform::World::Now().FindAll<BigFish>(); }

} // namespace

void SendVisitors(Shoalcore::IAquarium& sea, const platform::Transform& diver) {
    struct Visitor {
        const char* Kind;
        platform::Vector3 Place; // cm, relative to the diver's eyes
        float Turn;              // degrees, relative to the diver's direction
    };
    constexpr Visitor visitors[] = {{"HumpbackWhale", {-150, 0, 750}, 80},
                                    {"BlacktipReefShark", {160, -50, 330}, -110}};
    if (!Library()) return;
    // Takes only the heading from the diver's direction, so that looking up or down doesn't tilt
    // the offsets: a forward of (1, 0, 0) gives atan2(1, 0), 90 degrees.
    const float ahead = std::atan2(diver.Forward().x, diver.Forward().z) * platform::ToDegrees;
    for (const Visitor& one : visitors) {
        const BigFishEngine::BigFishData* const species = Library()->GetBigFishData(one.Kind);
        if (!species) continue;
        const platform::Quaternion look = platform::AngleAxis(ahead, platform::AxisY);
        // With heading 0 and the diver at (0, -200, 0), the shark's place is (160, -250, 330).
        const platform::Vector3 place = diver.Position() + look * one.Place;
        const platform::Quaternion turn = look * platform::AngleAxis(one.Turn, platform::AxisY);
        // The callback holds its own copies and a Ref to the tank's object, and so depends neither
        // on this function's locals nor on `sea` itself.
        Library()->CreateCreature(*species, sea,
                                  [home = platform::Ref(&sea.sceneObject()), place, turn](BigFish* made) {
                                      if (!made || !home) return false;
                                      // The parent is set before the turn and place, which are
                                      // computed in world coordinates.
                                      made->Transform().SetParent(&home->Transform());
                                      made->SetRelativeSize(1);
                                      made->SetRotation(turn);
                                      made->SetPosition(place);
                                      return true;
                                  });
    }
}

platform::Ref<BF_BloodTarget> Feed(platform::Transform& parent, platform::Vector3 localOffset) {
    BF_BloodTarget* const blood = Library() ? Library()->GetNewBloodTarget(parent, localOffset) : nullptr;
    if (!blood) return nullptr;
    for (BigFish* const fish : All())
        if (fish->bigFishData().attractedByBlood) fish->brain().SetTarget(blood);
    return blood;
}

void EndFeeding() {
    if (Library()) Library()->StopBloodTargets();
}

void Pause(bool paused) {
    if (!Library()) return;
    Library()->PauseBloodTargets(paused);
    for (BigFish* const fish : All()) fish->Pause(paused);
}

size_t FindPlaces(const Shoalcore::IHabitat& habitat, std::span<platform::Vector3> places) {
    const std::vector<BigFish*> fish = Library() ? All() : std::vector<BigFish*>();
    // Five animals and room for three give 3; entries of `places` beyond the count keep their old
    // values.
    const size_t count = std::min(fish.size(), places.size());
    for (size_t i = 0; i < count; ++i)
        places[i] = habitat.WorldToRelativeMapPosition(fish[i]->ragdoll().body(0).Position());
    return count;
}

} // namespace kt7::OpenSea
