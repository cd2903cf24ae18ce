#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "ui/windows/CommonRecords.h"
#include "ui/windows/PlainContent.h"

// What the windows of this folder are opened with.
namespace kt7 {

// Questions and messages, also with a price, a toggle or a value that is waited for
struct DialogWindow {
    ModalWindowTypes Kind = ModalWindowTypes::TextOnlyPartialScreen;
    PlainContent Content;
    ModalWindowTypes Type() const { return Kind; }
    PlainContent Plain(const IUIContext&) const { return Content; }
};

using WelcomeWindow = GameWindow<ModalWindowTypes::Welcome>;

} // namespace kt7
