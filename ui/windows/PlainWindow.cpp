/*
 * Runs a window whose content comes from a maker function, and decides when to ask that function
 * again. The constructor asks once, Fill finds the view for the result, and from then on OnFrame
 * reports the first showing, closes the window when its content is over and replaces content that
 * went stale. Each replacement ends in Configure, which hands the view the new content along with
 * callbacks into OnClick and Close.
 */
#include "ui/windows/PlainWindow.h"

#include "contracts/managers/IModalWindowManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/texts/ILocalisationManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "ui/windows/PlainViewUI.h"

#include <string>
#include <utility>

namespace kt7 {

namespace {

// All that changes with time: the texts, and what can be done.
std::string Words(const PlainContent& content) {
    std::string all;
    // A missing text still adds its line break, so a text that appears or vanishes doesn't shift
    // the others unnoticed.
    const auto add = [&all](const PlainContent::Text& text) { all += (text ? text->Value() : "") + '\n'; };
    const auto addButton = [&](const PlainContent::Button& button) {
        add(button.Label);
        if (button.Value) all += button.Value->Amount.ToString();
        all += button.IsEnabled ? "+\n" : "-\n";
    };
    add(content.Message);
    for (const PlainContent::Line& line : content.Lines) add(line.Words);
    for (const PlainContent::Button& button : content.Buttons) addButton(button);
    for (const PlainContent::Entry& entry : content.Entries) {
        add(entry.Name);
        add(entry.Details);
        if (entry.Operation) addButton(*entry.Operation);
    }
    return all;
}

} // namespace

PlainWindow::PlainWindow(IUIContext& uiContext, ModalWindowTypes type, Maker make)
    : PlainWindow(uiContext, type, make, make()) {}

// The content is made before the base class is built, because its Look chooses the path that goes
// there.
PlainWindow::PlainWindow(IUIContext& uiContext, ModalWindowTypes type, const Maker& make, PlainContent content)
    : ViewWindow(uiContext, type,
                 content.Look == PlainLooks::Dialog ? "ui/windows/PlainWindowUI" : "ui/windows/PlainListUI"),
      make_(make),
      content_(std::move(content)) {
    // This happens for the first content alone: a refresh replaces content_ but adds no further
    // closing action.
    AppendClosingAction(content_.OnClosed);
}
PlainWindow::~PlainWindow() = default;

ModalWindowCommonHeaderInfo PlainWindow::GetHeaderInfo(const IUIContext& uiContext) {
    ModalWindowCommonHeaderInfo info = ViewWindow::GetHeaderInfo(uiContext);
    if (info.LeaveHeader() && FullyHidesScreenItself()) info.Header = content_.Title;
    return info;
}

bool PlainWindow::Fill(platform::SceneObject& view) {
    ui_ = view.GetInChildren<PlainViewUI>();
    if (!ui_) return false;
    Configure();
    ui_->EachFrame = [call = Action<>(Bind<&PlainWindow::OnFrame>(this))] { call(); };
    wasShown_ = false;
    return true;
}

void PlainWindow::Configure() {
    language_ = UIContext().LocalisationManager()->CurrentLanguage();
    readAt_ = DateTimeReplacement::SecondsSinceStartup();
    ui_->Configure(content_, {Type(), Fn(this, [this] { Close(IModalWindowUICloseWindowFromUICases::CloseOnly); }),
                              Bind<&PlainWindow::OnClick>(this)});
}

void PlainWindow::OnFrame() {
    const auto held = Hold(this);
    if (!IsShown()) return;
    if (!wasShown_) {
        wasShown_ = true;
        if (content_.OnShown) isStale_ = true; // what it does can change what the window offers
        content_.OnShown();
    } else if (content_.IsOver()) {
        Close();
    } else if (!UIContext().ModalWindowManager()->IsTopmost(*this)) {
        isStale_ = true;
    } else if (UIContext().LocalisationManager()->CurrentLanguage() != language_) {
        Refresh(); // amounts and names that were put together speak the former one
    } else if (std::exchange(isStale_, false) && content_.IsLive) {
        // The exchange clears the mark even if the content isn't live, so such content stays as it
        // was first made until the language changes or RefreshTimes finds new words.
        Refresh();
    } else if (content_.TellsTime && DateTimeReplacement::SecondsSinceStartup() - readAt_ >= 1) {
        RefreshTimes();
    }
}

void PlainWindow::Refresh() {
    content_ = make_();
    Configure();
}

void PlainWindow::RefreshTimes() {
    // Set before the comparison, so that unchanged words also wait a full second until the maker
    // is asked again.
    readAt_ = DateTimeReplacement::SecondsSinceStartup();
    PlainContent now = make_();
    if (Words(now) == Words(content_)) return;
    now.Input = content_.Input; // the player may be typing
    content_ = std::move(now);
    Configure();
}

void PlainWindow::OnClick(const Func<bool>& clicked) {
    const auto held = Hold(this);
    if (!IsShown()) return;
    isStale_ = true;
    // An empty function closes the window, and so does one that answers true. After false it stays
    // open, and the mark set above lets OnFrame refresh live content.
    if (!clicked || clicked()) Close();
}

void PlainWindow::Close(IModalWindowUICloseWindowFromUICases) {
    const auto held = Hold(this);
    if (!IsShown() || !content_.OnCloseOnly) return;
    // Copied out first, so that the call after Close() doesn't depend on content_.
    const Action<> onCloseOnly = *content_.OnCloseOnly;
    Close();
    onCloseOnly();
}

BackKeyHandlerResults PlainWindow::OnBackKeyPressed() {
    // Elsewhere the base class calls Close with CloseOnly, which does nothing here without an
    // OnCloseOnly, yet the key still counts as handled.
    return IsShown() && Type() == ModalWindowTypes::MainMenu ? UIContext().OnBackKeyPressedInMainMenu()
                                                             : ViewWindow::OnBackKeyPressed();
}

} // namespace kt7
