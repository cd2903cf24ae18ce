#pragma once

#include "contracts/screen/ScreenPosition.h"
#include "platform/maths/Vector.h"

#include <optional>

namespace kt7 {
class ConnectionToGfxDummy;
}

namespace kt7::headless {

// The position of an item on the screen in a headless game. It begins at a random place and moves by a pixel at each
// call.
class WanderingScreenPosition {
public:
    explicit WanderingScreenPosition(const ConnectionToGfxDummy& connection) : connection_(connection) {}

    ScreenPosition Get();

private:
    const ConnectionToGfxDummy& connection_;
    std::optional<platform::Vector2> last_;
};

} // namespace kt7::headless
