/*
 * Keeps the stack of windows and tells them what covers them. open_ runs from the lowest window to
 * the topmost; Close moves a window to closing_, where it stays until OnFullyHidden drops it.
 * These steps only set hasChanged_, and the next OnLateFrame passes the result on to the windows,
 * the observable flags and the frame rate. Loops that may open or close windows run over copies of
 * the lists.
 */
#include "ui/windows/ModalWindowManager.h"

#include "contracts/screen/ITutorialManager.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/windows/IUIManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace kt7 {

ModalWindowManager::ModalWindowManager() = default;
ModalWindowManager::~ModalWindowManager() = default;

void ModalWindowManager::InjectionManagerSetCalledOnceOnly() {
    uiContext_ = UIContextImpl::Create(*InjectionManager());
    const auto flag = [this](bool value) {
        return std::make_unique<WritableObservableObject<bool>>(value, uiContext_->ObservableObjectContext());
    };
    hideEntireScreen_ = flag(true); // true, since there is nothing to see before the first window opens
    hideAnyPart_ = flag(true);
    requireGfx_ = flag(false);
    if (IBackKeyManager* const backKey = uiContext_->BackKeyManager()) backKey->Register(*this);
    auto* const engine = InjectionManager()->Get<IEngineManager>();
    engine->RegisterLateUpdateHandler(Bind<&ModalWindowManager::OnLateFrame>(this));
    if (IGlobalSettingsManager* const settings = uiContext_->GlobalSettingsManager()) {
        const Action<> apply = Bind<&ModalWindowManager::ApplyFrameRate>(this);
        settings->GlobalSettings().MaximumFramerate().Listen(apply, false);
        settings->GlobalSettings().MaximumFramerateUIOnly().Listen(apply, false);
    }
}

void ModalWindowManager::Show(const std::shared_ptr<IModalWindow>& window) {
    if (!window || WindowStateExtensions::IsShownOrBeingShown(window->WindowState())) return;
    // A window that can't be built returns false and doesn't enter open_. One that is still
    // closing finishes that first, which removes it from closing_ before it is added here.
    if (!window->ShowToBeCalledByManagerOnly()) return;
    open_.push_back(window);
    hasChanged_ = true;
    if (IUIManager* const ui = uiContext_->UIManager()) ui->OnModalWindowOpening(*window);
    // A window may be fully shown already at this point. If it reported so while it was being
    // shown, it wasn't in open_ yet and the report was ignored, so it is made here.
    if (WindowStateExtensions::IsFullyShown(window->WindowState())) OnFullyShown(*window);
}

// Returns false for a window that isn't in open_, so a second call during the closing animation
// changes nothing.
bool ModalWindowManager::Close(IModalWindow& window) {
    const auto found = std::ranges::find(open_, &window, &std::shared_ptr<IModalWindow>::get);
    if (found == open_.end()) return false;
    const std::shared_ptr<IModalWindow> held = *found;
    open_.erase(found);
    // Comes before the window is told to close, since the window calls OnFullyHidden when it is
    // done, and that looks in closing_.
    closing_.push_back(held);
    hasChanged_ = true;
    held->CloseToBeCalledByManagerOnly();
    if (IUIManager* const ui = uiContext_->UIManager()) ui->OnModalWindowClosing(*held, Windows(open_));
    // While the program quits no animation ends. Remove the window now: what it holds must not outlive the game.
    if (platform::World::Now().HasQuit()) OnFullyHidden(*held);
    return true;
}

int32_t ModalWindowManager::CloseAllModalWindows() {
    int32_t closed = 0;
    for (const auto& window : Windows(open_.rbegin(), open_.rend())) closed += Close(*window);
    if (platform::World::Now().HasQuit()) // removes those that were closing already
        for (const auto& window : Windows(closing_)) OnFullyHidden(*window);
    return closed;
}

int32_t ModalWindowManager::CloseWithAllBelow(IModalWindow& window) {
    const auto found = std::ranges::find(open_, &window, &std::shared_ptr<IModalWindow>::get);
    if (found == open_.end()) return 0;
    // With A, B and C from bottom to top, a call for B closes B and then A, returns 2 and leaves C
    // open. The first Close invalidates `found`, hence the copy.
    Windows below(open_.begin(), found + 1);
    int32_t closed = 0;
    for (const auto& each : Windows(below.rbegin(), below.rend())) closed += Close(*each);
    return closed;
}

// If no window has this type, closes all of them and returns false; otherwise the topmost one of
// the type stays open.
bool ModalWindowManager::CloseAllAboveOrAll(ModalWindowTypes type) {
    for (const auto& window : Windows(open_.rbegin(), open_.rend())) {
        if (window->Type() == type) return true;
        Close(*window);
    }
    return false;
}

bool ModalWindowManager::CloseAllAboveOrNone(ModalWindowTypes type) { return IsOpen(type) && CloseAllAboveOrAll(type); }

bool ModalWindowManager::IsOpen(ModalWindowTypes type) {
    return std::ranges::any_of(open_, [type](const auto& window) { return window->Type() == type; });
}

bool ModalWindowManager::AppendActionIfIsOpenAndReturnIfOpen(ModalWindowTypes type, const Action<>& action) {
    // Picks the lowest window of the type. If there is none, the action is neither kept nor run.
    const auto found = std::ranges::find_if(open_, [type](const auto& window) { return window->Type() == type; });
    if (found == open_.end()) return false;
    (*found)->AppendClosingAction(action);
    return true;
}

// Tells the window that its opening animation has ended, unless it was closed during the animation.
void ModalWindowManager::OnFullyShown(IModalWindow& window) {
    if (std::ranges::find(open_, &window, &std::shared_ptr<IModalWindow>::get) == open_.end()) return;
    hasChanged_ = true;
    window.OnFullyShownToBeCalledByManagerOnly();
}

void ModalWindowManager::OnFullyHidden(IModalWindow& window) {
    std::erase_if(closing_, [&window](const auto& closing) { return closing.get() == &window; });
    hasChanged_ = true;
}

BackKeyHandlerResults ModalWindowManager::OnBackKeyPressed() {
    ITutorialManager* const tutorial = uiContext_->TutorialManager();
    if ((tutorial && tutorial->IsTutorialShown()) || open_.empty()) return BackKeyHandlerResults::NotHandledContinue;
    // Swallows the key while another window is closing, so that a quick second press doesn't close
    // the next window too. Once open_ is empty, the key is passed on even if the last window is
    // still closing.
    if (!closing_.empty()) return BackKeyHandlerResults::Handled;
    for (const auto& window : Windows(open_.rbegin(), open_.rend())) {
        const BackKeyHandlerResults result = window->OnBackKeyPressed();
        if (!BackKeyHandlerResultsExtensions::ContinueHandlerExecution(result)) return result;
    }
    return BackKeyHandlerResults::NotHandledContinue;
}

// If windows have changed since the last frame, tells each open window whether others cover it, and adapts the frame
// rate to what is visible.
void ModalWindowManager::OnLateFrame() {
    if (!std::exchange(hasChanged_, false)) return; // reset first, since listeners may open another window
    TellCovered();
    ApplyFrameRate();
}

void ModalWindowManager::TellCovered() {
    bool fullyHiddenNow = false, wasOrWillBeFullyHidden = false, isTopmost = true, requiresGfx = false;
    bool topmostOpenOrNotHiding = false;
    // Goes from the topmost window down, so that the flags describe what lies above. Example:
    // full-screen B is opening over full-screen A. A gets fullyHiddenNow false and
    // wasOrWillBeFullyHidden true, and is drawn until B is fully shown; then both are true. If no
    // window is open, the loop is skipped and the screen counts as visible.
    for (const auto& window : Windows(open_.rbegin(), open_.rend())) {
        const bool isFullyShown = WindowStateExtensions::IsFullyShown(window->WindowState());
        if (isTopmost) topmostOpenOrNotHiding = isFullyShown || !window->FullyHidesScreenItself();
        window->SetFullyHiddenByOthers(fullyHiddenNow, wasOrWillBeFullyHidden, isTopmost, topmostOpenOrNotHiding);
        isTopmost = false;
        if (!window->FullyHidesScreenItself()) continue;
        if (window->RequiresGfxBackgroundRendering()) requiresGfx = !fullyHiddenNow;
        fullyHiddenNow = fullyHiddenNow || isFullyShown;
        wasOrWillBeFullyHidden = true;
    }
    hideEntireScreen_->Set(fullyHiddenNow);
    requireGfx_->Set(requiresGfx);
    hideAnyPart_->Set(OpeningOrOpenOrClosingModalWindowCount() > 0);
}

// Also runs when one of the two frame rate settings changes, so a new limit holds without a window
// opening or closing.
void ModalWindowManager::ApplyFrameRate() {
    IGlobalSettingsManager* const settings = uiContext_->GlobalSettingsManager();
    if (!settings) return;
    const bool seesScene = requireGfx_->Get() || !hideEntireScreen_->Get();
    GameGlobalSettings& options = settings->GlobalSettings();
    InjectionManager()->Get<IEngineManager>()->SetMaximumFrameRate(seesScene ? options.MaximumFramerate().Get()
                                                                             : options.MaximumFramerateUIOnly().Get());
}

} // namespace kt7
