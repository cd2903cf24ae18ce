#include "ui/windows/PlainWindow.h"

#include "core/texts/IString.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/IconTypesV2Extensions.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

#include <algorithm>

namespace kt7 {

namespace {

constexpr float Margin = 18, TitleHeight = 44, MessageHeight = 132, ToggleHeight = 44, RowHeight = 43;
constexpr int Columns = 4;

} // namespace

void PlainWindowUI::Describe(platform::Fields<PlainWindowUI>& fields) {
    fields("Panel", &PlainWindowUI::Panel);
    fields("ButtonArea", &PlainWindowUI::ButtonArea);
    fields("TitleText", &PlainWindowUI::TitleText);
    fields("MessageText", &PlainWindowUI::MessageText);
    fields("CloseButton", &PlainWindowUI::CloseButton);
    fields("Toggle", &PlainWindowUI::Toggle);
    fields("Buttons", &PlainWindowUI::Buttons);
}

void PlainWindowUI::OnFrame() {
    if (EachFrame) EachFrame();
}

void PlainWindowUI::Configure(const PlainContent& content, const Action<>& onClose, const Action<int>& onButton) {
    const auto has = [](const PlainContent::Text& text) { return text && !text->Value().empty(); };
    TitleText->Reconfigure(content.Title);
    MessageText->Owner().SetActive(has(content.Message));
    MessageText->Reconfigure(content.Message);
    CloseButton->Owner().SetActive(content.OnCloseOnly.has_value());
    if (content.OnCloseOnly)
        CloseButton->Reconfigure(IconTypesV2Extensions::AsButtonReplacementCallbacks(
            IconTypesV2::Close, *UIContext(), ButtonEncapsulationV2Callbacks(onClose, true)));

    Toggle->Owner().SetActive(has(content.ToggleLabel));
    if (has(content.ToggleLabel)) {
        struct Logic final : ToggleEncapsulationV2CallbacksSimple {
            using ToggleEncapsulationV2CallbacksSimple::ToggleEncapsulationV2CallbacksSimple;
            Action<bool> OnToggled;
            bool SetAndReturnIfSet(bool value) override {
                OnToggled(value);
                return ToggleEncapsulationV2CallbacksSimple::SetAndReturnIfSet(value);
            }
        };
        const auto logic = std::make_shared<Logic>(true, true, UIContext()->ObservableObjectContext());
        logic->OnToggled = content.OnToggled;
        Toggle->Reconfigure(ToggleReplacementV2Callbacks(content.ToggleLabel, logic));
    }

    const size_t count = std::min(content.Buttons.size(), Buttons.size());
    for (size_t i = 0; i < Buttons.size(); ++i) {
        Buttons[i]->Owner().SetActive(i < count);
        if (i < count)
            Buttons[i]->Reconfigure(ButtonReplacementV2Callbacks(
                content.Buttons[i].Label,
                ButtonEncapsulationV2Callbacks(Fn([onButton, i] { onButton(static_cast<int>(i)); }), true)));
    }
    const auto rows = static_cast<float>((count + Columns - 1) / Columns);
    const float buttons = rows * RowHeight;
    const float height = Margin + TitleHeight + (has(content.Message) ? MessageHeight : 0) +
                         (has(content.ToggleLabel) ? ToggleHeight : 0) + buttons + Margin;
    Panel->SetSizeDelta({Panel->SizeDelta().x, height});
    ButtonArea->SetSizeDelta({ButtonArea->SizeDelta().x, buttons});
    // A single row stands in the middle.
    const float used = std::min<float>(static_cast<float>(count), Columns);
    ButtonArea->SetAnchoredPosition({(Columns - used) * (ButtonArea->SizeDelta().x / Columns) / 2, Margin});
}

bool PlainWindow::Fill(platform::SceneObject& view) {
    auto* const ui = view.GetInChildren<PlainWindowUI>();
    if (!ui) return false;
    ui->Configure(content_, Fn(this, [this] { Close(IModalWindowUICloseWindowFromUICases::CloseOnly); }),
                  Bind<&PlainWindow::OnButton>(this));
    ui->EachFrame = [call = Action<>(Bind<&PlainWindow::OnFrame>(this))] { call(); };
    wasShown_ = false;
    return true;
}

void PlainWindow::OnFrame() {
    const auto held = Hold(this);
    if (!IsShown()) return;
    if (!wasShown_) {
        wasShown_ = true;
        content_.OnShown();
    } else if (content_.IsOver()) {
        Close();
    }
}

void PlainWindow::OnButton(int index) {
    const auto held = Hold(this);
    if (!IsShown()) return;
    const Func<bool>& click = content_.Buttons.at(static_cast<size_t>(index)).OnClick;
    if (!click || click()) Close();
}

void PlainWindow::Close(IModalWindowUICloseWindowFromUICases) {
    const auto held = Hold(this);
    if (!IsShown() || !content_.OnCloseOnly) return;
    Close();
    (*content_.OnCloseOnly)();
}

BackKeyHandlerResults PlainWindow::OnBackKeyPressed() {
    return IsShown() && Type() == ModalWindowTypes::MainMenu ? UIContext().OnBackKeyPressedInMainMenu()
                                                             : ViewWindow::OnBackKeyPressed();
}

} // namespace kt7
