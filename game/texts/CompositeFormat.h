#pragma once

#include <cstddef>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace kt7 {

// Fills "{0}", "{1}" and so on; "{0,5}" pads to 5 characters on the left, "{0,-5}" on the right, "{{" and "}}" stand
// for braces. What is put in is not looked at again. None for a phrase with an unpaired brace or another placeholder.
std::optional<std::string> FillComposite(std::string_view format, size_t parameterCount,
                                         const std::function<std::string(size_t index)>& textOf);

} // namespace kt7
