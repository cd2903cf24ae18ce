#pragma once

#include "platform/base/TypeName.h"
#include "platform/scene/World.h"

#include <string_view>

namespace Shoalcore {

namespace detail {
// Logs it, once in a world.
void ReportMissing(std::string_view type);
} // namespace detail

// The scene's one component with that class or interface. None, and a line in the log, when there is none.
template <class T>
T* Single() {
    if (!platform::World::Exists()) return nullptr;
    T* found = platform::World::Now().Single<T>();
    if (!found) detail::ReportMissing(platform::ShortTypeName<T>());
    return found;
}

} // namespace Shoalcore
