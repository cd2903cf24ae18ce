#pragma once

#include <optional>

#include "engine/maths/Bezier.h"

namespace Shoalcore {

// Where a way from inside an outline leaves it: ahead, although long lines also meet what lies a little behind them.
inline std::optional<platform::Vector2> WayOut(const Bezier& outline, platform::Vector2 from, platform::Vector2 to) {
    const std::vector<platform::Vector2> crossings = outline.GetIntersectionWithLine(from, to);
    for (const platform::Vector2 crossing : crossings)
        if (Dot(crossing - from, to - from) > 0) return crossing;
    return crossings.empty() ? std::nullopt : std::optional(crossings.front());
}

} // namespace Shoalcore
