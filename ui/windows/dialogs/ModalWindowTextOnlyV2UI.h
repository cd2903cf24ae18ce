#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/dialogs/DialogRecords.h"

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageAndTextV2_MonetaryValue;
class ImageReplacementV2;
class ModalWindowPopupCommonUIV2;
class TextReplacementV2;
class ThumbnailInUIV2;
class ToggleReplacementV2;
class UIFunds;

// Shows any message or question, despite its name also with a picture or a price.
class ModalWindowTextOnlyV2UI final : public ModalWindowUI<MessageWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<platform::SceneObject> Body; // contains Sign, ThumbnailInUI and Text
    platform::Ref<ImageReplacementV2> Sign;    // a warning sign for errors, or a fish
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;
    platform::Ref<TextReplacementV2> Text;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> ExtendedImageAndTextMonetaryValue;
    platform::Ref<platform::SceneObject> Confirmation; // contains the toggle for asking again
    platform::Ref<TextReplacementV2> TextConfirmation;
    platform::Ref<ToggleReplacementV2> ToggleConfirmation;
    platform::Ref<ButtonReplacementV2> Button1, Button2, Button3; // "yes", "no" and, between them, the third choice
    platform::Ref<UIFunds> FundsSkillPoints; // what the player has; only shown if the price is in skill points

    static void Describe(platform::Fields<ModalWindowTextOnlyV2UI>& fields);

protected:
    void Configure() override;
    void OnCloseOnly() override;

private:
    bool IsMessageTitle();
};

} // namespace kt7
