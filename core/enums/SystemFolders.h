#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The device folders on which a storage folder is based.
PLATFORM_ENUM(SystemFolders, uint8_t, None, Persistent, Temporary, PicturesNotOnMobile)

} // namespace kt7
