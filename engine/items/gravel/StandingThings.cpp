/*
 * Notes which place on the floor carries each decoration, and later moves the decorations by how
 * far the floor rose or sank there. Create the object before the floor changes and call GoWith
 * once afterwards: Foot keeps the old height, so a second call would add the same rise again.
 */
#include "engine/items/gravel/StandingThings.h"

#include "engine/contract/items/IDecoration.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/gravel/Gravel.h"
#include "platform/physics/Collider.h"

#include <algorithm>

using namespace platform;

namespace Shoalcore {
namespace {

// Returns the height of the item's highest point right below `from`.
std::optional<float> TopBelow(const IDecoration& item, Vector3 from) {
    std::optional<float> top;
    for (const Collider* collider : item.colliders())
        if (const std::optional<RayHit> hit = collider->Raycast({from, -AxisY}))
            top = Max(top.value_or(hit->Point.y), hit->Point.y);
    return top;
}

} // namespace

StandingThings::StandingThings(const Gravel& floor) {
    for (IDecoration* item : floor.aquarium()->decorations())
        if (item->isLoaded() && !item->IsPlant() && !item->IsBubble()) things_.push_back({item, item->Position()});
    std::ranges::sort(things_, {}, [](const Thing& thing) { return thing.Item->Position().y; });
    for (Thing& thing : things_) {
        const Vector3 from = thing.Item->Position();
        float bearer = thing.Foot.y = floor.GetHeightAtPosition(from.x, from.z);
        // Sorted by height, so everything lower already has its Foot. A thing on a stone takes
        // over the stone's Foot and rises with the floor under the stone, not under itself.
        for (const Thing* lower = things_.data(); lower != &thing; ++lower)
            if (const std::optional<float> top = TopBelow(*lower->Item, from); top && *top > bearer)
                bearer = *top, thing.Foot = lower->Foot;
    }
}

void StandingThings::GoWith(const Gravel& floor) const {
    for (const Thing& thing : things_) {
        const float rise = floor.GetHeightAtPosition(thing.Foot.x, thing.Foot.z) - thing.Foot.y;
        thing.Item->SetValidPositionAndRotation(thing.Item->Position() + AxisY * rise, thing.Item->Rotation());
    }
}

} // namespace Shoalcore
