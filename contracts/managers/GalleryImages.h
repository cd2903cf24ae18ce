#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// What came of the player choosing a picture of their own.
PLATFORM_ENUM(LoadGalleryImageResultResults, int32_t, Success, Cancelled, ErrorUnknown, ErrorNoPermission,
              ErrorFileNotFound, ErrorFileCannotBeRead, ErrorFileChooserBusy)

// What came of storing a picture in the device's gallery, or of handing something to other programs.
PLATFORM_ENUM(SaveGalleryImageResultResults, int32_t, Success, Cancelled, ErrorUnknown, ErrorNoPermission, ErrorNull)
PLATFORM_ENUM(ShareImageResultResults, int32_t, Success, Cancelled, ErrorUnknown, ErrorNull)
PLATFORM_ENUM(ShareTextResultResults, int32_t, Success, Cancelled, ErrorUnknown, ErrorNull)

} // namespace kt7
