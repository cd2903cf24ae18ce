#pragma once

#include "contracts/widgets/ValueListEntryV2.h"
#include "ui/widgets/base/StateTransitions.h"

#include <memory>

namespace kt7 {

class IString;

// How a value list shows its values: as a dropdown, with buttons for the previous and next one, or all at once.
class IValueListExtensionV2 {
public:
    virtual ~IValueListExtensionV2();
    virtual void SetStateTransitionHandler(StateTransitionHelper::Handlers handlers) = 0;
    virtual ValueListEntryV2 CurrentEntry() const = 0;
    virtual void SetCurrentEntry(const ValueListEntryV2& entry) = 0;
    virtual bool Interactable() const = 0;
    virtual void SetInteractable(bool interactable) = 0;
};

class IValueListExtensionV2WithPreviousAndNext {
public:
    virtual ~IValueListExtensionV2WithPreviousAndNext();
    virtual void SetPreviousAndNextButtonInfo(std::shared_ptr<const IString> textPrevious,
                                              const platform::Sprite& spritePrevious,
                                              std::shared_ptr<const IString> textNext,
                                              const platform::Sprite& spriteNext) = 0;
};

} // namespace kt7
