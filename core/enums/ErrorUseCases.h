#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// What an operation was doing when it failed, or Success.
PLATFORM_ENUM(ErrorUseCases, uint8_t, Unknown, Success, Disk, Network, IO, TextureStorage, ByteStorage, MeshStorage,
              OnlineAuth, GameStorage, SupportCase, BackupRestore, CloudOperations, Achievements)

} // namespace kt7
