/*
 * Declares the views for selling, waiting and welcoming, each tied to its record by the
 * ModalWindowUI base. The public references are filled from outside through Describe, and
 * Configure then puts the record's data into them. The waiting window alone also follows its
 * operation through further callbacks: it starts it when fully shown, checks it in each frame and
 * cancels it on closing.
 */
#pragma once

#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/dialogs/DialogRecords.h"

#include <vector>

namespace kt7 {

class ButtonReplacementV2;
class ExtendedImageAndTextV2_MonetaryValue;
class ModalWindowPopupCommonUIV2;
class TextReplacementV2;
class ThumbnailInUIV2;

// Asks before an aquarium, a nursery or a part of the deep ocean is sold with all its contents.
class ModalWindowMonetaryOperationConfirmationUIWithDetailsV2 final : public ModalWindowUI<SaleWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ExtendedImageAndTextV2_MonetaryValue> AmountSum;
    // `Rows`, `Labels` and `Amounts` run in parallel: entry i of each belongs to the same
    // component.
    std::vector<platform::Ref<platform::SceneObject>> Rows;
    std::vector<platform::Ref<TextReplacementV2>> Labels; // names of the components
    std::vector<platform::Ref<ExtendedImageAndTextV2_MonetaryValue>> Amounts;
    platform::Ref<ButtonReplacementV2> Button;

    static void Describe(platform::Fields<ModalWindowMonetaryOperationConfirmationUIWithDetailsV2>& fields);

protected:
    void Configure() override;

private:
    // Returns whether the window closes, which is only so after a successful sale.
    bool Sell();
};

class ModalWindowPleaseWaitUI final : public ModalWindowUI<PleaseWaitWindow> {
public:
    platform::Ref<TextReplacementV2> Text;
    platform::Ref<ButtonReplacementV2> ButtonCancel;

    void OnFrame() override;
    static void Describe(platform::Fields<ModalWindowPleaseWaitUI>& fields);

protected:
    void Configure() override;
    void OnFullyShown() override;
    void OnCloseOnly() override; // can only happen if the operation can be cancelled
    BackKeyHandlerResults OnBackKeyPressed() override;
    WindowMovements Movement() const override { return WindowMovements::Fades; }

private:
    // Asked both for the button and for the back key, so that the two follow the same rule.
    bool CanCancel() const;
};

class ModalWindowWelcomeUI final : public ModalWindowUI<WelcomeWindow> {
public:
    platform::Ref<ModalWindowPopupCommonUIV2> Commons;
    platform::Ref<ThumbnailInUIV2> Picture;
    platform::Ref<TextReplacementV2> Text;
    platform::Ref<ButtonReplacementV2> ButtonClose;

    static void Describe(platform::Fields<ModalWindowWelcomeUI>& fields);

protected:
    void Configure() override;
};

} // namespace kt7
