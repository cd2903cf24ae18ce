#pragma once

#include "game/placed/ListOfPlacedItems.h"

namespace kt7 {

KT7_LIST_OF_PLACED_ITEMS(extern, BackgroundFamily)

class ListOfBackgrounds final : public ListOfPlacedItems<BackgroundFamily> {};

} // namespace kt7
