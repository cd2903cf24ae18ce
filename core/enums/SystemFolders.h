#pragma once

#include "core/persistence/SavedEnum.h"

#include <cstdint>

namespace kt7 {

// The device folders on which a storage folder is based.
SAVED_ENUM(SystemFolders, uint8_t, None = 0, Persistent = 1, Temporary = 2, PicturesNotOnMobile = 3)

} // namespace kt7
