#include "ui/windows/ModalWindowUIBase.h"

#include "contracts/screen/ITutorialManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "ui/windows/HelpPages.h"
#include "ui/windows/ModalWindow.h"
#include "ui/windows/Windows.h"

namespace kt7 {

ModalWindowUIBase::~ModalWindowUIBase() = default;

ModalWindowTypes ModalWindowUIBase::WindowType() const { return window_->Type(); }
ModalWindowUIBase::Text ModalWindowUIBase::Header() { return Windows::TitleOf(*UIContext(), WindowType()); }
ModalWindowUIBase::Operation ModalWindowUIBase::Help(int32_t subtype) {
    return HelpPages::Operation(*UIContext(), WindowType(), subtype);
}
ILidManager& ModalWindowUIBase::Texts() { return *UIContext()->LidManager(); }
bool ModalWindowUIBase::IsTopMost() { return UIContext()->ModalWindowManager()->IsTopmost(*window_); }
bool ModalWindowUIBase::ShowsHighlights() {
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    return !tutorial || tutorial->ShowHighlights();
}
bool ModalWindowUIBase::IsFullyShown() const { return WindowStateExtensions::IsFullyShown(window_->WindowState()); }

bool ModalWindowUIBase::Close() {
    const auto held = Hold(window_);
    return IsFullyShown() && UIContext()->ModalWindowManager()->Close(*held);
}
void ModalWindowUIBase::CloseWithAllBelow() {
    const auto held = Hold(window_);
    if (IsFullyShown()) UIContext()->ModalWindowManager()->CloseWithAllBelow(*held);
}

Action<> ModalWindowUIBase::Closer() {
    return Fn(this, [this] {
        const auto held = Hold(window_);
        if (Close()) OnCloseOnly();
    });
}
Action<> ModalWindowUIBase::Closer(const Func<bool>& run) {
    return Fn(this, [this, run] {
        const auto held = Hold(window_);
        if (IsFullyShown() && (!run || run())) held->Close();
    });
}

BackKeyHandlerResults ModalWindowUIBase::OnBackKeyPressed() {
    const auto held = Hold(window_);
    if (!UIContext()->ModalWindowManager()->Close(*held)) return BackKeyHandlerResults::NotHandledContinue;
    OnCloseOnly();
    return BackKeyHandlerResults::Handled;
}

} // namespace kt7
