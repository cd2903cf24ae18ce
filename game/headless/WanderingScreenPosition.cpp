#include "game/headless/WanderingScreenPosition.h"

#include "game/headless/HeadlessValues.h"
#include "platform/maths/Random.h"

#include <cmath>

namespace kt7::headless {

ScreenPosition WanderingScreenPosition::Get() {
    constexpr float Width = 800, Height = 600, Size = 50;
    if (last_) {
        last_ = {std::fmod(last_->x + 1, Width), std::fmod(last_->y + 1, Height)};
    } else {
        const float x = Chance().Value(), y = Chance().Value();
        last_ = {Width * x, Height * y};
    }
    return ScreenPosition({last_->x - Size / 2, last_->y - Size / 2, Size, Size});
}

} // namespace kt7::headless
