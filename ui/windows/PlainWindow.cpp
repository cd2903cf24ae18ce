#include "ui/windows/PlainWindow.h"

#include "contracts/managers/IModalWindowManager.h"
#include "core/texts/IString.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

#include <algorithm>
#include <utility>

namespace kt7 {

namespace {

constexpr float Margin = 18, TitleHeight = 44, RowHeight = 43, LineHeight = 25, ToggleHeight = 36;
constexpr float PictureWidth = 150, PictureHeight = 120, TextWidth = 580, MaxHeight = 440;
constexpr int Columns = 4;

// Lines of a text, each as long as fits.
int LinesOf(const std::string& text, float width) {
    const auto perLine = static_cast<size_t>(width / 10);
    int lines = 0;
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find('\n', start), text.size());
        lines += static_cast<int>((end - start) / perLine) + 1;
        start = end + 1;
    }
    return lines;
}

bool Has(const PlainContent::Text& text) { return text && !text->Value().empty(); }

void Place(platform::SceneObject& object, platform::Vector2 position, platform::Vector2 size) {
    auto* const place = object.Get<platform::RectTransform>();
    place->SetAnchoredPosition(position);
    place->SetSizeDelta(size);
}

} // namespace

void PlainWindowUI::Describe(platform::Fields<PlainWindowUI>& fields) {
    fields("Panel", &PlainWindowUI::Panel);
    fields("ButtonArea", &PlainWindowUI::ButtonArea);
    fields("TitleText", &PlainWindowUI::TitleText);
    fields("MessageText", &PlainWindowUI::MessageText);
    fields("CloseButton", &PlainWindowUI::CloseButton);
    fields("Picture", &PlainWindowUI::Picture);
    fields("ToggleArea", &PlainWindowUI::ToggleArea);
    fields("Toggles", &PlainWindowUI::Toggles);
    fields("Buttons", &PlainWindowUI::Buttons);
}

void PlainWindowUI::OnFrame() {
    if (EachFrame) EachFrame();
}

void PlainWindowUI::Configure(const PlainContent& content, int page, const Callbacks& callbacks) {
    TitleText->Reconfigure(content.Title);
    CloseButton->Owner().SetActive(content.OnCloseOnly.has_value());
    if (content.OnCloseOnly)
        CloseButton->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(
            IconTypesV2::Close, *UIContext(), ButtonEncapsulationV2Callbacks(callbacks.OnClose, true)));

    // From the top: the picture beside the message, toggles, buttons
    float used = Margin + TitleHeight;
    const bool hasPicture = content.Picture != nullptr, hasMessage = Has(content.Message);
    Picture->Owner().SetActive(hasPicture);
    if (hasPicture) {
        Place(Picture->Owner(), {hasMessage ? -(TextWidth - PictureWidth) / 2 : 0, -used},
              {PictureWidth, PictureHeight});
        Picture->Show(content.Picture);
    }
    MessageText->Owner().SetActive(hasMessage);
    MessageText->Reconfigure(content.Message);
    float height = hasPicture ? PictureHeight : 0;
    if (hasMessage) {
        const float width = TextWidth - (hasPicture ? PictureWidth + Margin : 0);
        const float lines = static_cast<float>(LinesOf(content.Message->Value(), width));
        height = std::clamp(lines * LineHeight + Margin, std::max(height, 2 * LineHeight), 10 * LineHeight);
        Place(MessageText->Owner(), {(TextWidth - width) / 2, -used}, {width, height});
    }
    used += height + (height > 0 ? Margin / 2 : 0);

    const size_t toggles = std::min(content.Toggles.size(), Toggles.size());
    for (size_t i = 0; i < Toggles.size(); ++i) {
        Toggles[i]->Owner().SetActive(i < toggles);
        if (i < toggles)
            Toggles[i]->Reconfigure(ToggleReplacementV2Callbacks(content.Toggles[i].Label, content.Toggles[i].Logic));
    }
    ToggleArea->SetAnchoredPosition({0, -used});
    used += static_cast<float>(toggles) * ToggleHeight;

    // What doesn't fit goes on the next pages, between which the last two buttons turn.
    const auto count = static_cast<int>(content.Buttons.size());
    const int rows =
        std::clamp(static_cast<int>((MaxHeight - used) / RowHeight), 2, static_cast<int>(Buttons.size()) / Columns);
    const bool hasPages = count > rows * Columns;
    const int perPage = rows * Columns - (hasPages ? 2 : 0);
    const int lastPage = hasPages ? (count - 1) / perPage : 0;
    page = std::clamp(page, 0, lastPage);
    const int first = page * perPage, shown = std::min(perPage, count - first);
    for (int i = 0; i < static_cast<int>(Buttons.size()); ++i) {
        ButtonReplacementV2& button = *Buttons[static_cast<size_t>(i)];
        const int turn = hasPages ? i - shown : -1; // 0: back, 1: on
        button.Owner().SetActive(i < shown || turn == 0 || turn == 1);
        if (i < shown)
            button.Reconfigure(ButtonReplacementV2Callbacks(
                content.Buttons[static_cast<size_t>(first + i)].Label,
                ButtonEncapsulationV2Callbacks(
                    Fn([onButton = callbacks.OnButton, index = first + i] { onButton(index); }), true)));
        else if (turn == 0 || turn == 1)
            button.Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(
                turn == 0 ? IconTypesV2::Previous : IconTypesV2::Next, *UIContext(),
                ButtonEncapsulationV2Callbacks(
                    Fn([onPage = callbacks.OnPage, to = turn == 0 ? page - 1 : page + 1] { onPage(to); }),
                    turn == 0 ? page > 0 : page < lastPage)));
    }
    const int all = shown + (hasPages ? 2 : 0);
    const float buttons = static_cast<float>((all + Columns - 1) / Columns) * RowHeight;
    Panel->SetSizeDelta({Panel->SizeDelta().x, used + buttons + Margin});
    ButtonArea->SetSizeDelta({ButtonArea->SizeDelta().x, buttons});
    // A single row stands in the middle.
    const auto inRow = static_cast<float>(std::min(all, Columns));
    ButtonArea->SetAnchoredPosition({(Columns - inRow) * (ButtonArea->SizeDelta().x / Columns) / 2, Margin});
}

bool PlainWindow::Fill(platform::SceneObject& view) {
    ui_ = view.GetInChildren<PlainWindowUI>();
    if (!ui_) return false;
    Configure();
    ui_->EachFrame = [call = Action<>(Bind<&PlainWindow::OnFrame>(this))] { call(); };
    wasShown_ = false;
    return true;
}

void PlainWindow::Configure() {
    ui_->Configure(content_, page_,
                   {Fn(this, [this] { Close(IModalWindowUICloseWindowFromUICases::CloseOnly); }),
                    Bind<&PlainWindow::OnButton>(this), Bind<&PlainWindow::OnPage>(this)});
}

void PlainWindow::OnFrame() {
    const auto held = Hold(this);
    if (!IsShown()) return;
    if (!wasShown_) {
        wasShown_ = true;
        content_.OnShown();
    } else if (content_.IsOver()) {
        Close();
    } else if (!UIContext().ModalWindowManager()->IsTopmost(Type())) {
        isStale_ = true;
    } else if (std::exchange(isStale_, false)) {
        if (content_.IsLive) content_ = make_();
        Configure();
    }
}

void PlainWindow::OnButton(int index) {
    const auto held = Hold(this);
    if (!IsShown() || index >= static_cast<int>(content_.Buttons.size())) return;
    const Func<bool> click = content_.Buttons[static_cast<size_t>(index)].OnClick;
    isStale_ = true;
    if (!click || click()) Close();
}

void PlainWindow::OnPage(int page) {
    page_ = page;
    isStale_ = true;
}

void PlainWindow::Close(IModalWindowUICloseWindowFromUICases) {
    const auto held = Hold(this);
    if (!IsShown() || !content_.OnCloseOnly) return;
    const Action<> onCloseOnly = *content_.OnCloseOnly;
    Close();
    onCloseOnly();
}

BackKeyHandlerResults PlainWindow::OnBackKeyPressed() {
    return IsShown() && Type() == ModalWindowTypes::MainMenu ? UIContext().OnBackKeyPressedInMainMenu()
                                                             : ViewWindow::OnBackKeyPressed();
}

} // namespace kt7
