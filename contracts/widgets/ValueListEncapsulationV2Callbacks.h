#pragma once

#include "contracts/widgets/SelectorHelpers.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"

#include <memory>
#include <vector>

namespace kt7 {

// The logic behind a list of values of which the player chooses one.
class IValueListEncapsulationV2Callbacks {
public:
    virtual ~IValueListEncapsulationV2Callbacks();

    virtual bool SetAndReturnIfSet(const ValueListEntryV2& entry) = 0;
    virtual ValueListEntryV2 Get() = 0;
    virtual IObservableObject<bool>& IsInteractable() = 0;
    virtual void Listen(const Action<ValueListEntryV2>& onChanged, bool invokeNow) = 0;
    virtual void Unlisten(const Action<ValueListEntryV2>& onChanged) = 0;
    virtual void ResetInteractable(bool interactable) = 0;
};

class IValueListEncapsulationV2CallbacksBounded : public virtual IValueListEncapsulationV2Callbacks {
public:
    virtual const std::vector<ValueListEntryV2>& AllEntries() = 0;
    virtual const std::vector<ValueListEntryV2>& SupportedEntries() = 0; // entries that can be chosen
    virtual bool SetExternallyAndReturnIfSet(const ValueListObject& object) = 0;
};

class IValueListEncapsulationV2CallbacksUnbounded : public virtual IValueListEncapsulationV2Callbacks {
public:
    virtual SelectorV2ISelectorHelper& SelectorHelper() = 0;
};

// Stores the chosen entry of a list of values. Accepts every entry, without checking that it is supported.
class ValueListEncapsulationV2CallbacksBase : public virtual IValueListEncapsulationV2Callbacks {
public:
    ValueListEncapsulationV2CallbacksBase(bool interactable, ValueListEntryV2 defaultEntry,
                                          const ObservableObjectBaseContext& context);
    ~ValueListEncapsulationV2CallbacksBase() override;

    bool SetAndReturnIfSet(const ValueListEntryV2& entry) override;
    ValueListEntryV2 Get() override { return value_; }
    IObservableObject<bool>& IsInteractable() override { return isInteractable_.Get(); }
    void Listen(const Action<ValueListEntryV2>& onChanged, bool invokeNow) override;
    void Unlisten(const Action<ValueListEntryV2>& onChanged) override;
    void ResetInteractable(bool interactable) override { isInteractable_.Reset(interactable); }

private:
    InteractableFlag isInteractable_;
    ListenerList<ValueListEntryV2> onValueChanged_;
    ValueListEntryV2 value_;
};

// A list of values that accepts only supported entries.
class ValueListEncapsulationV2CallbacksBounded : public ValueListEncapsulationV2CallbacksBase,
                                                 public virtual IValueListEncapsulationV2CallbacksBounded {
public:
    ValueListEncapsulationV2CallbacksBounded(bool interactable, std::vector<ValueListEntryV2> allEntries,
                                             std::vector<ValueListEntryV2> supportedEntries,
                                             ValueListEntryV2 defaultEntry, const ObservableObjectBaseContext& context);
    ValueListEncapsulationV2CallbacksBounded(bool interactable, const std::vector<ValueListEntryV2>& allEntries,
                                             ValueListEntryV2 defaultEntry, const ObservableObjectBaseContext& context)
        : ValueListEncapsulationV2CallbacksBounded(interactable, allEntries, allEntries, std::move(defaultEntry),
                                                   context) {}

    bool SetAndReturnIfSet(const ValueListEntryV2& entry) override;
    const std::vector<ValueListEntryV2>& AllEntries() override { return allEntries_; }
    const std::vector<ValueListEntryV2>& SupportedEntries() override { return supportedEntries_; }
    bool SetExternallyAndReturnIfSet(const ValueListObject& object) override;

private:
    const ValueListEntryV2* FindSupported(const ValueListObject& object) const;

    std::vector<ValueListEntryV2> allEntries_;
    std::vector<ValueListEntryV2> supportedEntries_;
};

// A list of values that isn't stored: a SelectorV2SelectorHelperImplIHelper returns the next or previous value.
template <class T>
class ValueListEncapsulationV2CallbacksUnbounded final : public ValueListEncapsulationV2CallbacksBase,
                                                         public virtual IValueListEncapsulationV2CallbacksUnbounded {
public:
    ValueListEncapsulationV2CallbacksUnbounded(bool interactable,
                                               std::shared_ptr<SelectorV2SelectorHelperImplIHelper<T>> helper,
                                               std::optional<T> defaultValue,
                                               const ObservableObjectBaseContext& context)
        : ValueListEncapsulationV2CallbacksUnbounded(
              interactable, SelectorV2SelectorHelperImpl<T>(std::move(defaultValue), std::move(helper)), context) {}

    SelectorV2SelectorHelperImpl<T>& SelectorHelper() override { return selectorHelper_; }

private:
    ValueListEncapsulationV2CallbacksUnbounded(bool interactable, SelectorV2SelectorHelperImpl<T> selectorHelper,
                                               const ObservableObjectBaseContext& context)
        : ValueListEncapsulationV2CallbacksBase(interactable, selectorHelper.CurrentEntry(), context),
          selectorHelper_(std::move(selectorHelper)) {}

    SelectorV2SelectorHelperImpl<T> selectorHelper_;
};

} // namespace kt7
