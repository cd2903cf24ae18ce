#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

class IString;
class IUIContext;

// What came of loading from a storage.
PLATFORM_ENUM(LoadResults, uint8_t, FailedUnknown, Okay, OkayLoadedBak, OkayLoadedBak2, OkayCancelled, FailedNoData,
              FailedInvalidData, FailedUnsupported)

namespace LoadResultExtensions {
// A cancelled load counts as a success: who needs the record asks for it.
bool IsSuccess(LoadResults result);
bool IsCancel(LoadResults result); // nothing asks so far
// For the player; empty for a load that went well.
std::shared_ptr<const IString> GetErrorString(LoadResults result, const IUIContext& uiContext);
} // namespace LoadResultExtensions

} // namespace kt7
