#pragma once

#include "contracts/managers/IModalWindow.h"
#include "core/callbacks/Action.h"
#include "core/enums/SupportedLanguages.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/PlainContent.h"

#include <functional>
#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class ShopSimpleIAPV2;

struct PlainRecord {
    std::function<PlainContent()> Make;
    PlainContent Content; // its first one
};

// Shows any content with the widgets of the game: windows without a look of their own. A dialog or a list.
class PlainViewUI : public ModalWindowUI<PlainRecord> {
public:
    struct Callbacks {
        ModalWindowTypes Window;
        Action<> OnClose;
        Action<Func<bool>> OnClick; // gets what was clicked
    };

    void OnFrame() override;

    // In the style that fits what it shows.
    static void Show(ButtonReplacementV2& place, const PlainContent::Button& button, const Action<Func<bool>>& onClick,
                     const IUIContext& uiContext);
    static void Show(ShopSimpleIAPV2& place, const PlainContent::Offer& offer, const Action<Func<bool>>& onClick,
                     const IUIContext& uiContext);

protected:
    virtual void ShowContent(const PlainContent& content, const Callbacks& callbacks) = 0;

    void Configure() override;
    void OnCloseOnly() override;
    void OnClosing() override;
    BackKeyHandlerResults OnBackKeyPressed() override;
    Text Header() override;
    bool SeesScene() const override { return content_.Look == PlainLooks::MenuOverTank; }

private:
    void ShowNow();
    void Refresh();
    void RefreshTimes();
    void OnClick(const Func<bool>& clicked);

    PlainContent content_;
    Action<> onClosed_;
    bool isConfigured_ = false, wasShown_ = false, isStale_ = false;
    double readAt_ = 0; // seconds since the start-up
};

std::shared_ptr<IModalWindow> PlainWindow(IUIContext& uiContext, ModalWindowTypes type,
                                          std::function<PlainContent()> make);

} // namespace kt7
