#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"

namespace kt7 {

class IString;

// Choose the window type of a dialog. Each type has its own layout.
namespace DialogTypes {

using Options = ModalWindowTextOnlyGeneralOptions;

// Both texts may be null.
ModalWindowTypes OfText(const IString* title, const IString* text, Options options, bool hasToggle);
ModalWindowTypes OfQuestion(bool hasPictureAndPrice, bool hasToggle, bool hasText);

} // namespace DialogTypes

} // namespace kt7
