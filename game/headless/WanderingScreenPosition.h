#pragma once

#include "contracts/managers/ScreenPosition.h"
#include "platform/maths/Vector.h"

#include <optional>

namespace kt7::headless {

// Where an item without a picture is on a made-up screen: it starts somewhere and drifts a pixel each time it is asked.
class WanderingScreenPosition {
public:
    ScreenPosition Get();

private:
    std::optional<platform::Vector2> last_;
};

} // namespace kt7::headless
