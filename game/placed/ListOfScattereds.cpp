#include "game/placed/ListOfScattereds.h"

#include "game/placed/Scattered.h"

namespace kt7 {

KT7_LIST_OF_PLACED_ITEMS(, ScatteredFamily)

} // namespace kt7
