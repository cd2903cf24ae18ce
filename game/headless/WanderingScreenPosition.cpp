/*
 * Simulates an item that drifts over the screen, keeping its centre in last_ between calls.
 */
#include "game/headless/WanderingScreenPosition.h"

#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/HeadlessValues.h"
#include "platform/maths/Random.h"

#include <cmath>

namespace kt7::headless {

ScreenPosition WanderingScreenPosition::Get() {
    constexpr float Size = 50;
    if (last_) {
        const platform::Vector2 screen = connection_.ScreenSize();
        // Each call moves the centre by 1 in both directions; fmod wraps it, so 799 + 1 on a
        // screen 800 wide gives 0.
        last_ = {std::fmod(last_->x + 1, screen.x), std::fmod(last_->y + 1, screen.y)};
    } else {
        const float x = Chance().Value(), y = Chance().Value();
        last_ = {800 * x, 600 * y};
    }
    // The centre may lie at 0, so the square can begin at -25.
    return ScreenPosition({last_->x - Size / 2, last_->y - Size / 2, Size, Size});
}

} // namespace kt7::headless
