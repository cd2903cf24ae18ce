#pragma once

#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"
#include "platform/ui/RectTransform.h"
#include "ui/windows/ViewWindow.h"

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
class PlainWindow final : public ViewWindow {
public:
    PlainWindow(IUIContext& uiContext, ModalWindowTypes type, PlainContent content)
        : ViewWindow(uiContext, type, "ui/windows/PlainWindowUI"), content_(std::move(content)) {}

    using ViewWindow::Close;
    void Close(IModalWindowUICloseWindowFromUICases useCase) override;
    BackKeyHandlerResults OnBackKeyPressed() override;

protected:
    bool Fill(platform::SceneObject& view) override;

private:
    void OnButton(int index);
    void OnFrame();

    const PlainContent content_;
    bool wasShown_ = false;
};

} // namespace kt7
