/*
 * Fills one general dialog from a MessageWindow record. Configure first decides whether the
 * message goes into the header, and then derives from that and from the record which of the
 * optional parts are visible: sign, picture, text, price, funds, toggle and up to three buttons.
 * Each optional part is switched off as well as on, so nothing depends on how it was before. The
 * buttons pass their handlers to Closer, while closing without an answer ends in OnCloseOnly.
 */
#include "ui/windows/dialogs/ModalWindowTextOnlyV2UI.h"

#include "contracts/texts/ILidManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/texts/IString.h"
#include "core/texts/Utf16.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/displays/FundsAndPoints.h"
#include "ui/windows/ModalWindowCommonHeaderUI.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/dialogs/ShownSum.h"

#include <algorithm>

namespace kt7 {

void ModalWindowTextOnlyV2UI::Describe(platform::Fields<ModalWindowTextOnlyV2UI>& fields) {
    using View = ModalWindowTextOnlyV2UI;
    fields("Commons", &View::Commons);
    fields("Body", &View::Body);
    fields("Sign", &View::Sign);
    fields("ThumbnailInUI", &View::ThumbnailInUI);
    fields("Text", &View::Text);
    fields("ExtendedImageAndTextMonetaryValue", &View::ExtendedImageAndTextMonetaryValue);
    fields("Confirmation", &View::Confirmation);
    fields("TextConfirmation", &View::TextConfirmation);
    fields("ToggleConfirmation", &View::ToggleConfirmation);
    fields("Button1", &View::Button1);
    fields("Button2", &View::Button2);
    fields("Button3", &View::Button3);
    fields("FundsSkillPoints", &View::FundsSkillPoints);
}

// Whether the message takes the place of the title: if there is no title, or if a yes-no question has only the usual
// title and is short enough for two lines.
bool ModalWindowTextOnlyV2UI::IsMessageTitle() {
    constexpr size_t TwoLines = 75;
    const MessageWindow& given = Given();
    // Null is tested before the title is read. This case comes before the checks of the message,
    // so without a title even a long message goes into the header.
    if (!given.Title || given.Title->Value().empty()) return true;
    // The titles are compared by content, not by pointer. A notice without `No` keeps its title,
    // however short its message is.
    if (!given.No || !given.Message || *given.Title != *Texts().YesNoWindowHeader()) return false;
    const std::string question = given.Message->Value();
    // The length counts UTF-16 units, not bytes: 75 units still fit, 76 don't. A line break rules
    // out even a short question, as it could need more than two lines.
    return !question.empty() && Utf16Length(question) <= TwoLines && question.find('\n') == question.npos;
}

void ModalWindowTextOnlyV2UI::Configure() {
    using Options = ModalWindowTextOnlyGeneralOptions;
    const MessageWindow& given = Given();
    const bool standsAlone = IsMessageTitle();
    Commons->Configure(Closer(), standsAlone ? given.Message : given.Title);

    const IconTypesV2 sign = given.Options == Options::Error      ? IconTypesV2::Warning
                             : given.Options == Options::WithFish ? IconTypesV2::Fish
                                                                  : IconTypesV2::None;
    Sign->Owner().SetActive(sign != IconTypesV2::None);
    Sign->Reconfigure(ImageReplacementV2Callbacks(*UIContext(), sign));

    // False if the message is already in the header; otherwise it would appear twice.
    const bool hasText = !standsAlone && given.Message && !given.Message->Value().empty();
    const bool hasPrice = given.Price.IsRealAmount();
    ThumbnailInUI->Owner().SetActive(given.Picture != nullptr);
    if (given.Picture) ThumbnailInUI->Show(given.Picture);
    // A picture without text may be a photo of the whole screen, so it gets the screen's proportions.
    const platform::Vector2 screen(UIContext()->ScreenManager()->ScreenProperties().Get()->FullSize());
    // The smaller factor keeps the picture within 400 by 225 without distortion. A screen of 2000
    // by 1000 gives min(0.2, 0.225) = 0.2 and thus 400 by 200; one of 1000 by 1000 gives min(0.4,
    // 0.225) = 0.225 and thus 225 by 225. With other content next to it, the picture gets a fixed,
    // smaller room.
    const platform::Vector2 room = hasText || hasPrice || given.AskAgain
                                       ? platform::Vector2(200, 130)
                                       : screen * std::min(400 / screen.x, 225 / screen.y);
    ThumbnailInUI->Owner().Get<platform::LayoutItem>()->SetMinSize(room);

    Text->Owner().SetActive(hasText);
    // Next to a sign or a picture, the text starts at its left edge; only text that stands alone
    // is centred. The overwrite has to be set before ReapplyOverwrites, so that this call uses it.
    Text->Overwrites.TextAlignment = given.IsLeftAligned || given.Picture || sign != IconTypesV2::None
                                         ? platform::TextAnchors::MiddleLeft
                                         : platform::TextAnchors::MiddleCenter;
    Text->ReapplyOverwrites();
    if (hasText) Text->Reconfigure(given.Message);
    // Hidden if all three of its parts are, so that no empty box remains. The price isn't among
    // them, as it has its own object.
    Body->SetActive(sign != IconTypesV2::None || given.Picture || hasText);

    ExtendedImageAndTextMonetaryValue->Owner().SetActive(hasPrice);
    // The default price is NotApplicable, which has no amount to show, so ShowSum is only called
    // for a real one.
    if (hasPrice) ShowSum(*ExtendedImageAndTextMonetaryValue, given.Price, given.IsSale, *UIContext());

    FundsSkillPoints->Owner().SetActive(given.Payer != nullptr);
    if (given.Payer)
        FundsSkillPoints->Reconfigure(&given.Payer->Funds(), UIFundsBaseFundTypes::SkillPoints,
                                      ModalWindowCommonHeaderUI::AddOperation(*UIContext(), Currencies::SkillPoint));

    Confirmation->SetActive(given.AskAgain != nullptr);
    TextConfirmation->Reconfigure(Texts().ShowThisConfirmation());
    if (given.AskAgain)
        ToggleConfirmation->Reconfigure(ToggleReplacementV2Callbacks(DirectString::Empty(), given.AskAgain));

    // All three buttons are set up in the same way: Closer wraps the handler, whose result tells
    // whether the window closes.
    const auto show = [this](ButtonReplacementV2& place, const MessageWindow::Button& button) {
        place.Reconfigure(ButtonReplacementV2Callbacks(button.Label, {Closer(button.OnClick), true}));
    };
    show(*Button1, given.Yes);
    // In a highlighted question, such as whether to permit notifications, no answer may look like the right one: both
    // buttons get the same colour.
    const bool isPersonal = given.Options == Options::Highlighted && given.No;
    // Only Button1 gets its gradient here, so a match depends on Button2 being dark blue already.
    // A highlighted message without `No` has nothing to match and stays green.
    Button1->SetGradient(isPersonal ? GradientStylesV2::DarkBlueButton : GradientStylesV2::GreenButton);
    Button2->Owner().SetActive(given.No.has_value());
    if (given.No) show(*Button2, *given.No);
    Button3->Owner().SetActive(given.Other.has_value());
    if (given.Other) show(*Button3, *given.Other);
}

void ModalWindowTextOnlyV2UI::OnCloseOnly() {
    // Copied first, so that the callable stays alive even if the call leads to the end of this
    // window and its record.
    const Action<> tell = Given().OnCloseOnly;
    tell();
}

} // namespace kt7
