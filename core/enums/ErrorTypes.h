#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

PLATFORM_ENUM(ErrorTypes, uint8_t, Unknown, Success, IOPathTooLong, IODirectoryNotFound, IOUnauthorizedAccess,
              IOFileNotFound, IOSecurity, IOInvalidPath, IODiskFull, IOInvalidData, IOOther, OnlineAuth,
              MainThreadNeeded, TextureReadableNeeded)

} // namespace kt7
