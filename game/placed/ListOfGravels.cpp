#include "game/placed/ListOfGravels.h"

#include "game/placed/Gravel.h"

namespace kt7 {

KT7_LIST_OF_PLACED_ITEMS(, GravelFamily)

} // namespace kt7
