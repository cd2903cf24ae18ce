#pragma once

#include "platform/base/EnumTable.h"

#include <memory>

namespace kt7 {

class ILidManager;
class IString;
class IUIContext;

// A text without values, for tables: &ILidManager::ErrorUnknown. None is empty.
using NamedText = std::shared_ptr<const IString> (ILidManager::*)();

// Empty while there is no text manager, too.
std::shared_ptr<const IString> TextOf(NamedText text, const IUIContext& uiContext);

extern const NamedText UnknownError;

// What the UI shows for each result of an operation. That of a success is none.
template <class TResults>
using ErrorTexts = platform::EnumTable<TResults, NamedText>;
template <class TResults>
std::shared_ptr<const IString> ErrorText(const ErrorTexts<TResults>& texts, TResults result,
                                         const IUIContext& uiContext) {
    return TextOf(texts.Or(result, UnknownError), uiContext);
}

} // namespace kt7
