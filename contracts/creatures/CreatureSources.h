#pragma once

#include "core/enums/IconTypesV2.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// How players get a creature kind. Standard: in the shop, for coins or diamonds. Discovery: it must first be discovered
// in a habitat. No kind is Premium so far.
PLATFORM_ENUM(ILogicSourcedSources, int32_t, Standard, Premium, Discovery)

namespace LogicSourcedSourcesExtensions {
constexpr bool IsStandard(ILogicSourcedSources source) { return source == ILogicSourcedSources::Standard; }
constexpr bool IsPremium(ILogicSourcedSources source) { return source == ILogicSourcedSources::Premium; }
constexpr bool IsDiscovery(ILogicSourcedSources source) { return source == ILogicSourcedSources::Discovery; }
constexpr IconTypesV2 GetIconV2(ILogicSourcedSources source) {
    return IsDiscovery(source) ? IconTypesV2::Discover : IconTypesV2::None;
}
} // namespace LogicSourcedSourcesExtensions

} // namespace kt7
