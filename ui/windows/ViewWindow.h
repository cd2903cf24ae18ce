/*
 * Holds what windows made from a view share: the context, the type, the path of the view, the
 * state and the actions for closing. A derived class must supply `Fill`, which puts the content
 * into the view and reports whether it can be shown. Closing can be asked for through either Close
 * overload or the back key, and the state starts as NotShown.
 */
#pragma once

#include "contracts/managers/IModalWindow.h"
#include "core/base/Shared.h"
#include "core/callbacks/Action.h"
#include "core/callbacks/CallbackTarget.h"
#include "platform/scene/Ref.h"
#include "platform/scene/SceneObject.h"

#include <string>
#include <vector>

namespace kt7 {

// A window that is a copy of a view, over whatever lies below it, without animation. Derived ones fill the view.
class ViewWindow : public Shared, public CallbackTarget, public IModalWindow {
public:
    // Keeps a reference to `uiContext`, so the context must outlive the window.
    ViewWindow(IUIContext& uiContext, ModalWindowTypes type, std::string view)
        : uiContext_(uiContext), type_(type), path_(std::move(view)) {}
    ~ViewWindow() override;

    ModalWindowTypes Type() override { return type_; }
    WindowStates WindowState() override { return state_; }
    bool FullyHidesScreenItself() override { return false; }
    bool RequiresGfxBackgroundRendering() override { return false; }
    ModalWindowCommonHeaderInfo GetHeaderInfo(const IUIContext& uiContext) override;

    void Close() override;
    // The case is ignored, so each of them ends in the plain Close.
    void Close(IModalWindowUICloseWindowFromUICases) override { Close(); }
    // Keeps the actions in the order of the calls; one that is appended twice is stored twice.
    void AppendClosingAction(const Action<>& action) override { closingActions_.push_back(action); }
    BackKeyHandlerResults OnBackKeyPressed() override; // as the close button

    bool ShowToBeCalledByManagerOnly() override;
    void CloseToBeCalledByManagerOnly() override;
    void OnFullyShownToBeCalledByManagerOnly() override {}
    void SetFullyHiddenByOthers(bool fullyHiddenNow, bool wasOrWillBeFullyHidden, bool receiverIsTopMost,
                                bool topMostFullyOpenOrNotHidingEntireScreen) override;

protected:
    virtual bool Fill(platform::SceneObject& view) = 0; // false: it can't be shown
    bool IsShown() const { return state_ == WindowStates::ShownFully; }
    IUIContext& UIContext() const { return uiContext_; }

private:
    IUIContext& uiContext_;
    const ModalWindowTypes type_;
    const std::string path_;
    WindowStates state_ = WindowStates::NotShown;
    platform::Ref<platform::SceneObject> view_;
    std::vector<Action<>> closingActions_;
};

} // namespace kt7
