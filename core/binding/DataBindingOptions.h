#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Whether a binding leaves the registry (IDataBindingManager) when its last listener is removed.
PLATFORM_ENUM(DataBindingOptions, uint8_t, None, RemoveAfterLastListenerRemoved)

// OuterNull is unused.
PLATFORM_ENUM(BindingResults, uint8_t, Okay, NoBindingName, WrongType, AlreadyExists, NotFound, NotWritable, OuterNull)

namespace BindingResultsExtensions {
inline bool IsSuccess(BindingResults result) {
    return result == BindingResults::Okay || result == BindingResults::AlreadyExists;
}
} // namespace BindingResultsExtensions

} // namespace kt7
