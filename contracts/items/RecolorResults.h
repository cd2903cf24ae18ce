#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

namespace kt7 {

class IString;
class IUIContext;

PLATFORM_ENUM(RecolorResults, int32_t, Success, ErrorUnknown, ErrorNull, ErrorAlreadyDone, ErrorNotSupported,
              ErrorInsufficientFunds, ErrorLocked)

namespace RecolorResultExtensions {
constexpr bool IsSuccess(RecolorResults result) { return result == RecolorResults::Success; }
constexpr bool CanBeHelpedWithIAP(RecolorResults result) { return result == RecolorResults::ErrorInsufficientFunds; }
constexpr bool TreatAsSuccessInUI(RecolorResults result) { return IsSuccess(result) || CanBeHelpedWithIAP(result); }
std::shared_ptr<const IString> GetErrorString(RecolorResults result, const IUIContext& uiContext);
} // namespace RecolorResultExtensions

// How a recolouring is paid for. AdBlocked: by watching a rewarded advert.
PLATFORM_ENUM(IRecolorableOptions, int32_t, NormalPrice, Free, AdBlocked)

namespace IRecolorableExtensions {
constexpr bool IsFree(IRecolorableOptions option) { return option == IRecolorableOptions::Free; }
constexpr bool IsAdBlocked(IRecolorableOptions option) { return option == IRecolorableOptions::AdBlocked; }
} // namespace IRecolorableExtensions

} // namespace kt7
