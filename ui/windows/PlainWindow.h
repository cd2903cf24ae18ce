#pragma once

#include "core/enums/SupportedLanguages.h"
#include "platform/scene/Ref.h"
#include "ui/windows/PlainContent.h"
#include "ui/windows/ViewWindow.h"

#include <functional>

namespace kt7 {

class PlainViewUI;

// Shows any content with the widgets of the game. Windows without a look of their own are shown by it.
class PlainWindow final : public ViewWindow {
public:
    using Maker = std::function<PlainContent()>;

    PlainWindow(IUIContext& uiContext, ModalWindowTypes type, Maker make);
    ~PlainWindow() override;

    bool FullyHidesScreenItself() override { return content_.Look != PlainLooks::Dialog; }
    bool RequiresGfxBackgroundRendering() override { return content_.Look == PlainLooks::MenuOverTank; }

    // A window over the whole screen shows its title there.
    ModalWindowCommonHeaderInfo GetHeaderInfo(const IUIContext& uiContext) override;

    using ViewWindow::Close;
    void Close(IModalWindowUICloseWindowFromUICases useCase) override;
    BackKeyHandlerResults OnBackKeyPressed() override;

protected:
    bool Fill(platform::SceneObject& view) override;

private:
    PlainWindow(IUIContext& uiContext, ModalWindowTypes type, const Maker& make, PlainContent content);

    void Configure();
    void Refresh();
    void RefreshTimes();
    void OnClick(const Func<bool>& clicked);
    void OnFrame();

    const Maker make_;
    PlainContent content_;
    platform::Ref<PlainViewUI> ui_;
    bool wasShown_ = false;
    bool isStale_ = false;
    double readAt_ = 0; // seconds since the start-up
    SupportedLanguages language_ = {};
};

} // namespace kt7
