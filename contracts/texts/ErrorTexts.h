#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

namespace kt7 {

class IString;
class IUIContext;

// The phrase with this id; empty while there is no text manager.
std::shared_ptr<const IString> TextOf(std::string_view textId, const IUIContext& uiContext);

// What the UI shows for a failed operation: the ids of the texts stand in the order of the result's values, that of
// success being empty. A value beyond them reads as an unknown error.
std::shared_ptr<const IString> ErrorText(std::span<const std::string_view> textIds, int64_t value,
                                         const IUIContext& uiContext);

} // namespace kt7
