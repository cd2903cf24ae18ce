/*
 * Lays out a dialog from top to bottom and fits its panel to the result. ShowContent keeps a
 * running distance from the panel's top, passes it to each block as its starting point and adds
 * the height that the block answers. Blocks without content are switched off and take no height,
 * so what follows moves up. The widgets exist beforehand in fixed numbers: showing content means
 * switching them on or off, placing them and giving them new callbacks, and it can be repeated on
 * the same view at any time.
 */
#include "ui/windows/PlainWindowUI.h"

#include "contracts/texts/ILidManager.h"
#include "platform/content/ComponentFields.h"
#include "ui/pictures/PlaceStickersUI.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/values/ValueListReplacementV2.h"
#include "ui/windows/HelpPages.h"
#include "ui/windows/WindowFrames.h"

#include <algorithm>
#include <utility>

namespace kt7 {

namespace {

// In units of the canvas
constexpr float Margin = 18, Gap = 10, Width = 664;
constexpr float TitleHeight = 44, LineHeight = 34, InputHeight = 46, SwitchHeight = 46, SliderHeight = 35,
                ChoiceHeight = 48;
constexpr float PictureWidth = 190, PictureHeight = 140, StickerViewHeight = 290, RingSize = 72, LineIconWidth = 42;
constexpr float MostHeight = 456; // below the header; what is higher gets smaller
// ButtonWidth sets the width of the offers; ShowButtons works out its own width from the number in
// a row.
constexpr float ButtonWidth = 210, ButtonHeight = 62, OfferHeight = 270;

// So far from the panel's top, and from its middle to the right.
void Place(platform::Component& widget, float right, float down, platform::Vector2 size) {
    // Positions count upward, so the distance down is negated.
    auto* const place = widget.Owner().Get<platform::RectTransform>();
    place->SetAnchoredPosition({right, -down});
    place->SetSizeDelta(size);
}

bool Has(const PlainContent::Text& text) { return text && !text->Value().empty(); }

// The widgets for these, and no others, are on.
template <class TWidget, class T, class F>
size_t ShowEach(const std::vector<platform::Ref<TWidget>>& widgets, const std::vector<T>& shown, F&& show) {
    // Entries beyond the number of widgets are dropped. With 5 widgets and 2 entries, the first 2
    // are filled and the other 3 switched off. The answer is 2, so callers reserve height just for
    // what is visible.
    const size_t count = std::min(widgets.size(), shown.size());
    for (size_t i = 0; i < widgets.size(); ++i) {
        widgets[i]->Owner().SetActive(i < count);
        if (i < count) show(*widgets[i], shown[i], i);
    }
    return count;
}

} // namespace

// A new widget member needs its line here as well, since the methods below use these references
// without testing them.
void PlainWindowUI::Describe(platform::Fields<PlainWindowUI>& fields) {
    fields("Commons", &PlainWindowUI::Commons);
    fields("Mark", &PlainWindowUI::Mark);
    fields("WaitRing", &PlainWindowUI::WaitRing);
    fields("MessageText", &PlainWindowUI::MessageText);
    fields("Picture", &PlainWindowUI::Picture);
    fields("StickerView", &PlainWindowUI::StickerView);
    fields("Swatch", &PlainWindowUI::Swatch);
    fields("Input", &PlainWindowUI::Input);
    fields("Lines", &PlainWindowUI::Lines);
    fields("Toggles", &PlainWindowUI::Toggles);
    fields("SliderLabels", &PlainWindowUI::SliderLabels);
    fields("Sliders", &PlainWindowUI::Sliders);
    fields("ChoiceLabels", &PlainWindowUI::ChoiceLabels);
    fields("Choices", &PlainWindowUI::Choices);
    fields("Offers", &PlainWindowUI::Offers);
    fields("Buttons", &PlainWindowUI::Buttons);
    fields("PreviousButton", &PlainWindowUI::PreviousButton);
    fields("NextButton", &PlainWindowUI::NextButton);
}

void PlainWindowUI::ShowContent(const PlainContent& content, const Callbacks& callbacks) {
    // The content's own help goes before the general page for this type of window. Its answer is
    // dropped, so unlike a click on a button it doesn't decide whether the dialog closes.
    const auto help = content.OnHelp ? std::make_shared<OperationWithMethodAndPermission<>>(
                                           Fn([ask = content.OnHelp] { static_cast<void>(ask()); }))
                                     : HelpPages::Operation(*UIContext(), callbacks.Window);
    // Without an OnCloseOnly the frame gets no closing action at all.
    Commons->Configure(content.OnCloseOnly ? std::optional(callbacks.OnClose) : std::nullopt, content.Title, help, {},
                       HelpPages::IconOf(callbacks.Window));
    // The title's row is reserved for the closing action too, even if there is no title.
    float used = Margin + (Has(content.Title) || content.OnCloseOnly ? TitleHeight : 0);
    Mark->Reconfigure(ImageReplacementV2Callbacks(*UIContext(), content.Mark));
    WaitRing->SetActive(content.IsWaiting);
    if (content.IsWaiting) {
        Place(*WaitRing->Get<platform::Image>(), 0, used + RingSize / 2, {RingSize, RingSize}); // by its middle
        used += RingSize + Gap;
    }
    Input->Owner().SetActive(content.Input != nullptr);
    if (content.Input) {
        Place(*Input, 0, used, {Width, InputHeight});
        // The same input object is left alone, so a refresh that keeps it, as RefreshTimes does in
        // the window, doesn't set up the field again while the player types.
        if (input_ != content.Input) Input->Reconfigure(InputFieldReplacementV2Callbacks(content.Input));
        used += InputHeight + Gap;
    }
    // Also remembered when null, so an input that was hidden in between is set up again when it
    // returns.
    input_ = content.Input;
    used += ShowBody(content, used);
    StickerView->Owner().SetActive(content.StickerView != nullptr);
    if (content.StickerView) {
        Place(*StickerView, 0, used, {Width, StickerViewHeight});
        used += StickerViewHeight + Gap;
    }
    // The exchange stores the new view and compares the former one with it. A change to null
    // passes here as well and turns the widget off.
    if (std::exchange(stickerView_, content.StickerView) != content.StickerView) {
        StickerView->Reconfigure(DynamicThumbnailCallbacks(content.StickerView, Fn([] { return true; })));
        StickerView->ResetEnabled(content.StickerView != nullptr);
    }
    used += ShowSwitches(content, used);
    used += ShowOffers(content, callbacks, used);
    used += ShowButtons(content, callbacks, used);
    const auto showPager = [&](ButtonReplacementV2& button, IconTypesV2 icon, const Func<bool>& onClick) {
        button.Owner().SetActive(static_cast<bool>(onClick));
        // Both functions are captured by value because the click comes long after this call. The
        // pager's function goes through OnClick like that of any button, so its answer can close
        // the window.
        const Action<> click = Fn([onClick, tell = callbacks.OnClick] { tell(onClick); });
        if (onClick) button.Reconfigure(ButtonReplacementV2Callbacks(*UIContext(), icon, {click, true}));
    };
    showPager(*PreviousButton, IconTypesV2::Previous, content.OnPrevious);
    showPager(*NextButton, IconTypesV2::Next, content.OnNext);
    auto* const panel = Commons->Owner().Get<platform::RectTransform>();
    // Each block ends with a Gap, and the last of these is traded for the bottom Margin. A title,
    // a message 40 high and one row of buttons give 18 + 44 + 70 + 72 = 204, and so a panel of
    // 212.
    const float height = used + Margin - Gap;
    panel->SetSizeDelta({panel->SizeDelta().x, height});
    // A panel of 570 is scaled by 456 / 570 = 0.8, while one of 456 or less keeps its size. Both
    // axes shrink alike, so the layout above needs no second pass.
    const float scale = std::min(1.0f, MostHeight / height);
    panel->SetLocalScale({scale, scale, 1});
}

void PlainWindowUI::OnFrame() {
    // The colour is asked for in each frame, so it can change without a refresh of the content.
    if (swatch_) Swatch->SetTint(swatch_());
    PlainViewUI::OnFrame();
}

// The picture, and beside it what is said.
float PlainWindowUI::ShowBody(const PlainContent& content, float from) {
    const bool hasPicture = content.Picture || content.Swatch, hasMessage = Has(content.Message);
    const bool isAlone = !hasMessage && content.Lines.empty();
    Picture->Owner().SetActive(content.Picture != nullptr);
    Swatch->Owner().SetActive(static_cast<bool>(content.Swatch));
    swatch_ = content.Swatch;
    // Beside text the picture touches the left edge: its middle is at (190 - 664) / 2 = -237, and
    // half its width further left is -332, half of Width. Alone it stands in the middle.
    if (swatch_) Place(*Swatch, isAlone ? 0 : (PictureWidth - Width) / 2, from, {PictureWidth, PictureHeight});
    if (content.Picture) {
        Place(*Picture, isAlone ? 0 : (PictureWidth - Width) / 2, from, {PictureWidth, PictureHeight});
        Picture->Show(content.Picture);
    }
    // With a picture, 664 - 208 = 456 remain for the text, whose middle moves 104 to the right so
    // that it ends at the right edge. Without one, the text has the full width and middle is 0.
    const float width = Width - (hasPicture ? PictureWidth + Margin : 0), middle = (Width - width) / 2;
    const bool standsBeside = hasPicture || !content.Lines.empty() || content.IsLeftAligned;
    float height = 0;
    MessageText->Owner().SetActive(hasMessage);
    if (hasMessage) {
        MessageText->Overwrites.TextAlignment =
            standsBeside ? platform::TextAnchors::MiddleLeft : platform::TextAnchors::MiddleCenter;
        MessageText->ReapplyOverwrites();
        // The text must be set before PreferredHeight is asked, or the height would belong to the
        // former message.
        MessageText->Reconfigure(content.Message);
        const platform::Text* const text = MessageText->GetInstanceThinkTwiceBeforeUsing();
        height = text ? text->PreferredHeight(width) + 2 * Gap : 0;
        // As high as the picture at least, so that a short message is centred beside it. With
        // lines below, the message keeps its own height and they follow directly.
        if (hasPicture && content.Lines.empty()) height = std::max(height, PictureHeight);
        Place(*MessageText, middle, from, {width, height});
    }
    float widest = 0;
    const size_t count = ShowEach(Lines, content.Lines, [&](auto& line, const PlainContent::Line& shown, size_t) {
        line.Reconfigure(shown.Icon, shown.Words);
        const platform::Text* const text = line.Text->GetInstanceThinkTwiceBeforeUsing();
        // The widest line decides for all of them: texts of 100 and 180 give 180 + 42 + 10 = 232.
        // Lines are placed in a second pass because this is known just after the last one is
        // filled.
        widest = std::max(widest, (text ? text->PreferredWidth() : 0) + LineIconWidth + Gap);
    });
    // Lines alone stand in the middle, their icons below each other.
    const bool standAlone = !hasPicture && !hasMessage && !content.Input;
    const float lineWidth = standAlone ? std::min(widest, width) : width;
    // Goes on from the height of the message, so afterwards height covers both.
    for (size_t i = 0; i < count; ++i, height += LineHeight)
        Place(*Lines[i], middle, from + height, {lineWidth, LineHeight});
    if (hasPicture) height = std::max(height, PictureHeight);
    return height > 0 ? height + Gap : 0;
}

// In two columns
float PlainWindowUI::ShowSwitches(const PlainContent& content, float from) {
    // A column is (664 - 36) / 2 = 314 wide, and its middle is 175 from the panel's. The columns
    // then span 18 to 332 on either side.
    constexpr float column = (Width - 2 * Margin) / 2, middle = (column + 2 * Margin) / 2;
    const auto placeOf = [](size_t i) { return i % 2 == 0 ? -middle : middle; };
    const auto rowsOf = [](size_t count) { return static_cast<float>((count + 1) / 2); };
    float used = 0;
    // Reads used at the time of the call, so the same function serves each group after the earlier
    // ones have been added.
    const auto down = [&](size_t i, float height) { return from + used + static_cast<float>(i / 2) * height; };
    used +=
        SwitchHeight *
        rowsOf(ShowEach(Toggles, content.Toggles, [&](auto& toggle, const PlainContent::Toggle& shown, size_t i) {
            Place(toggle, content.Toggles.size() == 1 ? 0 : placeOf(i), down(i, SwitchHeight), {column, SwitchHeight});
            toggle.Reconfigure(ToggleReplacementV2Callbacks(shown.Label, shown.Logic));
        }));
    // Each below its name
    const auto showNamed = [&](const auto& labels, const auto& widgets, const auto& shown, float height,
                               auto callbacks) {
        const float whole = LineHeight + height + Gap;
        ShowEach(labels, shown, [&](auto& label, const auto& each, size_t i) {
            Place(label, placeOf(i), down(i, whole), {column, LineHeight});
            label.Reconfigure(each.Label);
        });
        // Moves the widgets below their names; the subtraction further down takes this back. Three
        // sliders fill 2 rows of 34 + 35 + 10 = 79, so used grows by 34 and then by 158 - 34,
        // which is 158 in all. With no sliders the two steps cancel out.
        used += LineHeight;
        const size_t count = ShowEach(widgets, shown, [&](auto& widget, const auto& each, size_t i) {
            Place(widget, placeOf(i), down(i, whole), {column, height});
            widget.Reconfigure(callbacks(each));
        });
        used += rowsOf(count) * whole - LineHeight;
    };
    showNamed(SliderLabels, Sliders, content.Sliders, SliderHeight, [](const PlainContent::Slider& slider) {
        return SliderReplacementV2Callbacks(DirectString::Empty(), slider.Logic);
    });
    showNamed(ChoiceLabels, Choices, content.Choices, ChoiceHeight, [](const PlainContent::Choice& choice) {
        return ValueListReplacementV2Callbacks::WithCallbacks(choice.Logic);
    });
    return used > 0 ? used + Gap : 0;
}

float PlainWindowUI::ShowOffers(const PlainContent& content, const Callbacks& callbacks, float from) {
    const size_t count = ShowEach(Offers, content.Offers, [&](auto& place, const PlainContent::Offer& offer, size_t i) {
        // Counted in places from the middle: 3 offers stand at -1, 0 and 1, and 2 offers at -0.5
        // and 0.5. With an empty list this isn't reached, so the size minus 1 can't wrap round.
        const float right = static_cast<float>(i) - static_cast<float>(content.Offers.size() - 1) / 2;
        Place(place, right * (ButtonWidth + Gap), from, {ButtonWidth, OfferHeight});
        Show(place, offer, callbacks.OnClick, *UIContext());
    });
    return count > 0 ? OfferHeight + Gap : 0;
}

// In rows of 3, many of them in rows of 4.
float PlainWindowUI::ShowButtons(const PlainContent& content, const Callbacks& callbacks, float from) {
    const size_t count = std::min(Buttons.size(), content.Buttons.size()), most = count > 6 ? 4 : 3;
    // Each row fills Width exactly: 3 buttons of about 214.7 or 4 of 158.5, with a Gap between
    // them.
    const float width = (Width + Gap) / static_cast<float>(most) - Gap;
    ShowEach(Buttons, content.Buttons, [&](auto& button, const PlainContent::Button& shown, size_t i) {
        // The last row can be shorter and is centred on its own. Of 5 buttons, the fourth has i =
        // 3, so 5 - 3 = 2 are in its row and they stand at -0.5 and 0.5.
        const size_t inRow = std::min(most, count - i / most * most);
        const float right = static_cast<float>(i % most) - static_cast<float>(inRow - 1) / 2;
        Place(button, right * (width + Gap), from + static_cast<float>(i / most) * (ButtonHeight + Gap),
              {width, ButtonHeight});
        Show(button, shown, callbacks.OnClick, *UIContext());
    });
    // Rounds up to whole rows: 5 buttons in rows of 3 give (5 + 2) / 3 = 2 rows, 144 high. No
    // buttons give 0.
    return static_cast<float>((count + most - 1) / most) * (ButtonHeight + Gap);
}

} // namespace kt7
