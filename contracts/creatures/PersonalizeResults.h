#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

class IString;
class IUIContext;

PLATFORM_ENUM(PersonalizeResults, int32_t, Success, ErrorUnknown, ErrorNull, ErrorInsufficientFunds, ErrorNotSupported,
              ErrorMaximumReached, ErrorCurrentlyNotAllowed, ErrorLocked)

namespace PersonalizeResultExtensions {
constexpr bool IsSuccess(PersonalizeResults result) { return result == PersonalizeResults::Success; }
constexpr bool CanBeHelpedWithIAP(PersonalizeResults result) {
    return result == PersonalizeResults::ErrorInsufficientFunds;
}
constexpr bool TreatAsSuccessInUI(PersonalizeResults result) { return IsSuccess(result) || CanBeHelpedWithIAP(result); }
std::shared_ptr<const IString> GetErrorString(PersonalizeResults result, const IUIContext& uiContext);
} // namespace PersonalizeResultExtensions

// How a sticker is paid for. AdBlocked: by watching a rewarded advert.
PLATFORM_ENUM(IPersonalizableOptions, int32_t, NormalPrice, Free, AdBlocked)

namespace IPersonalizableExtensions {
constexpr bool IsFree(IPersonalizableOptions option) { return option == IPersonalizableOptions::Free; }
constexpr bool IsAdBlocked(IPersonalizableOptions option) { return option == IPersonalizableOptions::AdBlocked; }
} // namespace IPersonalizableExtensions

} // namespace kt7
