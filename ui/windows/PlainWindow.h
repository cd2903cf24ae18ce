#pragma once

#include "contracts/managers/IModalWindow.h"
#include "core/base/Shared.h"
#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"
#include "platform/ui/RectTransform.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class TextReplacementV2;
class ToggleReplacementV2;

// All that a plain window shows and does.
struct PlainContent {
    using Text = std::shared_ptr<const IString>;
    struct Button {
        Text Label;
        Func<bool> OnClick; // answers whether the window closes
    };

    Text Title = {}, Message = {};                    // may be none
    std::vector<Button> Buttons = {};                 // up to 24
    std::optional<Action<>> OnCloseOnly = Action<>(); // the cross and the back key; none: only buttons close it
    Text ToggleLabel = {};                            // with a toggle above the buttons
    Action<bool> OnToggled = {};
    Action<> OnShown = {};  // in the frame after it opened
    Func<bool> IsOver = {}; // asked each frame: closes it without any further call
};

// Its view: a panel as high as its content.
class PlainWindowUI final : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> Panel, ButtonArea;
    platform::Ref<TextReplacementV2> TitleText, MessageText;
    platform::Ref<ButtonReplacementV2> CloseButton;
    platform::Ref<ToggleReplacementV2> Toggle;
    std::vector<platform::Ref<ButtonReplacementV2>> Buttons;

    void Configure(const PlainContent& content, const Action<>& onClose, const Action<int>& onButton);
    std::function<void()> EachFrame;
    void OnFrame() override;

    static void Describe(platform::Fields<PlainWindowUI>& fields);
};

// A dialog of the widget kit that shows any content. Windows without a look of their own are shown by it.
class PlainWindow final : public Shared, public CallbackTarget, public IModalWindow {
public:
    PlainWindow(IUIContext& uiContext, ModalWindowTypes type, PlainContent content)
        : uiContext_(uiContext), type_(type), content_(std::move(content)) {}
    ~PlainWindow() override;

    ModalWindowTypes Type() override { return type_; }
    WindowStates WindowState() override { return state_; }
    bool FullyHidesScreenItself() override { return false; }
    bool RequiresGfxBackgroundRendering() override { return false; }
    ModalWindowCommonHeaderInfo GetHeaderInfo(const IUIContext& uiContext) override;

    void Close() override;
    void Close(IModalWindowUICloseWindowFromUICases useCase) override;
    void AppendClosingAction(const Action<>& action) override { closingActions_.push_back(action); }
    BackKeyHandlerResults OnBackKeyPressed() override;

    bool ShowToBeCalledByManagerOnly() override;
    void CloseToBeCalledByManagerOnly() override;
    void OnFullyShownToBeCalledByManagerOnly() override {}
    void SetFullyHiddenByOthers(bool fullyHiddenNow, bool wasOrWillBeFullyHidden, bool receiverIsTopMost,
                                bool topMostFullyOpenOrNotHidingEntireScreen) override;

private:
    void OnButton(int index);
    void OnFrame();

    IUIContext& uiContext_;
    const ModalWindowTypes type_;
    const PlainContent content_;
    WindowStates state_ = WindowStates::NotShown;
    platform::Ref<platform::SceneObject> view_;
    std::vector<Action<>> closingActions_;
    bool wasShown_ = false;
};

} // namespace kt7
