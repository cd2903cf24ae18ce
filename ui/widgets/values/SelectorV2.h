/*
 * Declares two interchangeable controls for choosing a value, both driven through
 * IValueListExtensionV2. An owner calls InitWith to supply the values, uses SetCurrentEntry to
 * show one, and listens to OnChanged for the player's choices. SelectorV2 leaves the current entry
 * to a helper object, whereas SelectorV2AllShown keeps the entries and the current one itself.
 * Both remember whether they are interactable and pass that state to a StateTransitionHelper.
 */
#pragma once

#include "contracts/widgets/SelectorHelpers.h"
#include "platform/drawing/Sprite.h"
#include "platform/ui/Signal.h"
#include "ui/widgets/values/IValueListExtensionV2.h"

#include <memory>

namespace kt7 {

class ButtonReplacementV2;
class EffectV2Base;
class ImageReplacementV2;
class TextReplacementV2;

// Steps through values with two buttons.
class SelectorV2 final : public ComponentExtensionBase,
                         public IValueListExtensionV2,
                         public IValueListExtensionV2WithPreviousAndNext {
public:
    using ISelectorHelper = SelectorV2ISelectorHelper;

    platform::Ref<ButtonReplacementV2> ButtonNext, ButtonPrev;
    // Shows the number of entries that the helper reports.
    platform::Ref<TextReplacementV2> CountText;
    platform::Ref<TextReplacementV2> SelectionText;
    platform::Ref<ImageReplacementV2> SelectionIcon;
    // Set while the current entry has no object, and unset otherwise.
    platform::Ref<EffectV2Base> EffectNoEntry;

    platform::Signal<ValueListEntryV2> OnChanged; // only for changes by the player

    // Sets where the values come from. Call SetCurrentEntry afterwards: only that updates what is shown.
    void InitWith(std::shared_ptr<SelectorV2ISelectorHelper> selectorHelper);

    void SetStateTransitionHandler(StateTransitionHelper::Handlers handlers) override;
    ValueListEntryV2 CurrentEntry() const override;
    void SetCurrentEntry(const ValueListEntryV2& entry) override;
    bool Interactable() const override { return interactable_; }
    void SetInteractable(bool interactable) override;
    // May be called before InitWith, as the values are stored and applied once there is a helper.
    void SetPreviousAndNextButtonInfo(std::shared_ptr<const IString> textPrevious,
                                      const platform::Sprite& spritePrevious, std::shared_ptr<const IString> textNext,
                                      const platform::Sprite& spriteNext) override;

    static void Describe(platform::Fields<SelectorV2>& fields);

protected:
    void DestroyInternal() override;

private:
    // Moves to the next entry if next is true, otherwise to the previous one, and raises OnChanged
    // if the helper moved.
    void Step(bool next);
    void Populate();
    void ConfigurePrevNext();
    void ReleaseEntry(const ValueListEntryV2& entry);
    // Makes the callback that the helper receives with each change of entry, bound to
    // ReleaseEntry.
    SelectorV2ISelectorHelper::Release Release();

    // Null until InitWith. Until then CurrentEntry returns an empty entry, and stepping and
    // populating do nothing.
    std::shared_ptr<SelectorV2ISelectorHelper> selectorHelper_;
    std::shared_ptr<const IString> textPrevious_, textNext_;
    platform::Sprite spritePrevious_, spriteNext_;
    // Starts as false, so both buttons are forbidden until SetInteractable(true).
    bool interactable_ = false;
    StateTransitionHelper stateTransitionHelper_;
};

// Shows the values as toggles. No template uses it so far.
class SelectorV2AllShown final : public ComponentExtensionBase, public IValueListExtensionV2 {
public:
    std::vector<platform::Ref<class ToggleReplacementV2>> Toggles; // limit the number of values that can be shown
    platform::Ref<TextReplacementV2> SelectionText;
    platform::Ref<ImageReplacementV2> SelectionIcon;

    platform::Signal<ValueListEntryV2> OnChanged; // only for changes by the player

    // Entries beyond the number of toggles are not shown, and those not in supportedEntries are
    // marked as unsupported. Can be called again; the previous entries are released first.
    void InitWith(std::vector<ValueListEntryV2> allEntries, const std::vector<ValueListEntryV2>& supportedEntries,
                  const ValueListEntryV2& currentEntry);

    void SetStateTransitionHandler(StateTransitionHelper::Handlers handlers) override;
    ValueListEntryV2 CurrentEntry() const override { return currentEntry_; }
    // Changes only the text and icon beside the toggles, not the toggles themselves.
    void SetCurrentEntry(const ValueListEntryV2& entry) override;

    bool Interactable() const override { return interactable_; }
    void SetInteractable(bool interactable) override;

    static void Describe(platform::Fields<SelectorV2AllShown>& fields);

protected:
    void DestroyInternal() override;

private:
    // What belongs to one toggle in use: its on/off logic, and the listener, kept so that it can
    // be removed again.
    struct Shown {
        std::shared_ptr<IToggleEncapsulationV2Callbacks> Logic;
        Action<bool> OnChanged;
    };
    void OnToggleChanged(size_t index, bool value);
    void Populate();
    void ReleaseCurrentEntry();
    void ReleaseAllEntries();

    // Holds all entries, even those without a toggle, so SetCurrentEntry can find them too.
    std::vector<ValueListEntryV2> allEntries_;
    // Runs parallel to the start of allEntries_ and Toggles, and is never longer than either.
    std::vector<Shown> shown_;
    ValueListEntryV2 currentEntry_;
    // The first flag is true while OnToggleChanged is at work, to suppress the changes it causes
    // itself.
    bool ignoreOnToggleChanged_ = false, interactable_ = false;
    StateTransitionHelper stateTransitionHelper_;
};

} // namespace kt7
