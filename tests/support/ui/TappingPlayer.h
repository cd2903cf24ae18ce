#pragma once

#include "game/standins/SpokenUI.h"

namespace tests {

using TappingPlayer = kt7::SpokenUI;

} // namespace tests
