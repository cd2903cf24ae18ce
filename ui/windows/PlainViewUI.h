#pragma once

#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "ui/windows/PlainContent.h"

#include <functional>

namespace kt7 {

class ButtonReplacementV2;
class ShopSimpleIAPV2;
enum class ModalWindowTypes : int32_t;

// What a plain window looks like: a dialog or a list.
class PlainViewUI : public ComponentExtensionBase {
public:
    struct Callbacks {
        ModalWindowTypes Window;
        Action<> OnClose;
        Action<Func<bool>> OnClick; // gets what was clicked
    };
    virtual void Configure(const PlainContent& content, const Callbacks& callbacks) = 0;

    std::function<void()> EachFrame;
    void OnFrame() override;

    // In the style that fits what it shows.
    static void Show(ButtonReplacementV2& place, const PlainContent::Button& button, const Action<Func<bool>>& onClick,
                     const IUIContext& uiContext);
    static void Show(ShopSimpleIAPV2& place, const PlainContent::Offer& offer, const Action<Func<bool>>& onClick,
                     const IUIContext& uiContext);
};

} // namespace kt7
