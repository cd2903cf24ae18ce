#pragma once

#include "core/enums/IconTypesV2.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// Where a creature kind comes from: the shop, a premium offer, a find while diving.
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
