#include "ui/windows/dialogs/ModalWindowTextOnlyV2UI.h"

#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/windows/WindowFrames.h"

namespace kt7 {

void ModalWindowTextOnlyV2UI::Describe(platform::Fields<ModalWindowTextOnlyV2UI>& fields) {
    using View = ModalWindowTextOnlyV2UI;
    fields("Commons", &View::Commons);
    fields("Sign", &View::Sign);
    fields("Subject", &View::Subject);
    fields("ThumbnailInUI", &View::ThumbnailInUI);
    fields("ExtendedImageAndTextMonetaryValue", &View::ExtendedImageAndTextMonetaryValue);
    fields("Text", &View::Text);
    fields("Confirmation", &View::Confirmation);
    fields("TextConfirmation", &View::TextConfirmation);
    fields("ToggleConfirmation", &View::ToggleConfirmation);
    fields("Button1", &View::Button1);
    fields("Button2", &View::Button2);
}

void ModalWindowTextOnlyV2UI::Configure() {
    using Options = ModalWindowTextOnlyGeneralOptions;
    const MessageWindow& given = Given();
    Commons->Configure(Closer(), given.Title);

    const IconTypesV2 sign = given.Options == Options::Error      ? IconTypesV2::Warning
                             : given.Options == Options::WithFish ? IconTypesV2::Fish
                                                                  : IconTypesV2::None;
    Sign->Owner().SetActive(sign != IconTypesV2::None);
    Sign->Reconfigure(ImageReplacementV2Callbacks(*UIContext(), sign));

    const bool hasPrice = given.Price.IsRealAmount();
    Subject->SetActive(given.Picture || hasPrice);
    ThumbnailInUI->Owner().SetActive(given.Picture != nullptr);
    if (given.Picture) ThumbnailInUI->Show(given.Picture);
    ExtendedImageAndTextMonetaryValue->Owner().SetActive(hasPrice);
    if (hasPrice) ExtendedImageAndTextMonetaryValue->Reconfigure(given.Price);

    const bool hasText = given.Message && !given.Message->Value().empty();
    Text->Owner().SetActive(hasText);
    Text->Overwrites.TextAlignment = given.IsLeftAligned || Subject->Active() || sign != IconTypesV2::None
                                         ? platform::TextAnchors::MiddleLeft
                                         : platform::TextAnchors::MiddleCenter;
    Text->ReapplyOverwrites();
    if (hasText) Text->Reconfigure(given.Message);

    Confirmation->SetActive(given.AskAgain != nullptr);
    TextConfirmation->Reconfigure(Texts().ShowThisConfirmation());
    if (given.AskAgain)
        ToggleConfirmation->Reconfigure(ToggleReplacementV2Callbacks(DirectString::Empty(), given.AskAgain));

    const auto show = [this](ButtonReplacementV2& place, const MessageWindow::Button& button) {
        place.Reconfigure(ButtonReplacementV2Callbacks(button.Label, {Closer(button.OnClick), true}));
    };
    show(*Button1, given.Yes);
    // Of a question about the player himself neither answer may look like the right one.
    const bool isPersonal = given.Options == Options::Highlighted && given.No;
    Button1->SetGradient(isPersonal ? GradientStylesV2::DarkBlueButton : GradientStylesV2::GreenButton);
    Button2->Owner().SetActive(given.No.has_value());
    if (given.No) show(*Button2, *given.No);
}

void ModalWindowTextOnlyV2UI::OnCloseOnly() {
    const Action<> tell = Given().OnCloseOnly;
    tell();
}

} // namespace kt7
