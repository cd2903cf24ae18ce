#pragma once

#include "platform/maths/Geometry.h"

#include <tuple>

namespace kt7 {

// Where something is on the screen, in pixels from the lower left corner.
struct ScreenPosition {
    platform::Rect Position;
    bool IsInsideScreen = false;

    constexpr ScreenPosition() = default;
    constexpr explicit ScreenPosition(const platform::Rect& position, bool isInsideScreen = true)
        : Position(position), IsInsideScreen(isInsideScreen) {}

    static constexpr ScreenPosition OutsideScreen() { return {}; }

    auto Members() const { return std::tie(Position, IsInsideScreen); }
    bool operator==(const ScreenPosition&) const = default;
};

class IScreenPositionProvider {
public:
    virtual ~IScreenPositionProvider();

    virtual ScreenPosition GetScreenPosition() = 0;
};

} // namespace kt7
