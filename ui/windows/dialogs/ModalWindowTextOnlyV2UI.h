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

// All messages and questions.
class ModalWindowTextOnlyV2UI final : public ModalWindowUI<MessageWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<platform::SceneObject> Body; // sign or picture, and text
    platform::Ref<ImageReplacementV2> Sign;    // of an error, or a fish that tells something
    platform::Ref<ThumbnailInUIV2> ThumbnailInUI;
    platform::Ref<TextReplacementV2> Text;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> ExtendedImageAndTextMonetaryValue;
    platform::Ref<platform::SceneObject> Confirmation; // whether to ask again
    platform::Ref<TextReplacementV2> TextConfirmation;
    platform::Ref<ToggleReplacementV2> ToggleConfirmation;
    platform::Ref<ButtonReplacementV2> Button1, Button2; // yes, no
    platform::Ref<UIFunds> FundsSkillPoints;             // that the player has, if they are the price

    static void Describe(platform::Fields<ModalWindowTextOnlyV2UI>& fields);

protected:
    void Configure() override;
    void OnCloseOnly() override;

private:
    bool IsMessageTitle();
};

} // namespace kt7
