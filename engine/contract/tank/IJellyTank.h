#pragma once

#include "platform/maths/Vector.h"

namespace Shoalcore {

class ICreature;

// A tank whose jellyfish have no colliders: it finds them itself.
class IJellyTank {
public:
    virtual ~IJellyTank();

    virtual ICreature* GetCreatureAtScreenPosition(platform::Vector2 screenPosition) const = 0; // or none
};

} // namespace Shoalcore
