#pragma once

#include "game/placed/ListOfPlacedItems.h"

namespace kt7 {

KT7_LIST_OF_PLACED_ITEMS(extern, GravelFamily)

class ListOfGravels final : public ListOfPlacedItems<GravelFamily> {};

} // namespace kt7
