#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The framing of a stored blob.
PLATFORM_ENUM(PersistenceOptions, uint8_t, Plain, Zipped, Encrypted, ZipThenEncrypt, EncryptThenZip)

} // namespace kt7
