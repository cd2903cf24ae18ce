#pragma once

#include "platform/maths/Geometry.h"

#include <vector>

namespace Shoalcore {

class Gravel;
class IDecoration;

// Remembers which decorations stand on the floor, directly or on top of others, to move them when its shape changes.
// Plants and air stones aren't included: the tank puts them back on the ground.
class StandingThings {
public:
    explicit StandingThings(const Gravel& floor);
    void GoWith(const Gravel& floor) const; // moves them up or down by as much as the floor below has changed

private:
    struct Thing {
        IDecoration* Item;
        platform::Vector3 Foot; // where the floor supports it, directly or through things below it
    };

    std::vector<Thing> things_; // the lowest first
};

} // namespace Shoalcore
