#pragma once

#include "platform/maths/Vector.h"

namespace Shoalcore {

class ICreature;

// A tank with jellyfish. These have no colliders, so the tank itself finds them under the pointer.
class IJellyTank {
public:
    virtual ~IJellyTank();

    virtual ICreature* GetCreatureAtScreenPosition(platform::Vector2 screenPosition) const = 0; // may be null
};

} // namespace Shoalcore
