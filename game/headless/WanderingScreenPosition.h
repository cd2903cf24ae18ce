#pragma once

#include "contracts/screen/ScreenPosition.h"
#include "platform/maths/Vector.h"

#include <optional>

namespace kt7 {
class ConnectionToGfxDummy;
}

namespace kt7::headless {

// Where an item without a picture is on the screen: it starts somewhere and drifts a pixel each time it is asked.
class WanderingScreenPosition {
public:
    explicit WanderingScreenPosition(const ConnectionToGfxDummy& connection) : connection_(connection) {}

    ScreenPosition Get();

private:
    const ConnectionToGfxDummy& connection_;
    std::optional<platform::Vector2> last_;
};

} // namespace kt7::headless
