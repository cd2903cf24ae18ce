#pragma once

#include <optional>

#include "engine/maths/Bezier.h"

namespace Shoalcore {

// Returns where the line between two points leaves an outline; `from` must be inside. Prefers crossings ahead of
// `from`, since GetIntersectionWithLine also finds those that lie a little behind it.
inline std::optional<platform::Vector2> WayOut(const Bezier& outline, platform::Vector2 from, platform::Vector2 to) {
    const std::vector<platform::Vector2> crossings = outline.GetIntersectionWithLine(from, to);
    for (const platform::Vector2 crossing : crossings)
        if (Dot(crossing - from, to - from) > 0) return crossing;
    return crossings.empty() ? std::nullopt : std::optional(crossings.front());
}

} // namespace Shoalcore
