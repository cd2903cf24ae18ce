#pragma once

#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

// Actions for which the game asks the player for confirmation. He can switch each question off.
SAVED_ENUM(ConfirmationTypes, int32_t, ExchangeOperation = 0, CreaturesRemoveAll = 1, CreatureInstantGrow = 2,
           CreatureBreed = 3, CreatureRemove = 4, DecorationRemoveAll = 5, DecorationRemove = 6,
           DecorationMoveToStorage = 7, BreedLibraryRemove = 8, CreatureRecolor = 9, CreatureResetRecolor = 10,
           CreatureResetStickers = 11, CreaturePlaceSticker = 12, TimeWarpOperation = 13, DeliverStorageItem = 14,
           RemoveAllScattereds = 15, BuySkill = 16, CreatureXBreed = 17)

} // namespace kt7
