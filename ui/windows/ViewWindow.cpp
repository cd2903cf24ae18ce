/*
 * Gives a window its life on the screen: loads a template, puts a copy on the canvas for windows
 * and lets the derived class fill it. Close() merely asks the manager; the view is destroyed in
 * CloseToBeCalledByManagerOnly.
 */
#include "ui/windows/ViewWindow.h"

#include "contracts/managers/IModalWindowManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "ui/windows/ModalWindowManager.h"

namespace kt7 {

ViewWindow::~ViewWindow() {
    if (view_) platform::Destroy(view_.Get());
}

ModalWindowCommonHeaderInfo ViewWindow::GetHeaderInfo(const IUIContext& uiContext) {
    return ModalWindowTypeExtensions::GetHeaderInfo(type_, uiContext);
}

bool ViewWindow::ShowToBeCalledByManagerOnly() {
    const auto* const settings =
        uiContext_.ModalWindowManager()->InjectionManager()->Get<IModalWindowManagerSettings>();
    platform::Canvas* const canvas = settings ? settings->WindowsCanvas() : nullptr;
    const auto* const tree = platform::World::Now().Files().Load<platform::SceneObject>(path_);
    if (!canvas || !tree) return false;
    platform::SceneObject& view = platform::Instantiate(*tree, &canvas->Owner().Transform());
    view.SetActive(true);
    view_ = &view;
    // On failure the copy is destroyed at once and state_ isn't set to shown.
    if (!Fill(view)) return platform::Destroy(&view), false;
    state_ = WindowStates::ShownFully;
    return true;
}

void ViewWindow::Close() {
    if (IsShown()) uiContext_.ModalWindowManager()->Close(*this);
}

BackKeyHandlerResults ViewWindow::OnBackKeyPressed() {
    if (!IsShown()) return BackKeyHandlerResults::NotHandledContinue;
    Close(IModalWindowUICloseWindowFromUICases::CloseOnly);
    return BackKeyHandlerResults::Handled;
}

void ViewWindow::CloseToBeCalledByManagerOnly() {
    const auto held = Hold(this);
    // Set before the manager and the closing actions are called, so that they meet a window that
    // counts as closed.
    state_ = WindowStates::NotShown;
    if (view_) platform::Destroy(view_.Get());
    uiContext_.ModalWindowManager()->OnFullyHidden(*this);
    // Runs over a copy, so an action that adds another one can't disturb the loop.
    for (const Action<>& action : std::vector<Action<>>(closingActions_)) action();
}

// Only the topmost one darkens what lies below, so that two of them don't do it twice.
void ViewWindow::SetFullyHiddenByOthers(bool fullyHiddenNow, bool, bool receiverIsTopMost,
                                        bool topMostFullyOpenOrNotHidingEntireScreen) {
    if (!view_) return;
    view_->SetActive(!fullyHiddenNow);
    // If this window isn't the topmost and the topmost hides the entire screen but isn't fully
    // open yet, the dimming stays as it is.
    if (!receiverIsTopMost && !topMostFullyOpenOrNotHidingEntireScreen) return;
    if (auto* const dimming = view_->GetInChildren<platform::Image>("Dimming"))
        dimming->Owner().SetActive(receiverIsTopMost);
}

} // namespace kt7
