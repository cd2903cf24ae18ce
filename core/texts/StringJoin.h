#pragma once

#include "core/texts/IString.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {

PLATFORM_ENUM(StringJoinOptions, uint8_t, SeparateLines, Commas, Whitespace, WhitespaceNonBreakable, Dash, Nothing,
              Plus)

namespace IStringExtensions {

using kt7::AsDirectString;

std::string_view GetJoinSeparator(StringJoinOptions joinOption);

std::string Join(StringJoinOptions joinOption, std::span<const std::string> strings);
// The result doesn't follow a change of language.
std::shared_ptr<const IString> Join(StringJoinOptions joinOption,
                                    const std::vector<std::shared_ptr<const IString>>& strings);

} // namespace IStringExtensions
} // namespace kt7
