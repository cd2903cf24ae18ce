#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/base/NamedEnum.h"

namespace kt7 {

class IString;
class IUIContext;

// Where a page about a species can be found.
PLATFORM_ENUM(ExternalLinkTypes, int32_t, Fishbase, Wikipedia, Fishipedia)

namespace ExternalLinkTypeExtensions {
std::shared_ptr<const IString> GetName(ExternalLinkTypes type, const IUIContext& uiContext);
std::string GetFullUrl(ExternalLinkTypes type, const IString* partialLink); // empty without a partial link or a host
} // namespace ExternalLinkTypeExtensions

} // namespace kt7
