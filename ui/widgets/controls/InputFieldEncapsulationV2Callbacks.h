#pragma once

#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/enums/IconTypesV2.h"

#include <memory>
#include <optional>
#include <string>

namespace kt7 {

class GameBase;
class IGivenNameManager;
class IGivenNamedWritable;
class IString;

// The logic behind an input field. SetAndReturnIfSet is only called when the player has finished editing.
class IInputFieldEncapsulationV2Callbacks {
public:
    virtual ~IInputFieldEncapsulationV2Callbacks();

    virtual int MaxLength() = 0; // in UTF-16 code units; 0: unlimited
    virtual IObservableObject<bool>& IsInteractable() = 0;
    virtual bool SetAndReturnIfSet(const std::string& text) = 0; // if false, the field shows Get() again
    virtual std::string Get() = 0;
    virtual std::shared_ptr<const IString> Placeholder() = 0; // shown while the field is empty
    virtual std::optional<IconTypesV2> DescriptiveIcon() = 0;
    virtual std::shared_ptr<const IString> DescriptiveText() = 0;
    virtual void ResetInteractable(bool interactable) = 0;
};

// Edits the given name of a creature or container. Does nothing if `named` is null.
class InputFieldEncapsulationV2CallbacksGivenNameImpl final : public IInputFieldEncapsulationV2Callbacks {
public:
    InputFieldEncapsulationV2CallbacksGivenNameImpl(GameBase& game, std::shared_ptr<IGivenNamedWritable> named,
                                                    bool interactable);

    int MaxLength() override;
    IObservableObject<bool>& IsInteractable() override { return isInteractable_.Get(); }
    bool SetAndReturnIfSet(const std::string& text) override;
    std::string Get() override;
    std::shared_ptr<const IString> Placeholder() override;
    std::optional<IconTypesV2> DescriptiveIcon() override { return IconTypesV2::None; }
    std::shared_ptr<const IString> DescriptiveText() override;
    void ResetInteractable(bool interactable) override { isInteractable_.Reset(interactable); }

private:
    std::shared_ptr<IGivenNamedWritable> named_;
    IGivenNameManager& givenNameManager_;
    InteractableFlag isInteractable_;
};

// Edits any text by a getter and a setter. The setter returns false to refuse a text.
class InputFieldEncapsulationV2CallbacksSimpleImpl final : public IInputFieldEncapsulationV2Callbacks {
public:
    InputFieldEncapsulationV2CallbacksSimpleImpl(Func<std::string> getter, Func<bool, std::string> setter,
                                                 bool defaultInteractable, std::shared_ptr<const IString> placeholder,
                                                 int maxLength, std::optional<IconTypesV2> descriptiveIcon,
                                                 const ObservableObjectBaseContext& context);

    int MaxLength() override { return maxLength_; }
    IObservableObject<bool>& IsInteractable() override { return isInteractable_.Get(); }
    bool SetAndReturnIfSet(const std::string& text) override { return setter_(text); }
    std::string Get() override { return getter_(); }
    std::shared_ptr<const IString> Placeholder() override { return placeholder_; }
    std::optional<IconTypesV2> DescriptiveIcon() override { return descriptiveIcon_; }
    std::shared_ptr<const IString> DescriptiveText() override;
    void ResetInteractable(bool interactable) override { isInteractable_.Reset(interactable); }

private:
    Func<std::string> getter_;
    Func<bool, std::string> setter_;
    std::shared_ptr<const IString> placeholder_;
    int maxLength_;
    std::optional<IconTypesV2> descriptiveIcon_;
    InteractableFlag isInteractable_;
};

} // namespace kt7
