#include "core/collections/List.h"

#include "core/collections/ExtendedList.h"
#include "core/results/Failures.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <string>

namespace kt7::detail {

void ThrowIndexOutOfRange(int index, int count) {
    throw ArgumentException("index " + std::to_string(index) + " in a list of " + std::to_string(count));
}

void ThrowListChanged() { throw InvalidOperationException("a list was changed while it was gone through"); }

int DrawBelow(int n) {
    if (platform::World::Exists()) return platform::World::Now().Chance().Below(n);
    static platform::Random withoutWorld = [] {
        platform::Random random;
        random.SeedFromClock();
        return random;
    }();
    return withoutWorld.Below(n);
}

} // namespace kt7::detail
