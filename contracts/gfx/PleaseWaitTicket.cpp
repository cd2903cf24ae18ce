#include "contracts/gfx/IConnectionFromGfx.h"

namespace kt7 {

PleaseWaitTicket::PleaseWaitTicket(IConnectionFromGfxIUI& ui)
    : hide_(Bind<&IConnectionFromGfxIUI::HidePleaseWaitNeededToBeCalledAsOftenAsShowWasCalled>(&ui)) {
    ui.ShowPleaseWaitRememberingHowOftenItWasCalled();
}

PleaseWaitTicket& PleaseWaitTicket::operator=(PleaseWaitTicket&& other) noexcept {
    if (this != &other) {
        Hide();
        hide_ = std::exchange(other.hide_, {});
    }
    return *this;
}

void PleaseWaitTicket::Hide() { std::exchange(hide_, {})(); }

} // namespace kt7
