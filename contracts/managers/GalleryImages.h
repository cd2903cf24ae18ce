#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// What came of the player choosing a picture of their own.
PLATFORM_ENUM(LoadGalleryImageResultResults, int32_t, Success, Cancelled, ErrorUnknown, ErrorNoPermission,
              ErrorFileNotFound, ErrorFileCannotBeRead, ErrorFileChooserBusy)

} // namespace kt7
