#pragma once

#include <string_view>

namespace platform {
struct Sprite;
}

namespace kt7 {

// content/pictures/game/NAME: what no item, creature or container shows by itself. None when there isn't one.
platform::Sprite FixedPicture(std::string_view name);

} // namespace kt7
