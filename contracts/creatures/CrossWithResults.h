#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

class IString;
class IUIContext;

PLATFORM_ENUM(CrossWithResults, int32_t, Success, ErrorUnknown, ErrorNull, ErrorPureParentsNeeded,
              ErrorDifferentParentsNeeded, ErrorNotSupported, ErrorInsufficientLevel)

namespace CrossWithResultExtensions {
constexpr bool IsSuccess(CrossWithResults result) { return result == CrossWithResults::Success; }
// Counts ErrorNull as a success: it only means that no second parent is chosen yet. Nothing calls this function so far.
constexpr bool TreatAsSuccessInUI(CrossWithResults result) {
    return IsSuccess(result) || result == CrossWithResults::ErrorNull;
}
std::shared_ptr<const IString> GetErrorString(CrossWithResults result, const IUIContext& uiContext);
} // namespace CrossWithResultExtensions

PLATFORM_ENUM(ICrossableCreaturePrototypeOptions, int32_t, Standard)

class ICrossableCreaturePrototypeIContext {
public:
    virtual ~ICrossableCreaturePrototypeIContext() = default;
    virtual ICrossableCreaturePrototypeOptions CrossOption() const = 0;
};

} // namespace kt7
