#pragma once

namespace kt7 {

// The twin of scattered items also knows where they don't grow.
class IGfxBrush {
public:
    enum class Refusals { None, NothingGrowsThere, GrowsOnGroundOnly };

    virtual ~IGfxBrush() = default;
    virtual Refusals Refusal() const = 0; // of the place at which the finger points
};

} // namespace kt7
