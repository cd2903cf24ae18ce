#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The actions that ask the player for confirmation, unless switched off for a game. Saved with it.
PLATFORM_ENUM(ConfirmationTypes, int32_t, ExchangeOperation, CreaturesRemoveAll, CreatureInstantGrow, CreatureBreed,
              CreatureRemove, DecorationRemoveAll, DecorationRemove, DecorationMoveToStorage, BreedLibraryRemove,
              CreatureRecolor, CreatureResetRecolor, CreatureResetStickers, CreaturePlaceSticker, TimeWarpOperation,
              DeliverStorageItem, RemoveAllScattereds, BuySkill, CreatureXBreed)

} // namespace kt7
