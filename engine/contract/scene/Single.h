#pragma once

#include "platform/base/TypeName.h"
#include "platform/scene/World.h"

#include <string_view>

namespace Shoalcore {

namespace detail {
void ReportMissing(std::string_view type);
} // namespace detail

// Returns the only component in the scene with this class or interface, or null if there is none.
template <class T>
T* Single() {
    if (!platform::World::Exists()) return nullptr;
    T* found = platform::World::Now().Single<T>();
    if (!found) detail::ReportMissing(platform::ShortTypeName<T>());
    return found;
}

} // namespace Shoalcore
