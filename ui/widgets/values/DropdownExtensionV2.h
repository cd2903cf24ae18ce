/*
 * Joins the platform's dropdown with the value list interface and the back key callbacks. A
 * context has to be set before the entries, because their texts and sprites are obtained through
 * it.
 */
#pragma once

#include "core/backkey/IBackKeyManager.h"
#include "platform/ui/Dropdown.h"
#include "ui/widgets/values/IValueListExtensionV2.h"

#include <vector>

namespace kt7 {

class IUIContext;

// A dropdown for a list of ValueListEntryV2. While it is open, the back key does nothing.
class DropdownExtensionV2 final : public platform::Dropdown, public IValueListExtensionV2, public IBackKeyCallbacks {
public:
    ~DropdownExtensionV2() override;

    // The context is not owned. It must stay valid and unchanged while there are entries or the
    // list is open, as sprites and the back key registration are given back through it.
    void SetUIContext(const IUIContext* uiContext) { uiContext_ = uiContext; }
    void SetAllEntries(std::vector<ValueListEntryV2> entries);
    const std::vector<ValueListEntryV2>& AllEntries() const { return allEntries_; }

    void SetStateTransitionHandler(StateTransitionHelper::Handlers handlers) override;
    ValueListEntryV2 CurrentEntry() const override;
    void SetCurrentEntry(const ValueListEntryV2& entry) override; // for an unknown one selects the first
    // Both bases declare this method; the qualified call reaches the dropdown's own and avoids
    // endless recursion.
    bool Interactable() const override { return platform::Dropdown::Interactable(); }
    void SetInteractable(bool interactable) override { platform::Dropdown::SetInteractable(interactable); }

    BackKeyHandlerResults OnBackKeyPressed() override;
    void OnListOpening() override;
    void OnListClosing() override;
    void OnState(platform::SelectionStates state, bool instant) override;
    void OnDestroyed() override;

    static void Describe(platform::Fields<DropdownExtensionV2>& fields);

private:
    void ReleaseAllEntries();
    void ScrollToSelected();

    const IUIContext* uiContext_ = nullptr;
    std::vector<ValueListEntryV2> allEntries_;
    // True from registering with the back key manager until deregistering, so that neither happens
    // twice.
    bool listensToBackKey_ = false;
    StateTransitionHelper stateTransitionHelper_;
};

} // namespace kt7
