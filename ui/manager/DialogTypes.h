#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"

namespace kt7 {

class IString;

// Return the window type for a dialog with these contents.
namespace DialogTypes {

using Options = ModalWindowTextOnlyGeneralOptions;

// Both texts may be null.
ModalWindowTypes OfText(const IString* title, const IString* text, Options options, bool hasToggle);
ModalWindowTypes OfQuestion(bool hasPictureAndPrice, bool hasToggle, bool hasText);

} // namespace DialogTypes

} // namespace kt7
