#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

class IString;
class IUIContext;

// What came of saving to a storage.
PLATFORM_ENUM(SaveResults, uint8_t, FailedUnknown, Okay, OkayCancelled, FailedBinary, FailedCopyBakToBak2,
              FailedCopyFileToBak, FailedWriteFile, FailedWriteServer, FailedNoDestinationGiven)

namespace SaveResultExtensions {
bool IsSuccess(SaveResults result); // a cancelled save too
bool IsCancel(SaveResults result);
// For the player; empty for a save that went well.
std::shared_ptr<const IString> GetErrorString(SaveResults result, const IUIContext& uiContext);
} // namespace SaveResultExtensions

} // namespace kt7
