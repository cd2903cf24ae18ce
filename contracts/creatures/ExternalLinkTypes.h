#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace kt7 {

class IString;
class IUIContext;

// Where a page about a species can be found.
PLATFORM_ENUM(ExternalLinkTypes, int32_t, Fishbase, Wikipedia, Fishipedia)

namespace ExternalLinkTypeExtensions {
std::shared_ptr<const IString> GetName(ExternalLinkTypes type, const IUIContext& uiContext);
// The address of a species' page; empty without a partial link or a host. The build sets the hosts.
std::string GetFullUrl(ExternalLinkTypes type, const IString* partialLink);
std::string GetFullUrl(ExternalLinkTypes type, const IString* partialLink, std::string_view host);
} // namespace ExternalLinkTypeExtensions

} // namespace kt7
