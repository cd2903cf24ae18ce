#include "game/placed/ListOfLights.h"

#include "game/placed/Light.h"

namespace kt7 {

KT7_LIST_OF_PLACED_ITEMS(, LightFamily)

} // namespace kt7
