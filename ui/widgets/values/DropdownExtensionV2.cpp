/*
 * Shows value list entries as the options of a dropdown. SetAllEntries turns each entry into an
 * option at the same index, which lets CurrentEntry and SetCurrentEntry translate between the two
 * by position. Sprites are requested on behalf of this object and given back when the entries are
 * replaced or the dropdown is destroyed. Opening the list registers for the back key, closing it
 * deregisters.
 */
#include "ui/widgets/values/DropdownExtensionV2.h"

#include "contracts/pictures/I2DThumbnailInfo.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/ScrollArea.h"

#include <algorithm>

namespace kt7 {

DropdownExtensionV2::~DropdownExtensionV2() = default;

void DropdownExtensionV2::Describe(platform::Fields<DropdownExtensionV2>& fields) { fields.Base<platform::Dropdown>(); }

void DropdownExtensionV2::OnDestroyed() {
    // Covers a dropdown that is destroyed while its list is open; otherwise the back key manager
    // would keep a registration for it.
    OnListClosing();
    ReleaseAllEntries();
}

void DropdownExtensionV2::SetAllEntries(std::vector<ValueListEntryV2> entries) {
    // Must come before the assignment, since it gives back the sprites of whatever allEntries_
    // holds at that moment.
    ReleaseAllEntries();
    allEntries_ = std::move(entries);
    std::vector<platform::DropdownOption> options;
    for (ValueListEntryV2& entry : allEntries_) {
        const std::shared_ptr<const IString> text = entry.GetText(*uiContext_);
        options.push_back({text ? text->Value() : std::string(),
                           entry.GetThumbnailInfo(*uiContext_)->GetSpriteUseWisely(*uiContext_, this)});
    }
    SetOptions(std::move(options));
}

void DropdownExtensionV2::ReleaseAllEntries() {
    // The exchange empties the member first, so a second call releases nothing.
    for (ValueListEntryV2& entry : std::exchange(allEntries_, {}))
        entry.GetThumbnailInfo(*uiContext_)->ReleaseSpriteUseWisely(*uiContext_, this);
}

ValueListEntryV2 DropdownExtensionV2::CurrentEntry() const {
    // A negative value becomes a huge index in the cast and thus also yields an empty entry.
    const auto index = static_cast<size_t>(Value());
    return index < allEntries_.size() ? allEntries_[index] : ValueListEntryV2();
}

void DropdownExtensionV2::SetCurrentEntry(const ValueListEntryV2& entry) {
    const auto found =
        std::ranges::find_if(allEntries_, [&](const ValueListEntryV2& other) { return other.IsSameObject(entry); });
    SetValue(found == allEntries_.end() ? 0 : static_cast<int>(found - allEntries_.begin()));
}

void DropdownExtensionV2::SetStateTransitionHandler(StateTransitionHelper::Handlers handlers) {
    stateTransitionHelper_.SetStateTransitionHandler(Owner(), std::move(handlers), State());
}

void DropdownExtensionV2::OnState(platform::SelectionStates state, bool instant) {
    stateTransitionHelper_.DoStateTransition(Owner(), state, instant);
}

BackKeyHandlerResults DropdownExtensionV2::OnBackKeyPressed() {
    return IsOpen() ? BackKeyHandlerResults::Handled : BackKeyHandlerResults::NotHandledContinue;
}

void DropdownExtensionV2::OnListOpening() {
    if (IBackKeyManager* const keys = uiContext_ ? uiContext_->BackKeyManager() : nullptr; keys && !listensToBackKey_) {
        keys->Register(*this);
        listensToBackKey_ = true;
    }
    ScrollToSelected();
}

void DropdownExtensionV2::OnListClosing() {
    // The flag makes repeated calls harmless, such as the one from OnDestroyed after a normal
    // close.
    if (std::exchange(listensToBackKey_, false)) uiContext_->BackKeyManager()->Deregister(*this);
}

void DropdownExtensionV2::ScrollToSelected() {
    auto* const scroll = OpenedList() ? OpenedList()->Owner().GetInChildren<platform::ScrollView>() : nullptr;
    const size_t last = Options().size() - 1;
    // The position runs from 1 at the top to 0 at the bottom: value 1 of five options gives 1 -
    // 1/4 = 0.75. A single option would divide by zero and gets 1. For no options `last` wraps
    // around, but is then not used.
    if (scroll && !Options().empty())
        scroll->SetNormalizedPosition({0, last == 0 ? 1 : 1 - static_cast<float>(Value()) / static_cast<float>(last)});
}

} // namespace kt7
