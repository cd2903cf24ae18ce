#pragma once

#include <cstdint>
#include <memory>
#include <span>

namespace kt7 {

class ILidManager;
class IString;
class IUIContext;

// A text without values, for tables: &ILidManager::ErrorUnknown. None is empty.
using NamedText = std::shared_ptr<const IString> (ILidManager::*)();

// Empty while there is no text manager, too.
std::shared_ptr<const IString> TextOf(NamedText text, const IUIContext& uiContext);

// What the UI shows for a failed operation: the texts stand in the order of the result's values, that of success being
// none. A value beyond them reads as an unknown error.
std::shared_ptr<const IString> ErrorText(std::span<const NamedText> texts, int64_t value, const IUIContext& uiContext);

} // namespace kt7
