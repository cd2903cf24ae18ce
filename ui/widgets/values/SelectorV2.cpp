/*
 * Lets the player choose one value, either by stepping with two buttons or by switching on one of
 * several toggles. In the button version, a click runs Step, which moves the helper's current
 * entry, raises OnChanged and then redraws text, icon, effect and buttons from the helper. In the
 * toggle version, each shown entry has its own logic object, whose listener raises OnChanged and
 * keeps the toggles exclusive. Both versions release an entry from the icon or toggle that
 * displayed it before they drop it, so InitWith and DestroyInternal start by releasing.
 */
#include "ui/widgets/values/SelectorV2.h"

#include "core/observables/ObservableObjectBase.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

#include <algorithm>

namespace kt7 {

using platform::SelectionStates;

IValueListExtensionV2::~IValueListExtensionV2() = default;
IValueListExtensionV2WithPreviousAndNext::~IValueListExtensionV2WithPreviousAndNext() = default;

namespace {

SelectionStates StateOf(bool interactable) {
    return interactable ? SelectionStates::Normal : SelectionStates::Disabled;
}

// Both targets are optional, so a template may show just the text, just the icon or neither.
void ShowEntry(const IUIContext& context, ValueListEntryV2 entry, const platform::Ref<TextReplacementV2>& text,
               const platform::Ref<ImageReplacementV2>& icon) {
    if (text) text->Reconfigure(entry.GetText(context));
    if (icon) entry.ApplyTo(context, *icon);
}

} // namespace

void SelectorV2::Describe(platform::Fields<SelectorV2>& fields) {
    fields("ButtonNext", &SelectorV2::ButtonNext);
    fields("ButtonPrev", &SelectorV2::ButtonPrev);
    fields("CountText", &SelectorV2::CountText).Optional();
    fields("SelectionText", &SelectorV2::SelectionText).Optional();
    fields("SelectionIcon", &SelectorV2::SelectionIcon).Optional();
    fields("EffectNoEntry", &SelectorV2::EffectNoEntry).Optional();
}

void SelectorV2::DestroyInternal() {
    // Sets an empty entry and passes the release callback along, so that the helper can have the
    // old entry released from the icon.
    if (selectorHelper_) selectorHelper_->SetCurrentEntry({}, Release());
}

SelectorV2ISelectorHelper::Release SelectorV2::Release() { return Bind<&SelectorV2::ReleaseEntry>(this); }

// Does nothing for an entry without an object or a selector without an icon. The copy is there
// because the parameter is const.
void SelectorV2::ReleaseEntry(const ValueListEntryV2& entry) {
    ValueListEntryV2 released = entry;
    if (SelectionIcon && entry.HasObject()) released.Release(*UIContext(), *SelectionIcon);
}

void SelectorV2::InitWith(std::shared_ptr<SelectorV2ISelectorHelper> selectorHelper) {
    // The old helper has to give up its entry before it is replaced, since afterwards nothing here
    // refers to that entry any more.
    if (selectorHelper_) selectorHelper_->SetCurrentEntry({}, Release());
    selectorHelper_ = std::move(selectorHelper);
}

ValueListEntryV2 SelectorV2::CurrentEntry() const {
    return selectorHelper_ ? selectorHelper_->CurrentEntry() : ValueListEntryV2();
}

// Without a helper the call is ignored. OnChanged is not raised, so code that sets an entry here
// is not told about its own change.
void SelectorV2::SetCurrentEntry(const ValueListEntryV2& entry) {
    if (!selectorHelper_) return;
    selectorHelper_->SetCurrentEntry(entry, Release());
    Populate();
}

void SelectorV2::Step(bool next) {
    if (!selectorHelper_) return;
    // A listener of OnChanged may destroy this selector, so the reference is tested before any
    // member is used again.
    const platform::Ref<SelectorV2> self(this);
    // The helper returns false if it did not move, and then neither the listeners nor the display
    // need to know.
    if (!(next ? selectorHelper_->SetNextEntry(Release()) : selectorHelper_->SetPreviousEntry(Release()))) return;
    OnChanged(selectorHelper_->CurrentEntry());
    if (self) Populate(); // listeners may have selected another entry
}

void SelectorV2::Populate() {
    if (!selectorHelper_) return;
    // Reads the entry from the helper instead of taking it as a parameter, so the display is right
    // even if a listener has replaced the entry during Step.
    const ValueListEntryV2 entry = selectorHelper_->CurrentEntry();
    ShowEntry(*UIContext(), entry, SelectionText, SelectionIcon);
    if (EffectNoEntry) EffectNoEntry->SetOrUnset(!entry.HasObject());
    ConfigurePrevNext();
}

// Rebuilds both buttons from scratch, because whether a step is possible depends on the current
// entry. It has to run after each change of entry, of button texts or sprites, or of
// interactability.
void SelectorV2::ConfigurePrevNext() {
    if (!selectorHelper_) return;
    const auto configure = [this](const platform::Ref<ButtonReplacementV2>& button, const platform::Sprite& sprite,
                                  const std::shared_ptr<const IString>& text, bool next, bool can) {
        if (!button) return;
        // The permission is computed now and captured as a plain bool. With a next entry but
        // interactable_ false it stays false until the next ConfigurePrevNext, even if
        // interactable_ changes in between.
        const auto operation = std::make_shared<OperationWithMethodAndPermission<>>(
            Fn(this, [this, next] { Step(next); }), Fn([can = can && interactable_] { return can; }));
        button->Reconfigure(
            ButtonReplacementV2Callbacks(sprite, operation->AsButtonEncapsulationV2Callbacks(*UIContext()), text));
    };
    configure(ButtonNext, spriteNext_, textNext_, true, selectorHelper_->HasNextEntry());
    configure(ButtonPrev, spritePrevious_, textPrevious_, false, selectorHelper_->HasPreviousEntry());
    // Shows how many entries there are, not the position of the current one.
    if (CountText) CountText->Reconfigure(TextReplacementV2Callbacks(std::to_string(selectorHelper_->EntryCount())));
}

void SelectorV2::SetPreviousAndNextButtonInfo(std::shared_ptr<const IString> textPrevious,
                                              const platform::Sprite& spritePrevious,
                                              std::shared_ptr<const IString> textNext,
                                              const platform::Sprite& spriteNext) {
    textPrevious_ = std::move(textPrevious);
    spritePrevious_ = spritePrevious;
    textNext_ = std::move(textNext);
    spriteNext_ = spriteNext;
    // Before InitWith this returns at once. The stored values are then used when SetCurrentEntry
    // first populates the selector.
    ConfigurePrevNext();
}

void SelectorV2::SetInteractable(bool interactable) {
    // Must be stored first, because ConfigurePrevNext reads it to allow or forbid the buttons.
    interactable_ = interactable;
    ConfigurePrevNext();
    stateTransitionHelper_.DoStateTransition(Owner(), StateOf(interactable), true);
}

void SelectorV2::SetStateTransitionHandler(StateTransitionHelper::Handlers handlers) {
    // Passes the present state along, so the handlers start from Disabled if SetInteractable(true)
    // has not been called yet.
    stateTransitionHelper_.SetStateTransitionHandler(Owner(), std::move(handlers), StateOf(interactable_));
}

void SelectorV2AllShown::Describe(platform::Fields<SelectorV2AllShown>& fields) {
    fields("Toggles", &SelectorV2AllShown::Toggles);
    fields("SelectionText", &SelectorV2AllShown::SelectionText).Optional();
    fields("SelectionIcon", &SelectorV2AllShown::SelectionIcon).Optional();
}

void SelectorV2AllShown::DestroyInternal() {
    ReleaseAllEntries();
    ReleaseCurrentEntry();
}

void SelectorV2AllShown::InitWith(std::vector<ValueListEntryV2> allEntries,
                                  const std::vector<ValueListEntryV2>& supportedEntries,
                                  const ValueListEntryV2& currentEntry) {
    // Both releases use the old currentEntry_, allEntries_ and shown_, so they must come before
    // the new values are stored.
    ReleaseCurrentEntry();
    ReleaseAllEntries();
    allEntries_ = std::move(allEntries);
    currentEntry_ = currentEntry;
    const IUIContext& context = *UIContext();
    // The shorter list decides. With 5 entries and 3 toggles, entries 3 and 4 are not shown; with
    // 2 entries and 3 toggles, the last toggle is left over for the loop below.
    shown_.resize(std::min(allEntries_.size(), Toggles.size()));
    for (size_t i = 0; i < shown_.size(); ++i) {
        const ValueListEntryV2& entry = allEntries_[i];
        // An entry that is missing from supportedEntries still gets a toggle, but with supported
        // false.
        const bool supported = std::ranges::any_of(
            supportedEntries, [&](const ValueListEntryV2& other) { return entry.IsSameObject(other); });
        shown_[i].Logic = std::make_shared<ToggleEncapsulationV2CallbacksSimple>(
            entry.IsSameObject(currentEntry), supported, context.ObservableObjectContext());
        // The action is kept in shown_ so that ReleaseAllEntries can pass the same one to
        // Unlisten. It captures the index, which stays valid because shown_ is only rebuilt after
        // all listeners are removed.
        shown_[i].OnChanged = Fn(this, [this, i](bool value) { OnToggleChanged(i, value); });
        if (Toggles[i]) ValueListEntryV2(entry).ApplyTo(context, *Toggles[i], shown_[i].Logic);
        shown_[i].Logic->Listen(shown_[i].OnChanged, false);
    }
    // Toggles without an entry are configured with no callbacks, so they don't keep an entry from
    // an earlier InitWith.
    for (size_t i = shown_.size(); i < Toggles.size(); ++i)
        if (Toggles[i]) Toggles[i]->Reconfigure(std::nullopt);
    Populate();
}

// Reports the value that the player has chosen, and keeps exactly one toggle on.
void SelectorV2AllShown::OnToggleChanged(size_t index, bool value) {
    // Switching toggles below calls this method again through their listeners. The flag makes
    // those nested calls return.
    if (ignoreOnToggleChanged_) return;
    ignoreOnToggleChanged_ = true;
    const platform::Ref<SelectorV2AllShown> self(this);
    for (size_t i = 0; i < shown_.size(); ++i)
        if (i != index) shown_[i].Logic->SetAndReturnIfSet(false);
    // If toggle 2 is switched on while 0 is on, the loop switches 0 off and entry 2 is reported.
    // If the player switches off the toggle that is on, it is switched on again and nothing is
    // reported. currentEntry_ is not changed here; text and icon follow with SetCurrentEntry.
    if (value)
        OnChanged(allEntries_[index]);
    else
        shown_[index].Logic->SetAndReturnIfSet(true);
    if (self) ignoreOnToggleChanged_ = false;
}

void SelectorV2AllShown::SetCurrentEntry(const ValueListEntryV2& entry) {
    ReleaseCurrentEntry();
    const auto found =
        std::ranges::find_if(allEntries_, [&](const ValueListEntryV2& other) { return other.IsSameObject(entry); });
    // An entry that is not in the list falls back to the first one: with A and B in the list,
    // asking for C selects A. An empty list gives an empty entry.
    currentEntry_ = found != allEntries_.end() ? *found
                    : allEntries_.empty()      ? ValueListEntryV2()
                                               : allEntries_.front();
    Populate();
}

void SelectorV2AllShown::Populate() { ShowEntry(*UIContext(), currentEntry_, SelectionText, SelectionIcon); }

void SelectorV2AllShown::ReleaseCurrentEntry() {
    if (SelectionIcon && currentEntry_.HasObject()) currentEntry_.Release(*UIContext(), *SelectionIcon);
}

// Relies on shown_[i], allEntries_[i] and Toggles[i] belonging together. Clearing shown_ at the
// end makes a second call harmless.
void SelectorV2AllShown::ReleaseAllEntries() {
    for (size_t i = 0; i < shown_.size(); ++i) {
        shown_[i].Logic->Unlisten(shown_[i].OnChanged);
        if (Toggles[i]) allEntries_[i].Release(*UIContext(), *Toggles[i], shown_[i].Logic);
    }
    shown_.clear();
}

void SelectorV2AllShown::SetInteractable(bool interactable) {
    interactable_ = interactable;
    stateTransitionHelper_.DoStateTransition(Owner(), StateOf(interactable), true);
}

void SelectorV2AllShown::SetStateTransitionHandler(StateTransitionHelper::Handlers handlers) {
    stateTransitionHelper_.SetStateTransitionHandler(Owner(), std::move(handlers), StateOf(interactable_));
}

} // namespace kt7
