#include "game/placed/ListOfBackgrounds.h"

#include "game/placed/Background.h"

namespace kt7 {

KT7_LIST_OF_PLACED_ITEMS(, BackgroundFamily)

} // namespace kt7
