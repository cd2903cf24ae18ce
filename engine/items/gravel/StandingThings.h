#pragma once

#include "platform/maths/Geometry.h"

#include <vector>

namespace Shoalcore {

class Gravel;
class IDecoration;

// What stands on the floor, as it is now, or on something that does. Plants find their ground by themselves.
class StandingThings {
public:
    explicit StandingThings(const Gravel& floor);
    void GoWith(const Gravel& floor) const; // up and down, as its shape has changed since

private:
    struct Thing {
        IDecoration* Item;
        platform::Vector3 Foot; // where the floor bears it, perhaps through lower ones
    };

    std::vector<Thing> things_; // the lowest first
};

} // namespace Shoalcore
