#pragma once

#include "game/placed/ListOfPlacedItems.h"

namespace kt7 {

KT7_LIST_OF_PLACED_ITEMS(extern, LightFamily)

class ListOfLights final : public ListOfPlacedItems<LightFamily> {};

} // namespace kt7
