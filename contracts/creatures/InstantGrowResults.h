#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

class IString;
class IUIContext;

PLATFORM_ENUM(InstantGrowResults, int32_t, Success, ErrorUnknown, ErrorNull, ErrorInsufficientFunds,
              ErrorInsufficientLevel, ErrorCurrentlyNotAllowed, ErrorNotSupported, ErrorLocked)

namespace InstantGrowResultExtensions {
constexpr bool IsSuccess(InstantGrowResults result) { return result == InstantGrowResults::Success; }
constexpr bool CanBeHelpedWithIAP(InstantGrowResults result) {
    return result == InstantGrowResults::ErrorInsufficientFunds;
}
constexpr bool TreatAsSuccessInUI(InstantGrowResults result) { return IsSuccess(result) || CanBeHelpedWithIAP(result); }
std::shared_ptr<const IString> GetErrorString(InstantGrowResults result, const IUIContext& uiContext);
} // namespace InstantGrowResultExtensions

} // namespace kt7
