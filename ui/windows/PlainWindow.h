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
class I2DThumbnailInfo;
class IToggleEncapsulationV2Callbacks;
class TextReplacementV2;
class ThumbnailInUIV2;
class ToggleReplacementV2;

// All that a plain window shows and does.
struct PlainContent {
    using Text = std::shared_ptr<const IString>;
    struct Button {
        Text Label;
        Func<bool> OnClick; // answers whether the window closes
    };

    struct Toggle {
        Text Label;
        std::shared_ptr<IToggleEncapsulationV2Callbacks> Logic;
    };

    Text Title = {}, Message = {};                    // may be none
    std::vector<Button> Buttons = {};                 // many are shown in pages
    std::optional<Action<>> OnCloseOnly = Action<>(); // the cross and the back key; none: only buttons close it
    std::vector<Toggle> Toggles = {};                 // up to 8
    std::shared_ptr<I2DThumbnailInfo> Picture = {};   // may be none
    Action<> OnShown = {};                            // in the frame after it opened
    Action<> OnClosed = {};                           // however it closed
    Func<bool> IsOver = {};                           // asked each frame: closes it without any further call
    bool IsLive = false; // made anew after each click, and when the window is the topmost again
};

// Its view: a panel as high as its content.
class PlainWindowUI final : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> Panel, ToggleArea, ButtonArea;
    platform::Ref<TextReplacementV2> TitleText, MessageText;
    platform::Ref<ButtonReplacementV2> CloseButton;
    platform::Ref<ThumbnailInUIV2> Picture;
    std::vector<platform::Ref<ToggleReplacementV2>> Toggles;
    std::vector<platform::Ref<ButtonReplacementV2>> Buttons;

    struct Callbacks {
        Action<> OnClose;
        Action<int> OnButton, OnPage; // its index; the page to turn to
    };
    void Configure(const PlainContent& content, int page, const Callbacks& callbacks);
    std::function<void()> EachFrame;
    void OnFrame() override;

    static void Describe(platform::Fields<PlainWindowUI>& fields);
};

// A dialog of the widget kit that shows any content. Windows without a look of their own are shown by it.
class PlainWindow final : public ViewWindow {
public:
    using Maker = std::function<PlainContent()>;

    PlainWindow(IUIContext& uiContext, ModalWindowTypes type, Maker make)
        : ViewWindow(uiContext, type, "ui/windows/PlainWindowUI"), make_(std::move(make)), content_(make_()) {
        AppendClosingAction(content_.OnClosed);
    }

    using ViewWindow::Close;
    void Close(IModalWindowUICloseWindowFromUICases useCase) override;
    BackKeyHandlerResults OnBackKeyPressed() override;

protected:
    bool Fill(platform::SceneObject& view) override;

private:
    void Configure();
    void OnButton(int index);
    void OnPage(int page);
    void OnFrame();

    const Maker make_;
    PlainContent content_;
    platform::Ref<PlainWindowUI> ui_;
    int page_ = 0;
    bool wasShown_ = false;
    bool isStale_ = false;
};

} // namespace kt7
