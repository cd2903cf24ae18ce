#include "ui/windows/dialogs/ModalWindowTextOnlyV2UI.h"

#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "platform/content/ComponentFields.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/dialogs/ShownSum.h"

#include <algorithm>
#include <cmath>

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
}

// A long question takes as many lines as it needs.
void ModalWindowTextOnlyV2UI::MakeRoomForTitle() {
    constexpr float Width = 595, Most = 130, AroundIt = 12;
    platform::SceneObject& title = Commons->TitleText->Owner();
    const auto* const text = title.GetInChildren<platform::Text>();
    if (!text || text->PreferredWidth() <= Width * 1.2f) return; // one line, a little smaller
    const float height = std::min(std::ceil(text->PreferredHeight(Width)), Most);
    title.Get<platform::LayoutItem>()->SetMinSize({0, height});
    platform::RectTransform& head = *title.Transform().Parent()->Owner().Get<platform::RectTransform>();
    head.SetSizeDelta({head.Size().x, std::max(head.Size().y, height + AroundIt)});
}

void ModalWindowTextOnlyV2UI::Configure() {
    using Options = ModalWindowTextOnlyGeneralOptions;
    const MessageWindow& given = Given();
    const bool standsAlone = !given.Title || given.Title->Value().empty(); // a short question: it is the title
    Commons->Configure(Closer(), standsAlone ? given.Message : given.Title);
    MakeRoomForTitle();

    const IconTypesV2 sign = given.Options == Options::Error      ? IconTypesV2::Warning
                             : given.Options == Options::WithFish ? IconTypesV2::Fish
                                                                  : IconTypesV2::None;
    Sign->Owner().SetActive(sign != IconTypesV2::None);
    Sign->Reconfigure(ImageReplacementV2Callbacks(*UIContext(), sign));

    const bool hasText = !standsAlone && given.Message && !given.Message->Value().empty();
    const bool hasPrice = given.Price.IsRealAmount();
    ThumbnailInUI->Owner().SetActive(given.Picture != nullptr);
    if (given.Picture) ThumbnailInUI->Show(given.Picture);
    const platform::Vector2 room =
        hasText || hasPrice || given.AskAgain ? platform::Vector2(200, 130) : platform::Vector2(400, 225);
    ThumbnailInUI->Owner().Get<platform::LayoutItem>()->SetMinSize(room);

    Text->Owner().SetActive(hasText);
    Text->Overwrites.TextAlignment = given.IsLeftAligned || given.Picture || sign != IconTypesV2::None
                                         ? platform::TextAnchors::MiddleLeft
                                         : platform::TextAnchors::MiddleCenter;
    Text->ReapplyOverwrites();
    if (hasText) Text->Reconfigure(given.Message);
    Body->SetActive(sign != IconTypesV2::None || given.Picture || hasText);

    ExtendedImageAndTextMonetaryValue->Owner().SetActive(hasPrice);
    if (hasPrice) ShowSum(*ExtendedImageAndTextMonetaryValue, given.Price, given.IsSale, *UIContext());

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
