#pragma once

#include "game/placed/ListOfPlacedItems.h"

namespace kt7 {

KT7_LIST_OF_PLACED_ITEMS(extern, ScatteredFamily)

class ListOfScattereds final : public ListOfPlacedItems<ScatteredFamily> {};

} // namespace kt7
