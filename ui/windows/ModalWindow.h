#pragma once

#include "contracts/windows/IModalWindow.h"
#include "core/base/Shared.h"
#include "core/callbacks/Action.h"
#include "core/callbacks/CallbackTarget.h"
#include "platform/scene/Ref.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"

#include <any>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace kt7 {

class ModalWindowUIBase;
class WindowMovement;

// Opens and closes a window and keeps its record; a ModalWindowUIBase shows the content.
class ModalWindow final : public Shared, public CallbackTarget, public IModalWindow {
public:
    // `view` is the class name of the component that shows `record`. The template has the same name, unless there is
    // one in content/ui/windows/ with the name of `type`.
    ModalWindow(IUIContext& uiContext, ModalWindowTypes type, std::string view, std::any record);
    ~ModalWindow() override;

    void Give(std::any record); // shows another record in the open window

    ModalWindowTypes Type() override { return type_; }
    WindowStates WindowState() override;
    bool FullyHidesScreenItself() override { return coversScreen_; }
    bool RequiresGfxBackgroundRendering() override;
    ModalWindowCommonHeaderInfo GetHeaderInfo(const IUIContext& uiContext) override;

    void Close() override;
    void Close(IModalWindowUICloseWindowFromUICases) override { Close(); }
    void AppendClosingAction(const Action<>& action) override { closingActions_.push_back(action); }
    BackKeyHandlerResults OnBackKeyPressed() override;

    bool ShowToBeCalledByManagerOnly() override;
    void CloseToBeCalledByManagerOnly() override;
    void OnFullyShownToBeCalledByManagerOnly() override;
    void SetFullyHiddenByOthers(bool fullyHiddenNow, bool wasOrWillBeFullyHidden, bool receiverIsTopMost,
                                bool topMostFullyOpenOrNotHidingEntireScreen) override;

private:
    platform::SceneObject* Template() const;
    void AddBackground();
    void BlockTouches();
    void BlockHastyTouches(float seconds);
    void Configure();
    void OnHidden();

    IUIContext& uiContext_;
    const ModalWindowTypes type_;
    const std::string viewName_;
    std::any record_;
    bool coversScreen_ = false, wasTopmost_ = true;
    std::unique_ptr<WindowMovement> movement_; // null before the window is shown
    platform::Ref<platform::SceneObject> outer_, dimming_, blocker_;
    platform::Ref<ModalWindowUIBase> view_;
    std::vector<Action<>> closingActions_;
};

} // namespace kt7
