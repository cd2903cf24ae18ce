#pragma once

#include "contracts/screen/ScreenPosition.h"
#include "platform/maths/Vector.h"

#include <optional>

namespace kt7 {
class ConnectionToGfxDummy;
}

namespace kt7::headless {

// The position of an item on the screen in a headless game: random at first, then different at each call of Get.
class WanderingScreenPosition {
public:
    explicit WanderingScreenPosition(const ConnectionToGfxDummy& connection) : connection_(connection) {}

    ScreenPosition Get();

private:
    const ConnectionToGfxDummy& connection_;
    std::optional<platform::Vector2> last_;
};

} // namespace kt7::headless
