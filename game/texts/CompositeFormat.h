#pragma once

#include <cstddef>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace kt7 {

// Replaces "{0}", "{1}" and so on by the texts that `textOf` returns. "{0,5}" pads to 5 characters on the left,
// "{0,-5}" on the right; "{{" and "}}" mean braces. Returns none if the format is invalid.
std::optional<std::string> FillComposite(std::string_view format, size_t parameterCount,
                                         const std::function<std::string(size_t index)>& textOf);

} // namespace kt7
