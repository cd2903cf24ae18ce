#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "contracts/windows/WindowUseCases.h"

namespace kt7 {

class IString;

// Which type of window a dialog is: each has a look of its own.
namespace DialogTypes {

using Options = ModalWindowTextOnlyGeneralOptions;

// By the length of what it says. Texts may be none.
ModalWindowTypes OfText(const IString* title, const IString* text, Options options, bool hasToggle);
// Of a question that may show a picture and a price.
ModalWindowTypes OfQuestion(bool hasPictureAndPrice, bool hasToggle, bool hasText);

} // namespace DialogTypes

} // namespace kt7
