/*
 * Connects a row of toggles with a list of filters and reports the set ones as a bit mask. A
 * reconfiguration drops the old listeners and gives the filters new observable states, which the
 * widgets of the same index share. A change of a state comes back to OnToggleChanged, which
 * corrects the states as the option demands and then calls the callbacks once.
 */
#include "ui/widgets/displays/UIDisjunctiveFilterV2.h"

#include "platform/content/ComponentFields.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

#include <algorithm>

namespace kt7 {

using Options = DisjunctionsWithVisualInfoOptions;

IUIFilterEncapsulationCallbacks::~IUIFilterEncapsulationCallbacks() = default;

void UIDisjunctiveFilterV2::Describe(platform::Fields<UIDisjunctiveFilterV2>& fields) {
    fields("Toggles", &UIDisjunctiveFilterV2::Toggles);
    fields("LayoutGroup", &UIDisjunctiveFilterV2::LayoutGroup).Mark("OrSelf");
    fields("Spacings", &UIDisjunctiveFilterV2::Spacings);
}

void UIDisjunctiveFilterV2::DestroyInternal() { Unlisten(); }

void UIDisjunctiveFilterV2::Unlisten() {
    for (const Shown& shown : shown_) shown.Logic->Unlisten(shown.OnChanged);
    shown_.clear();
}

void UIDisjunctiveFilterV2::Reconfigure(const std::vector<const FilterToggle*>& toggles, Options option,
                                        IUIFilterEncapsulationCallbacks* callbacks) {
    Unlisten();
    callbacks_ = callbacks;
    option_ = option;
    const size_t count = std::min(toggles.size(), Toggles.size());
    // With Spacings of 40, 20 and 10, a row of two takes 20 and a row of five takes 10.
    if (count > 0 && LayoutGroup && !Spacings.empty())
        LayoutGroup->SetSpacing(static_cast<float>(Spacings[std::min(count, Spacings.size()) - 1]));
    shown_.resize(count);
    for (size_t i = 0; i < Toggles.size(); ++i) {
        const FilterToggle* const toggle = i < count ? toggles[i] : nullptr;
        if (toggle) {
            shown_[i].Logic = std::make_shared<ToggleEncapsulationV2CallbacksSimple>(
                toggle->InitiallySet(), toggle->Enabled(), UIContext()->ObservableObjectContext());
            shown_[i].OnChanged = Fn(this, [this, i](bool value) { OnToggleChanged(i, value); });
            shown_[i].Logic->Listen(shown_[i].OnChanged, false);
        }
        if (!Toggles[i]) continue;
        // A filter that is not shown keeps its state and its bit, so the bits of the others don't
        // shift.
        if (toggle && toggle->Shown())
            Toggles[i]->Reconfigure(ToggleReplacementV2Callbacks(toggle->Text(), toggle->Sprite(), shown_[i].Logic));
        else
            Toggles[i]->Reconfigure(std::nullopt);
    }
}

void UIDisjunctiveFilterV2::OnToggleChanged(size_t index, bool value) {
    // Correcting a state below may call this method again through its listener; the flag ends such
    // nested calls.
    if (ignoreOnToggleChanged_) return;
    ignoreOnToggleChanged_ = true;
    const auto mask = [this] {
        uint32_t on = 0;
        for (size_t i = 0; i < shown_.size(); ++i)
            if (shown_[i].Logic->Get()) on |= uint32_t(1) << i;
        return on;
    };
    // With ExactlyOne and toggle 0 on, switching on toggle 2 clears toggle 0: the mask goes from 5
    // to 4.
    if (option_ != Options::FullFlexibility && option_ != Options::AtLeastOne)
        for (size_t i = 0; i < shown_.size(); ++i)
            if (i != index) shown_[i].Logic->SetAndReturnIfSet(false);
    const bool needsOne = option_ == Options::ExactlyOne || option_ == Options::AtLeastOne;
    // Switching off the last toggle sets it again, so the callbacks get the unchanged mask.
    if (!value && needsOne && mask() == 0) shown_[index].Logic->SetAndReturnIfSet(true);

    // The callback may destroy this row, so the flag is written only if the reference still holds.
    const platform::Ref<UIDisjunctiveFilterV2> self(this);
    if (callbacks_) callbacks_->OnUIFilterChanged(*this, mask());
    if (self) ignoreOnToggleChanged_ = false;
}

} // namespace kt7
