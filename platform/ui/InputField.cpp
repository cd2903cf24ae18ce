#include "platform/ui/InputField.h"

#include "platform/host/Host.h"
#include "platform/input/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/Image.h"
#include "platform/ui/TextScript.h"

#include <algorithm>
#include <cmath>

namespace platform {
namespace {

// The field that is being edited, and a clipboard for where there is no host.
struct EditState {
    explicit EditState(World&) {}
    Ref<InputField> Field;
    std::string Clipboard;
};

EditState& Edit() { return World::Now().Service<EditState>(); }

// As much of a text as fits into that many 16-bit units, without a part of a character.
std::string Fitting(const std::string& text, int units) {
    size_t at = 0;
    while (at < text.size()) {
        size_t next = at;
        units -= NextCharacter(text, next) >= 0x10000 ? 2 : 1;
        if (units < 0) return text.substr(0, at);
        at = next;
    }
    return text;
}

int UnitsOf(const std::string& text) {
    int units = 0;
    for (size_t at = 0; at < text.size();) units += NextCharacter(text, at) >= 0x10000 ? 2 : 1;
    return units;
}

std::string OneLine(std::string text) {
    std::erase_if(text, [](char c) { return static_cast<unsigned char>(c) < ' ' || c == 0x7F; });
    return text;
}

size_t Before(const std::string& text, size_t place) { // with the marks on it
    while (place > 0) {
        do --place;
        while (place > 0 && (text[place] & 0xC0) == 0x80);
        size_t at = place;
        if (!IsMark(NextCharacter(text, at))) break;
    }
    return place;
}

size_t After(const std::string& text, size_t place) {
    if (place >= text.size()) return text.size();
    NextCharacter(text, place);
    for (size_t next = place; next < text.size(); place = next)
        if (!IsMark(NextCharacter(text, next))) break;
    return place;
}

} // namespace

InputField* InputField::Editing() { return Edit().Field; }

void InputField::SetString(std::string text) {
    text = OneLine(std::move(text));
    if (characterLimit_ > 0) text = Fitting(text, characterLimit_);
    string_ = std::move(text);
    composed_.clear();
    place_ = anchor_ = string_.size();
    Show();
}

void InputField::SetCharacterLimit(int limit) {
    characterLimit_ = limit;
    if (limit > 0 && UnitsOf(string_) > limit) SetString(string_);
}

void InputField::SetDisplay(Ref<Text> text) {
    display_ = text;
    if (text) text->SetLigatures(false);
    Show();
}

void InputField::SetPlaceholder(Ref<Graphic> graphic) {
    placeholder_ = graphic;
    Show();
}

void InputField::Switched(bool on) {
    if (!on) Cancel();
    Control::Switched(on);
    if (on) SetDisplay(display_);
}

void InputField::BeginEditing() {
    if (editing_ || !IsUsable()) return;
    if (InputField* other = Editing()) other->EndEditing();
    editing_ = true;
    Edit().Field = this;
    place_ = anchor_ = string_.size();
    shownSince_ = World::Now().Time().RealSeconds();
    const Rect rect = Owner().Get<RectTransform>() ? Owner().Get<RectTransform>()->LocalRect() : Rect();
    Input::Now().OpenKeyboard(Rect(Transform().PointToWorld(Vector3(rect.Min())).XY(), rect.Size()));
    Show();
}

void InputField::Cancel() {
    if (!std::exchange(editing_, false)) return;
    Edit().Field = nullptr;
    composed_.clear();
    Input::Now().CloseKeyboard();
    Show();
}

void InputField::EndEditing() {
    if (!editing_) return;
    if (!composed_.empty()) Type(std::exchange(composed_, {}));
    const Ref<InputField> self = this;
    Cancel();
    const std::string text = string_;
    if (self) EndEdit(text);
}

void InputField::Replace(size_t begin, size_t end, const std::string& text) {
    std::string rest = string_.substr(0, begin) + string_.substr(end), added = OneLine(text);
    if (characterLimit_ > 0) added = Fitting(added, characterLimit_ - UnitsOf(rest));
    rest.insert(begin, added);
    string_ = std::move(rest);
    place_ = anchor_ = begin + added.size();
}

void InputField::Type(const std::string& text) {
    if (!editing_) return;
    composed_.clear();
    Replace(std::min(place_, anchor_), std::max(place_, anchor_), text);
    Show();
}

void InputField::Compose(const std::string& text) {
    if (!editing_) return;
    if (!text.empty() && place_ != anchor_) Replace(std::min(place_, anchor_), std::max(place_, anchor_), "");
    composed_ = text;
    Show();
}

void InputField::MoveTo(size_t place, bool selecting) {
    place_ = std::min(place, string_.size());
    if (!selecting) anchor_ = place_;
    shownSince_ = World::Now().Time().RealSeconds();
    Show();
}

void InputField::Press(Keys key, bool selecting) {
    if (!editing_ || !composed_.empty()) return; // the input method has the keys
    const size_t low = std::min(place_, anchor_), high = std::max(place_, anchor_);
    const auto copy = [&] {
        const std::string chosen = string_.substr(low, high - low);
        if (chosen.empty()) return;
        Host::Exists() ? Host::Now().SetClipboard(chosen) : void(Edit().Clipboard = chosen);
    };
    switch (key) {
    case Keys::Left: return MoveTo(low != high && !selecting ? low : Before(string_, place_), selecting);
    case Keys::Right: return MoveTo(low != high && !selecting ? high : After(string_, place_), selecting);
    case Keys::Home: return MoveTo(0, selecting);
    case Keys::End: return MoveTo(string_.size(), selecting);
    case Keys::Backspace: Replace(low == high ? Before(string_, low) : low, high, ""); break;
    case Keys::Delete: Replace(low, low == high ? After(string_, high) : high, ""); break;
    case Keys::Return: return EndEditing();
    case Keys::SelectAll: anchor_ = 0; return MoveTo(string_.size(), true);
    case Keys::Copy: return copy();
    case Keys::Cut:
        copy();
        Replace(low, high, "");
        break;
    case Keys::Paste: Replace(low, high, Host::Exists() ? Host::Now().Clipboard() : Edit().Clipboard); break;
    }
    Show();
}

// Units from the start of the line to a byte of the shown text.
float InputField::OffsetOf(size_t place) const {
    const TextLines& lines = display_->Lines();
    if (lines.Lines.empty()) return 0;
    float at = lines.Lines.front().Start.x;
    for (const ShapedGlyph& glyph : display_->Shaped().Glyphs) {
        if (static_cast<size_t>(glyph.Byte) >= place) break;
        at += glyph.Advance * lines.Size;
    }
    return at;
}

size_t InputField::PlaceAt(Vector2 screenPoint) const {
    if (!display_) return string_.size();
    const float x = display_->Place().PointToLocal(Vector3(screenPoint, 0)).x;
    size_t best = 0;
    for (size_t place = 0;; place = After(string_, place)) {
        if (std::fabs(OffsetOf(place) - x) < std::fabs(OffsetOf(best) - x)) best = place;
        if (place >= string_.size()) return best;
    }
}

void InputField::OnPointerClick(const PointerEvent& event) {
    if (!IsUsable()) return;
    if (!editing_) return BeginEditing();
    MoveTo(PlaceAt(event.Position), false);
}

void InputField::OnBeginDrag(const PointerEvent& event) {
    if (editing_) MoveTo(PlaceAt(event.PressPosition), false);
}

void InputField::OnDrag(const PointerEvent& event) {
    if (editing_) MoveTo(PlaceAt(event.Position), true);
}

void InputField::OnFrame() {
    if (!editing_ || !caret_) return;
    const double blink = std::fmod(World::Now().Time().RealSeconds() - shownSince_, 1.0);
    if (Graphic* graphic = caret_->Owner().Get<Graphic>()) graphic->SetRendererAlpha(blink < 0.5 ? 1 : 0);
}

void InputField::Show() {
    if (placeholder_) placeholder_->SetRendererAlpha(string_.empty() && composed_.empty() ? 1 : 0);
    if (!display_) return;
    std::string shown = string_;
    shown.insert(place_, composed_);
    display_->SetString(shown);
    if (!editing_) {
        for (Ref<RectTransform>* part : {&caret_, &mark_})
            if (*part) Destroy(&(*part)->Owner());
        return;
    }
    const auto part = [&](const char* name, Color color) {
        SceneObject& object = Create<RectTransform>(name, &display_->Transform());
        Image& image = object.Add<Image>();
        image.SetTint(color);
        image.SetRaycastTarget(false);
        return object.Get<RectTransform>();
    };
    if (!mark_) mark_ = part("Selection", selectionColor_);
    if (!caret_) caret_ = part("Caret", display_->Tint());
    const TextLines& lines = display_->Lines();
    const float baseline = lines.Lines.empty() ? 0 : lines.Lines.front().Start.y;
    const float middle = baseline + (BaselineDepth - LineHeight / 2) * lines.Size;
    const size_t caret = place_ + composed_.size();
    const float from = OffsetOf(std::min(caret, anchor_)), to = OffsetOf(std::max(caret, anchor_));
    const float width = composed_.empty() ? to - from : OffsetOf(caret) - OffsetOf(place_);
    const auto put = [&](RectTransform& rect, float left, float wide) {
        rect.SetSizeDelta({wide, LineHeight * lines.Size});
        rect.SetPivot({0, 0.5f});
        rect.SetLocalPosition({left, middle, 0});
    };
    put(*mark_, composed_.empty() ? from : OffsetOf(place_), width);
    put(*caret_, OffsetOf(caret), std::max(lines.Size / 16, 1.0f));
}

} // namespace platform
